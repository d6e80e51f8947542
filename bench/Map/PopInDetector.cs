namespace MorvaneWorld.Bench;

/// <summary>
/// Finds pop-in: groups of trees that appear or disappear within the picture, although they have been there all the time. That is only
/// right where the fog hides them.
/// </summary>
internal sealed class PopInDetector
{
    /// <summary>Part of the fog's full strength from which nobody notices a tree.</summary>
    private const float Hiding = 0.95f;

    /// <summary>Trees at the very edge of the picture may still be culled. 1 is the whole picture.</summary>
    private const float Picture = 0.9f;

    private HashSet<(Vector3 Middle, int Trees)> before = [];
    private HashSet<(Vector3 Middle, int Trees)> now = [];
    private Matrix4x4? last;

    /// <summary>Number of groups that were in the picture in any frame, counted once in each frame.</summary>
    public long Seen { get; private set; }

    public int Popped { get; private set; }

    /// <summary>Distance of the nearest group that popped, in metres.</summary>
    public float Nearest { get; private set; } = float.PositiveInfinity;

    public void Look(DrawList list)
    {
        var camera = list.Cameras.Find(camera => camera.Target is null && camera.Projection.M34 != 0)!;
        now.Clear();
        foreach (ref readonly var command in list.Commands)
        {
            if (command is { Kind: DrawKind.Instanced, Material.Shader: "Tree" } && command.Mesh.Name is not ("Bush" or "Reeds"))
                now.Add((Vector3.Round(command.Bounds.Center), command.Count));
        }

        var view = camera.ViewProjection;
        if (last is { } previous)
        {
            foreach (var group in now)
            {
                if (!IsIn(view, group.Middle))
                    continue;
                Seen++;
                if (!before.Contains(group) && IsIn(previous, group.Middle))
                    Report(group.Middle, camera);
            }

            foreach (var group in before)
            {
                if (!now.Contains(group) && IsIn(view, group.Middle) && IsIn(previous, group.Middle))
                    Report(group.Middle, camera);
            }
        }

        last = view;
        (before, now) = (now, before);
    }

    private static bool IsIn(in Matrix4x4 view, Vector3 point)
    {
        var clip = Vector4.Transform(point, view);
        return clip.W > 0 && MathF.Abs(clip.X) < clip.W * Picture && MathF.Abs(clip.Y) < clip.W * Picture;
    }

    private void Report(Vector3 at, CameraView camera)
    {
        var distance = Vector3.Distance(at, camera.Position);
        var light = camera.Lighting;
        var fog = Math.Clamp((distance - light.FogStart) / (light.FogEnd - light.FogStart), 0, 1);
        if (light.FogEnd > 0 && fog * fog * (3 - 2 * fog) >= Hiding)
            return;
        Popped++;
        Nearest = MathF.Min(Nearest, distance);
    }
}
