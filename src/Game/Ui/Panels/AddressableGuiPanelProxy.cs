namespace MorvaneWorld.Ui;

/// <summary>
/// Represents a panel that is loaded on demand. Stores the last request, to show it with some data or to hide it, until the panel is ready.
/// </summary>
public sealed class AddressableGuiPanelProxy : IGuiPanel, ITickable
{
    /// <summary>In seconds. Where frames take longer, creating a panel takes about a second or more.</summary>
    private const float SlowFrameTime = 0.05f;

    private readonly GuiSettings settings;
    private readonly Container container;
    private readonly SignalBus signalBus;
    private readonly Transform mainCanvas;
    private readonly TemplateLink panelLink;
    private GuiPanel? panelController;
    private bool isWanted;
    private GUIPanelData? wantedData;
    private bool shouldClose;
    private int ticks;

    /// <summary>Starts at 2, because the first tick may be in the frame of the request, before the waiting screen was drawn.</summary>
    private int ticksBeforeLoading;

    public AddressableGuiPanelProxy(
        GUIPanelIdentifier identifier,
        string address,
        GuiSettings settings,
        Container container,
        UnifiedLinkFactory links,
        SignalBus signalBus,
        [Id(GUIObjectIds.MAIN_CANVAS)] UiCanvas mainCanvas)
    {
        PanelIdentifier = identifier;
        this.settings = settings;
        this.container = container;
        this.signalBus = signalBus;
        this.mainCanvas = mainCanvas.Transform;
        panelLink = new TemplateLink(links, $"The panel {identifier}", address);
    }

    public GUIPanelIdentifier PanelIdentifier { get; }

    public bool IsVisible => panelController is { Initialized: true, IsVisible: true };

    public bool Initialized => panelController is { Initialized: true };

    public UiCanvas? Canvas => panelController?.Canvas;

    public ScreenEntrance? Entrance => panelController?.Entrance;

    public bool HasFailed { get; private set; }

    public void Show(GUIPanelData? data)
    {
        isWanted = true;
        wantedData = data;
        shouldClose = false;
        if (panelController is null)
            Load();
        else if (panelController.Initialized)
            panelController.Show(data);
    }

    public void TryShow(GUIPanelData? data)
    {
        if (IsVisible)
            panelController!.ShowAgain(data);
        else
            Show(data);
    }

    public void Hide()
    {
        isWanted = false;
        if (IsVisible)
            panelController!.Hide();
    }

    public void QueueClose()
    {
        ticks = shouldClose ? ticks : 0;
        shouldClose = true;
    }

    public void Back()
    {
        if (panelController is { Initialized: true })
            panelController.Back();
        else
            signalBus.SafeFire(new CloseGuiPanelSignal(PanelIdentifier));
    }

    public void Tick()
    {
        if (ticksBeforeLoading > 0 && --ticksBeforeLoading == 0)
            panelLink.Load(OnPanelPrefabLoaded, Fail);
        if (!shouldClose || ++ticks < settings.PanelUnloadDelay || panelLink.IsLoading)
            return;
        shouldClose = false;
        panelController?.Close();
        Unload();
    }

    /// <summary>
    /// Creating a panel can take seconds on a slow computer, during which no frame is drawn. It therefore starts one frame later there, when
    /// the player can see that something happens. On a fast one the waiting screen would only flash. The map is created behind the loading
    /// screen.
    /// </summary>
    private void Load()
    {
        if (panelLink.IsLoading || ticksBeforeLoading > 0)
            return;
        HasFailed = false;
        var isSlow = PanelIdentifier != GUIPanelIdentifier.Map && Host.Current.Clock.UnscaledFrameTime > SlowFrameTime;
        signalBus.SafeFire(new BlockInput(this) { ShowsAtOnce = isSlow });
        if (isSlow)
            ticksBeforeLoading = 2;
        else
            panelLink.Load(OnPanelPrefabLoaded, Fail);
    }

    private void OnPanelPrefabLoaded(Template template)
    {
        try
        {
            panelController = template.Copy(mainCanvas, container).Require<GuiPanel>();
            panelController.Prepare(Follow);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"the panel {PanelIdentifier}");
            Fail();
            return;
        }

        signalBus.SafeFire(new UnblockInput(this));
    }

    private void Follow()
    {
        if (isWanted)
            panelController!.Show(wantedData);
    }

    /// <summary>Returns to the map.</summary>
    private void Fail()
    {
        HasFailed = true;
        isWanted = false;
        Unload();
        signalBus.SafeFire(new UnblockInput(this));
        signalBus.SafeFire(new CloseGuiPanelSignal(PanelIdentifier));
    }

    private void Unload()
    {
        panelController?.Object.Destroy();
        panelController = null;
        panelLink.Release();
    }
}
