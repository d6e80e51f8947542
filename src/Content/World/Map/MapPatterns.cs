namespace MorvaneWorld.Content.World;

/// <summary>
/// A texture with slow noise for the ground and the shadows of clouds. Where the processor draws, shaders read it instead of computing it.
/// </summary>
internal static class MapPatterns
{
    /// <summary>The same as in Patterns.glsl.</summary>
    private const int Size = 385;

    private static readonly Mesh Whole = MapMeshes.Plane(1);

    public static void Paint()
    {
        var scene = Host.Current.RenderScene;
        var patterns = new RenderTexture("Map patterns", Size, Size, depthBits: 0) { ExactSize = true, IsMultisampled = false };
        scene.RenderToTexture(stage =>
        {
            new SceneObject("Patterns", stage).Add(new MeshRenderer { Mesh = Whole, SharedMaterial = new("MapPatterns"), CastsShadow = false });
            var camera = new SceneObject("Camera", stage).Add(new Camera
            {
                IsOrthographic = true,
                OrthographicSize = 0.5f,
                Clear = ClearMode.Color,
                // The texture contains data, so shadows and fog must not affect it.
                Lighting = new Lighting { ShadowStrength = 0 },
                Target = patterns,
            });
            camera.Transform.LocalPosition = new(0, 1, 0);
            camera.Transform.EulerAngles = new(90, 0, 0);
            return camera;
        });
        scene.Globals.SetTexture("_MapPatterns", patterns);
    }
}
