using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

public enum AlchemyStationWindowType
{
    BuyBrewer = 0,
    NotEnoughBrewerDurabilityToCraft = 1,
    RepairBrewer = 2,
}

/// <summary>Offers to buy or repair a brewing station. Empty texts are hidden.</summary>
public sealed class AlchemyStationWindowData : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; } = true;

    public AlchemyStationWindowType WindowType { get; init; }

    public string ActionTitleText { get; init; } = "";

    public string ItemTitleText { get; init; } = "";

    public string ItemDescriptionText { get; init; } = "";

    public string QuestionText { get; init; } = "";

    /// <summary>Brewed right after the repair.</summary>
    public Recipe? Recipe { get; init; }

    public required BrewerInstance BrewerInstance { get; init; }

    public int Priority => 0;
}
