namespace MorvaneWorld.Content.Scenery;

/// <summary>The flickering light of an open fire on the ground, props and people of a location.</summary>
public sealed class FireLight : Component
{
    private const string Fire = "_Fire";
    private const float Range = 4;

    private static readonly Color Warm = Color.FromHex("FF8A3C");

    private Lighting? lit;
    private PointLight light;

    protected override void OnLateUpdate()
    {
        var time = (float)Host.Current.Clock.GameTime;
        var flicker = 0.9f + 0.07f * MathF.Sin(time * 9.1f) + 0.05f * MathF.Sin(time * 22.7f + 1) + 0.06f * MathF.Sin(time * 5.3f + 2);
        Host.Current.RenderScene.Globals.SetVector(Fire, new(Transform.Position, flicker));
        Remove();
        lit = Host.Current.RenderScene.Lighting;
        light = new(Transform.Position, Warm, Range, flicker * 3);
        lit.PointLights.Add(light);
    }

    protected override void OnDisabled()
    {
        Remove();
        Host.Current.RenderScene.Globals.SetVector(Fire, default);
    }

    private void Remove() => lit?.PointLights.Remove(light);
}
