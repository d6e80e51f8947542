/*
 * Builds a canvas of hexagons that grow denser towards the screen's edge, and an animator that
 * fades it in and then lets it pulse. Draw paints the tiles, while the clips change only the alpha
 * of the canvas group that Build creates.
 */
using MorvaneWorld.Enviro;
using SkiaSharp;

namespace MorvaneWorld.Content.Combat;

/// <summary>Golden tiles around the screen while the shield is active. Painted once; only the canvas's opacity is animated.</summary>
internal static class ShieldScreenEffect
{
    private const float Tile = 64f;

    public static SceneObject Build()
    {
        // Starts invisible, so nothing shows before the animator sets the alpha.
        var veil = new CanvasGroup { Alpha = 0 };
        var canvas = Canvas("Shield", CanvasOrder.ScreenEffects, Sketch("Tiles", Draw).Stretch()).With(veil);
        canvas.TakesPointer = false;
        canvas.Area = CanvasArea.Window;

        var plan = new AnimatorPlan();
        var layer = plan.Layer("Base");
        // Peaks after 0.2 seconds and settles at 0.7, the value at which Hold starts and ends, so
        // that no jump is visible.
        layer.State("Rise", Fading(new("Rise", 0.6f), Curve.Smooth((0, 0), (0.2f, 1), (0.6f, 0.7f)))).Then("Hold");
        layer.State("Hold", Fading(new("Hold", 2f, true), Curve.Smooth((0, 0.7f), (1, 0.9f), (2, 0.7f))));
        var animator = new Animator(plan);
        return canvas.With(animator).With(new ScreenSpaceFXInstance { Canvas = canvas, Animator = animator }).Object;

        Clip Fading(Clip clip, Curve alpha) => clip.Along(() => veil.Alpha, value => veil.Alpha = value, alpha);
    }

    private static void Draw(SKCanvas canvas, Vector2 size)
    {
        var middle = size / 2;
        // The fixed seed gives the same pattern whenever a canvas of the same size is painted.
        var random = new Random(7);
        using var fill = new SKPaint { IsAntialias = true };
        using var rim = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4 };
        // Rows are 96 pixels apart and columns about 111, with odd rows shifted by half a column,
        // which makes a honeycomb. The extra tile in both limits covers the far edges.
        for (var row = 0; row * Tile * 1.5f < size.Y + Tile; row++)
        {
            for (var x = row % 2 * Tile * 0.866f; x < size.X + Tile; x += Tile * 1.732f)
            {
                var centre = new Vector2(x, row * Tile * 1.5f);
                // Distance is measured per axis in half screens: 0 in the middle, 1 at the centre
                // of an edge and 1.41 in a corner. Below 0.72 nothing is drawn, and from 1.25
                // tiles have full strength. The random part roughens the inner border.
                var strength = Smooth.Part(0.72f, 1.25f, ((centre - middle) / middle).Length() + random.NextSingle() * 0.1f);
                if (strength <= 0)
                    continue;
                // Radii run from about 35 to 60 pixels, less than the 64 of a full cell, so gaps
                // remain between tiles.
                var radius = Tile * float.Lerp(0.55f, 0.94f, MathF.Sqrt(strength));
                using var tile = Icons.IconPen.Polygon([.. Enumerable.Range(0, 6).Select(corner => MathF.SinCos(corner * MathF.Tau / 6))
                    .Select(at => new SKPoint(centre.X + at.Sin * radius, centre.Y + at.Cos * radius))]);
                fill.Color = Palette.Gold.WithAlpha(strength * (0.25f + random.NextSingle() * 0.3f)).ToSkia();
                rim.Color = Palette.Gold.Lighter(0.55f).WithAlpha(MathF.Min(1, strength * 1.6f)).ToSkia();
                canvas.DrawPath(tile, fill);
                canvas.DrawPath(tile, rim);
            }
        }
    }
}
