/*
 * Builds the menu, the window manager and the first panel, and then connects signals and keys to
 * them. InitializeModule creates the objects, subscribes, opens the map and starts a routine that
 * sets Initialized once the map's panel is ready. After that, Tick passes keys to BackKey or
 * MenuKeys and lets PanelSwitcher advance its fades. Hiding goes through two request storages, one
 * for panels and menu and one for senses mode, so that several reasons to hide can overlap and
 * each is withdrawn separately.
 */
using System.Collections;
using MorvaneWorld.Analytics;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Hud;

/// <summary>
/// Creates the game's UI (menu, windows and panels) and opens the map. Initialized when the map's panel is visible. Two storages of
/// requests hide parts of it:
/// <code>
/// request             hides panels and menu                      hides senses mode
/// map in front                                                   until senses mode opens
/// senses open         from the accepted press until it closes
/// module hidden       from Hide to Resume                        from Hide to Resume
/// </code>
/// </summary>
public sealed class GuiModule : IHiddenWithMap, ITickable, ISensesScreenLoader
{
    private const GUIPanelIdentifier MAIN_PANEL = GUIPanelIdentifier.Map;
    /// <summary>
    /// These three serve as keys: a request is added as a whole and removed by its Requester, so
    /// the same instance must be used for both.
    /// </summary>
    private static readonly RequestData HiddenModule = new("module hidden");
    private static readonly RequestData OpenSenses = new("senses open");
    private static readonly RequestData MapInFront = new("map in front");

    private readonly Container container;
    private readonly GuiTemplates templates;
    private readonly SignalBus signalBus;
    private readonly Transform mainCanvas;
    private readonly GUIObjectLoader morvaneSensesLoader;
    private readonly IPreGamePopup preGamePopup;
    private readonly NetforgeClientModule client;
    private readonly PanelSwitcher panels;
    private readonly List<IWindowLoader> windowLoaders;
    private readonly BackKey backKey;
    private readonly MenuKeys menuKeys;
    private readonly RequestStorage<RequestData> guiBlockers;
    private readonly RequestStorage<RequestData> morvaneSensesGUIBlockers;
    private BottomMenu? bottomMenu;
    private WindowsManager? windowsManager;
    private UiCanvas? morvaneSensesGui;

    /// <summary>
    /// The panel switcher and the Escape handler subscribe to their signals already here, whereas
    /// the module's own subscriptions wait for InitializeModule, when menu and windows exist.
    /// </summary>
    public GuiModule(
        Container container,
        GuiTemplates templates,
        SignalBus signalBus,
        [Id(GUIObjectIds.MAIN_CANVAS)] UiCanvas mainCanvas,
        [Id(GUIObjectIds.MORVANE_SENSES_GUI_ID)] GUIObjectLoader morvaneSensesLoader,
        List<IGuiPanel> panels,
        List<IWindowLoader> windowLoaders,
        IBehaviourGraphModule graphs,
        IPreGamePopup preGamePopup,
        NetforgeClientModule client)
    {
        this.container = container;
        this.templates = templates;
        this.signalBus = signalBus;
        this.mainCanvas = mainCanvas.Transform;
        this.morvaneSensesLoader = morvaneSensesLoader;
        this.preGamePopup = preGamePopup;
        this.client = client;
        this.windowLoaders = windowLoaders;
        // Passed as a function, because the switcher has to ask again at each opening whether a
        // story graph is busy.
        this.panels = new PanelSwitcher(panels, () => graphs.IsBusy, signalBus);
        backKey = new BackKey(signalBus);
        menuKeys = new MenuKeys(this.panels, backKey);
        guiBlockers = new RequestStorage<RequestData>(_ => HidePanels(), _ => ShowPanels());
        // The canvas is null until LoadSenses has finished, so a change before then has no effect
        // here. LoadSenses makes up for it by reading the count.
        morvaneSensesGUIBlockers =
            new RequestStorage<RequestData>(_ => morvaneSensesGui?.Enabled = false, _ => morvaneSensesGui?.Enabled = true);
    }

