using MorvaneWorld.Analytics;

namespace MorvaneWorld.Ui;

/// <summary>
/// One of the game's main screens, of which exactly one is open. Windows open on top of it. A panel is created when it is first opened, and
/// destroyed some time after its last use.
/// </summary>
/// <remarks>
/// A panel class sets its identifier, overrides <see cref="Initialize"/> if it has to wait for something, and calls
/// <see cref="OnLoadingComplete"/> when it is ready. Input is blocked until then.
/// </remarks>
public abstract class GuiPanel : Component
{
    private Action? whenReady;

    public required UiCanvas Canvas { get; init; }

    /// <summary>Returns to the map.</summary>
    public Button? CloseButton { get; init; }

    /// <summary>The pages of the panel.</summary>
    public SlidesPanel? Slides { get; init; }

    public IReadOnlyList<SubPanel> SubPanels { get; init; } = [];

    public abstract GUIPanelIdentifier PanelIdentifier { get; }

    public abstract MapState MapState { get; }

    public ScreenEntrance? Entrance { get; private set; }

    public bool IsVisible => Canvas.Enabled;

    public bool Initialized { get; private set; }

    /// <summary>The data that it was opened with; null while it is hidden.</summary>
    protected GUIPanelData? Data { get; private set; }

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    /// <summary>Called once after the panel was created.</summary>
    public void Prepare(Action onReady)
    {
        whenReady = onReady;
        SignalBus.SafeFire(new BlockInput(this));
        Canvas.Enabled = false;
        Entrance = GetComponent<ScreenEntrance>();
        CloseButton?.OnClick(OnCloseClicked);
        foreach (var part in SubPanels)
            part.OnInitialize();
        Slides?.SetSignalBus(SignalBus);
        Initialize();
    }

    public virtual void Show(GUIPanelData? data)
    {
        Data = data;
        Slides?.Toggle(true);
        if (!Canvas.Enabled)
        {
            // In front of the previous panel.
            Transform.SetAsLast();
            Canvas.Enabled = true;
            Canvas.TakesPointer = true;
            Entrance?.Play();
        }

        foreach (var part in SubPanels)
            part.OnShow(data);
        SignalBus.SafeFire(new PanelOpenedSignal(PanelIdentifier, IsVisible));
        SignalBus.SafeFire(new MapStateChangedSignal(MapState));
    }

    /// <summary>Called when the panel is requested while it is visible.</summary>
    public virtual void ShowAgain(GUIPanelData? data)
    {
    }

    public virtual void Hide()
    {
        Leave();
        foreach (var part in SubPanels)
            part.OnHide();
        SignalBus.SafeFire(new GuiPanelHiddenSignal(PanelIdentifier));
    }

    /// <summary>Called before the panel is destroyed.</summary>
    public virtual void Close()
    {
        Leave();
        foreach (var part in SubPanels)
            part.OnClose();
    }

    public virtual void Back() => SignalBus.SafeFire(new CloseGuiPanelSignal(PanelIdentifier));

    protected virtual void OnCloseClicked() => SignalBus.SafeFire(new CloseGuiPanelSignal(PanelIdentifier));

    /// <summary>Creates the views of the panel.</summary>
    protected virtual void Initialize() => OnLoadingComplete();

    protected void OnLoadingComplete()
    {
        SignalBus.SafeFire(new UnblockInput(this));
        Initialized = true;
        whenReady?.Invoke();
    }

    protected override void OnDestroyed() => SignalBus.SafeFire(new UnblockInput(this));

    private void Leave()
    {
        Data = null;
        Canvas.Enabled = false;
        Slides?.Toggle(false);
        Slides?.Reset();
    }
}
