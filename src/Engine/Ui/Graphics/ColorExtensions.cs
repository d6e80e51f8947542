/*
 * Converts colours to Skia's bytes, clamping each channel to 0 to 1 and rounding, so that 0.5
 * becomes 128.
 */
using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

public static class ColorExtensions
{
    public static SKColor ToSkia(this Color color) => new(
        (byte)(Math.Clamp(color.R, 0f, 1f) * 255 + 0.5f),
        (byte)(Math.Clamp(color.G, 0f, 1f) * 255 + 0.5f),
        (byte)(Math.Clamp(color.B, 0f, 1f) * 255 + 0.5f),
        (byte)(Math.Clamp(color.A, 0f, 1f) * 255 + 0.5f));
}
