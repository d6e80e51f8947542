using System.Numerics;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Content.Map;

/// <summary>Shows the trees of a tile: thousands of copies of a few.</summary>
public static class Trees
{
    private static readonly Lazy<Mesh[]> Grown = new(() => [.. Enum.GetValues<TreeKind>().Select(kind => MapLook.ToMesh(kind.ToString(), TreeMesher.Make(kind)))]);

    public static Material Material { get; } = new("Tree");

    /// <summary>Adds them to the object that stands at the tile's anchor.</summary>
    public static void Plant(MapTile tile, SceneObject place)
    {
        foreach (var kind in tile.Trees.GroupBy(tree => tree.Kind))
        {
            var wood = new SceneObject(kind.Key.ToString(), place).Add(new InstancedRenderer { Mesh = Grown.Value[(int)kind.Key], SharedMaterial = Material, CastsShadow = true });
            wood.SetPlaces([.. kind.Select(Stand)]);
        }
    }

    /// <summary>No two are turned or spread alike, yet each is the same at every load.</summary>
    private static Matrix4x4 Stand(Tree tree)
    {
        float chance = MathF.Abs(MathF.Sin(tree.At.X * 12.9f + tree.At.Y * 78.2f)) * 43.7f % 1;
        return Matrix4x4.CreateScale(tree.Height * (0.85f + chance * 0.3f), tree.Height, tree.Height * (1.15f - chance * 0.3f))
            * Matrix4x4.CreateRotationY(chance * MathF.Tau) * Matrix4x4.CreateTranslation(tree.At.X, 0, tree.At.Y);
    }
}
