using System.Diagnostics;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Desktop.Window;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop;

/// <summary>Runs a host in a window: passes input on, renders its frames and limits the frame rate.</summary>
internal sealed class WindowedHost : IDisposable
{
    // Each start-up step takes a frame. Behind the loading screen, the frame rate is higher, but only some frames are drawn.
    private const double LoadingFrameSeconds = 0.003;
    private const double LoadingRedrawSeconds = 1.0 / 30;

    /// <summary>After this time, the loading screen is probably waiting for the player or a download.</summary>
    private const double MaxLoadingSeconds = 20;

    private readonly Host host;
    private readonly GameWindow window;
    private readonly GlRenderer renderer;
    private readonly InterfaceSurface surface;
    private readonly RenderJobRunner renderJobs;
    private readonly bool forPictures;

    private readonly PixelBudgets budgets = new();
    private int frames;
    private long lastShown;
    private long nextFrame;
    private long frameStart;

    /// <summary>How long the last frame took until it could be shown. Null if it had no 3D picture whose pixels are limited.</summary>
    private TimeSpan? drawingTime;

    /// <summary>Those of the renderer before the last frame.</summary>
    private int preparations;
    private long lastUncovered = Stopwatch.GetTimestamp();
    private bool isShown;
    private ScreenFit fit;

    /// <param name="forPictures">Always render in high quality, for screenshots.</param>
    public WindowedHost(Host host, GameWindow window, bool forPictures = false)
    {
        this.host = host;
        this.window = window;
        this.forPictures = forPictures;
        surface = new();
        host.RenderScene.Device = window.Gl.GetStringS(StringName.Renderer) ?? "";
        renderer = new(window.Gl, host.RenderScene.IsSoftware) { Graphics = surface.Graphics };
        renderJobs = new(renderer, host.RenderScene);
        // Used until the game applies the player's settings.
        if (renderer.Settings.IsSoftware)
        {
            host.RenderScene.RenderScale = 0.75f;
            host.RenderScene.QualityLevel = 0;
        }

        host.Input.Clipboard = new SystemClipboard();
        host.OpenPage = GameWindow.OpenPage;
        host.RequestAttention = window.RequestAttention;
        host.RequestFullScreen = window.SetFullScreen;
        host.RenderScene.ReadBack = ReadWindow;
        host.On(FramePhase.Draw, Draw);
        FitScreen();
    }

    /// <summary>Called after a frame was drawn, before it is shown. Return true to end the loop.</summary>
    public Func<bool>? AfterDrawing { get; set; }

    /// <summary>If true, only render textures are drawn, which may be needed later. Speeds up the frames before a screenshot.</summary>
    public bool SkipsScreen { get; set; }

    /// <summary>
    /// The number of pixels of the 3D picture where the processor draws it. Null if it follows the speed of the machine. The window limits it.
    /// </summary>
    public int? FixedPixels { get; set; }

    /// <summary>The number of pixels of the last 3D picture.</summary>
    public int PicturePixels => renderer.Settings.PictureSize.Width * renderer.Settings.PictureSize.Height;

    /// <summary>The number of 3D pictures that the window has shown.</summary>
    public int Pictures => renderer.Pictures;

    public int CompiledPrograms => renderer.CompiledPrograms;

    /// <summary>Whether <see cref="PixelBudgets"/> limits the pixels of the 3D picture.</summary>
    private bool HasBudget => renderer.Settings.IsSoftware && !forPictures && !host.RenderScene.NeedsFullResolution;

    private bool IsLoading => host.RenderScene.IsCovered && Stopwatch.GetElapsedTime(lastUncovered).TotalSeconds < MaxLoadingSeconds;

    public void Run(Action<double>? advanceClock = null)
    {
        var isDone = false;
        while (!isDone && !host.QuitRequested)
        {
            frameStart = Stopwatch.GetTimestamp();
            host.Screen.RefreshRate = window.RefreshRate;
            window.Read(host.Input);
            host.Screen.IsFull = window.IsFullScreen;
            FitScreen();
            if (window.IsClosing)
                break;
            // Screenshots are also taken while the window is hidden.
            if (window.IsSuspended && !forPictures)
                host.Suspend();
            else
                host.Resume();

            host.SetWindowFocus(!window.HasLostFocus);
            advanceClock?.Invoke(1.0 / 60);
            var drawn = frames;
            host.Frame();
            if (frames != drawn)
            {
                isDone = AfterDrawing?.Invoke() ?? false;
                if (isShown)
                {
                    window.Swap();
                    lastShown = Stopwatch.GetTimestamp();
                    renderer.DrawAhead();
                    if (drawingTime is { } time && renderer.Preparations == preparations)
                        budgets.Add(time + Stopwatch.GetElapsedTime(lastShown), renderer.PossibleSlowdown);
                }
            }

            if (advanceClock is null)
                WaitForNextFrame();
        }

        host.Quit();
    }

    /// <summary>Brings the window to the front, also if it was minimised.</summary>
    public void Raise() => window.Raise();

    /// <summary>Renders the current frame again at full resolution and returns it.</summary>
    public SKImage TakePicture()
    {
        host.RenderScene.RenderScale = 1;
        Draw(onScreen: true);
        var (width, height) = window.PixelSize;
        return Screenshot.Take(window.Gl, width, height);
    }

