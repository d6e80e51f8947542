/*
 * Keeps the set of slots whose brew waits to be claimed, and registers or unregisters a claim
 * marker through the signal bus with each change. NotifyReady announces a brew that finishes while
 * the game runs. Schedule hands the system a notification for the finish time, which
 * CancelScheduled withdraws by slot number.
 */
using System.Globalization;
using System.Text.Json;
using MorvaneWorld.Alchemy;

namespace MorvaneWorld.Player;

/// <summary>
/// Notifies the player that a brew is ready: in the workshop, on the map, or by a system notification when the game is closed.
/// </summary>
public sealed class BrewNotifications(ISystemNotificationsCenter system, SignalBus signalBus)
{
    /// <summary>
    /// Read later by the IsStillTrue callbacks of notifications already fired, so a claim has to
    /// remove its slot here.
    /// </summary>
    private readonly HashSet<int> claimable = [];

    public void MarkClaimable(int slotId)
    {
        claimable.Add(slotId);
        signalBus.SafeFire(new RegisterClaimNotificationEvent<string>(Keys.Preset.AlchemyBrewerNotifiContainerIds, Name(slotId)));
    }

    public void UnmarkClaimable(int slotId)
    {
        claimable.Remove(slotId);
        signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(Keys.Preset.AlchemyBrewerNotifiContainerIds, Name(slotId)));
    }

    public void NotifyReady(int slotId, Recipe recipe)
    {
        // Comes before the notification, whose IsStillTrue looks the slot up in claimable.
        MarkClaimable(slotId);
        signalBus.SafeFire(new CraftClaimReadySignal());
        signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(
            $"{Texts.Translate("NOTIFICATIONS/BREWING_COMPLETED")}: {recipe.CraftedItem().Name}")
        {
            Type = NotificationType.Alchemy,
            Owner = GUIPanelIdentifier.Alchemy,
            IsStillTrue = () => claimable.Contains(slotId),
            ClickedAction = () =>
            {
                signalBus.SafeFire(new CloseAllWindows());
                signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Alchemy));
            },
        }));
    }

    /// <summary>Schedules a system notification, in case the game is closed by then.</summary>
    public void Schedule(int slotId, Recipe recipe, long secondsLeft)
    {
        var notification = system.CreateNotification(
            Texts.Translate("NOTIFICATIONS/BREWING_COMPLETED"),
            recipe.CraftedItem().Name,
            Host.Current.Clock.UtcNow.UtcDateTime.AddSeconds(secondsLeft),
            JsonSerializer.Serialize(new { Panel = (int)GUIPanelIdentifier.Alchemy, IntentData = nameof(AlchemyTab.Brewer) }));
        // The slot number serves as the id, so that CancelScheduled needs no stored reference.
        notification.Id = slotId;
        system.ScheduleNotification(notification);
    }

    public void CancelScheduled(int slotId) => system.CancelNotification(slotId);

    /// <summary>
    /// Register and unregister must produce the same text, whatever the device's language.
    /// </summary>
    private static string Name(int slotId) => slotId.ToString(CultureInfo.InvariantCulture);
}
