namespace MorvaneWorld.Character;

/// <summary>A part of the avatar with its own animation, such as a swinging coat or a helmet that stiffens the neck.</summary>
public class PlayerBodyPart : Component
{
    public Clip? IdleOverride { get; init; }

    public Clip? WalkOverride { get; init; }

    public Clip? RunOverride { get; init; }

    public Clip? SprintOverride { get; init; }

    public Clip? CustomizationOverride { get; init; }

    public Clip? StandUpOverride { get; init; }

    /// <summary>The layer of the animator that is this part's; empty = the first.</summary>
    public string LayerName { get; init; } = "";
}

public sealed class PlayerHead : PlayerBodyPart
{
    /// <summary>Clothes are painted to match this type of head.</summary>
    public int TypeId { get; init; }

    public MaterialFader? MaterialFader { get; init; }
}

public sealed class PlayerArmor : PlayerBodyPart
{
    public IReadOnlyList<MaterialByType> Materials { get; init; } = [];

    public MaterialFader? MaterialFader { get; init; }
}

/// <summary>The texture offset of clothes for one type of head.</summary>
public sealed record MaterialByType(int TypeId, int SlotIndex, SkinnedMeshRenderer Renderer, Vector2 TargetOffset);
