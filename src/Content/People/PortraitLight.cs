namespace MorvaneWorld.Content.People;

/// <summary>The standard light for faces: warm, from the viewer's upper left.</summary>
public static class PortraitLight
{
    /// <summary>In camera space.</summary>
    public static readonly Vector3 Direction = Vector3.Normalize(new(0.6f, -0.5f, 0.62f));

    /// <param name="cameraYaw">In degrees; 0 for a camera that looks along +z.</param>
    /// <param name="shadowDistance">Slightly larger than the visible area, for sharp shadows.</param>
    public static Lighting For(float cameraYaw, float shadowDistance) => new()
    {
        SunDirection = Vector3.Transform(Direction, Rotation.Euler(0, cameraYaw, 0)),
        SunColor = Color.FromHex("FFEBD0"),
        SunIntensity = 1.6f,
        ShadowDistance = shadowDistance,
    };
}
