namespace MorvaneWorld.Engine.Ui;

public enum ScrollEdge
{
    /// <summary>The content can be pulled beyond its ends and springs back.</summary>
    Elastic,

    Hard,

    /// <summary>The content scrolls without limits.</summary>
    Free,
}

/// <summary>
/// A viewport onto larger content, scrolled by dragging, with inertia, or by the wheel. <see cref="Velocity"/> is always set before
/// <see cref="Scrolled"/> is raised, so that listeners know the direction.
/// </summary>
public class ScrollView : Component, IPointerDown, IBeginDrag, IDrag, IEndDrag, IWheel
{
    private Vector2 lastPosition;
    private (Vector2 Content, Vector2 Viewport) lastSizes;
    private bool hasMoved = true;
    private Vector2 wheelLeft;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The scrolled element, a child of the viewport.</summary>
    public RectTransform? Content { get; set; }

    /// <summary>The element that limits the visible area; by default the scroll view itself.</summary>
    public RectTransform Viewport
    {
        get => field ?? Rect;
        set;
    }

    /// <summary>Height at the upper end where something covers the list, such as a heading. <see cref="Reveal"/> leaves it free.</summary>
    public float CoveredAbove { get; set; }

    /// <summary>The same at the lower end, such as a fade.</summary>
    public float CoveredBelow { get; set; }

    public bool Vertical { get; set; } = true;

    public bool Horizontal { get; set; }

    public ScrollEdge Edge { get; set; }

    public bool Inertia { get; set; } = true;

    /// <summary>The fraction of the velocity left after a second.</summary>
    public float Deceleration { get; set; } = 0.12f;

    /// <summary>Approximate duration in seconds of the return from beyond an end.</summary>
    public float Elasticity { get; set; } = 0.1f;

    /// <summary>Distance in units for one notch of the wheel.</summary>
    public float WheelStep { get; set; } = 220f;

    /// <summary>In units per second. Positive y moves the content up, towards the end of a list.</summary>
    public Vector2 Velocity { get; set; }

    public bool IsDragging { get; private set; }

    /// <summary>
    /// Position of the content at the start of the drag. Code that moves the content during a drag must move this by the same distance.
    /// </summary>
    public Vector2 DragStart { get; set; }

    /// <summary>Position of the pointer in the viewport at the start of the drag.</summary>
    protected Vector2 PointerStart { get; private set; }

    /// <summary>Raised after every movement, including those by code, with the new <see cref="Position"/>.</summary>
    public Listeners<Vector2> Scrolled { get; set; } = new();

    /// <summary>The scroll position: x from 0 (left) to 1 (right), y from 1 (top) to 0 (bottom).</summary>
    public Vector2 Position
    {
        get
        {
            var (low, high) = Limits();
            if (Content is null)
                return new Vector2(0, 1);
            var at = Content.AnchoredPosition;
            return new Vector2(
                high.X > low.X ? Math.Clamp((high.X - at.X) / (high.X - low.X), 0f, 1f) : 0f,
                high.Y > low.Y ? Math.Clamp((high.Y - at.Y) / (high.Y - low.Y), 0f, 1f) : 1f);
        }

        set => GoTo(Horizontal ? value.X : null, Vertical ? value.Y : null);
    }

    /// <summary>1 = top, 0 = bottom. Can be set even if the user must not scroll.</summary>
    public float VerticalPosition
    {
        get => Position.Y;
        set => GoTo(null, value);
    }

    public float HorizontalPosition
    {
        get => Position.X;
        set => GoTo(value, null);
    }

    /// <summary>The visible fraction of the content on each axis.</summary>
    public Vector2 VisiblePart => Content is { } content
        ? Vector2.Min(Vector2.One, Viewport.Size / Vector2.Max(content.Size, Vector2.One))
        : Vector2.One;

