using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;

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
    private readonly TemplateLink link;
    private GuiPanel? panel;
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
        link = new TemplateLink(links, $"The panel {identifier}", address);
    }

    public GUIPanelIdentifier PanelIdentifier { get; }

    public bool IsVisible => panel is { Initialized: true, IsVisible: true };

    public bool Initialized => panel is { Initialized: true };

    public bool HasFailed { get; private set; }

    public void Show(GUIPanelData? data)
    {
        isWanted = true;
        wantedData = data;
        shouldClose = false;
        if (panel is null)
            Load();
        else if (panel.Initialized)
            panel.Show(data);
    }

    public void TryShow(GUIPanelData? data)
    {
        if (!IsVisible)
            Show(data);
    }

    public void Hide()
    {
        isWanted = false;
        if (IsVisible)
            panel!.Hide();
    }

    public void QueueClose()
    {
        ticks = shouldClose ? ticks : 0;
        shouldClose = true;
    }

    public void Back()
    {
        if (panel is { Initialized: true })
            panel.Back();
        else
            signalBus.SafeFire(new CloseGuiPanelSignal(PanelIdentifier));
    }

    public void Tick()
    {
        if (ticksBeforeLoading > 0 && --ticksBeforeLoading == 0)
            link.Load(OnPanelPrefabLoaded, Fail);
        if (!shouldClose || ++ticks < settings.PanelUnloadDelay || link.IsLoading)
            return;
        shouldClose = false;
        panel?.Close();
        Unload();
    }

    /// <summary>
    /// Creating a panel can take seconds on a slow computer, during which no frame is drawn. It therefore starts one frame later there, when
    /// the player can see that something happens. On a fast one the waiting screen would only flash. The map is created behind the loading
    /// screen.
    /// </summary>
    private void Load()
    {
        if (link.IsLoading || ticksBeforeLoading > 0)
            return;
        HasFailed = false;
        var isSlow = PanelIdentifier != GUIPanelIdentifier.Map && Host.Current.Clock.UnscaledFrameTime > SlowFrameTime;
        signalBus.SafeFire(new BlockInput(this) { ShowsAtOnce = isSlow });
        if (isSlow)
            ticksBeforeLoading = 2;
        else
            link.Load(OnPanelPrefabLoaded, Fail);
    }

    private void OnPanelPrefabLoaded(Template template)
    {
        try
        {
            panel = template.Copy(mainCanvas, container).Require<GuiPanel>();
            panel.Prepare(Follow);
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
            panel!.Show(wantedData);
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
        panel?.Object.Destroy();
        panel = null;
        link.Release();
    }
}
