namespace MorvaneWorld.Engine.Drawing;

/// <summary>The lighting of a scene: sun, ambient light, sky, fog and point lights.</summary>
public sealed class Lighting
{
    /// <summary>Direction in which the sunlight travels.</summary>
    public Vector3 SunDirection { get; set; } = Vector3.Normalize(new(0.55f, -0.6f, 0.6f));
    public Color SunColor { get; set; } = Color.FromHex("FFE4C2");
    public float SunIntensity { get; set; } = 1.5f;

    /// <summary>Shadow strength: 0 for none, 1 for full.</summary>
    public float ShadowStrength { get; set; } = 0.9f;

    /// <summary>Radius in metres around the camera's focus within which shadows are drawn.</summary>
    public float ShadowDistance { get; set; } = 60;

    /// <summary>Ambient light from above and from below.</summary>
    public Color SkyColor { get; set; } = Color.FromHex("6E82A6");
    public Color GroundColor { get; set; } = Color.FromHex("4E4036");
    public float AmbientIntensity { get; set; } = 1;

    /// <summary>Colours of the sky at the horizon and overhead.</summary>
    public Color HorizonColor { get; set; } = Color.FromHex("C99A74");
    public Color ZenithColor { get; set; } = Color.FromHex("3B4A68");

    /// <summary>Distances in metres at which fog starts and is complete; 0 for no fog.</summary>
    public Color FogColor { get; set; } = Color.FromHex("A88B74");
    public float FogStart { get; set; } = 40;
    public float FogEnd { get; set; }
    public float FogDensity { get; set; } = 0.8f;

    /// <summary>Small lights such as fires and signs. Only the eight nearest to the camera's focus are drawn.</summary>
    public List<PointLight> PointLights { get; } = [];
}

/// <summary>A point light with a limited range.</summary>
public readonly record struct PointLight(Vector3 Position, Color Color, float Range, float Intensity = 1);