    /// <summary>Scrolls by the minimum needed to make an element fully visible.</summary>
    public void Reveal(RectTransform element, float margin = 24f)
    {
        if (Content is null)
            return;
        Host.Current.Ui.RebuildNow();
        var view = Viewport.ScreenRect;
        var wanted = element.ScreenRect;
        var shift = Vector2.Zero;
        if (Vertical)
        {
            var unit = Host.Current.Ui.UnitSize;
            var above = view.Top - CoveredAbove * unit - wanted.Top - margin;
            var below = view.Y + CoveredBelow * unit - wanted.Y + margin;
            // The upper end matters more if there is no room for all of it.
            shift.Y = Math.Min(above, Math.Max(0f, below));
        }

        if (Horizontal)
            shift.X = wanted.X - margin < view.X ? view.X - wanted.X + margin : Math.Min(0f, view.Right - wanted.Right - margin);
        Velocity = Vector2.Zero;
        var (low, high) = Limits();
        Content.AnchoredPosition = Vector2.Clamp(Content.AnchoredPosition + shift / Host.Current.Ui.UnitSize, Vector2.Min(low, high), high);
    }

    /// <summary>Moves the content at once, also beyond its ends, and tells the listeners. Does not stop a movement.</summary>
    public void Show(Vector2 position)
    {
        if (Content is null)
            return;
        Content.AnchoredPosition = position;
        NotifyMoved();
    }

    public void StopMovement()
    {
        Velocity = Vector2.Zero;
        wheelLeft = Vector2.Zero;
    }

    /// <summary>Sets the velocity only while <see cref="Scrolled"/> is raised, so that listeners know the direction of a jump.</summary>
    internal void SetVelocityForEvent(Vector2 way)
    {
        if (way == Vector2.Zero)
            return;
        Velocity = way / Math.Max(0.001f, Host.Current.Clock.UnscaledFrameTime);
        NotifyMoved();
        Velocity = Vector2.Zero;
    }

