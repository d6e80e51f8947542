using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>What a canvas remembers about a graphic since it was last painted.</summary>
internal sealed class PaintState
{
    /// <summary>The list that contains the graphic.</summary>
    public PaintList? List;

    /// <summary>Index in the paint order when it was last collected.</summary>
    public int Index = -1;

    /// <summary>Number of the last collection pass that found it.</summary>
    public int Round;

    /// <summary>Its region of the canvas's bitmap, shadows included. Empty before it was first painted.</summary>
    public SKRect Bounds;

    /// <summary>The visible region, limited by the masks above it.</summary>
    public SKRect Clip;

    public SKMatrix Matrix;
    public Vector2 Size;

    /// <summary>The combined alpha of the groups above it. The graphic's own alpha is part of its colour.</summary>
    public float GroupAlpha = 1f;

    /// <summary>Painted at whole pixels, without a fractional offset or scaling.</summary>
    public bool IsOnPixels;

    public bool NeedsShaping = true;
    public bool NeedsPainting = true;
    public bool IsQueued;

    /// <summary>Marks the graphic to be checked before the next painting.</summary>
    public void Queue(Graphic graphic)
    {
        if (IsQueued || List is null)
            return;
        IsQueued = true;
        List.Changed.Add(graphic);
    }
}