    /// <summary>
    /// Stays false if the map's panel fails to load.
    /// </summary>
    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.GUIModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/GUI_MODULE";

    public bool CanProcessBack => backKey.CanProcessBack;

    /// <summary>Also true between the scenes of a quest that has hidden the UI.</summary>
    public bool IsHidden { get; private set; }

    public void InitializeModule()
    {
        bottomMenu = templates.BottomMenu.Copy(mainCanvas, container).Require<BottomMenu>();
        windowsManager = templates.WindowsManager.Copy(mainCanvas, container).Require<WindowsManager>();
        windowsManager.Initialize(windowLoaders);
        Subscribe();
        // Keeps senses mode hidden from the start, even if its UI is loaded long before it opens.
        morvaneSensesGUIBlockers.Add(MapInFront);
        panels.Open(new OpenPanelSignal(MAIN_PANEL, new MapPanelData(showButtons: true)));
        // The start-up continues behind this message, and the map is still awaited.
        if (!client.IsRunning)
            ShowConnectionError();
        RoutineRunner.PlayRoutine(WaitForMapPanel());
    }

    public void Hide()
    {
        IsHidden = true;
        guiBlockers.Add(HiddenModule);
        morvaneSensesGUIBlockers.Add(HiddenModule);
    }

    /// <summary>
    /// Withdraws only the module's own requests. If senses mode is open, its request stays in
    /// guiBlockers and the menu keys remain off.
    /// </summary>
    public void Resume()
    {
        IsHidden = false;
        guiBlockers.Remove(HiddenModule.Requester);
        morvaneSensesGUIBlockers.Remove(HiddenModule.Requester);
    }

    public void Tick()
    {
        // Nothing to do before InitializeModule. It creates the menu before the window manager, so
        // past this check bottomMenu is set as well.
        if (windowsManager is null)
            return;
        // Keys must not open or close anything behind a popup.
        if (!preGamePopup.IsShowing)
            HandleKeys(windowsManager);
        // Runs behind a popup too, so that a fade that has begun can end.
        panels.Update();
    }

    /// <summary>Creates the UI of senses mode. It stays hidden until senses mode opens.</summary>
    public void LoadSenses(Action? onLoaded) => morvaneSensesLoader.LoadObject(
        () =>
        {
            onLoaded?.Invoke();
            morvaneSensesGui = morvaneSensesLoader.GetObject()!.GetComponentInChildren<UiCanvas>(includeInactive: true);
            // Applies the requests that were made while there was no canvas.
            morvaneSensesGui?.Enabled = morvaneSensesGUIBlockers.Count == 0;
        },
        mainCanvas);

    public GUIPanelIdentifier GetCurrentPanel() => panels.CurrentIdentifier;

    /// <summary>The canvas of the front window, or of the current panel if none is open.</summary>
    public UiCanvas? GetFrontCanvas() => windowsManager?.FrontWindow?.Canvas ?? panels.Current?.Canvas;

    public int OpenedPopUpCount() => windowsManager?.GetOpenedWindowsCount() ?? 0;

    public int PopUpsQueueCount() => windowsManager?.GetWindowsQueueCount() ?? 0;

    /// <summary>
    /// Windows that only wait in the queue do not count here; PopUpsQueueCount reports those.
    /// </summary>
    public bool IsWindowManagerBusy() =>
        windowsManager is { } windows && (windows.StartUpPopupsLock || windows.IsLoadingWindow || windows.GetOpenedWindowsCount() > 0);

    public void IgnoreWindowsUI(bool value) => windowsManager?.IgnoreUI(value);

    public void ClosePopups() => windowsManager?.CloseEverything();

