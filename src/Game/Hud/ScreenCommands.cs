/*
 * Fires the signals that normal play would fire, filled with sample data, so that a window can be
 * looked at without reaching its cause. Apart from the maintenance screen and the banners, each
 * command wraps its data in a ShowWindow signal. Nothing is kept between commands, and the signal
 * bus is the only way out to the rest of the game.
 */
using MorvaneWorld.Journal;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Hud;

/// <summary>Console commands for windows that rarely appear.</summary>
public sealed class ScreenCommands(SignalBus signalBus)
{
    /// <summary>
    /// Number and end date are passed on as typed, so the message lookup and date parsing of the
    /// real screen can be tried; only the last argument is fixed.
    /// </summary>
    [Command("ShowMaintenance", "Shows maintenance blocker.")]
    public void ShowMaintenance(int messageId, string endDate) =>
        signalBus.Fire(new ShowMaintenanceBlockerSignal(messageId, endDate, "0000 0000 0000"));

    [Command("ShowFtuxStarting")]
    public void ShowFtuxStarting() => Show(FtuxType.Starting);

    [Command("ShowFtuxAlchemy")]
    public void ShowFtuxAlchemy() => Show(FtuxType.Alchemy);

    [Command("ShowFtuxMorvanePath")]
    public void ShowFtuxMorvanePath() => Show(FtuxType.MorvanePath);

    /// <summary>
    /// Uses level 10 with an empty list, whatever level the player has.
    /// </summary>
    [Command("showLevelUp", "Shows level up window")]
    public void ShowLevelUp() => signalBus.Fire(new ShowWindow(new LevelUpWindowData(10, [])));

    [Command("ShowNestAvailableWindow", "Shows NestAvailable window.")]
    public void ShowNestAvailableWindow() => signalBus.Fire(new ShowWindow(new NestAvailableData()));

    [Command("showQuestCompleted", "Shows quest completed window")]
    public void ShowQuestCompleted() => signalBus.Fire(new ShowWindow(new QuestCompletedData(
        "A Matter of No Importance",
        JournalLog: "",
        ExpReward: 1337,
        new Dictionary<int, int> { [(int)CurrencyType.SoftCurrency] = 100 },
        new Dictionary<(ItemTypeIds, int), int>
        {
            // The key joins item type and id, so three potions with different ids stay separate
            // entries; the value is the amount.
            [(ItemTypeIds.Potions, 2001)] = 3,
            [(ItemTypeIds.Potions, 2002)] = 5,
            [(ItemTypeIds.Potions, 2003)] = 1,
        },
        ArmorRewards: [1],
        SwordRewards: [1])));

    [Command("ShowLetter", "Shows test letter")]
    public void ShowLetter() => signalBus.Fire(new ShowWindow(new LetterData(
        "Whoever reads this: the well is dry, the dog is gone, and somebody knocks from below.\n\nBring a rope.",
        (LetterBackgroundType)Host.Current.Chance.Range(0, 3))));

    /// <summary>
    /// Type and owner are given as the numbers behind their enums. A quantity of 3 fires "Banner 1"
    /// to "Banner 3", and 0 or less fires nothing.
    /// </summary>
    [Command("ShowInGameNotification", "Shows banners. Type, owner, quantity")]
    public void ShowInGameNotification(int notificationType, int ownerType, int quantity)
    {
        for (var i = 1; i <= quantity; i++)
            signalBus.Fire(new ShowNotification(new HeadsUpNotificationData($"Banner {i}")
            {
                Type = (NotificationType)notificationType,
                Owner = (GUIPanelIdentifier)ownerType,
            }));
    }

    private void Show(FtuxType type) => signalBus.Fire(new ShowWindow(new FtuxOnboardingWindowData(type)));
}
