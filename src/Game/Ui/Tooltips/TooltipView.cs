namespace MorvaneWorld.Ui;

/// <summary>
/// Shows the <see cref="Tooltip"/> of the element on which the mouse rests: above the element, or on another side where it covers fewer
/// controls.
/// </summary>
public sealed class TooltipView : Component
{
    /// <summary>How long the mouse must rest, in seconds.</summary>
    public const float Delay = 0.5f;

    private const float FadeTime = 0.1f;

    /// <summary>To the element, and to the edges of the window.</summary>
    private const float Distance = 14;

    /// <summary>Between the points at which the bubble looks for controls under it. Less than the size of a small control.</summary>
    private const float ProbeDistance = 40;

    /// <summary>Sides of the element, in order of preference.</summary>
    private static readonly Vector2[] Sides = [Vector2.UnitY, -Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX];

    private readonly List<RectTransform> hits = [];
    private Tooltip? target;
    private Vector2 side;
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
        ChooseSide();
        Host.Current.Tweens.Kill(Bubble);
        Bubble.Alpha = 0;
        Bubble.FadeTo(1, FadeTime);
    }

    private void Hide()
    {
        Canvas.Enabled = false;
        restsSince = Host.Current.Clock.RealTime;
    }

    private void ChooseSide()
    {
        var fewest = int.MaxValue;
        var best = Sides[0];
        foreach (var candidate in Sides)
        {
            side = candidate;
            if (!Place())
                continue;
            var covered = CountCoveredControls();
            if (covered >= fewest)
                continue;
            best = candidate;
            fewest = covered;
            if (covered == 0)
                break;
        }

        side = best;
        Place();
    }

    /// <summary>Called in every frame, because the element can move or be resized in the meantime.</summary>
    /// <returns>False if the window has no room on this side of the element.</returns>
    private bool Place()
    {
        var unit = Host.Current.Ui.UnitSize;
        var element = ((RectTransform)target!.Transform).ScreenRect;
        var center = new Vector2(element.Center.X + Host.Current.Screen.Beside, element.Center.Y) / unit;
        var size = Bubble.Rect.Size;
        var wanted = center - size / 2 + side * ((element.Size / unit + size) / 2 + new Vector2(Distance));
        var most = Vector2.Max(new(Distance), Canvas.Rect.Size - size - new Vector2(Distance));
        var position = Vector2.Clamp(wanted, new(Distance), most);
        Bubble.Rect.AnchoredPosition = position;
        return Math.Abs(Vector2.Dot(position - wanted, side)) < 1;
    }

    /// <returns>The number of points of the bubble under which a click would reach another control, or the mouse another tooltip.</returns>
    private int CountCoveredControls()
    {
        var bubble = Bubble.Rect.ScreenRect;
        var unit = Host.Current.Ui.UnitSize;
        var columns = (int)MathF.Ceiling(bubble.Width / (ProbeDistance * unit));
        var rows = (int)MathF.Ceiling(bubble.Height / (ProbeDistance * unit));
        var count = 0;
        for (var column = 0; column <= columns; column++)
        {
            for (var row = 0; row <= rows; row++)
            {
                Host.Current.Ui.HitTest(bubble.Min + bubble.Size * new Vector2((float)column / columns, (float)row / rows), hits);
                if (hits is [var front, ..] && IsOtherControl(front))
                    count++;
            }
        }

        return count;
    }

    private bool IsOtherControl(RectTransform element)
    {
        for (var at = element; at is not null; at = at.ParentRect)
        {
            // Also reached from the parts of the explained element.
            if (at == target!.Transform)
                return false;
            if (at.Object.GetComponent<Control>() is { TakesFocus: true } control)
                return target.Object.GetComponentInParents<Control>() != control;
            if (at.Object.GetComponent<Tooltip>() is not null)
                return true;
        }

        return false;
    }
}
