namespace MorvaneWorld.Ui;

/// <summary>A window from the view of the <see cref="WindowsManager"/>.</summary>
public interface IWindow
{
    UiCanvas Canvas { get; }

    /// <summary>Whether it covers the map completely.</summary>
    bool IsFullscreen => false;

    /// <summary>Whether it takes the place of an open panel, which would be visible around it in a wide window.</summary>
    bool HidesPanel => false;

    /// <summary>The current or last content.</summary>
    object? GetData();

    /// <summary>Sets new content. The window becomes visible when the content is ready.</summary>
    void Show(object data);

    /// <summary>Shows the window again with its current content.</summary>
    void Show();

    /// <summary>Hides the window behind another one. <see cref="HideFinishedSignal"/> is fired when it is hidden.</summary>
    void Hide();

    /// <summary>Closes the window with its animation and sound. Returns false if it cannot be closed now.</summary>
    bool Close();

    /// <summary>Closes the window immediately, in any state.</summary>
    void ForceClose();

    /// <summary>Whether the window is visible, including during animations.</summary>
    bool IsShown();

    bool IsClosing();

    /// <summary>Whether a part inside the window has to be closed first.</summary>
    bool HasRemainingGUIToClose();

    /// <summary>Returns false if the window must stay as it is.</summary>
    bool CloseRemainingGUIElement();

    void SetAsLastSibling();
}
