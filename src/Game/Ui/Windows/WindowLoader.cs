/*
 * Keeps one copy of a window template through loading, use, waiting and destruction. LoadWindow
 * hands over the existing copy or loads the template first; UnloadWindow only starts a countdown,
 * which Tick advances until Unload destroys the copy and releases the link. The caller learns the
 * result through onLoaded or onFailed, at once if the copy still exists.
 */
namespace MorvaneWorld.Ui;

public enum GUIObjectLoaderState
{
    Initialized = 0,
    Loading = 1,
    WindowLoaded = 2,
    WaitingForUnload = 3,
    Unloaded = 4,
}

/// <summary>
/// Loads and caches one window: it is created on first use, reused after it was closed, and destroyed after some time without use.
/// </summary>
internal sealed class WindowLoader<T>(GuiSettings settings, Container container, UnifiedLinkFactory links, string address)
    where T : class, IWindowContent
{
    private readonly TemplateLink link = new(links, $"The window for {typeof(T).Name}", address);
    private int ticks;
    private Transform? parent;
    private SceneObject? windowObject;
    private Window<T>? window;

    public GUIObjectLoaderState State { get; private set; }

    /// <summary>The last requested content.</summary>
    public IWindowContent? Data { get; private set; }

    public void LoadWindow(Action<IWindow, IWindowContent> onLoaded, Action<IWindowContent> onFailed, IWindowContent data, Transform newParent)
    {
        Data = data;
        parent = newParent;
        // A copy that was destroyed elsewhere does not count, so the template is loaded again.
        if (window is { IsDestroyed: false })
        {
            ticks = 0;
            State = GUIObjectLoaderState.WindowLoaded;
            onLoaded(window, data);
            return;
        }

        State = GUIObjectLoaderState.Loading;
        link.Load(template => OnPrefabLoaded(template, onLoaded, onFailed), () => Fail(onFailed));
    }

    public void UnloadWindow()
    {
        // A repeated call while the window is waiting does not restart the countdown.
        if (State != GUIObjectLoaderState.WindowLoaded)
            return;
        ticks = 0;
        State = GUIObjectLoaderState.WaitingForUnload;
    }

    public void Tick()
    {
        // Counts calls, not seconds: with a delay of 3, the third call after UnloadWindow destroys
        // the window.
        if (State == GUIObjectLoaderState.WaitingForUnload && ++ticks >= settings.WindowUnloadDelay)
            Unload();
    }

    private void OnPrefabLoaded(Template template, Action<IWindow, IWindowContent> onLoaded, Action<IWindowContent> onFailed)
    {
        try
        {
            windowObject = template.Copy(parent, container);
            window = windowObject.Require<Window<T>>();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"the window for {typeof(T).Name}");
            Fail(onFailed);
            return;
        }

        if (windowObject.Transform is RectTransform rect)
            rect.Stretch();
        // Set before the callback, which may call UnloadWindow at once; that call is ignored in
        // any other state.
        State = GUIObjectLoaderState.WindowLoaded;
        onLoaded(window, Data!);
    }

    private void Fail(Action<IWindowContent> onFailed)
    {
        // Comes first so that a copy without the required component is destroyed, and the state is
        // Unloaded when the callback runs.
        Unload();
        onFailed(Data!);
    }

    private void Unload()
    {
        windowObject?.Destroy();
        windowObject = null;
        window = null;
        ticks = 0;
        link.Release();
        State = GUIObjectLoaderState.Unloaded;
    }
}
