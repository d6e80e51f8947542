/*
 * Provides the battery saver's installer and the dark cover that it shows. The installer gets
 * Cover as a method, so that the elements are only built when it is called.
 */
using MorvaneWorld.Options;
using SkiaSharp;

namespace MorvaneWorld.Content.Options;

/// <summary>The dark screen of the battery saver.</summary>
public static class BatterySaverTemplate
{
    public static Installer Installer => new BatterySaverInstaller(
        new BatterySaverSettings(DotProduct: -0.5f, SaverFrameRateTarget: 10), Cover);

    private static SceneObject Cover()
    {
        // The box comes before the column, so that it lies behind the moon and the words.
        var canvas = Canvas(
            "Battery saver",
            CanvasOrder.BatterySaver,
            Box(BoxStyle.Empty.Filled(Palette.Night.Darker(0.35f))).Stretch(),
            Column(
                Gap,
                Sketch("Moon", DrawMoon).Size(170, 170).Across(Align.Center),
                Name(Texts.Translate("UI/BATTERY_SAVER/TITLE")),
                Note(Texts.Translate("UI/BATTERY_SAVER/MESSAGE")).Centered())
                .Fade(0.55f).Fit(width: false).Width(900).Pin(Anchor.Center));
        return canvas.With(new BatterySaverCover { Canvas = canvas }).Object;
    }

    private static void DrawMoon(SKCanvas canvas, Vector2 size)
    {
        using var moon = Emblems.Get("moon");
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.EdgeLit.ToSkia() };
        // The emblem is drawn in units of the icon field, so the canvas must be scaled before the
        // path is drawn. Only the width counts, which suits the square of 170 by 170.
        canvas.Scale(size.X / IconPen.Field);
        canvas.DrawPath(moon, paint);
    }
}
