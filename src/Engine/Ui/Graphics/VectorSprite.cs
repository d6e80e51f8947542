using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>A sprite drawn by code, and therefore sharp in every size. Recently used sizes are cached as bitmaps.</summary>
/// <param name="draw">Draws into a rectangle of <paramref name="size"/> units.</param>
public sealed class VectorSprite(string name, Vector2 size, Action<SKCanvas> draw) : Sprite(name, size)
{
    private const int KeptSizes = 3;
    private readonly List<SKImage> images = new(KeptSizes);

    public override SKImage ImageFor(int width, int height)
    {
        width = Math.Clamp(width, 1, 2048);
        height = Math.Clamp(height, 1, 2048);
        // Sprites are shared by all games of the process, which may run on several threads.
        lock (images)
            return Find(width, height) ?? Draw(width, height);
    }

    private SKImage? Find(int width, int height)
    {
        for (var i = 0; i < images.Count; i++)
        {
            if (images[i].Width == width && images[i].Height == height)
                return images[i];
        }

        return null;
    }

    private SKImage Draw(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(width / Size.X, height / Size.Y);
        draw(surface.Canvas);
        // Not disposed, because elements may still use it. The garbage collector releases it.
        if (images.Count == KeptSizes)
            images.RemoveAt(0);
        images.Add(surface.Snapshot());
        return images[^1];
    }
}
