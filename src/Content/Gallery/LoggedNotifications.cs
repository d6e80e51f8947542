/*
 * Turns each scheduled notification into one line of the log. It keeps no list of them, so the
 * methods that cancel or dismiss have nothing to do and are empty.
 */
namespace MorvaneWorld.Content.Gallery;

/// <summary>Logs scheduled notifications instead of showing them, for the gallery and tests.</summary>
internal sealed class LoggedNotifications : ISystemNotificationsCenter
{
    /// <summary>
    /// Only builds the value; nothing is logged until it is passed to ScheduleNotification.
    /// </summary>
    public SystemNotification CreateNotification(
        string title, string body, DateTime? deliveryTime, string customData, int? badgeNumber = null) =>
        new(title, body, deliveryTime, customData);

    public void ScheduleNotification(SystemNotification notification) =>
        Log.Info($"System notification for {notification.DeliveryTime}: {notification.Title} {notification.Body}");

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
