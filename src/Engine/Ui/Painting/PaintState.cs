using System.Numerics;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>What a canvas remembers about a graphic since it was last painted.</summary>
internal sealed class PaintState
{
    public LayerPicture? Layer;

    /// <summary>Place in the layer's order when it was last collected.</summary>
    public int Index = -1;

    /// <summary>The collecting that found it last.</summary>
    public int Round;

    /// <summary>Where it stands in the layer's picture, with its shadows; empty before it was first painted.</summary>
    public SKRect Bounds;

    /// <summary>What the masks above leave to be seen.</summary>
    public SKRect Clip;

    public SKMatrix Matrix;
    public Vector2 Size;

    /// <summary>The alpha of the groups above; its own is in its colour.</summary>
    public float GroupAlpha = 1f;

    /// <summary>It is being painted pixel by pixel, neither moved by a part of one nor stretched.</summary>
    public bool IsOnPixels;

    public bool NeedsShaping = true;
    public bool NeedsPainting = true;
    public bool IsQueued;

    /// <summary>Has the layer look at it before it paints next.</summary>
    public void Queue(Graphic graphic)
    {
        if (IsQueued || Layer is null)
            return;
        IsQueued = true;
        Layer.Changed.Add(graphic);
    }
}
