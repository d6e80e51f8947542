using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// The painted area of a canvas, as one rectangle per horizontal band. A HUD covers the top and bottom of the screen, and in a wide window
/// only the corners, so this saves copying the empty pixels between.
/// </summary>
public sealed class FilledBands
{
    private const int BandCount = 16;

    /// <summary>Bands of pictures that are wider than high are divided.</summary>
    private const int WideParts = 4;

    private readonly SKRect[] parts = new SKRect[BandCount * WideParts];
    private int partsPerBand = 1;
    private int partWidth = int.MaxValue;
    private int bandHeight = 1;

    /// <summary>In whole pixels, without overlaps. Some may be empty.</summary>
    public ReadOnlySpan<SKRect> Bands => parts.AsSpan(0, BandCount * partsPerBand);

    public SKRect Union { get; private set; }

    public void Reset(SKSizeI picture)
    {
        Array.Clear(parts);
        partsPerBand = picture.Width > picture.Height ? WideParts : 1;
        partWidth = Math.Max(1, (picture.Width + partsPerBand - 1) / partsPerBand);
        bandHeight = Math.Max(1, (picture.Height + BandCount - 1) / BandCount);
        Union = SKRect.Empty;
    }

    public void Add(SKRect bounds)
    {
        if (bounds.Width <= 0 || bounds.Height <= 0)
            return;
        var whole = new SKRect(MathF.Floor(bounds.Left), MathF.Floor(bounds.Top), MathF.Ceiling(bounds.Right), MathF.Ceiling(bounds.Bottom));
        Union = Join(Union, whole);
        for (var band = Math.Max(0, (int)whole.Top / bandHeight); band < BandCount && band * bandHeight < whole.Bottom; band++)
        {
            for (var part = 0; part < partsPerBand; part++)
            {
                // The outer parts have no outer limit.
                var left = part == 0 ? whole.Left : Math.Max(whole.Left, part * partWidth);
                var right = part == partsPerBand - 1 ? whole.Right : Math.Min(whole.Right, (part + 1) * partWidth);
                if (left >= right)
                    continue;
                var top = Math.Max(whole.Top, band * bandHeight);
                var bottom = Math.Min(whole.Bottom, (band + 1) * bandHeight);
                ref var known = ref parts[band * partsPerBand + part];
                known = Join(known, new SKRect(left, top, right, bottom));
            }
        }
    }

    private static SKRect Join(SKRect known, SKRect added) => known.IsEmpty ? added : SKRect.Union(known, added);
}
