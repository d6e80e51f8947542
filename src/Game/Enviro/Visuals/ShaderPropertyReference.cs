namespace MorvaneWorld.Enviro;

/// <summary>Lets an animation change a float property of a shared material. This affects all renderers with that material.</summary>
public sealed class ShaderPropertyReference(Renderer renderer, string shaderPropertyName) : Component
{
    private readonly int property = ShaderProperty.Id(shaderPropertyName);

    public float ValueIntensity { get; set; }

    protected override void OnUpdate() => renderer.SharedMaterial.SetFloat(property, ValueIntensity);
}
