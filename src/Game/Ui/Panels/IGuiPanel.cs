namespace MorvaneWorld.Ui;

/// <summary>A full-screen panel as the <see cref="GuiModule"/> sees it: whether it has been made yet is its own business.</summary>
public interface IGuiPanel
{
    GUIPanelIdentifier PanelIdentifier { get; }

    bool IsVisible { get; }

    /// <summary>It has been made and can be seen as soon as it is shown.</summary>
    bool Initialized { get; }

    /// <summary>It could not be made. The next <see cref="Show"/> tries again.</summary>
    bool HasFailed { get; }

    void Show(GUIPanelData? data);

    /// <summary>Only when it cannot be seen.</summary>
    void TryShow(GUIPanelData? data);

    void Hide();

    /// <summary>It may go when nobody wants it for a while.</summary>
    void QueueClose();

    /// <summary>The back key, while nothing lies over the panel.</summary>
    void Back();
}
