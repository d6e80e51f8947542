using SkiaSharp;

namespace MorvaneWorld.Content.Icons;

/// <summary>
/// Draws icons in a field of 100 × 100. Shapes have three tones, light from above left and a dark contour,
/// so that icons are recognisable at 48 pixels on any background.
/// </summary>
public sealed class IconPen(SKCanvas canvas)
{
    public const float Field = 100f;

    public SKCanvas Canvas => canvas;

    /// <inheritdoc cref="Path(string)"/>
    public static SKPath Path(PathText data) => Path(data.ToString());

    /// <summary>Parses SVG path data.</summary>
    public static SKPath Path(string data)
    {
        var path = SKPath.ParseSvgPathData(data) ?? throw new FormatException($"\"{data}\" is not a valid path.");
        path.FillType = SKPathFillType.EvenOdd;
        return path;
    }

    public static SKPath Shape(Action<SKPathBuilder> build)
    {
        using var builder = new SKPathBuilder();
        build(builder);
        return builder.Detach();
    }

    public static SKPath Circle(float x, float y, float radius) => Shape(builder => builder.AddCircle(x, y, radius));

    public static SKPath Oval(float x, float y, float radiusX, float radiusY) =>
        Shape(builder => builder.AddOval(new SKRect(x - radiusX, y - radiusY, x + radiusX, y + radiusY)));

    public static SKPath Block(float x, float y, float width, float height, float corner = 0f) =>
        Shape(builder => builder.AddRoundRect(new SKRect(x, y, x + width, y + height), corner, corner));

    public static SKPath Polygon(params ReadOnlySpan<SKPoint> points)
    {
        var corners = points.ToArray();
        return Shape(builder => builder.AddPoly(corners, true));
    }

    /// <summary>Converts a line to a shape, by default with round ends.</summary>
    public static SKPath Stroke(PathText data, float width, SKStrokeCap cap = SKStrokeCap.Round) => Stroke(data.ToString(), width, cap);

    public static SKPath Stroke(string data, float width, SKStrokeCap cap = SKStrokeCap.Round)
    {
        using var line = Path(data);
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = cap, StrokeJoin = SKStrokeJoin.Round };
        return paint.GetFillPath(line);
    }

    /// <summary>Draws a shape with contour, gradient, a light edge above left and a dark one below right.</summary>
    public void Solid(SKPath shape, Color color, float contour = 4.5f, float depth = 2.6f)
    {
        using (shape)
        {
            Contour(shape, color, contour);
            var bounds = shape.TightBounds;
            using var shader = SKShader.CreateLinearGradient(
                new SKPoint(bounds.Left, bounds.Top), new SKPoint(bounds.Left + bounds.Width * 0.6f, bounds.Bottom),
                [color.Lighter(0.28f).ToSkia(), color.ToSkia(), color.Darker(0.58f).ToSkia()], [0f, 0.45f, 1f], SKShaderTileMode.Clamp);
            using var fill = new SKPaint { IsAntialias = true, Shader = shader };
            canvas.DrawPath(shape, fill);
            if (depth <= 0f)
                return;
            Edge(shape, depth, color.Lighter(0.62f).WithAlpha(0.75f));
            Edge(shape, -depth, color.Darker(0.34f).WithAlpha(0.6f));
        }
    }

    /// <summary>Fills a shape without shading.</summary>
    public void Flat(SKPath shape, Color color)
    {
        using (shape)
        using (var paint = new SKPaint { IsAntialias = true, Color = color.ToSkia() })
            canvas.DrawPath(shape, paint);
    }

    public void Glow(float x, float y, float radius, Color color)
    {
        using var shader = SKShader.CreateRadialGradient(
            new SKPoint(x, y), radius, [color.ToSkia(), color.WithAlpha(0).ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>Rotates everything that the action draws, by default around the centre of the field.</summary>
    public void Turned(float degrees, Action draw, float x = 50f, float y = 50f)
    {
        canvas.Save();
        canvas.RotateDegrees(degrees, x, y);
        draw();
        canvas.Restore();
    }

    /// <summary>Scales everything that the action draws into a smaller square.</summary>
    public void Within(float x, float y, float size, Action draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size / Field);
        draw();
        canvas.Restore();
    }

    /// <summary>Draws an emblem in one colour.</summary>
    public void Emblem(string name, float x, float y, float size, Color color) => Within(x, y, size, () => Flat(Emblems.Get(name), color));

    private void Contour(SKPath shape, Color color, float width)
    {
        if (width <= 0f)
            return;
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = width,
            StrokeJoin = SKStrokeJoin.Round,
            Color = Color.Lerp(color.Darker(0.2f), Palette.Night, 0.4f).WithAlpha(color.A).ToSkia(),
        };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Fills the part of a shape that is not covered by a shifted copy of it.</summary>
    private void Edge(SKPath shape, float away, Color color)
    {
        using var moved = Shape(builder => builder.AddPath(shape, away, away));
        using var edge = shape.Op(moved, SKPathOp.Difference);
        if (edge is null)
            return;
        using var paint = new SKPaint { IsAntialias = true, Color = color.ToSkia() };
        canvas.DrawPath(edge, paint);
    }
}
