namespace MorvaneWorld.Data;

/// <summary>Something to be won once.</summary>
public sealed class Trophy(ItemIcons? icons = null) : Item(icons);

/// <summary>A trophy that the player has won.</summary>
public sealed class TrophyObtained(ItemIcons? icons = null) : Item(icons)
{
    public DateTimeOffset ObtainedDate { get; init; }
}
