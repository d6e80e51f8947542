/*
 * Paints the foreground of the loading picture: a hill, its grass and the hunter on top. Hill and
 * grass are placed in canvas coordinates around the point of the feet, while the parts of the
 * figure use their own units with the feet at zero, which Draw moves and scales into place. Later
 * parts cover earlier ones, so the order of the calls in Draw decides what is in front.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Startup;

/// <summary>The hunter from behind, with cloak, hood, a sword over the shoulder and a lantern.</summary>
internal static class HunterOnHill
{
    /// <summary>Relative to the feet, like all parts of the figure.</summary>
    private static readonly SKPoint Lantern = new(-76, -92);

    public static void Draw(SKCanvas canvas, Vector2 size, SKPoint feet, float scale)
    {
        DrawHill(canvas, size, feet);
        DrawGrass(canvas, feet);
        // Without Save and Restore, the shift and the scale would also apply to what
        // LoadingPicture draws afterwards.
        canvas.Save();
        canvas.Translate(feet.X, feet.Y);
        canvas.Scale(scale);
        DrawLanternLight(canvas);
        DrawCloak(canvas);
        DrawSword(canvas);
        DrawEdges(canvas);
        DrawLantern(canvas);
        canvas.Restore();
    }

    private static void DrawHill(SKCanvas canvas, Vector2 size, SKPoint feet)
    {
        using var ground = new SKPaint { IsAntialias = true, Color = LoadingPicture.Nearest.ToSkia() };
        using var hill = IconPen.Shape(path =>
        {
            // The outline leaves the picture on the left, on the right and below, so only the
            // upper curve shows. Its top lies 6 above the feet, so that no sky is visible under
            // the hem of the cloak.
            path.MoveTo(-20, feet.Y + 700);
            path.LineTo(-20, feet.Y + 250);
            path.LineTo(feet.X - 920, feet.Y + 250);
            path.CubicTo(feet.X - 520, feet.Y + 190, feet.X - 260, feet.Y - 4, feet.X, feet.Y - 6);
            path.CubicTo(feet.X + 200, feet.Y - 4, feet.X + 330, feet.Y + 60, feet.X + 700, feet.Y + 70);
            path.CubicTo(feet.X + 1000, feet.Y + 75, feet.X + 1100, feet.Y + 250, size.X + 900, feet.Y + 260);
            path.LineTo(size.X + 900, feet.Y + 700);
            path.Close();
        });
        canvas.DrawPath(hill, ground);
    }

    private static void DrawGrass(SKCanvas canvas, SKPoint feet)
    {
        // The fixed seed gives the same blades on each redraw. A changing one would make the grass
        // jump.
        var random = new Random(11);
        using var grass = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 2.6f,
            Color = LoadingPicture.Nearest.ToSkia(),
        };
        for (var i = 0; i < 130; i++)
        {
            var x = feet.X - 260 + i * 4.6f;
            // The ground falls away as a parabola: 0 at the feet, 50 at a distance of 260. Blades
            // start 8 below that line, so their roots vanish in the hill, which has the same
            // colour.
            var y = feet.Y + MathF.Pow(MathF.Abs(x - feet.X) / 260, 2) * 50;
            canvas.DrawLine(x, y + 8, x + (float)random.NextDouble() * 14 - 5, y - 10 - (float)random.NextDouble() * 20, grass);
        }
    }

    private static void DrawLanternLight(SKCanvas canvas)
    {
        // The light is fully transparent at this radius, so the circle shows no rim. The cloak is
        // drawn later and stands dark against it.
        const float reach = 260;
        using var halo = SKShader.CreateRadialGradient(
            Lantern, reach,
            [Color.FromHex("FFB35C").WithAlpha(0.62f).ToSkia(), Palette.Ember.WithAlpha(0.16f).ToSkia(), Palette.Ember.WithAlpha(0).ToSkia()],
            [0, 0.32f, 1], SKShaderTileMode.Clamp);
        using var light = new SKPaint { Shader = halo, IsDither = true };
        canvas.DrawCircle(Lantern, reach, light);
    }

    private static void DrawCloak(SKCanvas canvas)
    {
        using var dark = new SKPaint { IsAntialias = true, Color = Color.FromHex("12131A").ToSkia() };
        using var cloak = SKPath.ParseSvgPathData(
            "M-6,-262 C16,-262 26,-244 26,-226 C26,-214 22,-206 18,-200 C44,-190 54,-168 58,-130 C62,-86 74,-44 84,-6 C58,4 40,-4 22,2 "
            + "C4,-6 -16,6 -34,0 C-46,4 -58,0 -66,-4 C-54,-44 -52,-88 -50,-128 C-48,-166 -46,-190 -30,-200 C-36,-206 -38,-216 -38,-226 "
            + "C-38,-244 -28,-262 -6,-262 Z");
        canvas.DrawPath(cloak, dark);
        // The hand ends at about (-75, -116), where the handle of the lantern begins, so moving
        // Lantern calls for a new arm path too.
        using var arm = SKPath.ParseSvgPathData("M-44,-176 C-66,-160 -76,-138 -80,-118 L-70,-114 C-62,-130 -54,-140 -38,-148 Z");
        canvas.DrawPath(arm, dark);
    }

    private static void DrawSword(SKCanvas canvas)
    {
        using var steel = new SKPaint { IsAntialias = true, Color = Color.FromHex("3B3D49").ToSkia() };
        using var blade =
            SKPath.ParseSvgPathData("M44,-250 L52,-256 L56,-246 L-20,-96 L-30,-92 L-28,-102 Z M30,-236 L62,-220 L59,-214 L27,-230 Z");
        canvas.DrawPath(blade, steel);
        steel.Color = Palette.Bone.WithAlpha(0.7f).ToSkia();
        steel.Style = SKPaintStyle.Stroke;
        steel.StrokeWidth = 1.6f;
        canvas.DrawLine(52, -255, -24, -104, steel);
    }

    /// <summary>Lantern light on the left edge of the cloak, moonlight on the right one.</summary>
    private static void DrawEdges(SKCanvas canvas)
    {
        using var edge = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 4,
            StrokeCap = SKStrokeCap.Round,
            Color = Color.FromHex("F2A35E").WithAlpha(0.85f).ToSkia(),
        };
        // Both edges repeat points of the cloak path, moved inwards by a few units, such as -49
        // for -50. A new cloak outline needs new edges as well.
        using var left = SKPath.ParseSvgPathData("M-36,-222 C-36,-212 -33,-206 -29,-200 C-44,-190 -47,-166 -49,-128 C-51,-88 -53,-46 -64,-8");
        canvas.DrawPath(left, edge);
        edge.Color = Palette.Bone.WithAlpha(0.35f).ToSkia();
        edge.StrokeWidth = 2.4f;
        using var right = SKPath.ParseSvgPathData(
            "M0,-261 C18,-259 26,-244 26,-226 C26,-214 22,-206 18,-200 C44,-190 54,-168 58,-130 C62,-88 72,-50 81,-14");
        canvas.DrawPath(right, edge);
    }

    private static void DrawLantern(SKCanvas canvas)
    {
        using var iron = new SKPaint { IsAntialias = true, Color = Color.FromHex("1A1512").ToSkia() };
        using var flame = new SKPaint { IsAntialias = true, Color = Color.FromHex("FFE2A6").ToSkia() };
        // The case leaves a border of 4 around the flame, and the handle reaches 2 into the case,
        // so that no gap opens between them.
        canvas.DrawRoundRect(SKRect.Create(Lantern.X - 11, Lantern.Y - 14, 22, 28), 5, 5, iron);
        canvas.DrawRoundRect(SKRect.Create(Lantern.X - 7, Lantern.Y - 10, 14, 20), 4, 4, flame);
        canvas.DrawRect(Lantern.X - 1, Lantern.Y - 24, 2, 12, iron);
    }
}
