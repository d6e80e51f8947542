/*
 * Keeps scheduled notifications in a file and turns due ones into banners. InitializeModule reads
 * the file and moves what is already due to the delivered list, where it waits until the game has
 * started. From then on FixedTick looks for newly due ones and sends the delivered ones out as
 * ShowNotification signals. Every change to the scheduled list is saved at once, while the
 * delivered list exists only in memory. A click on a banner leads through Follow to the panel
 * named in its custom data.
 */
using System.Text.Json;
using MorvaneWorld.Account;
using MorvaneWorld.Alchemy;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Notifications;

/// <summary>
/// Scheduled notifications, shown only inside the game. Those that became due while it was closed are shown as banners at the next
/// start. While it runs, the features show their own banners, and this module only requests attention for the window.
/// </summary>
public sealed class SystemNotificationsModule(DataFolder dataFolder, IPermissionProvider permissions, SignalBus signalBus)
    : IModule, ISystemNotificationsCenter, IFixedTickable
{
    private readonly string file = dataFolder.File("notifications.bin");
    /// <summary>
    /// Due, but not yet sent as banners. The next tick during play empties it.
    /// </summary>
    private readonly List<SystemNotification> delivered = [];
    private List<SystemNotification> scheduled = [];
    private bool isPlaying;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.SystemNotifications;

    public bool Interruptable => true;

    public string InitializationText => "UI/MODULES/SYSTEM_NOTIFICATION";

    public void InitializeModule()
    {
        scheduled = SafeFile.Read(file, bytes => JsonSerializer.Deserialize<List<SystemNotification>>(bytes)) ?? [];
        delivered.AddRange(TakeDue());
        signalBus.Subscribe<OnGameStarted>(() => isPlaying = true);
        signalBus.Subscribe<SuccessfulLogout>(CancelAllScheduledNotifications);
        signalBus.Subscribe<SuccessfulLogout>(DismissAllDisplayedNotifications);
        Initialized = true;
    }

    /// <summary>Uses fixed ticks, because they continue while the window is minimised.</summary>
    public void FixedTick()
    {
        if (!isPlaying)
            return;
        // Checked first, so that ticks with nothing due skip the sorting and removal in TakeDue.
        if (scheduled.Exists(IsDue))
        {
            Host.Current.RequestAttention();
            // TakeDue removes all due notifications from the list and the file, but only those
            // without a delivery time get a banner here. For the dated ones, the request for
            // attention is all that happens.
            delivered.AddRange(TakeDue().Where(notification => notification.DeliveryTime is null));
        }

        if (delivered.Count == 0)
            return;
        delivered.ForEach(Show);
        delivered.Clear();
    }

    public SystemNotification CreateNotification(
        string title, string body, DateTime? deliveryTime, string customData, int? badgeNumber = null) =>
        new(title, body, deliveryTime, customData);

    /// <summary>
    /// The list changes only in the permission callback, and not at all if permission is denied. A
    /// notification with a known Id replaces the earlier one.
    /// </summary>
    public void ScheduleNotification(SystemNotification notification) =>
        permissions.GetPermission(Permission.SystemNotifications, isGranted =>
        {
            if (!isGranted)
                return;
            scheduled.RemoveAll(known => known.Id == notification.Id);
            scheduled.Add(notification);
            Save();
        });

    public void CancelNotification(int id)
    {
        if (scheduled.RemoveAll(notification => notification.Id == id) > 0)
            Save();
    }

    /// <summary>
    /// Saving the empty list deletes the file, so nothing returns at the next start.
    /// </summary>
    public void CancelAllScheduledNotifications()
    {
        scheduled.Clear();
        Save();
    }

    /// <summary>
    /// Reaches only notifications still waiting for the next tick, not banners already sent.
    /// </summary>
    public void DismissNotification(int id) => delivered.RemoveAll(notification => notification.Id == id);

    public void DismissAllDisplayedNotifications() => delivered.Clear();

    /// <summary>
    /// Without a delivery time a notification is due at once. Times not marked as UTC are converted
    /// as local time: 14:00 in a zone two hours ahead is due when the clock reads 12:00 UTC.
    /// </summary>
    private static bool IsDue(SystemNotification notification) =>
        notification.DeliveryTime is not { } time || time.ToUniversalTime() <= Host.Current.Clock.UtcNow.UtcDateTime;

    private List<SystemNotification> TakeDue()
    {
        // The list fixes the selection before the removal below, since a lazy query would run
        // again on the shortened list. Notifications without a time sort first, then the earliest.
        var due = scheduled.Where(IsDue).OrderBy(notification => notification.DeliveryTime).ToList();
        if (scheduled.RemoveAll(due.Contains) > 0)
            Save();
        return due;
    }

    /// <summary>
    /// Trimming drops the separator if one part is empty: an empty title with the body "Ready"
    /// gives "Ready" instead of ": Ready".
    /// </summary>
    private void Show(SystemNotification notification) => signalBus.SafeFire(new ShowNotification(
        new HeadsUpNotificationData($"{notification.Title}: {notification.Body}".Trim(' ', ':'))
        {
            Type = NotificationType.Alchemy,
            Owner = GUIPanelIdentifier.Alchemy,
            ClickedAction = () => Follow(notification.CustomData),
        }));

    /// <summary>Only the workshop schedules notifications.</summary>
    private void Follow(string customData)
    {
        // Unreadable data or another panel makes the click do nothing.
        if (Target.Read(customData) is not { Panel: GUIPanelIdentifier.Alchemy } target)
            return;
        // If IntentData names no tab, the panel opens without data.
        signalBus.SafeFire(new OpenPanelSignal(
            target.Panel, Enum.TryParse<AlchemyTab>(target.IntentData, out var tab) ? new AlchemyPanelData(tab) : null));
    }

    /// <summary>
    /// An empty list is stored as no file, which InitializeModule reads as an empty list again.
    /// </summary>
    private void Save() => SafeFile.Try(
        () =>
        {
            if (scheduled.Count > 0)
                SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(scheduled));
            else
                SafeFile.Delete(file);
        },
        "the scheduled notifications");

    private sealed record Target(GUIPanelIdentifier Panel, string? IntentData)
    {
        /// <summary>
        /// Returns null for text that is not valid JSON of this shape, so that Follow needs no
        /// error handling of its own.
        /// </summary>
        public static Target? Read(string text)
        {
            try
            {
                return JsonSerializer.Deserialize<Target>(text);
            }
            catch (JsonException)
            {
                return null;
            }
        }
    }
}
