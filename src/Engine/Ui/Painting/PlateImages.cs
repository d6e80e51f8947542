using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// A cache of rendered boxes, shared by all boxes of the same style and size. The least recently used are evicted first.
/// </summary>
internal sealed class PlateImages
{
    private const long MaxPixels = 12_000_000;

    /// <summary>Larger boxes are few and seldom repainted, and their bitmaps would take most of the memory.</summary>
    private const long MaxPixelsOfBox = 600_000;

    private readonly Dictionary<(BoxStyle Style, int Width, int Height, float Scale), LinkedListNode<Entry>> images = [];
    private readonly LinkedList<Entry> byUse = [];
    private readonly HashSet<(BoxStyle Style, int Width, int Height, float Scale)> drawnOnce = [];
    private long pixels;

    /// <summary>Boxes are cached when they are drawn for the second time, since many are drawn only once.</summary>
    public bool IsWorthKeeping(BoxStyle style, int width, int height, float scale)
    {
        if (drawnOnce.Count > 400)
            drawnOnce.Clear();
        return !drawnOnce.Add((style, width, height, scale));
    }

    public SKImage? Find(BoxStyle style, int width, int height, float scale)
    {
        if (!images.TryGetValue((style, width, height, scale), out var node))
            return null;
        byUse.Remove(node);
        byUse.AddLast(node);
        return node.Value.Image;
    }

    /// <param name="draw">Draws the box into a bitmap of this size.</param>
    public SKImage? Make(BoxStyle style, int width, int height, float scale, Action<SKCanvas> draw)
    {
        var size = (long)width * height;
        if (size <= 0 || size > MaxPixelsOfBox)
            return null;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        if (surface is null)
            return null;
        draw(surface.Canvas);
        var key = (style, width, height, scale);
        images[key] = byUse.AddLast(new Entry(key, surface.Snapshot()));
        pixels += size;
        while (pixels > MaxPixels && byUse.First is { } oldest)
        {
            // Not disposed, because boxes may still use it. The garbage collector releases it.
            byUse.RemoveFirst();
            images.Remove(oldest.Value.Key);
            pixels -= (long)oldest.Value.Key.Width * oldest.Value.Key.Height;
        }

        return byUse.Last!.Value.Image;
    }

    private readonly record struct Entry((BoxStyle Style, int Width, int Height, float Scale) Key, SKImage Image);
}
