using MorvaneWorld.Content.Icons;
using SkiaSharp;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The pictures of the fight HUD. Each is drawn once per size, so showing them makes no garbage.</summary>
internal static class HudArt
{
    public static readonly Sprite Diamond = Icon("diamond", pen =>
        pen.Solid(IconPen.Polygon(new(50, 8), new(92, 50), new(50, 92), new(8, 50)), Color.White, contour: 14, depth: 6));

    public static VectorSprite Icon(string name, Action<IconPen> draw) => new(name, new Vector2(IconPen.Field), canvas => draw(new IconPen(canvas)));

    /// <summary>The dark bed of a bar; its fillings lie over each other.</summary>
    public static Box Groove(float height, params ReadOnlySpan<Part> fillings)
    {
        var groove = Box(Plates.Groove).Height(height).Holds(fillings);
        groove.TakesPointer = false;
        return groove;
    }

    /// <summary>A filling that is cut at its amount instead of being drawn again, unlike that of <see cref="Widgets.Bar"/>.</summary>
    public static Image Fill(Color color)
    {
        var image = Image(Filling(color)).Stretch(new Edges(4));
        (image.Fill, image.KeepsAspect) = (ImageFill.Horizontal, false);
        return image;
    }

    public static Sprite Filling(Color color) =>
        new VectorSprite("filling", new Vector2(600, 24), canvas => DrawFilling(canvas, new Vector2(600, 24), color));

    public static void DrawScale(SKCanvas canvas, Vector2 size, Gradient colors)
    {
        SKColor[] stops = [.. Enumerable.Range(0, 6).Select(step => colors.Evaluate(step / 5f).Darker(0.85f).ToSkia())];
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(size.X, 0), stops, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(0, 0, size.X, size.Y, size.Y / 2, size.Y / 2, paint);
    }
}
