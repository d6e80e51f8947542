using Part = MorvaneWorld.Content.Creatures.Shaping.Part;

namespace MorvaneWorld.Content.Creatures;

/// <summary>
/// The definition of a creature's body: the parts from which its mesh is generated, and its materials. See <see cref="BodyReader"/> for the
/// file format.
/// </summary>
public sealed class Body
{
    public required string Name { get; init; }

    /// <summary>The type of skeleton, which determines its animations: "biped", "quadruped", "crawler" or "hoverer".</summary>
    public string Skeleton { get; set; } = "biped";

    /// <summary>Metres per unit of the table.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Size of the smallest detail of the skin, in units of the table.</summary>
    public float Cell { get; set; } = 0.018f;
    public float Roughness { get; set; }

    /// <summary>Default pose between animations: bone rotations in the syntax of the movement tables.</summary>
    public string Stance { get; set; } = "";

    /// <summary>Distance in metres by which the belly protrudes. Hands in front of it keep this distance.</summary>
    public float Girth { get; init; }

    public string Shader { get; set; } = "Creature";

    /// <summary>Type of the surface: 0 is smooth skin, 1 is shaggy fur.</summary>
    public float Fur { get; set; } = 0.5f;

    /// <summary>Height in metres below which a ghost fades out; 0 is opaque.</summary>
    public float Mist { get; set; }

    /// <summary>Seconds in which it comes out of the ground when it enters a fight; 0 if it stands there from the start.</summary>
    public float RiseSeconds { get; set; }

    /// <summary>Factor for its size on the map, for monsters that are hard to see there.</summary>
    public float MapScale { get; set; } = 1;

    public BodyFrame Frame { get; set; } = new(1, 3.1f, 0);

    public Color? BellyColor { get; set; }
    public SkinPattern? Pattern { get; set; }

    /// <summary>The colours that the table defines, by name.</summary>
    public IReadOnlyDictionary<string, Color> Colors { get; init; } = new Dictionary<string, Color>();

    public List<Part> Parts { get; } = [];
    public List<Membrane> Membranes { get; } = [];

    /// <summary>Bones that no movement contains, but that must not stay behind.</summary>
    public List<FollowingBone> Followers { get; } = [];

    /// <summary>The bones in the order of the table, parents first. Lengths are in metres.</summary>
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

/// <summary>A bone in the rest pose. It rotates around its head.</summary>
public readonly record struct Bone(string Name, int Parent, Vector3 Head, Vector3 Tail);

/// <summary>A bone that copies the rotation of another.</summary>
/// <param name="Weight">From 0 (stays at rest) to 1.</param>
public readonly record struct FollowingBone(string Bone, string Source, float Weight);

/// <summary>Placement of a monster in a fight.</summary>
/// <param name="Distance">Distance from the camera in metres.</param>
/// <param name="Turn">Rotation in degrees relative to facing the player. Positive values move its tail to the right of the screen.</param>
public readonly record struct BodyFrame(float Scale, float Distance, float Turn);

public enum PatternKind { Stripes, Spots, Blotches }

public sealed record SkinPattern(PatternKind Kind, Color Color, float Strength, float Frequency);
