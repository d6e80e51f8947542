using System.Runtime.InteropServices;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Rectangles of a picture, from its lower left corner. Those that overlap much are joined, so that few pixels are drawn twice.</summary>
internal sealed class PictureParts
{
    private readonly List<SKRectI> parts = [];
    private readonly List<SKRectI> places = [];

    /// <summary>That of the picture.</summary>
    public SKSizeI Size { get; private set; }

    public int Count => parts.Count;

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

    /// <summary>The same places in another picture, valid until the next call.</summary>
    /// <param name="margin">Pixels of the first picture around each part.</param>
    public ReadOnlySpan<SKRectI> PlacesIn(int width, int height, int margin = 0)
    {
        places.Clear();
        var (x, y) = ((float)width / Size.Width, (float)height / Size.Height);
        foreach (var part in parts)
        {
            var (left, right) = (Math.Max(part.Left - margin, 0), Math.Min(part.Right + margin, Size.Width));
            var (low, high) = (Math.Max(part.Top - margin, 0), Math.Min(part.Bottom + margin, Size.Height));
            places.Add(new((int)(left * x), (int)(low * y), (int)MathF.Ceiling(right * x), (int)MathF.Ceiling(high * y)));
        }

        return CollectionsMarshal.AsSpan(places);
    }
}
