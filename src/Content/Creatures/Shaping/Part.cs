namespace MorvaneWorld.Content.Creatures.Shaping;

public enum PartKind
{
    /// <summary>Soft parts that are blended with their neighbours: muscles, heads, bellies.</summary>
    Soft,
    /// <summary>Cuts a cavity into soft parts: eye sockets, mouths, gaps between ribs.</summary>
    Hollow,
    /// <summary>Separate hard, pointed parts: claws, teeth, horns, spikes.</summary>
    Horn,
    /// <summary>A hard ball: eyes, buckles.</summary>
    Ball,
    /// <summary>A hard slab between two ends: armour, blades, belts.</summary>
    Plate,
    /// <summary>A hard upright solid of revolution: bells, hats, helmets, lanterns.</summary>
    Turned,
    /// <summary>A glowing eye, drawn on a quad in front of the head.</summary>
    Eye,
    /// <summary>An upright sword blade with flat facets.</summary>
    Blade,
}

/// <summary>
/// A part of a body's definition. It extends from <paramref name="Head"/> to <paramref name="Tail"/>, in metres in the rest pose, and its
/// radius changes from the first value to the second.
/// </summary>
/// <param name="Bone">The bone that this part creates. Null for parts that belong to an existing bone.</param>
/// <param name="On">The bone that it is attached to.</param>
public sealed record Part(string? Bone, string? On, Vector3 Head, Vector3 Tail, float From, float To, Color Color)
{
    public PartKind Kind { get; init; }

    /// <summary>Width of the blending with other parts, in metres.</summary>
    public float Blend { get; init; } = 0.035f;

    /// <summary>Scale of the thickness along each axis; 1 is round.</summary>
    public Vector3 Squash { get; init; } = Vector3.One;

    /// <summary>For horns: offset of the middle from a straight line.</summary>
    public Vector3 Bend { get; init; }

    /// <summary>Length of the fur; 0 for none.</summary>
    public float Hair { get; init; }

    /// <summary>For plates: rounded instead of flat. For eyes: round, without a lid.</summary>
    public bool IsRound { get; init; }

    /// <summary>For horns: placed on the surface of the skin, such as eyebrows, lips and scars.</summary>
    public bool IsOnSkin { get; init; }

    /// <summary>For turned parts and blades: radius and height of each ring, from the bottom.</summary>
    public Vector2[] Profile { get; init; } = [];

    /// <summary>For eyes: angle in degrees by which the lid is lowered towards the nose. Negative values look sad.</summary>
    public float Frown { get; init; } = 24;

    /// <summary>Stays bright in a dark mouth, such as teeth. For eyes: without a pupil.</summary>
    public bool IsBright { get; init; }

    /// <summary>Roughness: 1 is dull, 0.4 is wet or polished, 0 glows.</summary>
    public float Roughness { get; init; } = 1;

    /// <summary>Returns the part on the other side. The suffix ".r" is replaced by ".l".</summary>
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
