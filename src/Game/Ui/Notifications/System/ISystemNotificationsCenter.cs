namespace MorvaneWorld.Ui;

/// <summary>Something that the player is told when they are not in the game.</summary>
/// <param name="DeliveryTime">By the device's clock; nothing for at once.</param>
/// <param name="CustomData">What to open when the player follows it: {"Panel": 4, "IntentData": "Brewer"}.</param>
public sealed record SystemNotification(string Title, string Body, DateTime? DeliveryTime, string CustomData)
{
    public int Id { get; set; }
}

public interface ISystemNotificationsCenter
{
    /// <summary>Not scheduled yet.</summary>
    SystemNotification CreateNotification(string title, string body, DateTime? deliveryTime, string customData, int? badgeNumber = null);

    /// <summary>Takes the place of one with the same id.</summary>
    void ScheduleNotification(SystemNotification notification);

    void CancelNotification(int id);

    void CancelAllScheduledNotifications();

    /// <summary>Withdraws one that has come due but has not been shown yet.</summary>
    void DismissNotification(int id);

    void DismissAllDisplayedNotifications();
}
