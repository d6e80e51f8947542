/*
 * Sets up a small scene for GenerateDistanceField, which sits on the same object as an
 * orthographic camera. Open builds it in one go, with three unlit meshes as the shapes.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.World;

/// <summary>Shows three shapes and their distance field.</summary>
public sealed class DistanceFieldPage : GalleryEntry
{
    public override string Name => "distance-field";

    public override string About => "How far each pixel lies from a few shapes";

    public override void Open()
    {
        var eye = new SceneObject("Eye");
        eye.Add(new Camera { IsOrthographic = true, Clear = ClearMode.Color });
        eye.Add(new GenerateDistanceField(distancePower: 6));
        // The shapes share the depth z = 5, and an orthographic camera has no perspective, so x
        // and y alone place them in the picture.
        foreach (var (mesh, place) in ((Mesh, Vector3)[])[(Shapes.Box, new(-1, 2, 5)), (Shapes.Sphere, new(1, 0.5f, 5)),
            (Shapes.Quad, new(0, -2, 5))])
        {
            var shape = new SceneObject("Shape");
            shape.Transform.Position = place;
            shape.Add(new MeshRenderer { Mesh = mesh, SharedMaterial = new("Unlit") });
        }
    }
}
