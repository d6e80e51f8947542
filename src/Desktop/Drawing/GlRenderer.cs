using System.Numerics;
using System.Runtime.InteropServices;
using MorvaneWorld.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;
using Texture = MorvaneWorld.Engine.Drawing.Texture;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Renders draw lists with OpenGL 3.3. Sets all required state at the start of a frame, because painting the user interface changes it.
/// </summary>
internal sealed class GlRenderer : IRenderer
{
    /// <summary>Most pixels in the diagonal of a figure that is simplified. Its vertices then move by less than three pixels.</summary>
    private const float MaxSmallFigure = 128;

    private const int MaxSimplifications = 3;

    /// <summary>The canvas of a texture that is drawn over several frames.</summary>
    private const int RenderJobSlot = -1;

    /// <summary>Width of the thinnest line in pixels where a pixel has one sample. Thinner ones would have gaps.</summary>
    private const float MinLineWidth = 1.25f;

    /// <summary>
    /// Where a pixel has one sample, the steps of thin, dark outlines are the first to be seen. So they are drawn three times: narrow ones
    /// first, and then wider and fainter ones behind them. The widths differ from the usual one by these fractions of a pixel.
    /// </summary>
    private static readonly (float Widening, float Opacity)[] SmoothOutlines = [(-0.4f, 1), (0, 0.66f), (0.4f, 0.33f)];

    private readonly GL gl;
    private readonly GlDeletionQueue deletions;
    private readonly GlTextures textures;
    private readonly GlPrograms programs;
    private readonly GlStreams streams;
    private readonly GlDrawCalls calls;
    private readonly GlGrain grain;
    private readonly GlScreenPasses passes;
    private readonly GlPictures pictures;
    private readonly GlSupersampling supersampling;
    private readonly GlMapFigures figures;
    private readonly GlMapDepth figureDepth;
    private readonly DrawFilter isOfFigures;
    private readonly GlMapIcons icons;
    private readonly DrawOrder order = new();
    private readonly VisibleCopies copies = new();
    private readonly List<CameraView> cameras = [];
    private readonly GlCanvases canvases;
    private GlShadows shadows = null!;
    private DrawingQuality? appliedQuality;
    private int frame;

    /// <summary>The last frame that has drawn the window's cameras.</summary>
    private int lastWindowFrame;

    /// <summary>The last picture of the map. The next frame shows it, if the window still has this size.</summary>
    private MapPicture? lastMap;

    /// <summary>The table that graded the colours of the last finished picture.</summary>
    private Texture? lastGrading;

    /// <param name="isSoftware">Whether the processor draws, because there is no graphics card.</param>
    public GlRenderer(GL gl, bool isSoftware)
    {
        this.gl = gl;
        IsSoftware = isSoftware;
        deletions = new(gl);
        textures = new(gl, deletions);
        programs = new(gl);
        streams = new(gl);
        calls = new(gl, deletions, streams, isSoftware);
        grain = new(gl, textures);
        pictures = new(gl, deletions, textures);
        icons = new(gl, programs, textures, streams, calls);
        passes = new(gl, deletions, programs, textures, pictures, icons, isSoftware);
        supersampling = new(textures, passes, new(textures, passes, pictures), pictures);
        figureDepth = new(gl, textures, passes);
        figures = new(textures, passes, figureDepth, pictures, icons);
        isOfFigures = figures.Needs;
        canvases = new(gl, deletions, textures);
    }

    /// <summary>Size of the window in real pixels. The picture fills it.</summary>
    public SKSizeI Window { get; set; }

    /// <summary>Real pixels per pixel of the game's screen.</summary>
    public float Scale { get; set; } = 1;

    public DrawingQuality Quality { get; set; } = DrawingQuality.High;

    /// <summary>Resolution of most render textures relative to the window.</summary>
    public float RenderScale { get; set; } = 1;

    /// <summary>Resolution of the window's picture relative to the window.</summary>
    public float PictureScale { get; set; } = 1;

    /// <summary>
    /// Whether pixels of the window's picture have several samples. Otherwise a pass smooths its edges. Where the processor draws, this
    /// also applies to most render textures.
    /// </summary>
    public bool IsMultisampled { get; set; } = true;

