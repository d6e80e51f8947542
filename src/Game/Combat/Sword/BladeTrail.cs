namespace MorvaneWorld.Combat;

/// <summary>The trail of a sword swing. Poses are interpolated between frames, so the curve is smooth at low frame rates.</summary>
public sealed class BladeTrail : Component
{
    private const int Segments = 28;

    /// <summary>Minimum rotation speed that leaves a trail, in degrees per second.</summary>
    private const float MinTurnSpeed = 220f;

    private readonly List<Pose> poses = [];
    private readonly Vertex[] vertices = new Vertex[(Segments + 1) * 2];
    private readonly int[] indices =
        [.. Enumerable.Range(0, Segments).SelectMany(i => (int[])[0, 1, 2, 1, 3, 2], (i, corner) => i * 2 + corner)];
    private readonly Mesh mesh = new() { Name = "Blade trail" };
    private SwingLook? look;
    private float age;

    public required MeshRenderer Renderer { get; init; }

    /// <summary>Origin at the grip, y axis towards the tip.</summary>
    public required Transform Blade { get; init; }

    /// <summary>Length from the grip to the tip.</summary>
    public float Length { get; init; } = 0.9f;

    /// <summary>Playback speed. The trail pauses with the rig during a hit-stop.</summary>
    public float Speed { get; set; } = 1;

    public void Begin(SwingLook swing)
    {
        look = swing;
        age = 0;
        poses.Clear();
    }

    public void Clear()
    {
        look = null;
        Renderer.Enabled = false;
    }

    protected override void OnCreated()
    {
        Renderer.Mesh = mesh;
        Clear();
    }

    protected override void OnDestroyed() => mesh.Destroy();

    protected override void OnLateUpdate()
    {
        var step = Host.Current.Clock.FrameTime * Speed;
        if (look is null || step <= 0)
            return;
        age += step;
        if (age > look.Until + look.Lasts)
        {
            Clear();
            return;
        }

        var rotation = Quaternion.Conjugate(Transform.Rotation) * Blade.Rotation;
        var turn = poses.Count > 0 ? Angles.Between(poses[^1].Direction, Vector3.Transform(Vector3.UnitY, rotation)) / step : 0;
        // The wind-up has no trail, but its last pose is the trail's first.
        if (age <= look.From)
            poses.Clear();
        poses.Add(new Pose(age, Transform.ToLocal(Blade.Position), rotation, Math.Min(1, turn / MinTurnSpeed)));
        Renderer.Enabled = poses.Count > 1;
        if (Renderer.Enabled)
            Build(look);
    }

    private void Build(SwingLook swing)
    {
        var newest = MathF.Min(age, swing.Until);
        var oldest = Math.Clamp(age - swing.Lasts, poses[0].Time, MathF.Max(newest, poses[0].Time));
        var next = 1;
        for (var i = 0; i <= Segments; i++)
        {
            var along = (float)i / Segments;
            var time = float.Lerp(oldest, newest, along);
            while (next < poses.Count - 1 && poses[next].Time < time)
                next++;
            var from = poses[next - 1];
            var to = poses[next];
            var share = Smooth.Part(from.Time, to.Time, time);
            var grip = Vector3.Lerp(from.Position, to.Position, share);
            var blade = Vector3.Transform(Vector3.UnitY * Length, Quaternion.Slerp(from.Rotation, to.Rotation, share));
            var color = swing.Color.WithAlpha(to.Strength * MathF.Sqrt(along) * (1 - (age - newest) / swing.Lasts)).ToBytes();
            // The trail's width decreases from the blade to the tail.
            vertices[i * 2] = new(grip + blade * (1 - swing.Width * along), Vector3.UnitZ, new(along, 0), color);
            vertices[i * 2 + 1] = new(grip + blade, Vector3.UnitZ, new(along, 1), color);
        }

        mesh.Set(vertices, indices);
    }

    private readonly record struct Pose(float Time, Vector3 Position, Quaternion Rotation, float Strength)
    {
        public Vector3 Direction => Vector3.Transform(Vector3.UnitY, Rotation);
    }
}
