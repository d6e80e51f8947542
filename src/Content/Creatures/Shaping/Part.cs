namespace MorvaneWorld.Content.Creatures.Shaping;

public enum PartKind
{
    /// <summary>Melts into its neighbours: muscles, heads, bellies.</summary>
    Flesh,
    /// <summary>Presses a hollow into the flesh: eye sockets, mouths, the space between ribs.</summary>
    Hollow,
    /// <summary>A hard, pointed body of its own: claws, teeth, horns, spikes.</summary>
    Horn,
    /// <summary>A hard ball: eyes, buckles.</summary>
    Ball,
    /// <summary>A hard slab between two ends: armour, blades, belts.</summary>
    Plate,
    /// <summary>A hard body as from a lathe, upright: bells, hats, helmets, lanterns.</summary>
    Turned,
    /// <summary>A glowing eye, drawn as a card in front of the head.</summary>
    Eye,
    /// <summary>The blade of a sword, upright, with flat facets.</summary>
    Blade,
}

/// <summary>
/// One row of a body's table. It reaches from <paramref name="Head"/> to <paramref name="Tail"/>, both in metres in the
/// body at rest, and gets thicker or thinner from the first radius to the second.
/// </summary>
/// <param name="Bone">The bone that this row makes; rows without one belong to the bone that carries them.</param>
/// <param name="On">The bone that carries it.</param>
public sealed record Part(string? Bone, string? On, Vector3 Head, Vector3 Tail, float From, float To, Color Color)
{
    public PartKind Kind { get; init; }

    /// <summary>How far it melts into others, in metres.</summary>
    public float Blend { get; init; } = 0.035f;

    /// <summary>Flattens it: its thickness across each axis, 1 = round.</summary>
    public Vector3 Squash { get; init; } = Vector3.One;

    /// <summary>For horns: how far the middle is bent away from the straight line.</summary>
    public Vector3 Bend { get; init; }

    /// <summary>Length of the hair that grows on it; 0 = bare.</summary>
    public float Hair { get; init; }

    /// <summary>For plates: a barrel rather than a board. For eyes: round, without a lid.</summary>
    public bool IsRound { get; init; }

    /// <summary>For horns: lies on the skin wherever that is, as brows, lips and scars do.</summary>
    public bool IsLaidOn { get; init; }

    /// <summary>For turned bodies and blades: radius and height of each ring, from below.</summary>
    public Vector2[] Profile { get; init; } = [];

    /// <summary>For eyes: degrees by which the lid falls towards the nose; negative looks sad.</summary>
    public float Frown { get; init; } = 24;

    /// <summary>Catches light even in a shaded mouth, as teeth do. For eyes: no pupil.</summary>
    public bool IsBright { get; init; }

    /// <summary>1 = dull, 0.4 = wet or polished, 0 = glows.</summary>
    public float Dullness { get; init; } = 1;

    /// <summary>The same part on the other side. Names that end in ".r" end in ".l" there.</summary>
    public Part Mirrored() => this with
    {
        Bone = Other(Bone),
        On = Other(On),
        Head = Flip(Head),
        Tail = Flip(Tail),
        Bend = Flip(Bend),
    };

    public Part Scaled(Vector3 pivot, float factor) => this with
    {
        Head = pivot + (Head - pivot) * factor,
        Tail = pivot + (Tail - pivot) * factor,
        From = From * factor,
        To = To * factor,
        Bend = Bend * factor,
        Profile = [.. Profile.Select(ring => ring * factor)],
    };

    private static string? Other(string? name) => name is not null && name.EndsWith(".r", StringComparison.Ordinal) ? name[..^1] + "l" : name;

    private static Vector3 Flip(Vector3 v) => v with { X = -v.X };
}
