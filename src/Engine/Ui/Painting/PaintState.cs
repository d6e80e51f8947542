using System.Numerics;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>What a canvas remembers about a graphic since it was last painted.</summary>
internal sealed class PaintState
{
    public LayerPicture? Layer;

    /// <summary>Index in the paint order when it was last collected.</summary>
    public int Index = -1;

    /// <summary>The number of the collection that found it last.</summary>
    public int Round;

    /// <summary>Its region of the canvas's bitmap, shadows included. Empty before it was first painted.</summary>
    public SKRect Bounds;

    /// <summary>The region left visible by the masks above it.</summary>
    public SKRect Clip;

    public SKMatrix Matrix;
    public Vector2 Size;

    /// <summary>The combined alpha of the groups above it. Its own alpha is in its colour.</summary>
    public float GroupAlpha = 1f;

    /// <summary>Painted at whole pixels, neither shifted by fractions nor scaled.</summary>
    public bool IsOnPixels;

    public bool NeedsShaping = true;
    public bool NeedsPainting = true;
    public bool IsQueued;

    /// <summary>Marks the graphic to be checked before the next painting.</summary>
    public void Queue(Graphic graphic)
    {
        if (IsQueued || Layer is null)
            return;
        IsQueued = true;
        Layer.Changed.Add(graphic);
    }
}
