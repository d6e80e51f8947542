/*
 * Gives the workshop tabs a shared life cycle around unread marks. OnShow loads the content and
 * registers the tab as a container; OnUpdate then receives the branch of marks and lets the
 * subclass draw them. OnHide unregisters, marks the visible ones read if the tab was visited, and
 * unloads.
 */
namespace MorvaneWorld.Alchemy;

/// <summary>A tab of the workshop. It shows the unread marks of its path, and leaving the panel after a visit marks them read.</summary>
public abstract class AlchemyTabPanel : SlidingSubPanel, IContainer<UnreadNotification>
{
    private Branch<UnreadNotification>? unread;
    private bool hasBeenVisited;

    public required IReadOnlyList<string> IDs { get; init; }

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    protected bool IsShown { get; private set; }

    /// <summary>The tab has come into view in the open panel.</summary>
    public virtual void Visit() => hasBeenVisited = true;

    public override void OnShow(object? data)
    {
        IsShown = true;
        Load();
        SignalBus.SafeFire(new RegisterUnreadNotificationContainer(this));
    }

    public override void OnHide()
    {
        // OnClose also ends here, so a tab that is already hidden must not unregister and unload a
        // second time.
        if (!IsShown)
            return;
        IsShown = false;
        SignalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));
        if (hasBeenVisited && unread is not null)
        {
            // Copied first, because MarkRead fires a signal whose handling may change the branch
            // during the loop.
            foreach (var mark in unread.GetAllChildren().Where(mark => mark.IsVisible).ToArray())
                MarkRead(mark.Value);
        }

        unread = null;
        Unload();
        ResetToTop();
    }

    public override void OnClose() => OnHide();

    public override void OnSlide(bool isInView)
    {
        base.OnSlide(isInView);
        ScrollRect?.Enabled = isInView;
    }

    public void OnUpdate(Branch<UnreadNotification> branch)
    {
        unread = branch;
        ShowUnreadMarks();
    }

    /// <summary>
    /// False while no branch has been received, and again after hiding.
    /// </summary>
    protected bool IsUnread(string key) => unread?.Shows(key) == true;

    protected void MarkRead(string key) => SignalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(IDs, key));

    protected abstract void Load();

    protected abstract void Unload();

    protected abstract void ShowUnreadMarks();
}
