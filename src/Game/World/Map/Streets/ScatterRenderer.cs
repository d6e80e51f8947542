using System.Runtime.InteropServices;

namespace MorvaneWorld.World;

/// <summary>Draws a tile's trees and fixtures. Instances out of view are culled, and distant ones use a simplified mesh.</summary>
public sealed class ScatterRenderer(IReadOnlyList<Scatter> patches, Transform eye) : Renderer
{
    private const float NearDistance = 140;
    private const float FarDistance = 290;

    /// <summary>Instances up to this distance outside of the view can still be partly visible or cast a visible shadow.</summary>
    private const float Margin = 110;

    private static readonly int Night = ShaderProperty.Id("_Night");

    private readonly List<Matrix4x4> remaining = [];
    private readonly Bounds all = patches.Aggregate(Bounds.Empty, (bounds, patch) => bounds.Join(patch.Bounds));

    public override Bounds Bounds => all.Transform(Transform.World);

    protected override void Draw(DrawList list)
    {
        var isDark = list.Globals.TryGet(Night, out var night) && night.X > 0.05f;
        var world = Transform.World;
        var fromEye = Transform.Position - eye.Position;
        var forward = eye.Forward;
        var width = Host.Current.Screen.Size.X / Host.Current.Screen.Size.Y * Host.Current.Screen.Widening * 0.6f;
        var right = Vector3.Cross(eye.Up, forward);
        for (var i = 0; i < patches.Count; i++)
        {
            var patch = patches[i];
            var look = patch.Look;
            var way = fromEye + patch.Bounds.Center;
            var distance = way.Length();
            var ahead = Vector3.Dot(way, forward);
            if (distance > look.Reach || MathF.Abs(Vector3.Dot(way, right)) > ahead * width + Margin)
                continue;
            var places = Remaining(patch, -fromEye);
            var bounds = patch.Bounds.Transform(world);
            var mesh = distance < NearDistance ? look.Mesh : distance < FarDistance ? look.Distant : look.Farthest;
            var material = distance < NearDistance ? look.Material : look.DistantMaterial;
            list.DrawInstanced(mesh, material, world, places, bounds, Object.Layer, look.CastsShadow, shadowMesh: look.Farthest);
            if (isDark && look.AtNight is { } light)
                list.DrawInstanced(light.Mesh, light.Material, world, patch.Places, bounds, Object.Layer);
        }
    }

    /// <summary>The instances that have not shrunk to nothing, seen from a point relative to the tile.</summary>
    private ReadOnlySpan<Matrix4x4> Remaining(Scatter patch, Vector3 eye)
    {
        var reach = patch.Look.VanishingDistance;
        if (float.IsPositiveInfinity(reach))
            return patch.Places;
        remaining.Clear();
        foreach (ref readonly var place in patch.Places.AsSpan())
        {
            if (Vector3.DistanceSquared(place.Translation, eye) < reach * reach)
                remaining.Add(place);
        }

        return CollectionsMarshal.AsSpan(remaining);
    }
}
