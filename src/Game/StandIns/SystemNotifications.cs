using MorvaneWorld.Engine;

namespace MorvaneWorld.Ui;

/// <summary>Something that the system tells the player while the game is closed.</summary>
/// <param name="CustomData">Tells the game what to open when the player follows it.</param>
public sealed record SystemNotification(string Title, string Body, DateTime? DeliveryTime, string CustomData)
{
    public int Id { get; set; }
}

public interface ISystemNotificationsCenter
{
    SystemNotification CreateNotification(string title, string body, DateTime? deliveryTime, string customData, int? badgeNumber = null);

    void ScheduleNotification(SystemNotification notification);

    void CancelNotification(int id);
}

/// <summary>Only writes down what it would tell.</summary>
public sealed class QuietNotifications : ISystemNotificationsCenter
{
    public SystemNotification CreateNotification(
        string title, string body, DateTime? deliveryTime, string customData, int? badgeNumber = null) =>
        new(title, body, deliveryTime, customData);

    public void ScheduleNotification(SystemNotification notification) =>
        Log.Info($"At {notification.DeliveryTime} the system tells: {notification.Title} {notification.Body}");

    public void CancelNotification(int id)
    {
    }
}
