using MorvaneWorld.Engine;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Gallery;

/// <summary>For scopes without a player who could be away, as in the gallery: only writes down what it would tell.</summary>
internal sealed class QuietNotifications : ISystemNotificationsCenter
{
    public SystemNotification CreateNotification(
        string title, string body, DateTime? deliveryTime, string customData, int? badgeNumber = null) =>
        new(title, body, deliveryTime, customData);

    public void ScheduleNotification(SystemNotification notification) =>
        Log.Info($"At {notification.DeliveryTime} the system tells: {notification.Title} {notification.Body}");

    public void CancelNotification(int id)
    {
    }

    public void CancelAllScheduledNotifications()
    {
    }

    public void DismissNotification(int id)
    {
    }

    public void DismissAllDisplayedNotifications()
    {
    }
}
