using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Renders draw lists with OpenGL 3.3: textures by itself, and the window's picture as a <see cref="MapFrame"/> or a <see cref="PlainFrame"/>.
/// Sets all required state at the start of a frame, because painting the user interface changes it.
/// </summary>
internal sealed class GlRenderer : IRenderer
{
    /// <summary>The canvas of a texture that is drawn over several frames.</summary>
    private const int RenderJobSlot = -1;

    private readonly GL gl;
    private readonly GlDeletionQueue deletions;
    private readonly GlTextures textures;
    private readonly GlPrograms programs;
    private readonly GlStreams streams;
    private readonly GlGrain grain;
    private readonly GlPictures pictures;
    private readonly GlCanvases canvases;
    private readonly GlScreenPasses passes;
    private readonly GlScene scene;
    private readonly GlWindow window;
    private readonly MapFrame map;
    private readonly PlainFrame plain;
    private readonly List<CameraView> cameras = [];
    private DrawingQuality? appliedQuality;
    private bool showsMap;

    /// <param name="isSoftware">Whether the processor draws, because there is no graphics card.</param>
    public GlRenderer(GL gl, bool isSoftware)
    {
        this.gl = gl;
        Settings = new(isSoftware);
        deletions = new();
        textures = new(gl, deletions);
        programs = new(gl);
        streams = new(gl);
        grain = new(gl, textures);
        pictures = new(gl, deletions, textures);
        canvases = new(gl, deletions, textures);
        passes = new(gl, programs, textures, pictures);
        window = new(gl, Settings, passes, pictures);
        var calls = new GlDrawCalls(gl, deletions, streams, isSoftware);
        scene = new(gl, Settings, textures, streams, new(gl, textures, programs, streams, calls), passes);
        var sum = new GlSupersampling(passes, pictures);
        var icons = new GlMapIcons(gl, programs, textures, streams, calls);
        map = new(Settings, scene, canvases, passes, window, sum, new(gl, Settings, scene, passes, pictures), icons);
        plain = new(Settings, scene, canvases, passes, window, sum);
    }

    public DrawingSettings Settings { get; }

    public GRContext? Graphics { get; set; }

    /// <summary>Whether <see cref="ShowFrozen"/> will have something to show.</summary>
    public bool HasFrozenPicture => window.HasBlurred;

    /// <summary>Changes when a frame was slow because it compiled a shader or made a canvas.</summary>
    public int Preparations => programs.Count + canvases.Made + pictures.Made;

    public int CompiledPrograms => programs.Count;

    /// <summary>The number of pictures drawn for the window.</summary>
    public int Pictures { get; private set; }

    /// <summary>How many times longer a frame will take with the same pixels when the window's camera begins or ends to move.</summary>
    public double PossibleSlowdown => showsMap ? map.PossibleSlowdown : plain.PossibleSlowdown;

    public void Draw(DrawList list)
    {
        Begin(list);
        scene.BeginFrame();
        var ofWindow = DrawTextures(list);
        showsMap = IsMap(list, ofWindow);
        if (showsMap)
        {
            plain.Forget();
            map.Draw(list, ofWindow[0], ++Pictures);
        }
        else
        {
            map.Forget(keepsSum: ofWindow.IsEmpty);
            if (!ofWindow.IsEmpty)
                plain.Draw(list, ofWindow, ++Pictures);
        }

        canvases.DropUnused();
    }

    /// <summary>Call it after showing a frame. The processor paints while the game prepares the next one.</summary>
    public void DrawAhead()
    {
        if (!showsMap)
            return;
        SetState();
        map.DrawFigures();
        gl.Flush();
    }

    /// <summary>Draws textures between two frames, which know nothing of it.</summary>
    /// <param name="step">What to draw of a texture that takes several frames. Null for all.</param>
    public void DrawJob(DrawList list, RenderJobStep? step = null)
    {
        Begin(list);
        DrawTextures(list, isJob: true, step);
    }

    /// <summary>Shows the picture that was kept when <see cref="DrawingSettings.IsFrozen"/> was set.</summary>
    public void ShowFrozen() => window.ShowBlurred();

