namespace MorvaneWorld.Ui;

/// <summary>Shows the <see cref="Tooltip"/> of the element on which the mouse rests: above the element, or below it at the upper edge.</summary>
public sealed class TooltipView : Component
{
    /// <summary>How long the mouse must rest, in seconds.</summary>
    public const float Delay = 0.5f;

    private const float FadeTime = 0.1f;

    /// <summary>To the element, and to the edges of the window.</summary>
    private const float Distance = 14;

    private Tooltip? target;
    private Vector2 pointer;
    private double restsSince;

    /// <summary>After a press, until the mouse moves to another element. Fingers always press.</summary>
    private bool isSilent;

    public required UiCanvas Canvas { get; init; }

    public required CanvasGroup Bubble { get; init; }

    public required Label Label { get; init; }

    public bool IsShown => Canvas.Enabled;

    protected override void OnUpdate()
    {
        var input = Host.Current.Input;
        var isMoved = input.PointerPosition != pointer;
        pointer = input.PointerPosition;
        var under = input.IsPointerOutside ? null : FindTooltip();
        if (under != target)
        {
            target = under;
            isSilent &= !isMoved;
            Hide();
        }

        if (input.Touches.Count > 0 || input.Wheel != 0)
        {
            isSilent |= input.Touches.Count > 0;
            Hide();
        }

        if (IsShown)
        {
            Place();
            return;
        }

        // Real time, so that slow frames do not prolong the delay.
        var now = Host.Current.Clock.RealTime;
        if (isMoved)
            restsSince = now;
        if (target is not null && !isSilent && now - restsSince >= Delay && target.Text is { Length: > 0 } text)
            Show(text);
    }

    private static Tooltip? FindTooltip()
    {
        for (var at = Host.Current.Ui.Pointer.Over; at is not null; at = at.Parent)
        {
            if (at.GetComponent<Tooltip>() is { } tooltip)
                return UserInterface.IsShown((RectTransform)at.Transform, out var alpha) && alpha > 0 ? tooltip : null;
        }

        return null;
    }

    private void Show(string text)
    {
        Canvas.Enabled = true;
        Label.Text = text;
        Host.Current.Ui.RebuildNow();
        Place();
        Host.Current.Tweens.Kill(Bubble);
        Bubble.Alpha = 0;
        Bubble.FadeTo(1, FadeTime);
    }

    private void Hide()
    {
        Canvas.Enabled = false;
        restsSince = Host.Current.Clock.RealTime;
    }

    /// <summary>The element can move or be resized in the meantime.</summary>
    private void Place()
    {
        var unit = Host.Current.Ui.UnitSize;
        var element = ((RectTransform)target!.Transform).ScreenRect;
        var room = Canvas.Rect.Size;
        var size = Bubble.Rect.Size;
        var x = (element.Center.X + Host.Current.Screen.Beside) / unit - size.X / 2;
        var above = element.Top / unit + Distance;
        var y = above + size.Y + Distance <= room.Y ? above : element.Y / unit - Distance - size.Y;
        Bubble.Rect.AnchoredPosition = new(Math.Clamp(x, Distance, Math.Max(Distance, room.X - size.X - Distance)), Math.Max(Distance, y));
    }
}
