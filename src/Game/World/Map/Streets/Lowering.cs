namespace MorvaneWorld.World;

/// <summary>
/// Finds out where the shaders lower houses and trees, because these hide the avatar or something else that the player looks for.
/// </summary>
public sealed class Lowering(Transform eye)
{
    /// <summary>Nothing is lowered below this height.</summary>
    private const float LeastHeight = 1;

    /// <summary>How far from a target things are lowered beside the line to the camera, relative to their height.</summary>
    private const float ReachAside = 0.4f;

    /// <summary>For the size of the target, and because the shader knows the outline of a house only roughly.</summary>
    private const float Margin = 20;

    private static readonly int[] Properties =
        [ShaderProperty.Id("_Avatar"), .. Enumerable.Range(0, 6).Select(i => ShaderProperty.Id($"_Sight{i}"))];

    private readonly Vector4[] targets = new Vector4[Properties.Length];
    private Vector3 eyePosition;
    private int frame = -1;

    /// <summary>The exact rule is in Ducking.glsl: change both together. This one may only be wrong for what is not lowered.</summary>
    public bool MayLower(in Bounds bounds)
    {
        Follow();
        var height = bounds.Max.Y - LeastHeight;
        foreach (var target in targets)
        {
            if (target.W <= 0)
                continue;
            var at = new Vector3(target.X, 0, target.Z);
            var away = Vector3.Distance(at, Vector3.Clamp(at, bounds.Min with { Y = 0 }, bounds.Max with { Y = 0 }));
            var reachAhead = Vector3.Distance(at, eyePosition with { Y = 0 }) / MathF.Max(eyePosition.Y, 1);
            if (away < height * (reachAhead + ReachAside) + Margin)
                return true;
        }

        return false;
    }

    /// <summary>Reads what the shaders will read, once per frame.</summary>
    private void Follow()
    {
        if (frame == Host.Current.Clock.FrameNumber)
            return;
        frame = Host.Current.Clock.FrameNumber;
        eyePosition = eye.Position;
        for (var i = 0; i < targets.Length; i++)
            targets[i] = Host.Current.RenderScene.Globals.TryGet(Properties[i], out var value) ? value : default;
    }
}
