using Part = MorvaneWorld.Content.Creatures.Shaping.Part;

namespace MorvaneWorld.Content.Creatures;

/// <summary>
/// A creature as its table has it: the rows that it is shaped from, and how its skin is painted. See
/// <see cref="BodyReader"/> for the words of the table.
/// </summary>
public sealed class Body
{
    public required string Name { get; init; }

    /// <summary>Whose movements fit it: "biped", "quadruped", "crawler" or "hoverer".</summary>
    public string Skeleton { get; set; } = "biped";

    /// <summary>Metres for one unit of the table.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Size of the smallest thing its skin can show, in units of the table.</summary>
    public float Cell { get; set; } = 0.018f;
    public float Roughness { get; set; }

    /// <summary>How it holds itself between movements: turns of bones, in the words of movements.</summary>
    public string Stance { get; set; } = "";

    /// <summary>Metres by which its belly stands out: hands that reach in front of it keep clear.</summary>
    public float Girth { get; init; }

    public string Shader { get; set; } = "Creature";

    /// <summary>How its coat reads: 0 smooth skin, 1 shaggy.</summary>
    public float Fur { get; set; } = 0.5f;

    /// <summary>Ghosts thin out into mist below this height, in metres; 0 = solid.</summary>
    public float Mist { get; set; }

    public BodyFrame Frame { get; set; } = new(1, 3.1f, 0);

    public Color? BellyColor { get; set; }
    public SkinPattern? Pattern { get; set; }

    public List<Part> Parts { get; } = [];
    public List<Membrane> Membranes { get; } = [];

    /// <summary>The bones in the order of the table, parents first; in metres.</summary>
    public IReadOnlyList<Bone> Bones => bones ??= FindBones();

    private Bone[]? bones;

    public int IndexOf(string bone)
    {
        for (var i = 0; i < Bones.Count; i++)
            if (Bones[i].Name == bone)
                return i;
        return -1;
    }

    private Bone[] FindBones()
    {
        var found = new List<Bone>();
        foreach (var part in Parts)
            if (part.Bone is { } name)
                found.Add(new(name, part.On is { } on ? found.FindIndex(bone => bone.Name == on) : -1, part.Head * Size, part.Tail * Size));
        return [.. found];
    }
}

/// <summary>A joint of the body at rest: it turns about its head.</summary>
public readonly record struct Bone(string Name, int Parent, Vector3 Head, Vector3 Tail);

/// <summary>How a monster is set before the player in a fight.</summary>
/// <param name="Distance">Metres from the eye.</param>
/// <param name="Turn">Degrees away from facing the player; positive swings its tail to the right of the screen.</param>
public readonly record struct BodyFrame(float Scale, float Distance, float Turn);

public enum PatternKind { Stripes, Spots, Blotches }

public sealed record SkinPattern(PatternKind Kind, Color Color, float Strength, float Frequency);
