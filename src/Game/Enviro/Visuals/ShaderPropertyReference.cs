namespace MorvaneWorld.Enviro;

/// <summary>Lets an animation drive one float of a shared material: every renderer with that material changes.</summary>
public sealed class ShaderPropertyReference(Renderer renderer, string shaderPropertyName) : Component
{
    private readonly int property = ShaderProperty.Id(shaderPropertyName);

    public float ValueIntensity { get; set; }

    protected override void OnUpdate() => renderer.SharedMaterial.SetFloat(property, ValueIntensity);
}
