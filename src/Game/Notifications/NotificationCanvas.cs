using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Hud;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Notifications;

/// <summary>
/// Shows banners, the newest at the bottom. They wait until no window is open, and the player is on the map or on a panel other than the
/// banner's own. They must not cover what the player reads: wide windows have room beside the screen. In narrow ones they are at the top,
/// because panels have their main buttons at the bottom, and they give way to windows.
/// </summary>
public sealed class NotificationCanvas : Component
{
    /// <summary>Part of the remaining way per second, roughly.</summary>
    private const float MoveSpeed = 14f;

    /// <summary>The narrowest space beside the screen in which the text of a banner is legible.</summary>
    private const float MinWidthBeside = 900f;

    /// <summary>Below the compass and the settings of the map.</summary>
    private const float TopBeside = 480f;

    private readonly NotificationQueue queue = new();

    /// <summary>Oldest first.</summary>
    private readonly List<HeadsUpNotification> viewedObjects = [];
    [Inject] private HeadsUpNotificationSettings settings = null!;
    [Inject] private GuiModule guiModule = null!;
    [Inject] private IStoryModule story = null!;
    private Pool<HeadsUpNotification> pool = null!;
    private bool isOn;
    private bool guiEnabled = true;
    private bool menuEnabled;
    private bool inEnviro;
    private bool isInCutscene;

    /// <summary>The panel of the last banner if more were queued. Further banners of the same panel are shown without waiting.</summary>
    private GUIPanelIdentifier lastPanelIdentifier;

    /// <summary>Parent of the banners.</summary>
    public required RectTransform Root { get; init; }

    private float WidthBeside => (this.Rect.Size.X - ScreenMetrics.WIDTH * guiModule.GetPanelColumns()) / 2;

    private bool IsBeside => WidthBeside >= MinWidthBeside;

    private bool IsOnPanel => guiModule.GetCurrentPanel() is not (GUIPanelIdentifier.None or GUIPanelIdentifier.Map);

    /// <summary>At the top of the map, a second banner would cover the objective.</summary>
    private int Limit => IsBeside || !IsOnPanel && story.TrackedObjective.Length == 0 ? settings.MaxHeadsUpNotificationCount : 1;

    protected override void OnUpdate()
    {
        if (!isOn)
            return;
        if (!IsBeside && guiModule.IsWindowManagerBusy())
            GiveWayToWindow();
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
        Place();
        MoveUp();
    }

    private void Construct(Container container, SignalBus signalBus)
    {
        pool = new Pool<HeadsUpNotification>(settings.MaxHeadsUpNotificationCount, settings.Banner, Root, settings, container);
        signalBus.Subscribe<ShowNotification>(signal => queue.Admit(signal.Data));
        signalBus.Subscribe<OnGameStarted>(() => isOn = true);
        signalBus.Subscribe<ToggleGUISignal>(signal => guiEnabled = signal.IsEnabled);
        signalBus.Subscribe<ToggleBottomMenuButtons>(signal => menuEnabled = signal.Enabled);
        signalBus.Subscribe<EnviroEntering>(() => inEnviro = true);
        signalBus.Subscribe<EnviroUnloaded>(() => inEnviro = false);
        signalBus.Subscribe<HideMap>(HideViewed);
        signalBus.Subscribe<CutsceneEnded>(() => isInCutscene = false);
        signalBus.Subscribe<CutsceneStarted>(() =>
        {
            isInCutscene = true;
            HideViewed();
        });
    }

    private bool CanDispatchNotification(HeadsUpNotificationData next)
    {
        if (!guiEnabled || !menuEnabled || inEnviro || isInCutscene || viewedObjects.Count >= Limit)
            return false;
        if (!IsBeside && !next.ForceShowOnPopup && guiModule.IsWindowManagerBusy())
            return false;
        if (guiModule.GetCurrentPanel() != next.Owner && (next.ForceShowOnPopup || !guiModule.IsWindowManagerBusy()))
            return true;
        return lastPanelIdentifier != GUIPanelIdentifier.None && lastPanelIdentifier == next.Owner;
    }

    /// <summary>Also follows changes of the window's size.</summary>
    private void Place()
    {
        var isBeside = IsBeside;
        Root.AnchorMin = Root.AnchorMax = Root.Pivot = isBeside ? Anchor.TopRight : Anchor.Top;
        Root.SizeDelta = new Vector2(isBeside ? Math.Min(WidthBeside, ScreenMetrics.WIDTH) : ScreenMetrics.WIDTH, 0);
        Root.AnchoredPosition = new Vector2(0, -(isBeside ? TopBeside : ScreenMetrics.TopSafeOffset));
    }

    /// <summary>Banners that the player has hardly seen are shown again later.</summary>
    private void GiveWayToWindow()
    {
        for (var i = viewedObjects.Count - 1; i >= 0; i--)
        {
            var banner = viewedObjects[i];
            if (banner.Data.ForceShowOnPopup)
                continue;
            if (!banner.WasRead)
                queue.Return(banner.Data);
            banner.Hide();
        }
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
        banner.SetCredentials(data, single: queue.Count == 0);
        banner.OnHide = () => viewedObjects.Remove(banner);
        banner.Rect.AnchoredPosition = new Vector2(0, -viewedObjects.Sum(shown => shown.Height));
        viewedObjects.Add(banner);
        banner.Show();
    }

    private void HideViewed()
    {
        foreach (var banner in viewedObjects.ToArray())
            banner.Hide();
    }
}
