using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// Base of everything visible on an interface element, which has at most one. <see cref="Shape"/> prepares paints, paths and texts when
/// the style or size has changed; <see cref="Paint"/> only draws them.
/// </summary>
public abstract class Graphic : Component
{
    public RectTransform Rect => (RectTransform)Transform;

    public Color Color
    {
        get;
        set => Set(ref field, value);
    } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Whether it receives pointer events or lets them pass through.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>What the player sees of it beside the screen.</summary>
    public BesideScreen Beside
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether it is stretched over the window by itself, if it covers the screen.</summary>
    internal virtual bool IsCover => false;

    /// <summary>If true, it only receives the pointer.</summary>
    internal virtual bool IsInvisible => Color.A <= 0f;

    /// <summary>Whether its content has a natural size, which layouts use.</summary>
    protected internal virtual bool HasNaturalSize => false;

    protected internal virtual float NaturalWidth => 0f;

    protected internal virtual float NaturalHeight(float width) => 0f;

    /// <summary>How far it paints beyond its rectangle, for example for shadows.</summary>
    protected internal virtual Edges Overflow => default;

    /// <summary>Whether it is aligned to whole pixels at its natural size.</summary>
    protected internal virtual bool IsSharp => false;

    internal PaintState State { get; } = new();

    /// <summary>Hit test for a point relative to the pivot, inside the rectangle.</summary>
    protected internal virtual bool IsHit(Vector2 point) => true;

    /// <summary>Prepares everything that <see cref="Paint"/> needs.</summary>
    /// <param name="size">Size of the rectangle.</param>
    /// <param name="scale">Real pixels per unit.</param>
    protected abstract void Shape(Vector2 size, float scale);

    /// <summary>Draws from (0, 0), the upper left corner, to the size given to <see cref="Shape"/>; y grows downwards.</summary>
    protected abstract void Paint(SKCanvas canvas, float alpha);

    /// <summary>Sets a property, and repaints if the value has changed.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Repaint();
    }

    /// <summary>Marks the graphic for repainting.</summary>
    protected void Repaint()
    {
        State.NeedsShaping = true;
        State.NeedsPainting = true;
        State.Queue(this);
    }

    /// <summary>Marks the graphic for repainting and for a new layout.</summary>
    protected void Remeasure()
    {
        Repaint();
        if (Object is not null && HasNaturalSize)
            Rect.MarkLayout();
    }

    internal void MarkMoved() => State.Queue(this);

    internal void MarkResized() => Repaint();

    internal void RunShape(Vector2 size, float scale) => Shape(size, scale);

    internal void RunPaint(SKCanvas canvas, float alpha) => Paint(canvas, alpha);

    protected internal override void OnEnabled()
    {
        Rect.Graphic = this;
        State.NeedsShaping = true;
        // Movements are not reported to disabled graphics.
        State.Queue(this);
        if (HasNaturalSize)
            Rect.MarkLayout();
        Host.Current.Ui.MarkStructure(Rect);
    }

    protected internal override void OnDisabled()
    {
        if (Rect.Graphic == this)
            Rect.Graphic = null;
        Host.Current.Ui.MarkStructure(Rect);
    }
}
