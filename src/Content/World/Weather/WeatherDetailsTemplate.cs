/*
 * Builds the weather window: a wheel with four times of day around a pin, next to or below a title
 * and a timer. Build creates the parts and connects them to a WeatherWheel and a
 * WeatherDetailsWindow; Hour makes one place on the wheel, and the Draw methods paint the
 * background and the pin. The texts start empty and the hours without icons, so what they show has
 * to be filled in through the references handed over here.
 */
using MorvaneWorld.World;
using SkiaSharp;

namespace MorvaneWorld.Content.World;

/// <summary>A wheel of the times of day, below the name of the time and weather.</summary>
internal static class WeatherDetailsTemplate
{
    private const float WheelSize = 700;
    /// <summary>
    /// Distance from the centre of the wheel to the centre of each hour, and also the radius of the
    /// outer rim, so the hours sit on that line. At scale 1 an hour extends to 256 + 150 / 2 = 331,
    /// within the wheel's half size of 350.
    /// </summary>
    private const float Reach = 256;
    private const float DecorSize = 150;

    /// <summary>
    /// One sprite serves the four hours. The radius is one pixel short of the edge so that the
    /// smoothed rim is not cut off.
    /// </summary>
    private static readonly Sprite Disc = new VectorSprite("disc", new Vector2(DecorSize), canvas =>
    {
        using var white = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawCircle(DecorSize / 2, DecorSize / 2, DecorSize / 2 - 1, white);
    });

    public static SceneObject Build()
    {
        var pin = Sketch("Pin", DrawPin).Size(WheelSize, WheelSize).Pin(Anchor.Center);
        var noon = Hour("Noon", 0, Reach);
        var dawn = Hour("Dawn", -Reach, 0);
        var dusk = Hour("Dusk", Reach, 0);
        var midnight = Hour("Midnight", 0, -Reach);
        var wheel = Sketch("Wheel", DrawWheel).Size(WheelSize, WheelSize).Across(Align.Center)
            .Holds(pin, noon.Place, dawn.Place, dusk.Place, midnight.Place);
        // The same instance is attached to the wheel and given to the window below, so both work
        // on one state.
        var turning = new WeatherWheel { Noon = noon.Decor, Dawn = dawn.Decor, Dusk = dusk.Decor, Midnight = midnight.Decor, Pin = pin.Rect };
        var canvas = WindowFrames.Moving(
            "Weather",
            InvisibleButton("Anywhere").Stretch().Out(out var anywhere),
            Panel().Halves(945, wheel, [
                Title("").Centered().Out(out var title),
                Divider(),
                wheel.With(turning),
                Text("").Centered().Out(out var timer),
                Space(8)], half: WheelSize).ClosesInCorner(anywhere));
        canvas.Columns = 2;
        // Beside the wheel, the texts have its height to fill.
        title.With(new WidthListener(isWide =>
        {
            title.Style = isWide ? Lettering.Name : Lettering.Title;
            title.ShrinksTo = isWide ? 46 : 0;
            timer.Style = isWide ? Lettering.Title : Lettering.Text;
        }));
        return canvas.With(new WeatherDetailsWindow
        {
            Canvas = canvas,
            BackButton = anywhere,
            WeatherWheel = turning,
            Title = title,
            NextDayPhaseTimer = timer,
        }).Object;
    }

    /// <summary>
    /// Returns the part for the layout and the decor for WeatherWheel; both refer to the same
    /// images. Positive y is up here, so Noon at +Reach is at the top, while in the Skia drawings
    /// below y grows downwards.
    /// </summary>
    private static (Part Place, WeatherDecor Decor) Hour(string name, float x, float y)
    {
        var ground = Image(Disc, DecorSize).Stretch();
        var sky = Image(null, 96).Pin(Anchor.Center);
        var weather = Image(null, 74).Pin(Anchor.BottomRight, 10, -8);
        var place = Element<CanvasGroup>(name, ground, sky, weather).Size(DecorSize, DecorSize).Pin(Anchor.Center, x, y);
        var decor = new WeatherDecor
        {
            Background = ground,
            Icon = sky,
            AdditionalIcon = weather,
            Root = place.Rect,
            Active = Color.FromHex("5A3E2A"),
            Inactive = Palette.Iron,
            ActiveScale = 1.35f,
            InactiveScale = 0.8f,
        };
        return (place.With(decor), decor);
    }

    /// <summary>The upper half is light, the lower half dark, with a thin border.</summary>
    private static void DrawWheel(SKCanvas canvas, Vector2 size)
    {
        var x = size.X / 2;
        var y = size.Y / 2;
        var radius = Reach;
        // The gradient spans the outer radius of 256, but the disc painted with it has only 196.
        // Its top edge is therefore already (256 - 196) / 512 = 12% into the gradient, and the
        // pure end colours do not appear.
        using var sky = SKShader.CreateLinearGradient(
            new SKPoint(0, y - radius), new SKPoint(0, y + radius),
            [Color.FromHex("6F8DB0").ToSkia(), Color.FromHex("D08A58").ToSkia(), Color.FromHex("1A2236").ToSkia()], [0, 0.5f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = sky };
        canvas.DrawCircle(x, y, radius - 60, paint);
        using var rim = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4, Color = Palette.Edge.ToSkia() };
        canvas.DrawCircle(x, y, radius, rim);
        // The paint is reused for the inner ring, so the colour has to change between the two
        // circles.
        rim.Color = Palette.EdgeLit.ToSkia();
        canvas.DrawCircle(x, y, radius - 60, rim);
    }

    private static void DrawPin(SKCanvas canvas, Vector2 size)
    {
        var x = size.X / 2;
        var y = size.Y / 2;
        using var builder = new SKPathBuilder();
        // A narrow blade that points straight up when not turned. Its tip is 256 - 84 = 172 from
        // the centre, 24 short of the disc's edge at 196, and its tail reaches 26 beyond the
        // centre. The centre must stay in the middle of the picture, or the pin would wobble when
        // it turns.
        builder.AddPoly([new(x, y - Reach + 84), new(x - 16, y), new(x, y + 26), new(x + 16, y)], true);
        using var blade = builder.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.Night.ToSkia() };
        canvas.DrawPath(blade, paint);
        // Drawn after the blade, so that the hub covers its widest part.
        paint.Color = Palette.Bone.ToSkia();
        canvas.DrawCircle(x, y, 13, paint);
    }
}