    private void Subscribe()
    {
        signalBus.Subscribe<OpenPanelSignal>(panels.Open);
        signalBus.Subscribe<CloseGuiPanelSignal>(OnPanelClosed);
        signalBus.Subscribe<CloseAllWindows>(ClosePopups);
        // Runs what PanelSwitcher has put off, such as a panel requested while a story was
        // running.
        signalBus.Subscribe<ShowMap>(() => panels.TryRunPending());
        signalBus.Subscribe<OnNextMapShowSignal>(signal => panels.OnNextMapShow(signal.OnMapShow));
        signalBus.Subscribe<ToggleGUISignal>(signal =>
        {
            if (signal.IsEnabled)
                Resume();
            else
                Hide();
        });
        // Waits for the accepted press, since a press alone does not mean that senses mode opens.
        signalBus.Subscribe<MedallionPressAcceptedSignal>(() => guiBlockers.Add(OpenSenses));
        signalBus.Subscribe<MedallionPressedSignal>(signal =>
        {
            // Only the request to close matters here. It unloads the UI and puts the map in front
            // again, so that the next one loaded starts hidden.
            if (signal.IsEnabled)
                return;
            morvaneSensesLoader.UnloadObject();
            morvaneSensesGUIBlockers.Add(MapInFront);
        });
        signalBus.Subscribe<MorvaneSensesToggledSignal>(signal =>
        {
            if (!signal.IsEnabled)
            {
                // Leads to ShowPanels, which may run a panel request put off by
                // PanelSwitcher.Open. AreSensesOpen has to be false by then, or Open would put the
                // request off again.
                guiBlockers.Remove(OpenSenses.Requester);
                return;
            }

            morvaneSensesGUIBlockers.Remove(MapInFront.Requester);
            signalBus.SafeFire(new MapStateChangedSignal(MapState.MorvaneSenses));
        });
    }

    private void HandleKeys(WindowsManager windows)
    {
        // Escape does not depend on guiBlockers, because it also closes senses mode, which holds a
        // request there itself. The menu keys work only while nothing hides the panels.
        if (Host.Current.Input is { TextHasFocus: false } input && input.IsPressed(Key.Escape))
            backKey.Press(windows, panels, bottomMenu);
        else if (guiBlockers.Count == 0)
            menuKeys.Handle(windows, bottomMenu!);
    }

    /// <summary>
    /// Closing another panel, for example the character panel, leads back to the map.
    /// </summary>
    private void OnPanelClosed(CloseGuiPanelSignal signal)
    {
        // If the map itself could not be opened, the start-up reports it.
        if (signal.PanelIdentifier != MAIN_PANEL)
            panels.Open(new OpenPanelSignal(MAIN_PANEL));
    }

    /// <summary>
    /// Leaves panels.Current unchanged. The menu can still be null, because Hide may be called
    /// before InitializeModule.
    /// </summary>
    private void HidePanels()
    {
        panels.Current?.Hide();
        bottomMenu?.Canvas.Enabled = false;
    }

    private void ShowPanels()
    {
        bottomMenu?.Canvas.Enabled = true;
        // A pending action takes precedence. Without one the map opens, even if another panel was
        // current when the UI was hidden.
        if (!panels.TryRunPending())
            panels.Open(new OpenPanelSignal(MAIN_PANEL));
    }

    private IEnumerator WaitForMapPanel()
    {
        // Current is null as long as a running story delays the map, and the pattern then keeps
        // waiting. Afterwards it cannot be null.
        yield return Wait.Until(() => panels.Current is { Initialized: true } or { HasFailed: true });
        if (panels.Current!.HasFailed)
        {
            // The only button restarts the game. While the popup is showing, Tick ignores the
            // keys.
            preGamePopup.Show(new PreGamePopupContent(
                Texts.Translate("UI/MAP_FAILED/TITLE"), Texts.Translate("UI/MAP_FAILED/MESSAGE"), Texts.Translate("COMMON/RETRY"),
                () => signalBus.Fire(new ResetGame())));
            yield break;
        }

        Initialized = true;
    }

    private void ShowConnectionError() => signalBus.SafeFire(new ShowWindow(
        new MessageBoxContent(
            Texts.Translate("UI/CONNECTION_ERROR/TITLE"), Texts.Translate("UI/CONNECTION_ERROR/MESSAGE"),
            Texts.Translate("UI/CONNECTION_ERROR/CONFIRM"), client.ResetToDefaultPort),
        hideCurrentWindow: true));
}
