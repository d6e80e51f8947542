/*
 * Gives each request a loader whose window is waiting to be unloaded, or a new loader if there is
 * none, so several windows of one kind can be open together. Tick drives the countdowns and
 * removes loaders that have ended.
 */
namespace MorvaneWorld.Ui;

/// <summary>All windows of one kind. Unused windows are reused for new content.</summary>
public sealed class WindowLoaderDispatcher<T>(GuiSettings settings, Container container, UnifiedLinkFactory links, string address)
    : IWindowLoader, ITickable
    where T : class, IWindowContent
{
    private readonly List<WindowLoader<T>> loaders = [];

    public Type GetContentType() => typeof(T);

    public void LoadWindow(Action<IWindow, IWindowContent> onLoaded, Action<IWindowContent> onFailed, IWindowContent data, Transform parent)
    {
        var loader = loaders.Find(known => known.State == GUIObjectLoaderState.WaitingForUnload);
        if (loader is null)
            loaders.Add(loader = new WindowLoader<T>(settings, container, links, address));
        loader.LoadWindow(onLoaded, onFailed, data, parent);
    }

    public void UnloadWindow(IWindowContent data)
    {
        foreach (var loader in loaders)
        {
            // Compares identity, because equal but separate contents can belong to different
            // windows.
            if (ReferenceEquals(loader.Data, data))
                loader.UnloadWindow();
        }
    }

    public void Tick()
    {
        // Runs backwards, so that RemoveAt shifts only entries that were already visited.
        for (var i = loaders.Count - 1; i >= 0; i--)
        {
            if (loaders[i].State == GUIObjectLoaderState.Unloaded)
                loaders.RemoveAt(i);
            else
                loaders[i].Tick();
        }
    }
}