    public void Dispose()
    {
        host.Ui.ReleasePictures();
        surface.Dispose();
        window.Dispose();
    }

    private SKImage ReadWindow()
    {
        var (width, height) = window.PixelSize;
        return Screenshot.Take(window.Gl, width, height);
    }

    /// <summary>Adapts the game's screen to the window.</summary>
    private void FitScreen()
    {
        var (width, height) = window.PixelSize;
        var now = ScreenFit.Of(width, height, window.DisplayScale);
        host.Screen.MouseStep = window.DisplayScale / now.Scale;
        if (now == fit)
            return;
        fit = now;
        if (host.Screen.Size != fit.Size || host.Screen.Widening != fit.Widening)
            host.Screen.Resize((int)fit.Size.X, (int)fit.Size.Y, fit.Widening);
    }

    private void Draw()
    {
        if (!host.RenderScene.IsCovered)
            lastUncovered = Stopwatch.GetTimestamp();
        isShown = !SkipsScreen && !(IsLoading && Stopwatch.GetElapsedTime(lastShown).TotalSeconds < LoadingRedrawSeconds);
        Draw(isShown);
    }

    private void Draw(bool onScreen)
    {
        preparations = renderer.Preparations;
        var (width, height) = window.PixelSize;
        ApplySettings(width, height);
        var gl = window.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        // Later the window is cleared, or covered by the picture.
        if (onScreen && host.Ui.NeedsWarmUp)
        {
            host.Ui.WarmUp(new UiFrame(surface.Begin(width, height), surface.Graphics, fit.View, fit.Scale, renderer));
            surface.End();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        }

        renderJobs.Run();
        var list = host.RenderScene.Collect(host.Clock);
        if (!onScreen)
            list.Cameras.RemoveAll(static camera => camera.Target is null);
        var hasPicture = list.Cameras.Exists(static camera => camera.Target is null);
        if (onScreen && !(renderer.Settings.IsSoftware && WillFillWindow(hasPicture)))
            ClearWindow();
        // Figures in a window are cheap enough for full resolution if they are all that is drawn.
        if (HasBudget && onScreen && !hasPicture)
            renderer.Settings.RenderScale = 1;
        renderer.Draw(list);
        if (onScreen && host.RenderScene is { IsFrozen: true, IsCovered: false })
            renderer.ShowFrozen();
        if (onScreen && host.RenderScene.Interface is { } painter)
        {
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            var canvas = surface.Begin(width, height);
            painter.Paint(new UiFrame(canvas, surface.Graphics, fit.View, fit.Scale, renderer));
            surface.End();
        }

        drawingTime = null;
        if (HasBudget && hasPicture)
        {
            gl.Finish();
            drawingTime = Stopwatch.GetElapsedTime(frameStart);
        }

        if (frames++ == 0)
            StartLog.Reached(StartLog.FirstFrame);
    }

    private void ApplySettings(int width, int height)
    {
        var scene = host.RenderScene;
        var settings = renderer.Settings;
        settings.Window = new(width, height);
        settings.Scale = fit.Scale;
        settings.RenderScale = scene.NeedsFullResolution ? 1 : scene.RenderScale;
        settings.HasShadows = scene.HasShadows;
        settings.IsBlurred = scene.IsBlurred;
        settings.IsFrozen = scene.IsFrozen;
        settings.KeepsFrozenPicture = scene.KeepsFrozenPicture;
        settings.Quality = forPictures ? DrawingQuality.High : DrawingQuality.Of(scene.QualityLevel);
        settings.IsMultisampled = forPictures || !settings.IsSoftware && !settings.Quality.IsSimple;
        settings.IsExpensive = settings.IsSoftware && scene.Kind is SceneKind.Map or SceneKind.Preparation;
        settings.PictureScale = settings.RenderScale;
        if (!HasBudget)
            return;
        var pixels = width * height;
        settings.PictureScale = MathF.Sqrt((float)Math.Min(pixels, FixedPixels ?? budgets.PixelsFor(scene, settings)) / pixels);
    }

    /// <summary>Whether the 3D picture will cover the whole window. Clearing a large window takes a processor several milliseconds.</summary>
    private bool WillFillWindow(bool hasPicture) =>
        host.RenderScene is { IsFrozen: true, IsCovered: false } ? renderer.HasFrozenPicture : hasPicture;

    private void ClearWindow()
    {
        var gl = window.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Disable(EnableCap.ScissorTest);
        gl.ColorMask(true, true, true, true);
        gl.ClearColor(0x0D / 255f, 0x0E / 255f, 0x12 / 255f, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
    }

    /// <summary>Limits the frame rate. A suspended game still runs 20 updates per second, to keep the connection alive.</summary>
    private void WaitForNextFrame()
    {
        var length = host.Clock.IsSuspended ? 0.05 : IsLoading ? LoadingFrameSeconds : 1.0 / host.TargetFrameRate;
        var now = Stopwatch.GetTimestamp();
        // Counting from the planned time, not from the end of the last wait, keeps the average exact. Lost time is not made up for.
        nextFrame = Math.Max(now, nextFrame + (long)(length * Stopwatch.Frequency));
        GameWindow.Wait(Stopwatch.GetElapsedTime(now, nextFrame));
    }
}
