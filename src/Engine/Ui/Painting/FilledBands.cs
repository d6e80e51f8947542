using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// The painted area of a canvas, as one rectangle per horizontal band. A HUD covers the top and bottom of the window, so this saves
/// copying the empty pixels between.
/// </summary>
public sealed class FilledBands
{
    private const int BandCount = 16;

    private readonly SKRect[] bands = new SKRect[BandCount];
    private int bandHeight = 1;

    /// <summary>In whole pixels, without overlaps. Some may be empty.</summary>
    public ReadOnlySpan<SKRect> Bands => bands;

    public SKRect Union { get; private set; }

    public void Reset(int pictureHeight)
    {
        Array.Clear(bands);
        bandHeight = Math.Max(1, (pictureHeight + BandCount - 1) / BandCount);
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
            var top = Math.Max(whole.Top, band * bandHeight);
            var bottom = Math.Min(whole.Bottom, (band + 1) * bandHeight);
            bands[band] = Join(bands[band], new SKRect(whole.Left, top, whole.Right, bottom));
        }
    }

    private static SKRect Join(SKRect known, SKRect added) => known.IsEmpty ? added : SKRect.Union(known, added);
}