    public virtual void OnPointerDown(PointerEvent pointer) => StopMovement();

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (Content is null || Viewport.FromScreen(pointer.Position) is not { } finger)
            return;
        IsDragging = true;
        PointerStart = finger;
        DragStart = Content.AnchoredPosition;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging || Content is null || Viewport.FromScreen(pointer.Position) is not { } finger)
            return;
        var target = DragStart + finger - PointerStart;
        var beyond = Beyond(target);
        if (Edge == ScrollEdge.Hard)
            target += beyond;
        else if (Edge == ScrollEdge.Elastic)
            target += beyond - new Vector2(Stretch(beyond.X, Viewport.Size.X), Stretch(beyond.Y, Viewport.Size.Y));
        MoveTo(target);
    }

    public virtual void OnEndDrag(PointerEvent pointer) => IsDragging = false;

    public virtual void OnWheel(PointerEvent pointer)
    {
        if (IsDragging)
            return;
        var way = -pointer.Wheel * 10f * WheelStep;
        wheelLeft += Vertical ? new Vector2(0, way) : new Vector2(-way, 0);
    }

    protected internal override void OnLateUpdate()
    {
        if (Content is null)
            return;
        var seconds = Host.Current.Clock.UnscaledFrameTime;
        if (seconds > 0f && !IsDragging)
            RunOn(seconds);
        if (seconds > 0f && IsDragging && Inertia)
            Velocity = Vector2.Lerp(Velocity, (Content.AnchoredPosition - lastPosition) / seconds, Math.Min(1f, seconds * 12f));
        NotifyMoved();
    }

    protected internal override void OnDisabled()
    {
        IsDragging = false;
        StopMovement();
    }

    /// <summary>
    /// The lowest and highest positions of the content on each axis, at which it is aligned with an edge of the viewport.
    /// </summary>
    protected (Vector2 Low, Vector2 High) Limits()
    {
        if (Content is null)
            return default;
        var view = Viewport.Rect;
        var own = Content.Rect;
        var at = new Vector2(Content.LocalPosition.X, Content.LocalPosition.Y);
        // Distances that align the edges of the content with those of the viewport.
        var toMin = view.Min - (at + own.Min);
        var toMax = view.Max - (at + own.Max);
        var anchored = Content.AnchoredPosition;
        var high = anchored + new Vector2(toMin.X, Math.Max(toMin.Y, toMax.Y));
        var low = anchored + new Vector2(Math.Min(toMin.X, toMax.X), toMax.Y);
        return (low, high);
    }

    /// <summary>The distance from a position back into the limits.</summary>
    protected Vector2 Beyond(Vector2 target)
    {
        if (Edge == ScrollEdge.Free)
            return Vector2.Zero;
        var (low, high) = Limits();
        return new Vector2(
            Horizontal ? Math.Clamp(target.X, low.X, high.X) - target.X : 0f,
            Vertical ? Math.Clamp(target.Y, low.Y, high.Y) - target.Y : 0f);
    }

    private void GoTo(float? x, float? y)
    {
        if (Content is null)
            return;
        Host.Current.Ui.RebuildNow();
        StopMovement();
        var (low, high) = Limits();
        var at = Content.AnchoredPosition;
        Content.AnchoredPosition = new Vector2(
            x is { } across ? high.X - (high.X - low.X) * across : at.X,
            y is { } along ? high.Y - (high.Y - low.Y) * along : at.Y);
    }

    private static float Stretch(float beyond, float room) =>
        room <= 0f ? 0f : (1f - 1f / (Math.Abs(beyond) * 0.55f / room + 1f)) * room * Math.Sign(beyond);

    private void MoveTo(Vector2 target)
    {
        if (!Horizontal)
            target.X = Content!.AnchoredPosition.X;
        if (!Vertical)
            target.Y = Content!.AnchoredPosition.Y;
        Content!.AnchoredPosition = target;
    }

    private void RunOn(float seconds)
    {
        var at = Content!.AnchoredPosition;
        if (wheelLeft != Vector2.Zero)
        {
            // Spreads a wheel step over about a tenth of a second.
            var step = wheelLeft * Math.Min(1f, seconds * 16f);
            wheelLeft = (wheelLeft - step).Length() < 0.5f ? Vector2.Zero : wheelLeft - step;
            var target = at + step;
            target += Beyond(target);
            Velocity = (target - at) / seconds;
            MoveTo(target);
            NotifyMoved();
            Velocity = Vector2.Zero;
            if (target == at)
                wheelLeft = Vector2.Zero;
            return;
        }

        var back = Beyond(at);
        if (Velocity == Vector2.Zero && back == Vector2.Zero)
            return;
        var speed = Velocity;
        Advance(ref at.X, ref speed.X, back.X, seconds);
        Advance(ref at.Y, ref speed.Y, back.Y, seconds);
        Velocity = speed;
        MoveTo(at);
    }

    private void Advance(ref float at, ref float speed, float back, float seconds)
    {
        if (back != 0f && Edge == ScrollEdge.Elastic)
        {
            // Critically damped, so that it does not overshoot at any frame rate.
            var rate = 2f / Math.Max(0.01f, Elasticity);
            var way = -back;
            var push = (speed + rate * way) * seconds;
            var decay = MathF.Exp(-rate * seconds);
            var rest = (way + push) * decay;
            speed = (speed - rate * push) * decay;
            at += back + rest;
            if (Math.Abs(rest) < 0.5f && Math.Abs(speed) < 20f)
            {
                at -= rest;
                speed = 0f;
            }

            return;
        }

        if (!Inertia)
        {
            speed = 0f;
            return;
        }

        speed *= MathF.Pow(Deceleration, seconds);
        if (Math.Abs(speed) < 4f)
            speed = 0f;
        at += speed * seconds;
    }

    private void NotifyMoved()
    {
        var at = Content!.AnchoredPosition;
        var sizes = (Content.Size, Viewport.Size);
        if (at == lastPosition && sizes == lastSizes && !hasMoved)
            return;
        lastPosition = at;
        lastSizes = sizes;
        hasMoved = false;
        Scrolled.Invoke(Position);
        // Movements by listeners must not count as velocity.
        lastPosition = Content.AnchoredPosition;
        // Align to whole pixels. Otherwise the parts of the content would be rounded differently and jitter.
        var pixel = Host.Current.Ui.PixelSize;
        Content.Shift = new Vector2(MathF.Round(lastPosition.X * pixel), MathF.Round(lastPosition.Y * pixel)) / pixel - lastPosition;
    }
}
