using MorvaneWorld.Analytics;
using MorvaneWorld.Options;
using MorvaneWorld.World;

namespace MorvaneWorld.Hud;

/// <summary>The HUD over the map. Hidden while a window or the menu is open.</summary>
public sealed class MapPanel : GuiPanel
{
    private bool isMenuOpen;
    private bool isWindowOpen;
    private bool showButtons = true;

    /// <summary>Contains everything that is hidden.</summary>
    public required CanvasGroup Group { get; init; }

    public required SceneObject ConnectionLost { get; init; }

    /// <summary>Invisible unless a download runs. At present all packs are downloaded before the map opens.</summary>
    public required DownloadSpinner DownloadSpinner { get; init; }

    public required Button Settings { get; init; }

    public required Button Compass { get; init; }

    public required QuestObjectivesHub Objective { get; init; }

    public required PlayerModifiersGUI Modifiers { get; init; }

    public required MapButtons Buttons { get; init; }

    public override GUIPanelIdentifier PanelIdentifier => GUIPanelIdentifier.Map;

    public override MapState MapState => MapState.Map;

    public override void Show(GUIPanelData? data)
    {
        base.Show(data);
        Refresh(ref showButtons, data is not MapPanelData { ShowButtons: false });
    }

    public override void Hide()
    {
        base.Hide();
        Refresh();
    }

    /// <summary>Does nothing, because the map is the lowest level of navigation.</summary>
    public override void Back()
    {
    }

    protected override void Initialize()
    {
        ConnectionLost.ActiveSelf = false;
        Settings.OnClick(() => SignalBus.SafeFire(new ShowWindow(new SettingsData(), hideCurrentWindow: true)));
        Compass.OnClick(() => SignalBus.SafeFire(new CameraModeChanged(CameraModule.Mode.Next)));
        SignalBus.Subscribe<MenuToggledSignal>(OnMenuToggled);
        SignalBus.Subscribe<WindowOpeningSignal>(OnWindowOpening);
        SignalBus.Subscribe<AllWindowsClosedSignal>(OnAllWindowsClosed);
        SignalBus.Subscribe<ConnectionStatusChanged>(OnConnectionChanged);
        SignalBus.Subscribe<ClientWorkerConnectionStatusChangedSignal>(OnClientChanged);
        base.Initialize();
    }

    private void OnMenuToggled(MenuToggledSignal signal) => Refresh(ref isMenuOpen, signal is { Opening: true, Manually: true });

    private void OnWindowOpening(WindowOpeningSignal signal) => Refresh(ref isWindowOpen, true);

    private void OnAllWindowsClosed(AllWindowsClosedSignal signal) => Refresh(ref isWindowOpen, false);

    private void OnConnectionChanged(ConnectionStatusChanged signal) => ConnectionLost.ActiveSelf = signal.Value != ConnectionState.Connected;

    private void OnClientChanged(ClientWorkerConnectionStatusChangedSignal signal) => ConnectionLost.ActiveSelf = !signal.Connected;

    private void Refresh(ref bool reason, bool value)
    {
        reason = value;
        Refresh();
    }

    private void Refresh()
    {
        var isShown = IsVisible && showButtons && !isMenuOpen && !isWindowOpen;
        Group.TakesInput = Group.BlocksPointer = isShown;
        Host.Current.Tweens.Kill(Group);
        var fade = Group.FadeTo(isShown ? 1f : 0f, GUIConstants.FADE_TIME);
        if (isShown)
            fade.OnComplete(OnShowFinished);
        else
            Objective.DisableAnimator();
    }

    private void OnShowFinished()
    {
        Buttons.RefreshShopButton();
        Objective.Resume();
        Modifiers.PlayAppearances();
    }
}
