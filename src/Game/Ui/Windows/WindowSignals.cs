namespace MorvaneWorld.Ui;

/// <summary>What a window shows. Its type says which window that is.</summary>
public interface IWindowContent
{
    bool ShowableDuringEnviro { get; }

    bool IgnoreDiscard { get; }

    /// <summary>Of those that wait, the highest shows first.</summary>
    int Priority { get; }
}

/// <summary>Shows a window, or several, one after the other.</summary>
public sealed record ShowWindow
{
    public ShowWindow(IWindowContent content, bool hideCurrentWindow = false)
        : this([content], hideCurrentWindow)
    {
    }

    public ShowWindow(IReadOnlyList<IWindowContent> multiContent, bool hideCurrentWindow = false) =>
        (MultiContent, HideCurrentWindow) = (multiContent, hideCurrentWindow);

    public IReadOnlyList<IWindowContent> MultiContent { get; }

    /// <summary>The first or only one.</summary>
    public IWindowContent? Content => MultiContent.Count > 0 ? MultiContent[0] : null;

    public bool HideCurrentWindow { get; }
}

public sealed record CloseWindow(IWindowContent Content, bool ForceClose = false);

public sealed record CloseAllWindows;
