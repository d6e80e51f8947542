using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Preview;
using SkiaSharp;

namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    /// <summary>A soft round glow. White, to be tinted.</summary>
    public static Sprite HaloSprite { get; } = new VectorSprite("halo", new Vector2(100), canvas =>
    {
        using var fade = SKShader.CreateRadialGradient(
            new(50, 50), 50, [SKColors.White, SKColors.White.WithAlpha(90), SKColors.White.WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade, IsDither = true };
        canvas.DrawRect(0, 0, 100, 100, paint);
    });

    public static Image Halo(Color color)
    {
        var halo = Image(HaloSprite).Named("Halo");
        halo.Color = color;
        halo.KeepsAspect = false;
        return halo;
    }

    /// <summary>A 3D model that is loaded by its address. The player can rotate it unless <paramref name="isStill"/> is set.</summary>
    public static RenderUi3d ModelPreview(bool isStill = false, Button? arButton = null)
    {
        var portrait = Portrait.Empty();
        portrait.FilmsUnseen = isStill;
        if (!isStill)
            portrait.With(new SpinnableArea { Sensitivity = 1.2f, Inertia = 120f });
        return portrait.Object.Add(new RenderUi3d { Stage = portrait, IsStill = isStill, ArButton = arButton });
    }

    /// <summary>Darkens the upper edge of the screen, so that text is legible over the 3D picture.</summary>
    public static Sketch TopScrim(float height, float alpha)
    {
        var scrim = Sketch("Scrim", (canvas, size) =>
        {
            SKColor[] colors = [.. ((float[])[1, 0.85f, 0]).Select(part => Palette.Night.WithAlpha(alpha * part).ToSkia())];
            using var fade = SKShader.CreateLinearGradient(new(0, 0), new(0, size.Y), colors, [0, 0.55f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = fade, IsDither = true };
            canvas.DrawRect(0, 0, size.X, size.Y, paint);
        });
        scrim.Beside = BesideScreen.Stretched;
        return scrim.Free().Size(Screen.DefaultWidth, height).Pin(Anchor.Top);
    }
}
