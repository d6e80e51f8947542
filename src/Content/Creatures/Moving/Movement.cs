namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>One movement of a skeleton, as its table has it. Everything is relative to the body at rest.</summary>
public sealed class Movement(string name, float length, bool loops)
{
    public string Name { get; } = name;

    /// <summary>Seconds.</summary>
    public float Length { get; } = length;
    public bool Loops { get; } = loops;

    /// <summary>Moves only the bones that it names: for layers over another movement.</summary>
    public bool IsPartial { get; set; }

    public List<Pose> Keys { get; } = [];
    public List<Wave> Waves { get; } = [];
    public Gait? Gait { get; set; }
    public List<(float Time, string Method, string? Argument)> Events { get; } = [];

    /// <summary>Whether a key or a wave moves this bone.</summary>
    public bool Names(string bone) =>
        Waves.Exists(wave => wave.Bone == bone)
        || Keys.Exists(key => key.Turns.ContainsKey(bone) || key.Reaches.Keys.Any(side => Reach.ArmBones.Any(name => name + side == bone)));
}

/// <summary>How the body holds itself at one moment.</summary>
public sealed class Pose(float time)
{
    /// <summary>Seconds into the movement.</summary>
    public float Time { get; } = time;

    /// <summary>Turns of bones, in degrees about x, y and z.</summary>
    public Dictionary<string, Vector3> Turns { get; } = new(StringComparer.Ordinal);

    /// <summary>How far the whole body has moved, in lengths of its legs.</summary>
    public Vector3 Shift { get; set; }

    /// <summary>How far feet have left their place, in lengths of the legs.</summary>
    public Dictionary<string, Vector3> Steps { get; } = new(StringComparer.Ordinal);

    /// <summary>Where hands go, by the side's suffix: ".r" or ".l".</summary>
    public Dictionary<string, Reach> Reaches { get; } = new(StringComparer.Ordinal);

    /// <summary>1 = the feet stay where they stand, whatever the body does; 0 = they hang on it.</summary>
    public float Planted { get; set; } = 1;
}

/// <summary>A bone that swings to and fro: breath, tails, the arms of a walker.</summary>
/// <param name="Rounds">How often during the movement.</param>
/// <param name="Lag">Part of a round by which it follows the others.</param>
public sealed record Wave(string Bone, Vector3 Turn, float Rounds, float Lag);

/// <summary>Feet that walk: each stands for a part of the round and is then carried forward.</summary>
/// <param name="Stride">Way of one step, in lengths of the legs.</param>
/// <param name="Standing">Part of the round that a foot is on the ground.</param>
/// <param name="Starts">For each foot the part of the round by which it is ahead.</param>
public sealed record Gait(float Stride, float Lift, float Standing, IReadOnlyDictionary<string, float> Starts);
