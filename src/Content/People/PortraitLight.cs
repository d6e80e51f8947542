namespace MorvaneWorld.Content.People;

/// <summary>The light that faces look best in: warm, from above the viewer's left.</summary>
public static class PortraitLight
{
    /// <summary>In the space of the camera.</summary>
    public static readonly Vector3 Direction = Vector3.Normalize(new(0.6f, -0.5f, 0.62f));

    /// <param name="cameraYaw">Degrees; 0 for a camera that looks along +z.</param>
    /// <param name="shadowDistance">A little more than the picture shows, so that shadows are crisp.</param>
    public static Lighting For(float cameraYaw, float shadowDistance) => new()
    {
        SunDirection = Vector3.Transform(Direction, Rotation.Euler(0, cameraYaw, 0)),
        SunColor = Color.FromHex("FFEBD0"),
        SunIntensity = 1.6f,
        ShadowDistance = shadowDistance,
    };
}