    /// <summary>
    /// Whether the processor draws the map, which is expensive. Its figures are many and small, so they are drawn with <see
    /// cref="Mesh.Simplified"/>, and their outlines once instead of three times. While the camera rests, most of what stands still is skipped.
    /// </summary>
    public bool IsExpensive { get; set; }

    public bool HasShadows { get; set; } = true;

    /// <summary>What to draw of a render texture that takes several frames. Null for all.</summary>
    public RenderJobStep? Step { get; set; }

    public bool IsSoftware { get; }

    public bool IsBlurred { get; set; }

    /// <summary>While true, a blurred copy of the last picture is shown instead of a new one.</summary>
    public bool IsFrozen { get; set; }

    /// <summary>Whether that copy is also used the next time.</summary>
    public bool KeepsFrozenPicture { get; set; }

    /// <summary>Whether <see cref="ShowFrozen"/> will have something to show.</summary>
    public bool HasFrozenPicture => passes.HasBlurred;

    public GRContext? Graphics { get; set; }

    /// <summary>Changes when a frame was slow because it compiled a shader or made a canvas.</summary>
    public int Preparations => programs.Count + canvases.Made + pictures.Made;

    /// <summary>The number of pictures drawn for the window.</summary>
    public int Pictures => supersampling.Count;

    public int CompiledPrograms => programs.Count;

    public int PicturePixels { get; private set; }

    /// <summary>How many times longer a frame will take with the same pixels when the window's camera begins or ends to move.</summary>
    public double PossibleSlowdown => supersampling.PossibleSlowdown;

    /// <summary>The size of the picture that <see cref="GlSupersampling"/> makes from several ones on the map, or in a fight.</summary>
    public SKSizeI SharpSize => IsExpensive ? DrawingQuality.SharpMapSize(Window) : Window;

    /// <summary>The same for the window's last cameras. A comic that is shown over the map gets all pixels.</summary>
    private SKSizeI CollectedSize => supersampling.CanFollow ? SharpSize : Window;

    public void Draw(DrawList list)
    {
        frame++;
        deletions.Empty();
        ApplyQuality();
        SetState();
        if (IsFrozen)
            passes.KeepBlurred();
        else if (!KeepsFrozenPicture)
            passes.DropBlurred();
        streams.Send(list);

        cameras.Clear();
        cameras.AddRange(list.Cameras);
        cameras.Sort(static (a, b) => (a.Target is null, a.Order).CompareTo((b.Target is null, b.Order)));
        for (var i = 0; i < cameras.Count;)
        {
            var end = i + 1;
            while (end < cameras.Count && cameras[end].Target == cameras[i].Target)
                end++;
            DrawTarget(list, cameras[i].Target, i, end);
            i = end;
        }

        canvases.DropUnused();
    }

    /// <summary>
    /// Draws the figures of the map that are not in its picture. Call it after showing a frame, so that the processor paints them while the game
    /// prepares the next one.
    /// </summary>
    public void DrawMapFigures()
    {
        if (lastMap is not { HasFigures: false } map)
            return;
        lastMap = map with { HasFigures = true };
        SetState();
        figures.Prepare(map.Canvas.Picture!, supersampling.Offset, map.Camera.Projection);
        if (figures.AreVisible)
            DrawFigures(map.List, map.Camera);
        icons.LookThrough(map.Camera, map.List.Time);
        PrepareShadows(map.List, map.Camera, frame + 1);
        gl.Flush();
    }

    /// <summary>Shows the picture that was kept when <see cref="IsFrozen"/> was set.</summary>
    public void ShowFrozen() => passes.ShowBlurred(Window);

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

    private void ApplyQuality()
    {
        if (appliedQuality == Quality)
            return;
        appliedQuality = Quality;
        grain.BlendMipLevels(!Quality.IsSimple);
        shadows?.Dispose();
        shadows = new(gl, Quality.ShadowPixels);
        textures.Provide("SunShadow", shadows.Texture);
    }

