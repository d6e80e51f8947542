/*
 * Gives interface pages their common frame: services for input, stored data, options and audio,
 * and a painted evening landscape behind the page. Open fixes the order of the steps, and
 * subclasses fill in three of them. Install adds services before the container is completed, Build
 * creates the page when the template is copied, and Opened runs once the page exists.
 */
using MorvaneWorld.Content.Audio;
using MorvaneWorld.Content.Options;
using SkiaSharp;

namespace MorvaneWorld.Content.Gallery;

/// <summary>A page that shows user interface elements over a neutral landscape.</summary>
public abstract class InterfacePage : GalleryEntry
{
    public sealed override void Open()
    {
        // Nothing is built yet: the lambda runs at the copy below, when texts and services are
        // ready for Build.
        Template template = () => Elements.Canvas(Name, 0, Dusk(), Build()).Object;
        GameTexts.Load();
        var services = new Container();
        services.Bind<IInputController, TouchController>();
        services.Bind<IPersistentDataController, FakeDataController>();
        services.Install(OptionsFeature.Settings);
        services.Bind<MyCustomNative>();
        services.Install(AudioFeature.Audio);
        Install(services);
        services.Complete();
        template.Copy(null, services);
        Opened();
    }

    /// <summary>Creates the page, which fills the screen.</summary>
    protected abstract Part Build();

    /// <summary>For services that the page's components need.</summary>
    protected virtual void Install(Container services)
    {
    }

    /// <summary>For objects with their own canvases.</summary>
    protected virtual void Opened()
    {
    }

    private static UiCanvas Dusk()
    {
        // Order -1 puts the landscape behind the page, which has order 0.
        var dusk = Elements.Canvas("Dusk", -1, Elements.Sketch("Hills", DrawDusk).Stretch());
        dusk.Area = CanvasArea.Window;
        return dusk;
    }

    private static void DrawDusk(SKCanvas canvas, Vector2 size)
    {
        using var sky = SKShader.CreateLinearGradient(
            new SKPoint(0, 0), new SKPoint(0, size.Y),
            [new(0x1C, 0x21, 0x2E), new(0x3A, 0x36, 0x42), new(0x6A, 0x4B, 0x42), new(0x2A, 0x2B, 0x2C)], [0, 0.3f, 0.5f, 0.75f],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = sky, IsDither = true };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
        using var hill = new SKPaint { IsAntialias = true };
        // Four ridges are painted from back to front, each 9 percent of the height lower and
        // darker than the one before. The last is blended 3 / 3.2, about 94 percent, towards the
        // night colour.
        for (var row = 0; row < 4; row++)
        {
            hill.Color = Color.Lerp(Color.FromHex("4A3B3C"), Palette.Night, row / 3.2f).ToSkia();
            using var builder = new SKPathBuilder();
            builder.MoveTo(0, size.Y);
            // Goes one step of 20 past the width, so the ridge reaches the right edge at any size:
            // a width of 1010 ends at 1020.
            for (var x = 0f; x <= size.X + 20; x += 20)
                builder.LineTo(x, size.Y * (0.5f + row * 0.09f) - (MathF.Sin(x / 190 + row * 2.1f) * 46 + MathF.Sin(x / 71 + row) * 16));
            builder.LineTo(size.X, size.Y);
            builder.Close();
            using var path = builder.Detach();
            canvas.DrawPath(path, hill);
        }
    }
}
