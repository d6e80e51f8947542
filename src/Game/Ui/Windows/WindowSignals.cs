namespace MorvaneWorld.Ui;

/// <summary>What a window shows. Its type says which window that is.</summary>
public interface IWindowContent
{
    bool ShowableDuringEnviro => false;

    bool IgnoreDiscard => false;

    /// <summary>Of those that wait, the highest shows first.</summary>
    int Priority => 0;

    /// <summary>False for a window that is about what lies behind it. The pointer is stopped either way.</summary>
    bool DimsBackground => true;
}

/// <summary>Content of a window that scrolls.</summary>
public interface IScrollableWindowContent : IWindowContent
{
    /// <summary>It stands there at once, without its way in and its sound.</summary>
    bool ShowWithoutDelay { get; set; }
}

/// <summary>Shows a window, or several, one after the other.</summary>
public sealed record ShowWindow
{
    public ShowWindow(IWindowContent content, bool hideCurrentWindow = false)
        : this([content], hideCurrentWindow)
    {
    }

    public ShowWindow(IScrollableWindowContent content, bool ignoreShowDelay, bool hideCurrentWindow)
        : this([content], hideCurrentWindow) => content.ShowWithoutDelay = ignoreShowDelay;

    public ShowWindow(IReadOnlyList<IWindowContent> multiContent, bool hideCurrentWindow = false) =>
        (MultiContent, HideCurrentWindow) = (multiContent, hideCurrentWindow);

    public IReadOnlyList<IWindowContent> MultiContent { get; }

    /// <summary>The first or only one.</summary>
    public IWindowContent? Content => MultiContent.Count > 0 ? MultiContent[0] : null;

    /// <summary>Not only after the window that is open, but over it.</summary>
    public bool HideCurrentWindow { get; }
}

/// <summary>Closes the window that shows this very content.</summary>
public sealed record CloseWindow(IWindowContent Content, bool ForceClose = false);

public sealed record CloseAllWindows;

/// <summary>A window has ended, in whatever way.</summary>
public sealed record WindowClosed(IWindow Window, IWindowContent Content, bool ForceClose);

/// <summary>A requested window will never open, so no <see cref="WindowClosed"/> follows.</summary>
public sealed record WindowDropped(IWindowContent Content);

/// <summary>A window's content is ready.</summary>
public sealed record WindowLoadedSignal(IWindowContent Content);

/// <summary>A window became visible, also when it came back.</summary>
public sealed record WindowShownSignal(IWindow Window);

/// <summary>A window has made room for another one.</summary>
public sealed record HideFinishedSignal;

/// <summary>A window is about to open. Requests that only wait, or come to nothing, do not fire it.</summary>
public sealed record WindowOpeningSignal(IWindowContent Content);

/// <summary>No window is open or on its way any more.</summary>
public sealed record AllWindowsClosedSignal;
