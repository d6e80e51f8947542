namespace MorvaneWorld.Engine.Ui;

/// <summary>Dispatches touch, mouse and wheel input to the elements under the pointer.</summary>
public sealed class PointerInput
{
    /// <summary>Movement in pixels of the screen from which a press becomes a drag, where it cannot be a click.</summary>
    private const float DragThreshold = 18f;

    /// <summary>Movement in pixels of a display during a click with a trembling hand.</summary>
    private const float ClickMovement = 12f;

    /// <summary>Movement in inches. Longer than that of somebody who clicks in passing, shorter than most blows with the sword.</summary>
    private const float StrokeLength = 0.5f;

    private readonly UserInterface ui;
    private readonly PointerEvent current = new();
    private readonly List<RectTransform> hits = [];
    private readonly List<SceneObject> entered = [];
    private readonly List<SceneObject> under = [];
    private SceneObject? target;
    private SceneObject? turned;
    private Vector2 previousPosition;

    /// <summary>Of what has last appeared under the resting pointer.</summary>
    private VisibleTime? visible;

    internal PointerInput(UserInterface ui) => this.ui = ui;

    /// <summary>Movement in pixels of the screen from which a press is no click any more.</summary>
    public static float ClickTolerance => ClickMovement * Host.Current.Screen.MouseStep;

    /// <summary>The front element under the pointer.</summary>
    public SceneObject? Over => current.Over;

    /// <summary>
    /// Whether the player has moved the pointer to another control for the press in this frame. Stray clicks stay where they are, are too quick
    /// for that, or miss.
    /// </summary>
    public bool IsAimed { get; private set; }

    /// <summary>Whether the pointer has moved too far since the press for a click, wherever it is released.</summary>
    public bool IsStroke => Vector2.Distance(current.Position, current.PressPosition) >= StrokeLength * Host.Current.Screen.DotsPerInch;

    internal void Read(Input input)
    {
        var touch = input.Touches.Count > 0 ? input.Touches[0] : (Touch?)null;
        current.Position = touch?.Position ?? input.PointerPosition;
        current.Delta = touch?.Delta ?? Vector2.Zero;
        current.IsCanceled = touch is { Phase: TouchPhase.Canceled };
        ui.HitTest(current.Position, hits);
        current.Over = hits.Count > 0 ? hits[0].Object : null;
        Hover();
        FindNewTarget();
        IsAimed = false;
        if (touch is { Phase: TouchPhase.Began })
            Press();
        else if (touch is { Phase: TouchPhase.Moved or TouchPhase.Stationary })
            Move();
        else if (touch is { Phase: TouchPhase.Ended or TouchPhase.Canceled })
            Release();
        if (input.Wheel == 0f)
            return;
        current.Wheel = input.Wheel;
        // What comes under the pointer during a swipe over a touchpad does not take over.
        if (input.WheelSteps != 0)
            turned = Handler<IWheel>(UnderWheel());
        if (turned is { IsDestroyed: false })
            Send<IWheel>(turned, static (handler, pointer) => handler.OnWheel(pointer));
    }

    /// <summary>A canvas that was hidden and is shown again is a new one to the player.</summary>
    internal void OnShown(UiCanvas layer)
    {
        for (var at = target; at is not null; at = at.Parent)
        {
            if (at == layer.Object)
                target = null;
        }
    }

    /// <summary>Beside the screen, the wheel scrolls the list in its middle if there is none under the pointer.</summary>
    private SceneObject? UnderWheel()
    {
        var screen = Host.Current.Screen;
        if (current.Position.X >= 0 && current.Position.X < screen.Width || Handler<IWheel>(current.Over) is not null)
            return current.Over;
        ui.HitTest(current.Position with { X = screen.Width / 2f }, hits);
        return hits.Count > 0 ? hits[0].Object : null;
    }

    private static SceneObject? Handler<T>(SceneObject? from)
        where T : class
    {
        for (var at = from; at is not null; at = at.Parent)
        {
            foreach (var component in at.Components)
            {
                if (component is T && component.IsActiveAndEnabled)
                    return at;
            }
        }

        return null;
    }

    private void Send<T>(SceneObject to, Action<T, PointerEvent> call)
        where T : class
    {
        for (var i = 0; i < to.Components.Count; i++)
        {
            var component = to.Components[i];
            if (component is not T handler || !component.IsActiveAndEnabled)
                continue;
            try
            {
                call(handler, current);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{typeof(T).Name} of {component}");
            }
        }
    }

