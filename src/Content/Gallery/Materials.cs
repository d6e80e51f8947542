/*
 * Sets up a small still life that shows how the "Lit" shader looks with different settings: plain
 * colour, gloss, emission and transparency. Open builds the ground, places each thing through
 * AddObject, and then adds the camera and the shadow distance.
 */
namespace MorvaneWorld.Content.Gallery;

public sealed class Materials : GalleryEntry
{
    public override string Name => "materials";

    public override string About => "Dull, polished, glowing and clear things under one sun";

    public override void Open()
    {
        var ground = new SceneObject("Ground")
            .Add(new MeshRenderer { Mesh = Shapes.Disc, SharedMaterial = new("Lit", Color.FromHex("6E6A4C")) });
        ground.Transform.LocalScale = new(60, 1, 60);

        AddObject("Clay", Shapes.Sphere, new("Lit", Color.FromHex("B5694A")), new(-1.3f, 0.5f, 0));
        var polished = new Material("Lit", Color.FromHex("7FB2C8"));
        polished.SetFloat("_Gloss", 0.9f);
        AddObject("Polished", Shapes.Sphere, polished, new(0, 0.5f, -0.3f));
        var ember = new Material("Lit", Color.FromHex("3A2A22"));
        ember.SetColor("_Emission", Color.FromHex("E07A3A"));
        AddObject("Ember", Shapes.Sphere, ember, new(1.3f, 0.5f, 0));
        AddObject("Wood", Shapes.Box, new("Lit", Color.FromHex("8A6A4A")), new(-0.8f, 0.5f, 1.6f));
        // The alpha of 0.45 comes with alpha blending, which lets the things behind show through.
        // This sphere stands nearest to the camera.
        AddObject(
            "Glass", Shapes.Sphere, new("Lit", Color.FromHex("8FA86B").WithAlpha(0.45f)) { Blending = Blending.Alpha }, new(0.7f, 0.5f, -1.3f));

        var camera = new SceneObject("Camera").Add(new Camera { FieldOfView = 50 });
        camera.Transform.Position = new(0, 2.2f, -5.4f);
        camera.Transform.LookAt(new(0, 0.5f, 0));
        // The camera is about 5.8 units from the origin and the farthest thing, the wooden box,
        // about 7.3 from the camera, so 16 leaves room for their shadows.
        Host.Current.RenderScene.Lighting.ShadowDistance = 16;
        camera.Focus = Vector3.Zero;
    }

    /// <summary>
    /// Add returns the new renderer, and the position is set through its Transform, which is that
    /// of the scene object.
    /// </summary>
    private static void AddObject(string name, Mesh mesh, Material material, Vector3 position) =>
        new SceneObject(name).Add(new MeshRenderer { Mesh = mesh, SharedMaterial = material }).Transform.Position = position;
}
