/*
 * Rent takes a surface out of the list and hands it to the caller, who owns it until passing it to
 * Return with the same size and context, since later matches rely on those values.
 */
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// A pool of surfaces from closed canvases. Allocating screen-sized memory for each window would cost more than painting it.
/// </summary>
internal sealed class SurfacePool
{
    private const int MaxSurfaces = 2;
    private readonly List<(SKSurface Surface, SKSizeI Size, GRContext? Graphics)> spare = [];

    /// <summary>
    /// A reused surface still holds its earlier pixels, as nothing here erases them. Null if Skia
    /// cannot create a new one.
    /// </summary>
    public SKSurface? Rent(SKSizeI size, GRContext? graphics)
    {
        for (var i = 0; i < spare.Count; i++)
        {
            if (spare[i].Size != size || spare[i].Graphics != graphics)
                continue;
            var found = spare[i].Surface;
            spare.RemoveAt(i);
            return found;
        }

        var info = new SKImageInfo(size.Width, size.Height, graphics is null ? SKImageInfo.PlatformColorType : SKColorType.Rgba8888,
            SKAlphaType.Premul);
        return graphics is null ? SKSurface.Create(info) : SKSurface.Create(graphics, true, info);
    }

    public void Return(SKSurface surface, SKSizeI size, GRContext? graphics)
    {
        // With two spares already held, the oldest, at index 0, is disposed to make room.
        if (spare.Count == MaxSurfaces)
        {
            spare[0].Surface.Dispose();
            spare.RemoveAt(0);
        }

        spare.Add((surface, size, graphics));
    }

    public void Clear()
    {
        foreach (var (surface, _, _) in spare)
            surface.Dispose();
        spare.Clear();
    }
}