    /// <summary>Sends exit events, then enter events, to the element under the pointer and its ancestors.</summary>
    private void Hover()
    {
        under.Clear();
        for (var at = current.Over; at is not null; at = at.Parent)
            under.Add(at);
        for (var i = entered.Count - 1; i >= 0; i--)
        {
            var left = entered[i];
            if (!left.IsDestroyed && under.Contains(left))
                continue;
            entered.RemoveAt(i);
            if (!left.IsDestroyed)
                Send<IPointerExit>(left, static (handler, pointer) => handler.OnPointerExit(pointer));
        }

        for (var i = under.Count - 1; i >= 0; i--)
        {
            if (entered.Contains(under[i]))
                continue;
            entered.Add(under[i]);
            Send<IPointerEnter>(under[i], static (handler, pointer) => handler.OnPointerEnter(pointer));
        }
    }

    private void Press()
    {
        // The second click in one place was meant for what was there at the first one.
        var isStray = visible is { IsEnough: false } && Vector2.Distance(current.Position, current.PressPosition) < ClickTolerance;
        var isElsewhere = IsStroke && Host.Current.Input.Pause >= Input.QuickPause;
        current.PressPosition = current.Position;
        current.IsDragging = false;
        current.Dragged = Handler<IDrag>(current.Over);
        if (isStray)
            return;
        current.Pressed = Handler<IPointerDown>(current.Over);
        IsAimed = isElsewhere && current.Pressed?.GetComponent<Control>() is not null;
        current.ClickTarget = Handler<IPointerClick>(current.Over);
        if (IsIgnored(current.ClickTarget))
            current.Pressed = current.ClickTarget = null;
        ui.Focus.ClearUnless(current.Pressed);
        if (current.Pressed is { } pressed)
            Send<IPointerDown>(pressed, static (handler, pointer) => handler.OnPointerDown(pointer));
    }

    private static bool IsIgnored(SceneObject? target) => target?.GetComponent<Button>() is { IgnoresInput: true };

    /// <summary>Notices when something else than before is under the pointer, although the pointer did not move.</summary>
    private void FindNewTarget()
    {
        var before = target;
        target = Handler<IPointerClick>(current.Over) ?? current.Over;
        if (target != before && current.Position == previousPosition)
            (visible ??= new VisibleTime()).Restart(isDrawn: true);
        visible?.Update(isVisible: true);
        previousPosition = current.Position;
    }

    private void Move()
    {
        if (current.Dragged is { IsDestroyed: true })
            current.Dragged = null;
        if (current.Dragged is not { } dragged)
            return;
        if (!current.IsDragging)
        {
            var threshold = current.ClickTarget is null ? DragThreshold : ClickTolerance;
            if (Vector2.Distance(current.Position, current.PressPosition) < threshold)
                return;
            current.IsDragging = true;
            if (current.ClickTarget != dragged)
                current.ClickTarget = null;
            if (current.Pressed is { IsDestroyed: false } pressed && pressed != dragged)
            {
                Send<IPointerUp>(pressed, static (handler, pointer) => handler.OnPointerUp(pointer));
                current.Pressed = null;
            }

            Send<IBeginDrag>(dragged, static (handler, pointer) => handler.OnBeginDrag(pointer));
        }

        if (current.Delta != Vector2.Zero && current.Dragged is { } still)
            Send<IDrag>(still, static (handler, pointer) => handler.OnDrag(pointer));
    }

    private void Release()
    {
        if (current.Pressed is { IsDestroyed: false } pressed)
            Send<IPointerUp>(pressed, static (handler, pointer) => handler.OnPointerUp(pointer));
        var isTap = !current.IsCanceled && !current.IsDragging && !IsStroke && current.ClickTarget == Handler<IPointerClick>(current.Over);
        if (isTap && current.ClickTarget is { IsDestroyed: false } target && !IsIgnored(target))
            Send<IPointerClick>(target, static (handler, pointer) => handler.OnPointerClick(pointer));
        if (current is { IsDragging: true, Dragged: { IsDestroyed: false } dragged })
        {
            if (!current.IsCanceled && Handler<IDrop>(current.Over) is { } place)
                Send<IDrop>(place, static (handler, pointer) => handler.OnDrop(pointer));
            Send<IEndDrag>(dragged, static (handler, pointer) => handler.OnEndDrag(pointer));
        }

        current.Pressed = null;
        current.ClickTarget = null;
        current.Dragged = null;
        current.IsDragging = false;
    }
}
