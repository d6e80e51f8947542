namespace MorvaneWorld.Ui;

/// <summary>Creates and caches the windows of one kind.</summary>
public interface IWindowLoader
{
    Type GetContentType();

    /// <summary>Exactly one of the callbacks is called, immediately if an unused window is available.</summary>
    void LoadWindow(Action<IWindow, IWindowContent> onLoaded, Action<IWindowContent> onFailed, IWindowContent data, Transform parent);

    /// <summary>Marks the window with this content as unused.</summary>
    void UnloadWindow(IWindowContent data);
}
