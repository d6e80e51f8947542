namespace MorvaneWorld.Character;

/// <summary>The sprites of one rank's section of the path.</summary>
/// <param name="Emblem">A frame for the player's face.</param>
public sealed record MorvanePathRankSpritesSet(Sprite Emblem, Sprite Bar, Sprite BackgroundArt, Sprite BackgroundPattern, Color BackgroundColor);

/// <summary>Sizes of the parts of a level along the path, in UI units, and the look of the ranks.</summary>
public sealed record MorvanePathUISettings
{
    /// <summary>Whether the path runs from left to right, with level 1 at the left. Otherwise it leads upwards.</summary>
    public bool IsSideways { get; init; }

    public float BaseSize { get; init; } = 100;

    public float Level1BottomPadding { get; init; } = 50;

    public float LootboxSize { get; init; } = 360;

    public float ProgressSize { get; init; } = 270;

    public int UnlockRowLength { get; init; } = 3;

    public float UnlockRowSize { get; init; } = 290;

    public float BarSize { get; init; } = 40;

    /// <summary>Length of the background beyond each end of the list.</summary>
    public float SpacerSize { get; init; } = 1000;

    /// <summary>By <see cref="MorvaneRankType"/>.</summary>
    public required IReadOnlyList<MorvanePathRankSpritesSet> RankSets { get; init; }

    public MorvanePathRankSpritesSet GetRankSpriteSet(MorvaneRankType? rank) => RankSets.ElementAtOrDefault((int)(rank ?? 0)) ?? RankSets[0];
}
