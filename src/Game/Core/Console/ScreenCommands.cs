/*
 * Gives developers console commands that fire the signals for a maintenance blocker, onboarding
 * windows and banners, so that these can be seen without their usual cause. The methods only fire
 * signals; the subscribers do the showing.
 */
using MorvaneWorld.Engine;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Core;

/// <summary>Commands that show what is otherwise hard to meet.</summary>
public sealed class ScreenCommands(SignalBus signalBus)
{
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
    /// The types are plain numbers because CommandRunner reads no enum values. A quantity of 3
    /// fires Banner 1 to Banner 3; 0 or less fires nothing.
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
