namespace MorvaneWorld.Data;

/// <summary>A trophy, which can be obtained once.</summary>
public sealed class Trophy(ItemIcons? icons = null) : Item(icons)
{
    /// <summary>Rewards that the server grants with the trophy. Its message does not contain them.</summary>
    public IReadOnlyList<(ItemTypeIds Kind, int Id, int Amount)> Rewards { get; init; } = [];
}

/// <summary>A trophy that the player has obtained.</summary>
public sealed class TrophyObtained(ItemIcons? icons = null) : Item(icons)
{
    public DateTimeOffset ObtainedDate { get; init; }

    /// <summary>What the server granted with it, such as "100 Gold".</summary>
    public string Reward { get; init; } = "";
}
