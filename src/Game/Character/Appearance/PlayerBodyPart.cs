namespace MorvaneWorld.Character;

/// <summary>A part of the avatar that replaces some of its animations, such as a long coat or a rigid helmet.</summary>
public class PlayerBodyPart : Component
{
    public Clip? IdleOverride { get; init; }

    public Clip? WalkOverride { get; init; }

    public Clip? RunOverride { get; init; }

    public Clip? SprintOverride { get; init; }

    public Clip? CustomizationOverride { get; init; }

    public Clip? StandUpOverride { get; init; }

    /// <summary>The animator layer of this part. Empty for the first layer.</summary>
    public string LayerName { get; init; } = "";
}

public sealed class PlayerHead : PlayerBodyPart
{
    /// <summary>Clothes adapt to this type, see <see cref="MaterialByType"/>.</summary>
    public int TypeId { get; init; }

    public MaterialFader? MaterialFader { get; init; }
}

public sealed class PlayerArmor : PlayerBodyPart
{
    public IReadOnlyList<MaterialByType> Materials { get; init; } = [];

    public MaterialFader? MaterialFader { get; init; }

    /// <summary>Moves the sword in its own space, so that it lies on these clothes.</summary>
    public Vector3 SwordOffset { get; init; }
}

/// <summary>The texture offset of clothes for one type of head.</summary>
public sealed record MaterialByType(int TypeId, int SlotIndex, SkinnedMeshRenderer Renderer, Vector2 TargetOffset);