    public SKImage? ImageOf(RenderTexture texture)
    {
        if (texture.Backing is not GlPicture picture || Graphics is null)
            return null;
        if (picture.Image is not null)
            return picture.Image;
        const uint texture2D = 0x0DE1, rgba8 = 0x8058;
        using var backing = new GRBackendTexture(picture.Width, picture.Height, false, new GRGlTextureInfo(texture2D, picture.Color, rgba8));
        return picture.Image = SKImage.FromTexture(Graphics, backing, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }

    /// <summary>
    /// Whether the window shows the map as the processor draws it. Comics and the preparation of a fight are shown over the map too, but not like it:
    /// they have several cameras, a background of their own, or passes that need the whole picture.
    /// </summary>
    private bool IsMap(DrawList list, ReadOnlySpan<CameraView> views) =>
        Settings is { IsExpensive: true, IsMultisampled: false } && views.Length == 1 && views[0].Clear != ClearMode.Color
        && !GlScreenPasses.ReadsDepth(views[0]) && !GlScreenPasses.HasVignette(list.Globals);

    private void Begin(DrawList list)
    {
        deletions.Empty();
        if (appliedQuality != Settings.Quality)
        {
            appliedQuality = Settings.Quality;
            grain.BlendMipLevels(!appliedQuality.IsSimple);
            scene.MakeShadowMap(appliedQuality.ShadowPixels);
        }

        SetState();
        if (Settings.IsFrozen)
            window.KeepBlurred();
        else if (!Settings.KeepsFrozenPicture)
            window.DropBlurred();
        streams.Send(list);
    }

    private void SetState()
    {
        textures.ResetBindings();
        gl.Disable(EnableCap.ScissorTest);
        gl.Disable(EnableCap.StencilTest);
        gl.Disable(EnableCap.FramebufferSrgb);
        gl.Enable(EnableCap.Multisample);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.ColorMask(true, true, true, true);
        gl.StencilMask(uint.MaxValue);
        gl.ClearStencil(0);
        for (uint unit = 0; unit < 8; unit++)
            gl.BindSampler(unit, 0);
    }

    /// <summary>Draws all cameras with a target, and returns the others.</summary>
    private ReadOnlySpan<CameraView> DrawTextures(DrawList list, bool isJob = false, RenderJobStep? step = null)
    {
        cameras.Clear();
        cameras.AddRange(list.Cameras);
        cameras.Sort(static (a, b) => (a.Target is null, a.Order).CompareTo((b.Target is null, b.Order)));
        var sorted = CollectionsMarshal.AsSpan(cameras);
        while (sorted is [{ Target: { } target }, ..])
        {
            var count = 1;
            while (count < sorted.Length && sorted[count].Target == target)
                count++;
            DrawTexture(list, target, sorted[..count], isJob, step);
            sorted = sorted[count..];
        }

        return sorted;
    }

    /// <summary>Renders all cameras with the same target.</summary>
    private void DrawTexture(DrawList list, RenderTexture target, ReadOnlySpan<CameraView> views, bool isJob, RenderJobStep? step)
    {
        var scale = target.ExactSize ? 1 : Settings.Scale * (target.Density ?? Settings.RenderScale);
        var width = DrawingSettings.Scaled(target.Width, scale);
        var height = DrawingSettings.Scaled(target.Height, scale);
        if (Settings.IsSoftware && TextureBands.AreNeeded(target, height) && views is [{ PostPasses.Count: 0 } only])
        {
            TextureBands.Draw(scene, list, only, canvases, pictures.Of(target, width, height));
            return;
        }

        // Where the processor draws, this is only for what is looked at for long, or read as data.
        var isMultisampled = target.IsMultisampled && (isJob || target.ExactSize || Settings.IsMultisampled || !Settings.IsSoftware);
        var canvas = canvases.Get(width, height, isMultisampled, withDepth: target.DepthBits != 0, step is null ? 0 : RenderJobSlot);
        if (step is { IsFilter: true } filter)
        {
            // Other cameras have been drawn since.
            streams.SetFrame(FrameValues.Of(views[0], default, list.Time, minLineWidth: 0));
            passes.RunInto(pictures.Of(target, width, height), filter, views[0], canvas, list.Globals);
            return;
        }

        foreach (var camera in views)
        {
            scene.Draw(list, camera, canvas, step: step);
            if (step is not null)
                return;
            if (camera.PostPasses.Exists(static pass => pass.Enabled))
                passes.CopyInto(canvas, passes.Run(camera, canvas, list.Globals));
        }

        target.DrawnRows = target.Height;
        var result = pictures.Of(target, width, height);
        if (target.IsMultisampled && canvas.Picture is { } sharp)
            passes.DrawInto(result, "SmoothEdges", GlScreenPasses.Nothing, sharp);
        else
            canvas.ResolveInto(result);
    }
}
