using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>Something to be won once.</summary>
public sealed class Trophy(ItemIcons? icons = null) : Item(icons)
{
    /// <summary>The server gives these with the trophy, but its message does not name them.</summary>
    public IReadOnlyList<(ItemTypeIds Kind, int Id, int Amount)> Rewards { get; init; } = [];
}

/// <summary>A trophy that the player has won.</summary>
public sealed class TrophyObtained(ItemIcons? icons = null) : Item(icons)
{
    public DateTimeOffset ObtainedDate { get; init; }
}
