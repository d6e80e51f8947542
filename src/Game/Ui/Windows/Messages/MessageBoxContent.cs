/*
 * Carries the texts, style and callbacks of one message box, which do not change after
 * construction. The constructors with button texts set the style themselves: one button gives Ok,
 * two give YesNo. The first constructor takes the style from its caller and leaves the button
 * texts empty, so it fits Cover and Info.
 */
namespace MorvaneWorld.Ui;

/// <summary>
/// MessageBoxController derives the visible buttons from this: confirm for Ok, confirm and decline
/// for YesNo, only the back button for Info, and none for Cover.
/// </summary>
public enum MessageBoxStyle
{
    /// <summary>Stays open until the code that opened it closes it.</summary>
    Cover = 0,

    /// <summary>Closes by itself.</summary>
    Info = 1,
    Ok = 2,
    YesNo = 3,
}

/// <summary>A short message in its final language, with up to two buttons.</summary>
public sealed class MessageBoxContent : IWindowContent
{
    /// <summary>A message without buttons.</summary>
    public MessageBoxContent(string title, string message, MessageBoxStyle style, bool showWarningIcon)
    {
        Title = title;
        Message = message;
        Style = style;
        ShowWarningIcon = showWarningIcon;
    }

    public MessageBoxContent(string title, string message, string confirmButtonText, Action? onConfirmAction)
        : this(title, message, MessageBoxStyle.Ok, showWarningIcon: false)
    {
        ConfirmButtonText = confirmButtonText;
        OnConfirmAction = onConfirmAction;
    }

    public MessageBoxContent(
        string title, string message, string confirmButtonText, Action? onConfirmAction, string declineButtonText, Action? onDeclineAction)
        : this(title, message, MessageBoxStyle.YesNo, showWarningIcon: false)
    {
        ConfirmButtonText = confirmButtonText;
        OnConfirmAction = onConfirmAction;
        DeclineButtonText = declineButtonText;
        OnDeclineAction = onDeclineAction;
    }

    /// <summary>
    /// If null, the button only closes the box.
    /// </summary>
    public Action? OnConfirmAction { get; }

    public Action? OnDeclineAction { get; }

    public string Title { get; }

    public string Message { get; }

    public string ConfirmButtonText { get; } = "";

    public string DeclineButtonText { get; } = "";

    public MessageBoxStyle Style { get; }

    /// <summary>
    /// Can be true only through the constructor without buttons; the others pass false.
    /// </summary>
    public bool ShowWarningIcon { get; }

    public bool ShowableDuringEnviro => true;

    public int Priority => 0;
}