    /// <summary>Renders all cameras with the same target.</summary>
    private void DrawTarget(DrawList list, RenderTexture? target, int first, int end)
    {
        var scale = target is null ? PictureScale : target.ExactSize ? 1 : Scale * (target.Density ?? RenderScale);
        var width = Math.Max(1, (int)MathF.Round((target?.Width ?? Window.Width) * scale));
        var height = Math.Max(1, (int)MathF.Round((target?.Height ?? Window.Height) * scale));
        if (IsSoftware && TextureBands.AreNeeded(target, height) && end == first + 1 && cameras[first].PostPasses.Count == 0)
        {
            DrawBands(list, cameras[first], PictureOf(target!, width, height));
            return;
        }

        var last = target is null ? BeginWindow(list, CollectionsMarshal.AsSpan(cameras)[first..end], width, height) : null;
        var slot = Step is not null ? RenderJobSlot : target is null ? supersampling.CanvasSlot : 0;
        var canvas = canvases.Get(width, height, NeedsSamples(target), withDepth: target is not { DepthBits: 0 }, slot);
        if (Step is { IsFilter: true } step)
        {
            // The window's camera has been drawn since.
            streams.SetFrame(FrameValues.Of(cameras[first], default, list.Time, minLineWidth: 0));
            passes.RunInto(PictureOf(target!, width, height), step, cameras[first], canvas, list.Globals);
            return;
        }

        for (var i = first; i < end; i++)
        {
            var camera = cameras[i];
            DrawCamera(list, camera, canvas);
            if (Step is not null)
                return;
            if (i == end - 1 && target is null)
                EndWindow(list, camera, canvas, last);
            else if (camera.PostPasses.Exists(static pass => pass.Enabled))
                passes.CopyInto(canvas, passes.Run(camera, canvas, list.Globals));
        }

        if (target is null)
        {
            PicturePixels = width * height;
            return;
        }

        target.DrawnRows = target.Height;
        var picture = PictureOf(target, width, height);
        if (target.IsMultisampled && canvas.Picture is { } sharp)
            passes.SmoothInto(picture, sharp);
        else
            canvas.ResolveInto(picture, withDepth: false);
    }

    /// <summary>
    /// Prepares the picture of the window's cameras. On the map, the last one is finished only now and shown afterwards, because its passes keep the
    /// processor busy while this one is prepared. Returns null if there is no last one.
    /// </summary>
    private GlPicture? BeginWindow(DrawList list, ReadOnlySpan<CameraView> views, int width, int height)
    {
        if (frame - lastWindowFrame >= GlCanvases.FramesUntilDropped)
        {
            supersampling.ForgetView();
            lastMap = null;
        }

        lastWindowFrame = frame;
        if (IsExpensive)
            PrepareShadows(list, views[0], frame);
        // In a window of another size, it would be distorted.
        var last = IsExpensive && lastMap is { HasFigures: true } map && map.Window == Window
            ? map.Finished ?? Finish(list, map.Camera, map.Canvas)
            : null;
        var isPossible = IsSoftware && !IsMultisampled && !GlScreenPasses.HasVignette(list.Globals);
        supersampling.Begin(views, width, height, isPossible, IsExpensive);
        var isMap = supersampling.CanFollow;
        icons.Begin(list, views[0], isMap);
        if (isMap)
            figures.Find(list, views[0], Window);
        else
            figures.Forget();

        return isMap ? last : null;
    }

    /// <summary>A method of its own, because the lambda needs memory, also in frames without bands.</summary>
    private void DrawBands(DrawList list, CameraView camera, GlPicture picture) =>
        TextureBands.Draw(canvases, camera, picture, band => DrawCamera(list, camera, band));

    private GlPicture PictureOf(RenderTexture target, int width, int height)
    {
        if (target.Backing is GlPicture known && known.Width == width && known.Height == height)
            return known;
        target.Backing?.Dispose();
        var picture = new GlPicture(gl, deletions, width, height, withDepth: false);
        target.Backing = picture;
        textures.ResetBindings();
        return picture;
    }

