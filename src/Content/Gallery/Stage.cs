using MorvaneWorld.Content.Scenery;

namespace MorvaneWorld.Content.Gallery;

/// <summary>A round piece of land at dusk on which things are looked at.</summary>
internal static class Stage
{
    public static readonly Color Earth = Color.FromHex("5C5138");

    /// <summary>Ground, grass, stones and evening light, and a camera that looks at a height from a distance.</summary>
    public static Camera Build(float distance, float height, float grass = 1)
    {
        var picture = Host.Current.Picture;
        picture.Lighting.ShadowDistance = distance * 3;
        picture.Lighting.FogStart = distance * 1.5f;
        picture.Lighting.FogEnd = distance * 9;
        picture.Lighting.FogDensity = 0.95f;
        picture.Lighting.FogColor = Color.FromHex("B58C6C");

        var ground = new SceneObject("Ground").Add(new MeshRenderer { Mesh = Shapes.Disc, SharedMaterial = new("Ground", Earth) });
        ground.Transform.LocalScale = new(distance * 24, 1, distance * 24);
        if (grass > 0)
            new SceneObject("Grass").Add(new GrassField(distance * 2.2f, (int)(2400 * grass), distance * 0.055f) { Clearing = distance * 0.2f });

        var camera = new SceneObject("Camera").Add(new Camera { FieldOfView = 38, Far = distance * 40 });
        camera.Transform.Position = new(0, height * 1.7f, -distance);
        camera.Transform.LookAt(new(0, height, 0));
        camera.Focus = Vector3.Zero;
        return camera;
    }
}
