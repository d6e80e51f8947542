namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// A directional light along its object's forward axis. While it is enabled it sets the sun of the whole picture; of several lights the one
/// enabled last wins.
/// </summary>
public sealed class Light : Component
{
    public Color Color { get; set; } = Color.FromHex("FFE4C2");
    public float Intensity { get; set; } = 1;
    public float ShadowStrength { get; set; } = 0.9f;

    /// <summary>The lighting that it sets; null for that of the whole picture.</summary>
    public Lighting? Lighting { get; set; }

    protected internal override void OnLateUpdate()
    {
        var lighting = Lighting ?? Host.Current.RenderScene.Lighting;
        lighting.SunDirection = Transform.Forward;
        lighting.SunColor = Color;
        lighting.SunIntensity = Intensity;
        lighting.ShadowStrength = ShadowStrength;
    }

    protected internal override void OnDisabled() => (Lighting ?? Host.Current.RenderScene.Lighting).SunIntensity = 0;
}
