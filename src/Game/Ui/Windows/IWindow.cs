namespace MorvaneWorld.Ui;

/// <summary>A window as the manager sees it.</summary>
public interface IWindow
{
    /// <summary>It leaves nothing of the map to see.</summary>
    bool IsFullscreen => false;

    /// <summary>The content it shows, or showed last.</summary>
    object? GetData();

    /// <summary>Begins with a new content. It becomes visible when the content is ready.</summary>
    void Show(object data);

    /// <summary>Comes back to the front as it was.</summary>
    void Show();

    /// <summary>Makes room for a window before it. <see cref="HideFinishedSignal"/> tells when that is done.</summary>
    void Hide();

    /// <summary>Ends it, with its movement and sound. Answers whether the request was understood.</summary>
    bool Close();

    /// <summary>Ends it at once, whatever it is doing.</summary>
    void ForceClose();

    /// <summary>Visible, also while it comes or goes.</summary>
    bool IsShown();

    bool IsClosing();

    /// <summary>Something inside of it must be closed before itself.</summary>
    bool HasRemainingGUIToClose();

    void CloseRemainingGUIElement();

    void SetAsLastSibling();
}
