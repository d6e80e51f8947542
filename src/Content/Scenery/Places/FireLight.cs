namespace MorvaneWorld.Content.Scenery;

/// <summary>The flickering light of an open fire on the ground, props and people of a location.</summary>
public sealed class FireLight : Component
{
    private const float Range = 4;
    private const float FireByDay = 0.2f;

    private static readonly Color Warm = Color.FromHex("FF8A3C");

    /// <summary>The shader's default.</summary>
    private static readonly Vector4 OnGround = new(0.7f, 0.34f, 0.1f, 0.1f);

    private Lighting? lit;
    private PointLight light;

    /// <summary>Lights the ground and the props around a position. There is only one such light.</summary>
    /// <param name="color">Its fourth value is how quickly the light fades with the distance.</param>
    /// <param name="byDay">The share that is visible in daylight.</param>
    internal static void Show(Vector3 position, float strength, Vector4 color, float byDay = FireByDay)
    {
        Host.Current.RenderScene.Globals.SetVector("_Fire", new(position, strength));
        Host.Current.RenderScene.Globals.SetVector("_FireColor", color);
        Host.Current.RenderScene.Globals.SetFloat("_FireByDay", byDay);
    }

    protected override void OnLateUpdate()
    {
        var time = (float)Host.Current.Clock.GameTime;
        var flicker = 0.9f + 0.07f * MathF.Sin(time * 9.1f) + 0.05f * MathF.Sin(time * 22.7f + 1) + 0.06f * MathF.Sin(time * 5.3f + 2);
        Show(Transform.Position, flicker, OnGround);
        Remove();
        lit = Host.Current.RenderScene.Lighting;
        light = new(Transform.Position, Warm, Range, flicker * 3);
        lit.PointLights.Add(light);
    }

    protected override void OnDisabled()
    {
        Remove();
        Show(default, 0, OnGround);
    }

    private void Remove() => lit?.PointLights.Remove(light);
}
