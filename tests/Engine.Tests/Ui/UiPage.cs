/*
 * Gives UI tests a running game, a canvas to fill and a bitmap to read colours from. Frame
 * advances the game and then paints, while the input methods and Show advance it without painting,
 * so Frame or Paint has to run before At shows their effect. The bitmap covers the window, with
 * the screen in its middle.
 */
using MorvaneWorld.Engine.Ui;
using SkiaSharp;

namespace MorvaneWorld.Tests.Engine.Ui;

/// <summary>A game with one canvas on a small screen, painted into a bitmap.</summary>
public sealed class UiPage : IDisposable
{
    private readonly SKSurface surface;
    private readonly int beside;

    /// <param name="beside">Width of the window's area on each side of the screen.</param>
    public UiPage(int height = 600, int beside = 0)
    {
        this.beside = beside;
        var width = Screen.DefaultWidth + 2 * beside;
        // Property initialisers run before this body, so Game and its Host already exist. The last
        // argument is the window's width as a multiple of the screen's, 1 without an area beside
        // it.
        Host.Screen.Resize(Screen.DefaultWidth, height, (float)width / Screen.DefaultWidth);
        surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        Canvas = Elements.Canvas("Page", 0);
    }

    public TestGame Game { get; } = new();

    public Host Host => Game.Host;

    public UiCanvas Canvas { get; }

    public UserInterface Ui => Host.Ui;

    public void Frame()
    {
        Game.Frame();
        Paint();
    }

    public void Paint()
    {
        // What no element covers is black, which tests rely on for empty places and
        // half-transparent colours.
        surface.Canvas.Clear(SKColors.Black);
        var screen = Host.Screen;
        // Shifts the screen to the right, so that its x of 0 falls on the bitmap's column beside.
        var view = SKRectI.Create(beside, 0, screen.Width, screen.Height);
        Ui.Paint(new UiFrame(surface.Canvas, null, view, 1f, new NullRenderer()));
    }

    /// <summary>Adds elements like a template, so that all of them are created before any callback runs.</summary>
    public void Show(Func<Component> build)
    {
        Template template = () => build().Object;
        template.Copy(Canvas.Transform);
        Game.Frame();
    }

    public void Press(Vector2 at)
    {
        Host.Input.MovePointer(at);
        Host.Input.PressPointer(at);
        Game.Frame();
    }

    public void Move(Vector2 to)
    {
        Host.Input.MovePointer(to);
        Game.Frame();
    }

    public void Release()
    {
        Host.Input.ReleasePointer(Host.Input.PointerPosition);
        Game.Frame();
    }

    public void Click(Component element)
    {
        // Press and release take a frame each, so the game sees them one after the other.
        Press(element.Rect.ScreenRect.Center);
        Release();
    }

    public void Type(string text, params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
            Host.Input.PressKey(key);
        if (text.Length > 0)
            Host.Input.Type(text);
        Game.Frame();
        // The keys are held during the frame, together with the text, and the game notices their
        // release only in the next one.
        foreach (var key in keys)
            Host.Input.ReleaseKey(key);
    }

    /// <summary>The colour at a point of the screen, y upwards.</summary>
    public SKColor At(float x, float y)
    {
        using var pixels = surface.PeekPixels();
        // Rows of the bitmap count downwards: with a height of 600, y 0 is row 599. A negative x
        // down to -beside reads the area left of the screen.
        return pixels.GetPixelColor((int)x + beside, Host.Screen.Height - 1 - (int)y);
    }

    public void Save(string path)
    {
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, data.ToArray());
    }

    public void Dispose()
    {
        Game.Dispose();
        surface.Dispose();
    }
}
