namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>A movement of a skeleton, as defined in its table. All values are relative to the rest pose.</summary>
public sealed class Movement(string name, float length, bool loops)
{
    public string Name { get; } = name;

    /// <summary>In seconds.</summary>
    public float Length { get; } = length;
    public bool Loops { get; } = loops;

    /// <summary>Whether it only affects the bones that it contains, for layers above another movement.</summary>
    public bool IsPartial { get; set; }

    public List<Pose> Keys { get; } = [];
    public List<Wave> Waves { get; } = [];
    public Gait? Gait { get; set; }
    public List<(float Time, string Method, string? Argument)> Events { get; } = [];

    /// <summary>Whether a key or a wave affects this bone.</summary>
    public bool Affects(string bone) =>
        Waves.Exists(wave => wave.Bone == bone)
        || Keys.Exists(key => key.Turns.ContainsKey(bone) || key.Reaches.Keys.Any(side => Reach.ArmBones.Any(name => name + side == bone)));
}

/// <summary>A keyframe of a movement.</summary>
public sealed class Pose(float time)
{
    /// <summary>Time within the movement, in seconds.</summary>
    public float Time { get; } = time;

    /// <summary>Bone rotations around x, y and z, in degrees.</summary>
    public Dictionary<string, Vector3> Turns { get; } = new(StringComparer.Ordinal);

    /// <summary>Offset of the whole body, in leg lengths.</summary>
    public Vector3 Shift { get; set; }

    /// <summary>Offsets of the feet, in leg lengths.</summary>
    public Dictionary<string, Vector3> Steps { get; } = new(StringComparer.Ordinal);

    /// <summary>Targets of the hands, by the suffix of their side: ".r" or ".l".</summary>
    public Dictionary<string, Reach> Reaches { get; } = new(StringComparer.Ordinal);

    /// <summary>1 keeps the feet on the ground, independent of the body; 0 moves them with the body.</summary>
    public float Planted { get; set; } = 1;
}

/// <summary>A periodic rotation of a bone, such as breathing, tails, or the arms while walking.</summary>
/// <param name="Rounds">Number of periods during the movement.</param>
/// <param name="Lag">Phase delay, as a fraction of a period.</param>
public sealed record Wave(string Bone, Vector3 Turn, float Rounds, float Lag);

/// <summary>The walk cycle of the feet: each is on the ground for a part of the cycle, and is then moved forward.</summary>
/// <param name="Stride">Length of a step, in leg lengths.</param>
/// <param name="Standing">Fraction of the cycle for which a foot is on the ground.</param>
/// <param name="Starts">Phase offset of each foot, as a fraction of the cycle.</param>
public sealed record Gait(float Stride, float Lift, float Standing, IReadOnlyDictionary<string, float> Starts);