    /// <summary>Whether to draw several samples per pixel. What has an exact size is read as data, or looked at closely.</summary>
    private bool NeedsSamples(RenderTexture? target) =>
        target is null ? IsMultisampled : target.IsMultisampled && (IsMultisampled || !IsSoftware || target.ExactSize);

    private bool HasSmoothOutlines(CameraView camera, GlCanvas canvas) =>
        !canvas.IsMultisampled && (camera.Target?.IsMultisampled ?? !IsExpensive);

    private void DrawCamera(DrawList list, CameraView camera, GlCanvas canvas)
    {
        var hasShadows = HasShadowsIn(camera.Lighting);
        var simpleHeight = IsExpensive && camera.Target is null && !canvas.IsMultisampled ? canvas.Height : 0;
        var pass = new DrawPass(list, camera, Quality.FeaturesFor(camera.Lighting, list.Globals, hasShadows, IsSoftware), simpleHeight);
        // Where the processor draws, the shadow map of the next frame is prepared while it paints this one. So shadows are a frame late.
        // All cameras share the map, so it lasts until the next frame only if no other camera has shadows.
        var isAhead = IsSoftware && hasShadows && camera.Target is null && CountWithShadows() == 1;
        if (hasShadows && !(isAhead && shadows.PreparedUntil >= frame && shadows.Sun.Fits(camera)))
            DrawShadows(pass);
        // The narrowest of the smooth outlines must not have gaps either.
        var minLineWidth = HasSmoothOutlines(camera, canvas) ? MinLineWidth - SmoothOutlines[0].Widening : MinLineWidth;
        minLineWidth = canvas.IsMultisampled ? 0 : minLineWidth / canvas.Height;
        var detail = camera.Target is null && supersampling.IsActive ? (float)canvas.Width / CollectedSize.Width : 1;
        var frameValues = FrameValues.Of(camera, hasShadows ? shadows.Sun : default, list.Time, minLineWidth, detail);
        if (camera.Target is null)
            frameValues.CameraStep = supersampling.CameraStep;
        streams.SetFrame(frameValues);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, canvas.Framebuffer);
        gl.Viewport(0, 0, (uint)canvas.Width, (uint)canvas.Height);
        if (camera.Target is null && list.WarmUp is { Commands.IsEmpty: false } warmUp)
        {
            WarmUp(warmUp, pass.Features, list.Globals);
            streams.Send(list);
        }

