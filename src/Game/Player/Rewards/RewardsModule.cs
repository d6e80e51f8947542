/*
 * Asks the server to resolve outstanding rewards, adds the returned items to the inventory and
 * tells the player about them. InitializeModule subscribes CheckRewards to the game start and to
 * event synchronization, and the response arrives in OnRewards, which gathers ordinary items into
 * one notification. The sword with the SOFT_LAUNCH_REWARD slug is shown in a window and equipped
 * instead. That happens at once if the tutorial is finished, and otherwise when
 * ShowRewardsAfterTutorial is called.
 */
using MorvaneWorld.Shop;
using MorvaneWorld.Story;

namespace MorvaneWorld.Player;

public interface IRewardsModule
{
    void CheckRewards();

    void ShowRewardsAfterTutorial();
}

/// <summary>
/// Requests rewards that were granted while the player was offline, or when a season ended. A single sword is shown in its own window.
/// </summary>
public sealed class RewardsModule(
    SignalBus signalBus, IClientWorker clientWorker, IFactDatabaseModule facts, IPlayerInventory inventory, IPlayerWallet wallet)
    : IRewardsModule, IModule
{
    public const string SOFT_LAUNCH_REWARD = "sword_steel_ostrak_varnel";

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.RewardsModule;

    public bool Interruptable => false;

    public string InitializationText => "";

    public void InitializeModule()
    {
        signalBus.Subscribe<OnGameStarted>(CheckRewards);
        signalBus.Subscribe<MethodMessage<SynchronizeEventsResponse>>(CheckRewards);
        Initialized = true;
    }

    public void CheckRewards()
    {
        // The first check, whatever caused it, ends the subscription to the game start. Event
        // synchronization goes on triggering requests.
        signalBus.Unsubscribe<OnGameStarted>(CheckRewards);
        clientWorker.Send<ResolveRewardsResponse>(new ResolveRewardsRequest(1), signalBus, OnRewards);
    }

    public void ShowRewardsAfterTutorial()
    {
        // Searches the owned swords by slug, because OnRewards keeps no reference to the sword
        // that it added. Nothing is shown if the player does not own it.
        foreach (var sword in inventory.OwnedSwords.GetAllItems().Where(sword => sword.Slug == SOFT_LAUNCH_REWARD))
            ShowAndEquip(sword, hideCurrentWindow: false);
    }

    private void OnRewards(ResolveRewardsResponse answer)
    {
        if (!answer.Success)
            return;
        wallet.RequestWalletRefresh();
        inventory.RequestInventorySynchronization();
        var added = new List<Item>();
        foreach (var reward in answer.Items)
        {
            // Each entry adds one unit, so three units take three entries. An item that the
            // inventory does not accept is left out of the notification.
            if (!inventory.TryAddItem(reward.Type, reward.ItemId, 1, out var item))
                continue;
            // While the tutorial is unfinished, the sword is added without a window and without a
            // place in the notification.
            if (item.Slug != SOFT_LAUNCH_REWARD)
                added.Add(item);
            else if (facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) == 1)
                ShowAndEquip(item, hideCurrentWindow: true);
        }

        Announce(added);
    }

    private void Announce(List<Item> items)
    {
        if (items.Count == 0)
            return;
        // Groups equal items, so two entries of one item and one of another become two names, with
        // the amounts 2 and 1.
        var list = string.Join(", ", items.CountBy(item => item).Select(entry => entry.Key.GetNameWithAmount(entry.Value)));
        signalBus.SafeFire(new ShowNotification(
            new HeadsUpNotificationData(LocalizationHelper.ReplaceTag(Texts.Translate("NOTIFICATIONS/LATE_REWARDS"), 0, list))
            {
                Type = NotificationType.Inventory,
            }));
    }

    private void ShowAndEquip(Item sword, bool hideCurrentWindow)
    {
        signalBus.SafeFire(new ShowWindow(new RewardItemWindowData(sword), hideCurrentWindow));
        clientWorker.Send(new EquipSwordRequest(sword.Id));
    }
}
