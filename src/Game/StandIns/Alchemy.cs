using MorvaneWorld.Data;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Alchemy;

public enum AlchemyTab
{
    Brewer = 0,
    Items = 1,
    Ingredients = 2,
}

public sealed class AlchemyPanelData(AlchemyTab showTab) : GUIPanelData
{
    public AlchemyTab ShowTab { get; } = showTab;

    public override int GetShowTabX() => (int)ShowTab;
}

public enum AlchemyStationWindowType
{
    BuyBrewer = 0,
    NotEnoughBrewerDurabilityToCraft = 1,
    RepairBrewer = 2,
}

/// <summary>Offers to buy or to repair a brewing station. Texts that are empty are not shown.</summary>
public sealed class AlchemyStationWindowData : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; } = true;

    public AlchemyStationWindowType WindowType { get; init; }

    public string ActionTitleText { get; init; } = "";

    public string ItemTitleText { get; init; } = "";

    public string ItemDescriptionText { get; init; } = "";

    public string QuestionText { get; init; } = "";

    /// <summary>What is brewed right after the repair.</summary>
    public Recipe? Recipe { get; init; }

    public required BrewerInstance BrewerInstance { get; init; }

    public bool ShowableDuringEnviro => false;

    public bool IgnoreDiscard => false;

    public int Priority => 0;
}

public interface ISalesController
{
    /// <summary>The gold that sales have brought today.</summary>
    void UpdateDailyLimitStatus(int earnedGold);
}

public sealed class NoSales : ISalesController
{
    public void UpdateDailyLimitStatus(int earnedGold)
    {
    }
}

/// <summary>From where a thing is looked at, which decides what can be done with it there.</summary>
public enum ComesFromType
{
    PlayerModifierGUISlot = 5,
}

/// <summary>Shows a thing with all that there is to know about it.</summary>
/// <param name="LocalItemEffect">To use it there costs nothing and is not told to the server.</param>
public sealed record InventoryItemData(Item Item, bool LocalItemEffect, ComesFromType ComesFrom) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public bool ShowableDuringEnviro => false;

    public bool IgnoreDiscard => false;

    public int Priority => 0;
}
