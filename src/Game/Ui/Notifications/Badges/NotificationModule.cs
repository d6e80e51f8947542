/*
 * Keeps one tree of unread and one of claimable badges, and connects the signals of features with
 * the views that count them. InitializeModule reads both trees from files and then subscribes.
 * From then on a mark signal goes through Mark, which changes one item, notifies the views of its
 * tree and reports whether the saved content differs. That result sets a flag per tree, and
 * SaveChanges writes the flagged trees on a tick, on suspension or on disposal.
 */
using System.Globalization;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Ui;

/// <summary>
/// Tracks which items are new to the player and which can be claimed. Features add and remove badges, and views show their number for a
/// part of the interface.
/// </summary>
public sealed class NotificationModule(DataFolder dataFolder, IPersistentDataController dataController, SignalBus signalBus)
    : IModule, IApplicationSuspended, ITickable, IDisposable
{
    private const double RetrySeconds = 10;

    private readonly string unreadFile = dataFolder.File("unread.txt");
    private readonly string claimFile = dataFolder.File("claims.txt");
    /// <summary>
    /// Both trees are null until InitializeModule has read them. The signal handlers that use them
    /// are subscribed only afterwards.
    /// </summary>
    private Branch<UnreadNotification> unread = null!;
    private Branch<ClaimNotification> claims = null!;
    private bool isUnreadChanged;
    private bool areClaimsChanged;
    /// <summary>
    /// False after a failed write until a later one succeeds. Retries in between are not logged.
    /// </summary>
    private bool isSaved = true;
    private double nextTry;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.InGameNotificationModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/NOTIFICATION_MODULE";

    public void InitializeModule()
    {
        if (dataController.GetInt(SettingsProperty.IS_NOT_FIRST_LAUNCH) == 0)
        {
            // Left over from another account.
            SafeFile.Delete(unreadFile);
            SafeFile.Delete(claimFile);
            // Set after the deletions, so that a start that breaks off before this point deletes
            // the files again next time.
            dataController.SaveKey(SettingsProperty.IS_NOT_FIRST_LAUNCH, true);
        }

        // Only visible items are written, so each one that is read back starts as visible.
        unread = BadgeFile.Read(unreadFile, key => new UnreadNotification(key) { IsVisible = true });
        claims = BadgeFile.Read(claimFile, key => new ClaimNotification(key) { IsVisible = true, IsPersistent = true });
        Subscribe();
        Initialized = true;
    }

    /// <summary>Saves changes in the same frame, so that they survive a crash.</summary>
    public void Tick()
    {
        // After a failure at 100 s, ticks do nothing until 110 s. Changes made in the meantime are
        // saved by the same retry.
        if ((isUnreadChanged || areClaimsChanged) && Host.Current.Clock.RealTime >= nextTry)
            SaveChanges();
    }

    /// <summary>
    /// Does not wait for nextTry, because there may be no later tick.
    /// </summary>
    public void OnApplicationSuspended() => SaveChanges();

    public void Dispose() => SaveChanges();

    [Command("headsup", "Show notification")]
    public void ShowNotification(string slug) => signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(slug)
    {
        ClickedAction = () =>
        {
            signalBus.SafeFire(new RegisterUnreadNotificationEvent<string>([Keys.MAIN, Keys.ALCHEMY], slug));
            signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Alchemy));
        },
    }));

    [Command("unread", "Register unread notification. Separate container ids with '.'")]
    public void RegisterUnread(string ids, string key) => signalBus.SafeFire(new RegisterUnreadNotificationEvent<string>(ids.Split('.'), key));

    [Command("read", "Register read notification. Separate container ids with '.'")]
    public void RegisterRead(string ids, string key) => signalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(ids.Split('.'), key));

    /// <summary>Console command for keys that consist of digits, which the console parses as a number.</summary>
    [Command("unreadInt", "Register unread notification. Separate container ids with '.'")]
    public void RegisterUnread(string ids, int key) => RegisterUnread(ids, key.ToString(CultureInfo.InvariantCulture));

    [Command("readInt", "Register read notification. Separate container ids with '.'")]
    public void RegisterRead(string ids, int key) => RegisterRead(ids, key.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// The badge is not persistent, so it is shown but not written to the claim file.
    /// </summary>
    [Command("claim", "Register claim notification. Separate container ids with '.'")]
    public void RegisterClaim(string ids, string key) => signalBus.SafeFire(new RegisterClaimNotificationEvent<string>(ids.Split('.'), key));

    [Command("clearClaim", "Clear claim notification. Separate container ids with '.'")]
    public void ClearClaim(string ids, string key) => signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(ids.Split('.'), key));

    /// <returns>Whether the file has to be saved.</returns>
    private static bool Mark<TItem>(Branch<TItem> root, IReadOnlyList<string> path, string key, Func<string, TItem> make, Action<TItem> change)
        where TItem : Notification
    {
        var branch = root.GetOrCreateBranch(path);
        var item = branch.Get(key);
        // Removing an unknown badge also adds an item here. It stays invisible, so it is neither
        // counted nor saved.
        if (item is null)
            branch.AddChild(item = make(key));
        var wasKept = item.IsKept;
        change(item);
        // A new unread item goes from not kept to kept, which gives true. Marking it again gives
        // false, and so does a claim that is not persistent, so neither causes a write.
        var isChanged = item.IsKept != wasKept;
        // Starts at the root, because branches further up count this item too. Needed even if
        // isChanged is false, as a claim that is not saved can still appear or vanish.
        root.NotifyContainers();
        return isChanged;
    }

    private static void Attach<TItem>(Branch<TItem> root, IContainer<TItem> container)
        where TItem : Notification
    {
        var branch = root.GetOrCreateBranch(container.IDs);
        // A counter registers when it is enabled and again when the game starts, so the same view
        // can arrive twice.
        if (!branch.Containers.Contains(container))
            branch.Containers.Add(container);
        // Also for a view that was attached already, so that it shows the current state without
        // waiting for the next change.
        container.OnUpdate(branch);
    }

    private static void Detach<TItem>(Branch<TItem> root, IContainer<TItem> container)
        where TItem : Notification => root.GetOrCreateBranch(container.IDs).Containers.Remove(container);

    private void SaveChanges()
    {
        // The flag is cleared only if the write succeeds, so a failed one stays pending.
        if (isUnreadChanged)
            isUnreadChanged = !BadgeFile.Write(unreadFile, unread, isLogged: isSaved);
        // If the first file cannot be written, skip the second, which is in the same folder.
        if (areClaimsChanged && !isUnreadChanged)
            areClaimsChanged = !BadgeFile.Write(claimFile, claims, isLogged: isSaved);
        isSaved = !isUnreadChanged && !areClaimsChanged;
        if (!isSaved)
            nextTry = Host.Current.Clock.RealTime + RetrySeconds;
    }

    private void Subscribe()
    {
        signalBus.Subscribe<RegisterUnreadNotificationEvent<string>>(mark => MarkUnread(mark.ContainerIDs, mark.ID, true));
        signalBus.Subscribe<UnregisterUnreadNotificationEvent<string>>(mark => MarkUnread(mark.ContainerIDs, mark.ID, false));
        signalBus.Subscribe<ReplaceUnreadNotificationsEvent>(ReplaceUnread);
        signalBus.Subscribe<RegisterClaimNotificationEvent<string>>(mark => MarkClaim(
            mark.ContainerIDs, mark.ID, item =>
            {
                item.IsVisible = true;
                // The latest signal decides. A saved claim that is registered again without
                // persistence disappears from the file at the next save.
                item.IsPersistent = mark.IsPersistent;
            }));
        signalBus.Subscribe<UnregisterClaimNotificationEvent<string>>(mark => MarkClaim(mark.ContainerIDs, mark.ID, item => item.IsVisible = false));
        signalBus.Subscribe<RegisterUnreadNotificationContainer>(signal => Attach(unread, signal.Container));
        signalBus.Subscribe<RegisterNotificationContainer>(signal => Attach(claims, signal.Container));
        signalBus.Subscribe<UnregisterUnreadNotificationContainer>(signal => Detach(unread, signal.Container));
        signalBus.Subscribe<UnregisterClaimNotificationContainer>(signal => Detach(claims, signal.Container));
        // A path without claims gets an empty branch, so the request is still answered.
        signalBus.Subscribe<GetUnclaimedNotification>(request =>
            signalBus.SafeFire(new SendUnclaimedNotificationBranch(claims.GetOrCreateBranch(request.Value))));
    }

    private void ReplaceUnread(ReplaceUnreadNotificationsEvent marks)
    {
        // Copied, because MarkUnread notifies views, which may add branches, and a list must not
        // change while it is enumerated.
        foreach (var old in unread.GetOrCreateBranch(marks.ContainerIDs).GetAllChildren().ToList())
            MarkUnread(marks.ContainerIDs, old.Value, false);
        // After the old ones are hidden, so that a key in both lists ends up visible.
        foreach (var key in marks.IDs)
            MarkUnread(marks.ContainerIDs, key, true);
    }

    /// <summary>
    /// The operator |= runs Mark even if the flag is already set, and keeps an earlier true when
    /// this mark changes nothing. With || the mark itself would be skipped.
    /// </summary>
    private void MarkUnread(IReadOnlyList<string> path, string key, bool isVisible) =>
        isUnreadChanged |= Mark(unread, path, key, static key => new UnreadNotification(key), item => item.IsVisible = isVisible);

    private void MarkClaim(IReadOnlyList<string> path, string key, Action<ClaimNotification> change) =>
        areClaimsChanged |= Mark(claims, path, key, static key => new ClaimNotification(key), change);
}
