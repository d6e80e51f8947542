using System.Text.Json;
using MorvaneWorld.Account;
using MorvaneWorld.Alchemy;
using MorvaneWorld.Core;
using MorvaneWorld.Engine.Files;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Notifications;

/// <summary>
/// A phone would call for the player when he is not in the game. A desktop waits until he is back, and then says in a banner
/// what has come due meanwhile. While he plays, the features tell him themselves.
/// </summary>
public sealed class SystemNotificationsModule(DataFolder dataFolder, IPermissionProvider permissions, SignalBus signalBus)
    : IModule, ISystemNotificationsCenter, ITickable
{
    /// <summary>Who misses no more than this was here all the time.</summary>
    private static readonly TimeSpan Absence = TimeSpan.FromSeconds(5);

    private readonly string file = dataFolder.File("notifications.bin");
    private List<SystemNotification> scheduled = [];
    private DateTimeOffset lastSeen = DateTimeOffset.MinValue;
    private bool isPlaying;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.SystemNotifications;

    public bool Interruptable => true;

    public string InitializationText => "UI/MODULES/SYSTEM_NOTIFICATION";

    public void InitializeModule()
    {
        scheduled = SafeFile.Read(file, bytes => JsonSerializer.Deserialize<List<SystemNotification>>(bytes)) ?? [];
        signalBus.Subscribe<OnGameStarted>(() => isPlaying = true);
        signalBus.Subscribe<SuccessfulLogout>(CancelAllScheduledNotifications);
        Initialized = true;
    }

    public void Tick()
    {
        if (!isPlaying)
            return;
        var now = Host.Current.Clock.UtcNow;
        var wasAway = now - lastSeen > Absence;
        lastSeen = now;
        if (!scheduled.Exists(IsDue))
            return;
        var due = scheduled.Where(IsDue).OrderBy(notification => notification.DeliveryTime).ToList();
        scheduled.RemoveAll(IsDue);
        Save();
        foreach (var notification in due)
        {
            if (wasAway || notification.DeliveryTime is null)
                Show(notification);
        }

        bool IsDue(SystemNotification notification) =>
            notification.DeliveryTime is not { } time || time.ToUniversalTime() <= now.UtcDateTime;
    }

    public SystemNotification CreateNotification(
        string title, string body, DateTime? deliveryTime, string customData, int? badgeNumber = null) =>
        new(title, body, deliveryTime, customData);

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

    public void CancelAllScheduledNotifications()
    {
        scheduled.Clear();
        Save();
    }

    private void Show(SystemNotification notification) => signalBus.SafeFire(new ShowNotification(
        new HeadsUpNotificationData($"{notification.Title}: {notification.Body}".Trim(' ', ':'))
        {
            Type = NotificationType.Alchemy,
            Owner = GUIPanelIdentifier.Alchemy,
            ClickedAction = () => Follow(notification.CustomData),
        }));

    /// <summary>Nothing but the workshop is ever told of.</summary>
    private void Follow(string customData)
    {
        if (Target.Read(customData) is not { Panel: GUIPanelIdentifier.Alchemy } target)
            return;
        signalBus.SafeFire(new OpenPanelSignal(
            target.Panel, Enum.TryParse<AlchemyTab>(target.IntentData, out var tab) ? new AlchemyPanelData(tab) : null));
    }

    private void Save() => Guard.Run(
        () =>
        {
            if (scheduled.Count > 0)
                SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(scheduled));
            else
                SafeFile.Delete(file);
        },
        "keeping what is scheduled");

    private sealed record Target(GUIPanelIdentifier Panel, string? IntentData)
    {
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