        Step?.Limit(gl, canvas.Width);
        Clear(camera);
        DrawPicture(pass, frameValues, canvas);
        gl.Disable(EnableCap.ScissorTest);
        if (isAhead && !IsExpensive)
        {
            DrawShadows(pass);
            shadows.PreparedUntil = frame + 1;
            streams.SetFrame(frameValues);
        }
    }

    /// <summary>
    /// Draws the shadow map of the map, where figures are many and small, so that it lasts for two frames. Call it before <see cref="Finish"/>:
    /// otherwise the next picture would wait for that, because a software driver paints everything before something reads a new texture.
    /// </summary>
    private void PrepareShadows(DrawList list, CameraView camera, int nextFrame)
    {
        if (!HasShadowsIn(camera.Lighting) || CountWithShadows() > 1 || shadows.PreparedUntil >= nextFrame && shadows.Sun.Fits(camera))
            return;
        var features = Quality.FeaturesFor(camera.Lighting, list.Globals, hasShadows: true, IsSoftware);
        DrawShadows(new(list, camera, features, SimpleHeight: IsMultisampled ? 0 : Window.Height));
        shadows.PreparedUntil = nextFrame + 1;
    }

    private bool HasShadowsIn(Lighting light) => HasShadows && light is { ShadowStrength: > 0, SunIntensity: > 0, ShadowDistance: > 0 };

    /// <summary>Applies the passes that follow when everything has been drawn.</summary>
    private GlPicture Finish(DrawList list, CameraView camera, GlCanvas canvas)
    {
        var whole = passes.Run(camera, canvas, list.Globals);
        var smooth = passes.Finish(whole, canvas.IsMultisampled, IsSoftware, list.Globals, Window);
        var grading = GlScreenPasses.GradingOf(camera)?.GetTexture("_gradeTex");
        if (grading != lastGrading)
            supersampling.ExpectNewColors();
        lastGrading = grading;
        return supersampling.IsActive ? supersampling.Add(whole, smooth, canvas.Picture!.Depth, CollectedSize, list.Globals) : smooth;
    }

    private void DrawFigures(DrawList list, CameraView camera)
    {
        figures.Begin();
        // With fewer triangles, hands and small patterns would vanish. With more, a frame would take a tenth longer.
        DrawPart(MapPart.Figures, isOfFigures, list, camera, camera.ViewProjection, Window.Height * 2 / 3, MinLineWidth / figures.Height);
        figureDepth.End();
    }

    /// <summary>Draws what has a picture of its own on the map.</summary>
    /// <param name="area">What of the camera's view to draw.</param>
    private void DrawPart(
        MapPart part, DrawFilter filter, DrawList list, CameraView camera, in Matrix4x4 area, int simpleHeight, float minLineWidth)
    {
        order.Fill(list, camera, area, filter);
        SelectCopies(list, area);
        var hasShadows = HasShadowsIn(camera.Lighting);
        streams.SetFrame(FrameValues.Of(camera, hasShadows ? shadows.Sun : default, list.Time, minLineWidth));
        var features = Quality.FeaturesFor(camera.Lighting, list.Globals, hasShadows, IsSoftware);
        DrawRange(order.All, new(list, camera, features, simpleHeight, Part: part));
    }

    /// <param name="last">The last picture of the map, if there is one. It is shown instead of this one.</param>
    private void EndWindow(DrawList list, CameraView camera, GlCanvas canvas, GlPicture? last)
    {
        if (!supersampling.CanFollow)
        {
            // Removes those of the map.
            lastMap = null;
            icons.LookThrough(camera, list.Time);
            passes.ShowInWindow(Finish(list, camera, canvas), Window, IsBlurred);
            return;
        }

        // What is drawn over the finished picture is not added to others, so it needs no offset.
        var shift = -2 * supersampling.Offset / new Vector2(canvas.Width, canvas.Height);
        camera.Projection *= Matrix4x4.CreateTranslation(shift.X, shift.Y, 0);
        lastMap = new MapPicture(list, camera, canvas, Window);
        if (last is null)
        {
            DrawMapFigures();
            last = Finish(list, camera, canvas);
            lastMap = lastMap!.Value with { Finished = last };
        }

        var picture = passes.CopyForWindow(last, Window);
        if (figures.AreVisible)
            figures.AddTo(picture, last, GlScreenPasses.GradingOf(camera));
        passes.ShowInWindow(picture, Window, IsBlurred);
    }

    private int CountWithShadows()
    {
        var count = 0;
        foreach (var camera in cameras)
            count += camera.Lighting.ShadowStrength > 0 ? 1 : 0;
        return count;
    }

    private void DrawShadows(in DrawPass pass)
    {
        var sun = SunView.Of(pass.Camera, shadows.Size);
        order.FillShadows(pass.List, pass.Camera, sun.ViewProjection);
        shadows.Sun = order.Count > 0 ? sun : sun with { Texel = 0 };
        if (order.Count == 0)
            return;
        shadows.Begin();
        DrawSelectedShadows(pass, shadows);
    }

    private void DrawSelectedShadows(in DrawPass pass, GlShadows map)
    {
        streams.SetFrame(FrameValues.Of(pass.Camera, map.Sun, pass.List.Time, minLineWidth: 0));
        SelectCopies(pass.List, map.Sun.ViewProjection);
        DrawRange(order.All, pass with { IsShadow = true });
        map.End();
    }

    private void DrawPicture(in DrawPass pass, in FrameValues frameValues, GlCanvas canvas)
    {
        order.Fill(pass.List, pass.Camera);
        SelectCopies(pass.List, pass.Camera.ViewProjection);
        DrawRange(order.BeforeSky, pass);
        if (pass.Camera.Clear == ClearMode.Sky)
            passes.DrawSky();
        DrawRange(order.AfterSky, pass);
        if (HasSmoothOutlines(pass.Camera, canvas))
            DrawSmoothOutlines(pass, frameValues, canvas.Height);
        else
            DrawRange(order.Outlines, pass);
        if (pass.Camera.Target is null && icons.AreSeparate)
            icons.Find(pass.List, order, order.AfterOutlines);
        DrawRange(order.AfterOutlines, pass);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
        gl.Disable(EnableCap.SampleAlphaToOne);
    }

    /// <summary>
    /// Drivers finish compiling a program when it is first used, and for the current state. Draws without writing pixels.
    /// </summary>
    private void WarmUp(DrawList list, ShaderFeatures features, ShaderValues globals)
    {
        streams.Send(list);
        streams.SendPlaces(list.Matrices);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(0, 0, 0, 0);
        for (var i = 0; i < list.Commands.Length; i++)
        {
            var plain = WarmUp(list.Commands[i], i, features, globals);
            if (programs.Surface(list.Commands[i].Material, list.Commands[i].Kind, shadow: false, features | ShaderFeatures.Effects) != plain)
                WarmUp(list.Commands[i], i, features | ShaderFeatures.Effects, globals);
        }

        gl.Disable(EnableCap.ScissorTest);
        passes.WarmUp(IsMultisampled ? "Vignette" : "SmoothEdges VIGNETTE");
        list.Clear();
    }

    private GlProgram WarmUp(in DrawCommand command, int index, ShaderFeatures wanted, ShaderValues globals)
    {
        var program = programs.Surface(command.Material, command.Kind, shadow: false, wanted);
        program.Use();
        calls.SetState(command.Material, isShadow: false, opacity: 1, lowersAlpha: false);
        program.Apply(command.Overrides, command.Material, globals, textures);
        calls.Draw(command.Mesh, command, index, (command.First, command.Count));
        return program;
    }

    private void Clear(CameraView camera)
    {
        gl.DepthMask(true);
        var color = camera.ClearColor;
        // Transparent colours are premultiplied with alpha, as the user interface expects them.
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        if (camera.Clear != ClearMode.Nothing)
            gl.Clear(camera.Clear == ClearMode.Color
                ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit
                : ClearBufferMask.DepthBufferBit);
    }

    private void SelectCopies(DrawList list, in Matrix4x4 viewProjection)
    {
        copies.Fill(list, order, viewProjection);
        streams.SendPlaces(copies.Places);
    }

    private void DrawSmoothOutlines(in DrawPass pass, FrameValues frameValues, int pictureHeight)
    {
        if (order.Outlines.IsEmpty)
            return;
        foreach (var (widening, opacity) in SmoothOutlines)
        {
            frameValues.Picture.Y = widening / pictureHeight;
            streams.SetFrame(frameValues);
            DrawRange(order.Outlines, pass with { Opacity = opacity });
        }

        frameValues.Picture.Y = 0;
        streams.SetFrame(frameValues);
    }

    private void DrawRange(DrawRange range, in DrawPass pass)
    {
        var last = default(AppliedState);
        var leavesOut = !pass.IsShadow && pass.Camera.Target is null && pass.Part == MapPart.Rest;
        for (var place = range.Start; place < range.End; place++)
        {
            var index = order[place];
            ref readonly var command = ref pass.List.Commands[index];
            if (command.Kind == DrawKind.Instanced && copies[place].Count == 0 || leavesOut && IsSeparate(command.Material))
                continue;
            Apply(command, pass, ref last);
            var mesh = pass.IsShadow ? command.ShadowMesh ?? command.Mesh : command.Mesh;
            // Shadows for the next frame are drawn when the game may have removed something.
            if (mesh.IsDestroyed)
                continue;
            calls.Draw(ForSize(mesh, command, pass), command, index, copies[place]);
        }
    }

    /// <summary>Whether something has a picture of its own on the map, so that the window's cameras leave it out.</summary>
    private bool IsSeparate(Material material) => icons.AreSeparate && material.IsMapIcon
        || figures.AreSeparate && GlMapFigures.Contain(material);

    /// <summary>
    /// Simplifies the mesh of a small figure, the smaller the more often. In the shadow map, all are tiny. Other meshes may have one version
    /// for this.
    /// </summary>
    private static Mesh ForSize(Mesh mesh, in DrawCommand command, in DrawPass pass)
    {
        if (pass.SimpleHeight == 0)
            return mesh;
        if (command.Kind != DrawKind.Skinned)
            return mesh.Plainer ?? mesh;
        // All bones have the scale of the figure.
        var bone = pass.List.Matrices[command.First];
        var size = mesh.Bounds.Size.Length() * new Vector3(bone.M11, bone.M12, bone.M13).Length();
        var distance = Vector3.Distance(command.Bounds.Center, pass.Camera.Position);
        var pixels = size * pass.Camera.Projection.M22 * pass.SimpleHeight / 2 / distance;
        var most = MaxSmallFigure;
        for (var times = 0; times < MaxSimplifications && (pass.IsShadow || pixels < most); times++)
        {
            mesh = mesh.Simplified;
            most /= Mesh.Coarsening;
        }

        return mesh;
    }

    /// <summary>Sets the program, state and values of a command, as far as they differ from the last one.</summary>
    private void Apply(in DrawCommand command, in DrawPass pass, ref AppliedState last)
    {
        var material = pass.Camera.ReplacementMaterial ?? command.Material;
        // These have a higher priority than the values of the command's material.
        var own = command.Overrides ?? pass.Camera.ReplacementMaterial;
        var isNew = last.Program is null || material != last.Material || command.Kind != last.Kind || own != last.Own;
        if (isNew)
        {
            var program = programs.Surface(material, command.Kind, pass.IsShadow, pass.Features.With(material, own));
            if (program != last.Program)
                program.Use();
            last = last with { Program = program, Material = material, Kind = command.Kind };
            // While the map stays sharp during a walk, it must know what has no depth. What lies on something solid has its depth.
            var isOnWindow = IsSoftware && pass.Camera.Target is null && pass.Part == MapPart.Rest;
            var isMarked = isOnWindow && (program.IsParticle
                || supersampling.FollowsView && DrawOrder.IsInAir(material));
            calls.SetState(material, pass.IsShadow, pass.Opacity, isMarked);
            if (pass.Part == MapPart.Figures)
            {
                figureDepth.Limit(GlMapFigures.Contain(material));
                if (!material.DepthTest && material.IsPlayerFigure)
                    calls.ShowOnlyHidden();
            }
        }

        if (isNew || own is not null || command.Material != last.Source)
        {
            last.Program!.Apply(own, command.Material, pass.List.Globals, textures);
            last = last with { Own = own, Source = command.Material };
        }

        last.Program!.SetObject(command.World, command.ReceivesShadow);
    }

    /// <summary>What has a picture of its own on the map. Everywhere else, there is only the rest.</summary>
    private enum MapPart
    {
        Rest,

        /// <summary>Monsters and people, and what is in the air in front of them.</summary>
        Figures,
    }

    /// <summary>What the commands of a range have in common.</summary>
    /// <param name="SimpleHeight">
    /// Height of the picture in pixels if its small figures are simplified; otherwise 0. With a smaller number, more figures are simplified.
    /// </param>
    /// <param name="Opacity">Below 1 for outlines that are drawn in several widths.</param>
    /// <param name="Part">What to draw of the window's picture.</param>
    private readonly record struct DrawPass(
        DrawList List, CameraView Camera, ShaderFeatures Features, int SimpleHeight, bool IsShadow = false, float Opacity = 1, MapPart Part = MapPart.Rest);

    /// <summary>What is needed to finish a picture of the map. The next frame fills the same list and camera again.</summary>
    /// <param name="HasFigures">Whether <see cref="DrawMapFigures"/> has drawn what is not in the picture.</param>
    /// <param name="Finished">The result of the last passes, if they have been applied.</param>
    private readonly record struct MapPicture(
        DrawList List, CameraView Camera, GlCanvas Canvas, SKSizeI Window, bool HasFigures = false, GlPicture? Finished = null);

    /// <param name="Source">The command's own material, which <paramref name="Material"/> may replace.</param>
    private readonly record struct AppliedState(GlProgram? Program, Material? Material, Material? Source, ShaderValues? Own, DrawKind Kind);
}
