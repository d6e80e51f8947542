using SkiaSharp;

namespace MorvaneWorld.Content.Encounter;

/// <summary>The pictures of the fight HUD. Each is rendered once per size, so displaying them allocates no memory.</summary>
internal static class HudArt
{
    private static readonly Color Bruise = Color.FromHex("7A0A10");

    public static readonly Sprite Diamond = Icon("diamond", pen =>
        pen.Solid(IconPen.Polygon(new(50, 8), new(92, 50), new(50, 92), new(8, 50)), Color.White, contour: 14, depth: 6));

    /// <summary>A mouse pointer with its tip at (10, 7), and the mouse beside it.</summary>
    public static readonly Sprite Pointer = Icon("pointer", pen =>
    {
        pen.Solid(IconPen.Path("M10 7 L10 61 L22.5 50 L31 69 L40 65 L31.5 46.5 L48 45.5 Z"), Palette.Bone, contour: 5);
        pen.Solid(IconPen.Block(54, 42, 36, 52, corner: 17), Palette.Bone, contour: 5);
        pen.Flat(IconPen.Stroke("M55 64 H89 M72 43 V64", 2.6f), Palette.Night);
    });

    /// <summary>Drawn over <see cref="Pointer"/> while the mouse's left button is down.</summary>
    public static readonly Sprite PressedButton = Icon("pressed-button", pen =>
        pen.Solid(IconPen.Path("M70.7 43.5 V62.7 H55.5 V59 A15.5 15.5 0 0 1 70.7 43.5 Z"), Palette.Ember, contour: 0, depth: 0));

    public static readonly Sprite Ring = Icon("ring", pen =>
    {
        const string circle = "M50 8 A42 42 0 1 1 49.9 8 Z";
        pen.Flat(IconPen.Stroke(circle, 8), Palette.Night.WithAlpha(0.45f));
        pen.Flat(IconPen.Stroke(circle, 4), Color.White);
    });

    public static readonly Sprite FinisherRing = Icon("finisher-ring", pen =>
    {
        pen.Glow(50, 50, 50, Palette.Night.WithAlpha(0.7f));
        pen.Solid(IconPen.Stroke("M50 17 A33 33 0 1 1 49.9 17 Z", 4), Palette.Gold.Lighter(0.55f), contour: 3, depth: 0.6f);
        for (var quarter = 0; quarter < 4; quarter++)
            pen.Turned(quarter * 90, () =>
                pen.Solid(IconPen.Path("M50 22 L45 8 L50 2 L55 8 Z"), Palette.Gold.Lighter(0.4f), contour: 3, depth: 0.6f));
    });

    public static readonly Sprite FinisherMark = Icon("finisher-mark", pen =>
    {
        pen.Glow(50, 50, 50, Palette.Ember.WithAlpha(0.9f));
        pen.Solid(IconPen.Circle(50, 50, 28), Palette.EmberLit, contour: 2.5f, depth: 1.4f);
        pen.Emblem("sword", 29, 29, 42, Palette.Night);
    });

    public static readonly Sprite Warning = Icon("attack-warning", pen =>
    {
        pen.Glow(50, 50, 50, Palette.Blood.WithAlpha(0.9f));
        pen.Solid(IconPen.Polygon(new(50, 14), new(86, 50), new(50, 86), new(14, 50)), Palette.Blood.Lighter(0.08f), contour: 4, depth: 2);
        pen.Flat(IconPen.Path("M45 30 H55 L53 57 H47 Z"), Color.White);
        pen.Flat(IconPen.Circle(50, 66, 4.5f), Color.White);
    });

    /// <summary>Covers the whole screen: clear in the middle, dark red at the edges.</summary>
    public static readonly Sprite LowHealth = new VectorSprite("low-health", new Vector2(200, 200), canvas =>
    {
        SKColor[] stops = [Bruise.WithAlpha(0.08f).ToSkia(), Bruise.WithAlpha(0.2f).ToSkia(), Bruise.WithAlpha(0.45f).ToSkia()];
        using var shader = SKShader.CreateRadialGradient(new(100, 100), 130, stops, [0.3f, 0.6f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, 200, 200, paint);
    });

    /// <summary>A thin crescent that points to the right.</summary>
    public static readonly Sprite Streak = new VectorSprite("streak", new Vector2(400, 50), canvas =>
    {
        var pen = new IconPen(canvas);
        pen.Flat(IconPen.Path("M0 42 Q230 -14 400 38 Q240 26 0 42 Z"), Palette.EmberLit.WithAlpha(0.55f));
        pen.Flat(IconPen.Path("M14 39 Q230 -6 394 36 Q240 18 14 39 Z"), Color.White);
    });

    public static VectorSprite Icon(string name, Action<IconPen> draw) =>
        new(name, new Vector2(IconPen.Field), canvas => draw(new IconPen(canvas)));

    /// <summary>The dark background of a bar. Its fillings are drawn on top of each other.</summary>
    public static Box Groove(float height, params ReadOnlySpan<Part> fillings)
    {
        var groove = Box(Plates.Groove).Height(height).Holds(fillings);
        groove.TakesPointer = false;
        return groove;
    }

    /// <summary>A filling that is clipped to its amount, so that it need not be repainted like that of <see cref="Widgets.Bar"/>.</summary>
    public static Image Fill(Color color)
    {
        var image = Image(Filling(color)).Stretch(new Edges(4));
        image.Fill = ImageFill.Horizontal;
        image.KeepsAspect = false;
        return image;
    }

    /// <summary>A soft light around a bar. Like a filling, it is clipped to its amount.</summary>
    /// <param name="size">With the light.</param>
    /// <param name="reach">How far the light reaches beyond the bar.</param>
    public static Image BarGlow(Color color, Vector2 size, Vector2 reach)
    {
        var image = Image(new VectorSprite("bar-glow", size, canvas =>
        {
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, reach.Y * 0.45f);
            using var paint = new SKPaint { IsAntialias = true, Color = color.WithAlpha(0.75f).ToSkia(), MaskFilter = blur };
            var shape = SKRect.Create(reach.X - 4, reach.Y - 4, size.X - 2 * reach.X + 8, size.Y - 2 * reach.Y + 8);
            canvas.DrawRoundRect(shape, size.Y / 2, size.Y / 2, paint);
        }));
        image.Fill = ImageFill.Horizontal;
        image.KeepsAspect = false;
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
