namespace MorvaneWorld.Ui;

/// <summary>Makes and keeps the windows of one kind.</summary>
public interface IWindowLoader
{
    Type GetContentType();

    /// <summary>Exactly one of both is called: at once when an idle window is there, later when not.</summary>
    void LoadWindow(Action<IWindow, IWindowContent> onLoaded, Action<IWindowContent> onFailed, IWindowContent data, Transform parent);

    /// <summary>The window that showed this content is idle from now on.</summary>
    void UnloadWindow(IWindowContent data);
}
