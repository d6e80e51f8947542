namespace MorvaneWorld.Ui;

/// <summary>A notification of the operating system for a player who is not in the game.</summary>
/// <param name="DeliveryTime">By the device's clock, in UTC. Null to show it immediately.</param>
/// <param name="CustomData">What to open when the player taps it, for example {"Panel": 4, "IntentData": "Brewer"}.</param>
public sealed record SystemNotification(string Title, string Body, DateTime? DeliveryTime, string CustomData)
{
    public int Id { get; set; }
}

public interface ISystemNotificationsCenter
{
    /// <summary>Creates a notification without scheduling it.</summary>
    SystemNotification CreateNotification(string title, string body, DateTime? deliveryTime, string customData, int? badgeNumber = null);

    /// <summary>Replaces one with the same id.</summary>
    void ScheduleNotification(SystemNotification notification);

    void CancelNotification(int id);

    void CancelAllScheduledNotifications();

    /// <summary>Removes a notification that is due but has not been shown yet.</summary>
    void DismissNotification(int id);

    void DismissAllDisplayedNotifications();
}
