using MorvaneWorld.Enviro;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Contracts;

/// <summary>
/// Notifications that open the contracts panel. They are delayed until the game has started and the tutorial is over. A new player, who has
/// just read a lot, gets them after the first fight on the map, or with the first finished contract.
/// </summary>
public sealed class ContractBanners
{
    private readonly IPlayerInventory inventory;
    private readonly SignalBus signalBus;
    private List<(HeadsUpNotificationData Banner, ContractsTab? News)>? waiting = [];
    private bool isNewPlayer;

    public ContractBanners(IFactDatabaseModule facts, IPlayerInventory inventory, SignalBus signalBus)
    {
        this.inventory = inventory;
        this.signalBus = signalBus;
        signalBus.Subscribe<TutorialFinishedSignal>(() => isNewPlayer = true);
        signalBus.Subscribe<MapFightFinished>(ReleaseForNewPlayer);
        signalBus.Subscribe<OnGameStarted>(() =>
        {
            if (facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) != 0)
                Release();
        });
    }

    /// <summary>Drops the delayed notifications of news that the player has found on a page by themselves.</summary>
    public void MarkSeen(ContractsTab tab) => waiting?.RemoveAll(item => item.News == tab);

    /// <param name="isStillOpen">The banner waits until the page is closed, and the player may drop the contract there.</param>
    public void ShowNewContract(Func<bool> isStillOpen) => ShowOnce("NOTIFICATIONS/NEW_DAILY_CONTRACT", ContractsTab.Daily, isStillOpen);

    public void ShowNewSeason() => ShowOnce("NOTIFICATIONS/NEW_SEASON_AVAILABLE", ContractsTab.Season);

    [Command("ShowTaskCompleteNotification", "Shows the banner of a finished season task; it leads to the season page.")]
    public void ShowTaskCompleted() => ShowOnce("NOTIFICATIONS/SEASON_TASK_COMPLETED", ContractsTab.Season);

    public void ShowContractCompleted(string name)
    {
        ReleaseForNewPlayer();
        Show(new(LocalizationHelper.ReplaceTag(Texts.Translate("NOTIFICATIONS/DAILY_CONTRACT_COMPLETED"), 0, name))
        {
            ClickedAction = () => Open(ContractsTab.Daily),
        });
    }

    /// <summary>A claimed daily contract has no reward window.</summary>
    public void ShowPaid(DailyQuestReward reward)
    {
        if (!inventory.TryGetItem(reward.ItemTypeId, out var item, reward.ItemId))
            return;
        var received = reward.ItemTypeId == ItemTypeIds.Currencies
            ? $"{Texts.Number(reward.Amount)} {new Currency(reward.ItemTypeId, reward.ItemId).InLineIconTag}"
            : $"<b>{item.Name}</b> x {reward.Amount}";
        Show(new(LocalizationHelper.ReplaceTag(Texts.Translate("NOTIFICATIONS/QUEST_STEP_PAID"), 0, received))
        {
            Type = NotificationType.DailyContract,
        });
    }

    /// <summary>The server pays only what it has counted itself. The cards then show its count.</summary>
    public void ShowClaimRefused() => Show(new(Texts.Translate("NOTIFICATIONS/CLAIM_REFUSED")) { Type = NotificationType.DailyContract });

    private void ShowOnce(string term, ContractsTab tab, Func<bool>? isStillTrue = null) => Show(new(Texts.Translate(term))
    {
        Owner = GUIPanelIdentifier.Tasks,
        Type = NotificationType.DailyContract,
        Property = NotificationProperties.DiscardIfDuplicateMessage,
        IsStillTrue = isStillTrue,
        ClickedAction = () => Open(tab),
    }, tab);

    /// <param name="news">The page that says the same.</param>
    private void Show(HeadsUpNotificationData banner, ContractsTab? news = null)
    {
        if (waiting is null)
            signalBus.SafeFire(new ShowNotification(banner));
        else
            waiting.Add((banner, news));
    }

    private void ReleaseForNewPlayer()
    {
        if (isNewPlayer)
            Release();
    }

    private void Release()
    {
        var banners = waiting;
        waiting = null;
        // The first one is shown at once, and would not count as a queued duplicate of the others.
        foreach (var (banner, _) in banners?.DistinctBy(item => item.Banner.Message) ?? [])
            Show(banner);
    }

    private void Open(ContractsTab tab)
    {
        signalBus.SafeFire(new CloseAllWindows());
        signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Tasks, new ContractsPanelData(tab)));
    }
}
