namespace MorvaneWorld.Ui;

/// <summary>The content of a window. Its type determines the window.</summary>
public interface IWindowContent
{
    bool ShowableDuringEnviro => false;

    bool IgnoreDiscard => false;

    /// <summary>Queued content with the highest priority is shown first.</summary>
    int Priority => 0;

    /// <summary>Whether the screen behind the window is dimmed. Input is blocked in any case.</summary>
    bool DimsBackground => true;

    /// <summary>Whether it is only there to be read, so that the keys of the menu can lead from it to another panel.</summary>
    bool IsPage => false;
}

/// <summary>Content of a scrollable window.</summary>
public interface IScrollableWindowContent : IWindowContent
{
    /// <summary>Shows the window without its opening animation and sound.</summary>
    bool ShowWithoutDelay { get; set; }

    bool IWindowContent.IsPage => true;
}

/// <summary>Requests a window, or several windows one after the other.</summary>
public sealed record ShowWindow
{
    public ShowWindow(IWindowContent content, bool hideCurrentWindow = false)
        : this([content], hideCurrentWindow)
    {
    }

    public ShowWindow(IScrollableWindowContent content, bool ignoreShowDelay, bool hideCurrentWindow)
        : this([content], hideCurrentWindow) => content.ShowWithoutDelay = ignoreShowDelay;

    public ShowWindow(IReadOnlyList<IWindowContent> multiContent, bool hideCurrentWindow = false)
    {
        MultiContent = multiContent;
        HideCurrentWindow = hideCurrentWindow;
    }

    public IReadOnlyList<IWindowContent> MultiContent { get; }

    /// <summary>The first content.</summary>
    public IWindowContent? Content => MultiContent.Count > 0 ? MultiContent[0] : null;

    /// <summary>Shows the window on top of the current one instead of after it.</summary>
    public bool HideCurrentWindow { get; }
}

/// <summary>Closes the window with exactly this content.</summary>
public sealed record CloseWindow(IWindowContent Content, bool ForceClose = false);

public sealed record CloseAllWindows;

/// <summary>A window was closed in any way.</summary>
public sealed record WindowClosed(IWindow Window, IWindowContent Content, bool ForceClose);

/// <summary>A requested window was discarded, so no <see cref="WindowClosed"/> follows.</summary>
public sealed record WindowDropped(IWindowContent Content);

/// <summary>The content of a window is ready.</summary>
public sealed record WindowLoadedSignal(IWindowContent Content);

/// <summary>A window became visible, including one that is shown again.</summary>
public sealed record WindowShownSignal(IWindow Window);

/// <summary>A window is hidden, so that another one can be shown.</summary>
public sealed record HideFinishedSignal;

/// <summary>A window is about to open. Not fired for requests that are queued or discarded.</summary>
public sealed record WindowOpeningSignal(IWindowContent Content);

/// <summary>All windows are closed, and none is queued.</summary>
public sealed record AllWindowsClosedSignal;
