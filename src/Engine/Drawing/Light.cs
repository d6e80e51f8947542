namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// The sun of a place: it shines along its object's forward axis. While it is on, it sets the sun of the whole picture;
/// the one switched on last wins.
/// </summary>
public sealed class Light : Component
{
    public Color Color { get; set; } = Color.FromHex("FFE4C2");
    public float Intensity { get; set; } = 1;
    public float ShadowStrength { get; set; } = 0.9f;

    /// <summary>The light to write to; none = that of the whole picture.</summary>
    public Lighting? Lighting { get; set; }

    protected internal override void OnLateUpdate()
    {
        var lighting = Lighting ?? Host.Current.Picture.Lighting;
        lighting.SunDirection = Transform.Forward;
        lighting.SunColor = Color;
        lighting.SunIntensity = Intensity;
        lighting.ShadowStrength = ShadowStrength;
    }

    protected internal override void OnDisabled() => (Lighting ?? Host.Current.Picture.Lighting).SunIntensity = 0;
}
