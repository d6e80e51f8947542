/*
 * Draws rays of light and turns them slowly behind a picture. DrawRays paints them in white for
 * one static sprite, which RewardRays tints and gives a SlowRotation component. LitPicture puts
 * the result, at half strength, behind a sprite of the caller.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Look;

public static partial class Widgets
{
    private const float RaysSide = 900f;
    private static readonly Sprite Rays = new VectorSprite("rays", new Vector2(RaysSide, RaysSide), DrawRays);

    /// <summary>Slowly rotating rays of light behind a reward.</summary>
    public static Image RewardRays(float size, Color? color = null)
    {
        var rays = Elements.Image(Rays, size).Named("Rays");
        rays.Color = color ?? Palette.Gold;
        rays.Beside = BesideScreen.Continued;
        return rays.With(new SlowRotation());
    }

    /// <summary>The large picture at the top of a window, in front of faint rays.</summary>
    public static Stack LitPicture(Sprite? sprite, Color light, out Image picture) => Elements
        .Stack(RewardRays(760, light).Fade(0.5f), Elements.Image(sprite, 400).Out(out picture)).Height(480);

    private static void DrawRays(SKCanvas canvas)
    {
        // An even count, so that wide and narrow rays still alternate where the circle closes.
        const int count = 14;
        const float middle = RaysSide / 2;
        // Alpha reaches 0 at radius 450, the edge of the sprite, so the rays end without a visible
        // edge.
        using var fade = SKShader.CreateRadialGradient(
            new SKPoint(middle, middle), middle, [SKColors.White.WithAlpha(150), SKColors.White.WithAlpha(60), SKColors.White.WithAlpha(0)],
            [0.1f, 0.45f, 1f], SKShaderTileMode.Clamp);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9f);
        using var paint = new SKPaint { IsAntialias = true, Shader = fade, MaskFilter = blur };
        using var builder = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            // Wide and narrow rays alternate.
            var half = i % 2 == 0 ? 0.12f : 0.055f;
            var (fromSin, fromCos) = MathF.SinCos(MathF.Tau * i / count - half);
            var (toSin, toCos) = MathF.SinCos(MathF.Tau * i / count + half);
            builder.MoveTo(middle, middle);
            builder.LineTo(middle + fromCos * middle, middle + fromSin * middle);
            builder.LineTo(middle + toCos * middle, middle + toSin * middle);
            builder.Close();
        }

        // One path for all rays, so the blurred edges of neighbours do not add up near the centre.
        using var path = builder.Detach();
        canvas.DrawPath(path, paint);
        // The glow uses the same paint, but its gradient already fades to 0 at radius 315 and
        // needs no blur.
        paint.MaskFilter = null;
        using var glow = SKShader.CreateRadialGradient(
            new SKPoint(middle, middle), middle * 0.7f, [SKColors.White.WithAlpha(120), SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        paint.Shader = glow;
        canvas.DrawCircle(middle, middle, middle * 0.7f, paint);
    }

    private sealed class SlowRotation : Component
    {
        private const float DegreesASecond = 7f;

        /// <summary>
        /// Multiplied by the frame time, so the speed does not depend on the frame rate: a full
        /// turn takes 360 / 7, about 51 seconds. Unscaled time keeps it turning while game time is
        /// slowed or stopped.
        /// </summary>
        protected override void OnUpdate() => Transform.Rotate(new Vector3(0, 0, -DegreesASecond * Host.Current.Clock.UnscaledFrameTime));
    }
}
