/*
 * Builds the object that paints the player's stroke. Build joins a Sketch, an animator with a clip
 * per look and a SignStroke, whose callbacks share the locals color, swell and corner. When the
 * points change, Fit places the sketch around them; while a clip plays, Show stores its colour and
 * width. Both request a repaint, in which Draw reads the shared values and paints the layers along
 * a smoothed path.
 */
using MorvaneWorld.Combat;
using SkiaSharp;

namespace MorvaneWorld.Content.Combat;

/// <summary>The line that the player draws: blue while drawing, gold for a recognised sign, red and fading otherwise.</summary>
internal static class SignStrokeTemplate
{
    /// <summary>
    /// Margin for paint outside the points' bounding box. The widest layer at the keyed peak of
    /// swell extends 68 * 1.9 / 2 = 64.6 from the line, so larger widths need a larger margin.
    /// </summary>
    private const float Reach = 80f;

    /// <summary>From the outside to the centre. Drawing several plain strokes is much faster than a blur.</summary>
    private static readonly (float Width, float Alpha, float White)[] Layers = [(68, 0.1f, 0), (48, 0.2f, 0), (28, 0.85f, 0.1f), (12, 1, 0.9f)];

    public static SceneObject Build()
    {
        var sketch = new Sketch { Beyond = new Edges(Reach), TakesPointer = false };
        var canvas = Canvas("Drawing Renderer", CanvasOrder.Panels, Element<CanvasGroup>("Line").With(sketch).Pin(Anchor.BottomLeft).Off());
        canvas.TakesPointer = false;
        sketch.Beside = BesideScreen.Continued;

        var color = Palette.Frost;
        var swell = 1f;
        var corner = Vector2.Zero;
        var animator = new Animator(AnimatorPlan.ByTriggers(
            Look(SignStroke.Normal, Color.FromHex("6CC4FF"), Curve.Constant(1), Curve.Constant(1)),
            Look(SignStroke.Success, Color.FromHex("FFC84A"), Curve.Smooth((0, 1), (0.12f, 1.9f), (0.5f, 1.2f)),
                Curve.Linear((0.38f, 1), (0.5f, 0.3f))),
            Look(SignStroke.Fail, Color.FromHex("E8483C"), Curve.Smooth((0, 1.2f), (0.7f, 0.5f)), Curve.Linear((0.25f, 1), (0.7f, 0)))))
        {
            IsUnscaled = true,
        };
        var stroke = new SignStroke { Animator = animator };
        stroke.Changed += Fit;
        sketch.Draw = Draw;
        return canvas.With(animator).With(stroke).Object;

        // The last argument ignores the start value and the progress, so a clip shows exactly what
        // its curves give and does not blend from the previous look.
        Clip Look(string name, Color tone, Curve width, Curve alpha) => new Clip(name, 0.7f)
            .Along(() => (color, swell), Show, time => (tone.WithAlpha(alpha.Evaluate(time)), width.Evaluate(time)), (_, to, _) => to);

        void Show((Color, float) look)
        {
            // Saves repainting while a look stays constant, as Normal does.
            if (look == (color, swell))
                return;
            (color, swell) = look;
            sketch.Redraw();
        }

        // Limits repainting to the line's bounding box.
        void Fit()
        {
            var (min, max) = stroke.Points.Count > 0 ? GestureNormalizer.CalcRect(stroke.Points) : default;
            // Points count upwards and the sketch downwards, so Draw measures from the top left.
            // With min (100, 200) and max (300, 260), corner is (100, 261), and the point (300,
            // 200) lands on (200, 61), the far corner of the 201 by 61 rectangle.
            corner = new(min.X, max.Y + 1);
            // A canvas without elements costs nothing.
            sketch.Object.ActiveSelf = stroke.Points.Count > 0;
            sketch.Rect.AnchoredPosition = min;
            sketch.Rect.Size = max - min + Vector2.One;
            sketch.Redraw();
        }

        void Draw(SKCanvas target, Vector2 size)
        {
            // The path and the glow index the first and last point, which would throw without
            // points.
            if (stroke.Points.Count == 0)
                return;
            SKPoint[] points = [.. stroke.Points.Select(point => new SKPoint(point.X - corner.X, corner.Y - point.Y))];
            using var line = IconPen.Shape(path => Round(path, points));
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke };
            paint.StrokeCap = SKStrokeCap.Round;
            paint.StrokeJoin = SKStrokeJoin.Round;
            foreach (var (width, alpha, white) in Layers)
            {
                paint.StrokeWidth = width * swell;
                paint.Color = color.Lighter(white).WithAlpha(color.A * alpha).ToSkia();
                target.DrawPath(line, paint);
            }

            new IconPen(target).Glow(points[^1].X, points[^1].Y, Reach * 0.8f, color.Lighter(0.7f));
        }
    }

    /// <summary>Draws curves through the midpoints, because mouse positions are rounded to whole pixels of a small window.</summary>
    private static void Round(SKPathBuilder path, SKPoint[] points)
    {
        path.MoveTo(points[0]);
        // Inner points are control points and the curves meet halfway between them, where their
        // directions agree. One or two points skip the loop; a single one becomes a dot through
        // the round cap.
        for (var i = 1; i < points.Length - 1; i++)
            path.QuadTo(points[i], new SKPoint((points[i].X + points[i + 1].X) / 2, (points[i].Y + points[i + 1].Y) / 2));
        path.LineTo(points[^1]);
    }
}
