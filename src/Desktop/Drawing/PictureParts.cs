using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Rectangles of a picture, from its lower left corner. Those that overlap much are joined, so that few pixels are drawn twice.</summary>
internal sealed class PictureParts
{
    private readonly List<SKRectI> parts = [];

    /// <summary>That of the picture.</summary>
    public SKSizeI Size { get; private set; }

    public int Count => parts.Count;

    public SKRectI this[int index] => parts[index];

    public void Clear(SKSizeI size)
    {
        Size = size;
        parts.Clear();
    }

    public void Add(SKRectI part)
    {
        if (part.Width <= 0 || part.Height <= 0)
            return;
        for (var i = parts.Count - 1; i >= 0; i--)
        {
            var both = SKRectI.Union(part, parts[i]);
            if (AreaOf(both) > AreaOf(part) + AreaOf(parts[i]))
                continue;
            part = both;
            parts.RemoveAt(i);
        }

        parts.Add(part);

        static long AreaOf(in SKRectI part) => (long)part.Width * part.Height;
    }

    /// <summary>The same place in another picture.</summary>
    public SKRectI PlaceIn(GlPicture picture, int index) => PlaceIn(new(picture.Width, picture.Height), picture.IsUpsideDown, index);

    internal SKRectI PlaceIn(SKSizeI picture, bool isUpsideDown, int index)
    {
        var (x, y) = ((float)picture.Width / Size.Width, (float)picture.Height / Size.Height);
        var part = parts[index];
        var (left, right) = ((int)(part.Left * x), (int)MathF.Ceiling(part.Right * x));
        var (bottom, top) = ((int)(part.Top * y), (int)MathF.Ceiling(part.Bottom * y));
        return isUpsideDown
            ? new(left, picture.Height - top, right, picture.Height - bottom)
            : new(left, bottom, right, top);
    }
}
