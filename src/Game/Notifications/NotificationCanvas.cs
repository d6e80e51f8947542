using MorvaneWorld.Enviro;
using MorvaneWorld.Hud;
using MorvaneWorld.Story;

namespace MorvaneWorld.Notifications;

/// <summary>
/// Shows banners, the newest at the bottom. They wait until no window is open, and the player is on the map or on a panel other than the
/// banner's own. Where a window leaves no room beside it, they give way to it. Only the answer to a click never waits.
/// </summary>
public sealed class NotificationCanvas : Component
{
    /// <summary>Part of the remaining way per second, roughly.</summary>
    private const float MoveSpeed = 14f;

    private readonly NotificationQueue queue = new();

    /// <summary>Oldest first.</summary>
    private readonly List<HeadsUpNotification> viewedObjects = [];
    [Inject] private HeadsUpNotificationSettings settings = null!;
    [Inject] private GuiModule guiModule = null!;
    [Inject] private IStoryModule story = null!;
    private Pool<HeadsUpNotification> pool = null!;
    private HeadsUpNotificationData? answer;
    private bool isOn;
    private bool menuEnabled;
    private bool inEnviro;
    private bool isInCutscene;
    private BannerPlace place;

    /// <summary>The panel of the last banner if more were queued. Further banners of the same panel are shown without waiting.</summary>
    private GUIPanelIdentifier lastPanelIdentifier;

    /// <summary>Parent of the banners.</summary>
    public required RectTransform Root { get; init; }

    private bool IsOnPanel => guiModule.GetCurrentPanel() is not (GUIPanelIdentifier.None or GUIPanelIdentifier.Map);

    /// <summary>At the top of the map, a second banner would cover the objective.</summary>
    private int Limit => place.IsBeside || !IsOnPanel && story.TrackedObjective.Length == 0 ? settings.MaxHeadsUpNotificationCount : 1;

    protected override void OnUpdate()
    {
        if (viewedObjects.Count == 0 && answer is null && (!isOn || queue.Count == 0))
            return;
        // Both the window and what is in front may have changed.
        place = BannerPlace.Over(guiModule.GetFrontCanvas(), this.Rect.Size.X);
        if (!place.IsBeside)
            GiveWay();
        if (answer is not null)
            ShowAnswer(answer);
        answer = null;
        while (queue.Next is { IsStillTrue: { } isStillTrue } && !isStillTrue())
            queue.Take();
        if (queue.Next is { } next && CanDispatchNotification(next))
        {
            queue.Take();
            lastPanelIdentifier = queue.Count > 0 ? next.Owner : GUIPanelIdentifier.None;
            Show(next);
        }

        if (viewedObjects.Count == 0)
            return;
        place.Apply(Root);
        foreach (var banner in viewedObjects)
            banner.Fit(canGrow: place.IsBeside);
        MoveUp();
    }

    private void Construct(Container container, SignalBus signalBus)
    {
        pool = new Pool<HeadsUpNotification>(settings.MaxHeadsUpNotificationCount, settings.Banner, Root, settings, container);
        signalBus.Subscribe<ShowNotification>(signal =>
        {
            if (signal.Data.IsAnswer)
                answer = signal.Data;
            else
                queue.Admit(signal.Data);
        });
        signalBus.Subscribe<OnGameStarted>(() => isOn = true);
        signalBus.Subscribe<ToggleBottomMenuButtons>(signal => menuEnabled = signal.Enabled);
        signalBus.Subscribe<EnviroEntering>(() => inEnviro = true);
        signalBus.Subscribe<EnviroUnloaded>(() => inEnviro = false);
        signalBus.Subscribe<HideMap>(HideViewed);
        signalBus.Subscribe<EnviroMechanicStarted>(mechanic =>
        {
            // The explanation of a defeat must not return after the next fight.
            if (mechanic.Type == EnviroMechanicType.Fight)
                queue.DropFirst();
        });
        signalBus.Subscribe<CutsceneEnded>(() => isInCutscene = false);
        signalBus.Subscribe<CutsceneStarted>(() =>
        {
            isInCutscene = true;
            HideViewed();
        });
    }

    private bool CanDispatchNotification(HeadsUpNotificationData next)
    {
        if (!isOn || guiModule.IsHidden || !menuEnabled || inEnviro || isInCutscene || viewedObjects.Count >= Limit)
            return false;
        if (!place.IsBeside && !next.ForceShowOnPopup && guiModule.IsWindowManagerBusy())
            return false;
        if (guiModule.GetCurrentPanel() != next.Owner && (next.ForceShowOnPopup || !guiModule.IsWindowManagerBusy()))
            return true;
        return lastPanelIdentifier != GUIPanelIdentifier.None && lastPanelIdentifier == next.Owner;
    }

    /// <summary>
    /// Hides what has no place at the top: banners over a window, and the second one. Those that the player has hardly seen are shown again
    /// later.
    /// </summary>
    private void GiveWay()
    {
        var isWindowOpen = guiModule.IsWindowManagerBusy();
        for (var i = viewedObjects.Count - 1; i >= 0; i--)
        {
            var banner = viewedObjects[i];
            if (i < Limit && (!isWindowOpen || banner.Data.ForceShowOnPopup))
                continue;
            PutBack(banner);
        }
    }

    /// <summary>Makes room for the answer. A repeated one appears anew, so that each click has a visible effect.</summary>
    private void ShowAnswer(HeadsUpNotificationData data)
    {
        viewedObjects.Find(banner => banner.Data.Message == data.Message)?.Hide();
        while (viewedObjects.Count >= Limit)
            PutBack(viewedObjects[^1]);
        Show(data);
    }

    private void PutBack(HeadsUpNotification banner)
    {
        if (!banner.WasRead && !banner.Data.IsAnswer)
            queue.Return(banner.Rest);
        banner.Hide();
    }

    /// <summary>The banners below one that has disappeared take its place.</summary>
    private void MoveUp()
    {
        var part = 1f - MathF.Exp(-MoveSpeed * Host.Current.Clock.UnscaledFrameTime);
        var top = 0f;
        foreach (var banner in viewedObjects)
        {
            var left = -top - banner.Rect.AnchoredPosition.Y;
            if (left != 0f)
                banner.Rect.AnchoredPosition += new Vector2(0, Math.Abs(left) < 1f ? left : left * part);
            top += banner.Height;
        }
    }

    private void Show(HeadsUpNotificationData data)
    {
        var banner = pool.Get();
        place.Apply(Root);
        banner.SetCredentials(data, single: data.IsAnswer || queue.Count == 0);
        banner.Fit(canGrow: place.IsBeside);
        banner.OnHide = () => viewedObjects.Remove(banner);
        banner.Rect.AnchoredPosition = new Vector2(0, -viewedObjects.Sum(shown => shown.Height));
        viewedObjects.Add(banner);
        banner.Show();
    }

    private void HideViewed()
    {
        // In this order they return to their places in the queue.
        for (var i = viewedObjects.Count - 1; i >= 0; i--)
            PutBack(viewedObjects[i]);
    }
}
