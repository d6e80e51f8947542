using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>2D affine transformations in managed code, which avoids a native call for each.</summary>
internal static class Affine
{
    public static SKMatrix Matrix(float scaleX, float skewX, float transX, float skewY, float scaleY, float transY) =>
        new(scaleX, skewX, transX, skewY, scaleY, transY, 0, 0, 1);

    /// <summary>Combines two transformations: first <paramref name="inner"/>, then <paramref name="outer"/>.</summary>
    public static SKMatrix Then(this in SKMatrix inner, in SKMatrix outer) => Matrix(
        outer.ScaleX * inner.ScaleX + outer.SkewX * inner.SkewY,
        outer.ScaleX * inner.SkewX + outer.SkewX * inner.ScaleY,
        outer.ScaleX * inner.TransX + outer.SkewX * inner.TransY + outer.TransX,
        outer.SkewY * inner.ScaleX + outer.ScaleY * inner.SkewY,
        outer.SkewY * inner.SkewX + outer.ScaleY * inner.ScaleY,
        outer.SkewY * inner.TransX + outer.ScaleY * inner.TransY + outer.TransY);

    /// <summary>The bounding rectangle of the transformed rectangle.</summary>
    public static SKRect Map(this in SKMatrix matrix, SKRect rect)
    {
        float x1 = matrix.ScaleX * rect.Left, x2 = matrix.ScaleX * rect.Right;
        float x3 = matrix.SkewX * rect.Top, x4 = matrix.SkewX * rect.Bottom;
        float y1 = matrix.SkewY * rect.Left, y2 = matrix.SkewY * rect.Right;
        float y3 = matrix.ScaleY * rect.Top, y4 = matrix.ScaleY * rect.Bottom;
        return new SKRect(
            Math.Min(x1, x2) + Math.Min(x3, x4) + matrix.TransX,
            Math.Min(y1, y2) + Math.Min(y3, y4) + matrix.TransY,
            Math.Max(x1, x2) + Math.Max(x3, x4) + matrix.TransX,
            Math.Max(y1, y2) + Math.Max(y3, y4) + matrix.TransY);
    }

    /// <summary>
    /// The transformation from an element's space (origin in its upper left corner, y downwards) to the pixels of a bitmap whose upper left
    /// corner is at <paramref name="corner"/> in the layer's space (y upwards).
    /// </summary>
    public static SKMatrix ToPixels(in Matrix3x2 toLayer, Rect rect, Vector2 corner, float scale) => Matrix(
        scale * toLayer.M11,
        -scale * toLayer.M21,
        scale * (toLayer.M11 * rect.X + toLayer.M21 * rect.Top + toLayer.M31 - corner.X),
        -scale * toLayer.M12,
        scale * toLayer.M22,
        scale * (corner.Y - toLayer.M12 * rect.X - toLayer.M22 * rect.Top - toLayer.M32));

    public static SKRect Intersect(SKRect a, SKRect b)
    {
        var result = new SKRect(Math.Max(a.Left, b.Left), Math.Max(a.Top, b.Top), Math.Min(a.Right, b.Right), Math.Min(a.Bottom, b.Bottom));
        return result.Left < result.Right && result.Top < result.Bottom ? result : SKRect.Empty;
    }

    public static bool Touch(SKRect a, SKRect b) => a.Left < b.Right && b.Left < a.Right && a.Top < b.Bottom && b.Top < a.Bottom;
}
