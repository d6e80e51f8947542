namespace MorvaneWorld.World;

/// <summary>
/// Draws a group of houses. Their material lowers those that hide the avatar or something else that the player looks for, which takes
/// longer than all other work for a vertex. So groups without such houses are drawn with another material, which looks the same.
/// </summary>
public sealed class HouseRenderer(Material unlowered, Transform eye) : MeshRenderer
{
    /// <summary>No house is lowered below this height.</summary>
    private const float LeastHeight = 4;

    /// <summary>How far from a target houses are lowered beside the line to the camera, relative to their height.</summary>
    private const float ReachAside = 0.4f;

    /// <summary>For the size of the target, and because the shader knows the outline of a house only roughly.</summary>
    private const float Margin = 20;

    private static readonly int[] Targets =
        [ShaderProperty.Id("_Avatar"), .. Enumerable.Range(0, 6).Select(i => ShaderProperty.Id($"_Sight{i}"))];

    /// <summary>Stands for what decided in the last frame how far houses were lowered.</summary>
    private int lastView;

    protected override void Draw(DrawList list)
    {
        if (Mesh is not { IsDestroyed: false } mesh)
            return;
        // While a house is being lowered, a kept shadow of its former roof would darken the new one.
        var view = ViewOf(list.Globals);
        var mayBeLowered = MayBeLowered(list.Globals);
        var material = mayBeLowered ? SharedMaterial : unlowered;
        list.Draw(mesh, material, Transform.World, Object.Layer, CastsShadow, ReceivesShadow, standsStill: !mayBeLowered || view == lastView);
        lastView = view;
    }

    private int ViewOf(ShaderValues globals)
    {
        var hash = new HashCode();
        hash.Add(eye.Position);
        foreach (var property in Targets)
            hash.Add(globals.TryGet(property, out var target) ? target : default);
        return hash.ToHashCode();
    }

    /// <summary>
    /// The exact rule is in Ducking.glsl: change both together. This one may only be wrong for houses that are not lowered.
    /// </summary>
    private bool MayBeLowered(ShaderValues globals)
    {
        var bounds = Bounds;
        var height = bounds.Max.Y - LeastHeight;
        foreach (var property in Targets)
        {
            if (!globals.TryGet(property, out var target) || target.W <= 0)
                continue;
            var at = new Vector3(target.X, 0, target.Z);
            var away = Vector3.Distance(at, Vector3.Clamp(at, bounds.Min with { Y = 0 }, bounds.Max with { Y = 0 }));
            var reachAhead = Vector3.Distance(at, eye.Position with { Y = 0 }) / MathF.Max(eye.Position.Y, 1);
            if (away < height * (reachAhead + ReachAside) + Margin)
                return true;
        }

        return false;
    }
}
