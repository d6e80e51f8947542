using SkiaSharp;

namespace MorvaneWorld.Content.Icons;

/// <summary>
/// Draws icons in a field of 100 × 100. Everything is a filled shape in three tones, with light from above left and a dark
/// contour, so that it can be told apart at 48 pixels on any ground.
/// </summary>
public sealed class IconPen(SKCanvas canvas)
{
    public const float Field = 100f;

    public SKCanvas Canvas => canvas;

    /// <inheritdoc cref="Path(string)"/>
    public static SKPath Path(PathText data) => Path(data.ToString());

    /// <summary>A shape from the short notation of vector files.</summary>
    public static SKPath Path(string data)
    {
        var path = SKPath.ParseSvgPathData(data) ?? throw new FormatException($"\"{data}\" is no path.");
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

    /// <summary>A line with round ends, as a shape.</summary>
    public static SKPath Stroke(PathText data, float width, SKStrokeCap cap = SKStrokeCap.Round) => Stroke(data.ToString(), width, cap);

    public static SKPath Stroke(string data, float width, SKStrokeCap cap = SKStrokeCap.Round)
    {
        using var line = Path(data);
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = cap, StrokeJoin = SKStrokeJoin.Round };
        return paint.GetFillPath(line);
    }

    /// <summary>A body: contour, colour from light to dark, a lit edge above left and a shaded one below right.</summary>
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

    /// <summary>A plain area without light.</summary>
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

    /// <summary>Everything that the action draws, turned about the middle of the field.</summary>
    public void Turned(float degrees, Action draw, float x = 50f, float y = 50f)
    {
        canvas.Save();
        canvas.RotateDegrees(degrees, x, y);
        draw();
        canvas.Restore();
    }

    /// <summary>Everything that the action draws, in a smaller square.</summary>
    public void Within(float x, float y, float size, Action draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size / Field);
        draw();
        canvas.Restore();
    }

    /// <summary>A sign without colours of its own, such as those on flasks and medals.</summary>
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

    /// <summary>The part of a shape that its own copy, moved away from or towards the light, leaves free.</summary>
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
