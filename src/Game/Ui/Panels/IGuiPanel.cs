namespace MorvaneWorld.Ui;

/// <summary>A full-screen panel as the GUI module uses it. The panel itself may not be loaded yet.</summary>
public interface IGuiPanel
{
    GUIPanelIdentifier PanelIdentifier { get; }

    bool IsVisible { get; }

    /// <summary>Whether the panel is loaded, so that it is visible immediately when shown.</summary>
    bool Initialized { get; }

    /// <summary>Null while the panel is not loaded.</summary>
    UiCanvas? Canvas { get; }

    /// <summary>Null while the panel is not loaded.</summary>
    ScreenEntrance? Entrance { get; }

    /// <summary>Whether loading has failed. The next <see cref="Show"/> retries.</summary>
    bool HasFailed { get; }

    void Show(GUIPanelData? data);

    /// <summary>Shows the panel. One that is already visible may change to the requested page.</summary>
    void TryShow(GUIPanelData? data);

    void Hide();

    /// <summary>Allows the panel to be unloaded after some time.</summary>
    void QueueClose();

    /// <summary>The back key was pressed while no window was open.</summary>
    void Back();
}
