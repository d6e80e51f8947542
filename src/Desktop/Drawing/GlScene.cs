using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Draws what one camera sees, with its shadows.</summary>
internal sealed class GlScene(
    GL gl, DrawingSettings settings, GlTextures textures, GlStreams streams, GlCommands commands, GlScreenPasses passes)
{
    /// <summary>Width of the thinnest line in pixels where a pixel has one sample. Thinner ones would have gaps.</summary>
    private const float MinLineWidth = 1.25f;

    /// <summary>
    /// Where a pixel has one sample, the steps of thin, dark outlines are the first to be seen. So they are drawn three times: narrow ones
    /// first, and then wider and fainter ones behind them. The widths differ from the usual one by these fractions of a pixel.
    /// </summary>
    private static readonly (float Widening, float Opacity)[] SmoothOutlines = [(-0.4f, 1), (0, 0.66f), (0.4f, 0.33f)];

    private readonly DrawOrder order = new();
    private GlShadows? shadows;
    private Action<Material>? hideStill;
    private int frame;

    /// <summary>Call it once a frame.</summary>
    public void BeginFrame() => frame++;

    public void MakeShadowMap(int pixels)
    {
        shadows?.Dispose();
        shadows = new(gl, pixels);
        textures.Provide("SunShadow", shadows.Texture);
    }

    /// <summary>Draws the whole picture of a camera.</summary>
    /// <param name="sampled">If its samples will be added to those of other pictures.</param>
    /// <param name="filter">What to draw, if not everything.</param>
    /// <param name="step">The part of a texture that is drawn now, if not all.</param>
    public void Draw(
        DrawList list, CameraView camera, GlCanvas canvas, SampledPicture? sampled = null, DrawFilter? filter = null, RenderJobStep? step = null)
    {
        PrepareShadows(list, camera);
        var hasSmoothOutlines = !canvas.IsMultisampled && (camera.Target?.IsMultisampled ?? !settings.IsExpensive);
        // The narrowest of the smooth outlines must not have gaps either.
        var lineWidth = hasSmoothOutlines ? MinLineWidth - SmoothOutlines[0].Widening : MinLineWidth;
        var values = FrameValues.Of(camera, SunFor(camera), list.Time, canvas.IsMultisampled ? 0 : lineWidth / canvas.Height, sampled);
        streams.SetFrame(values);
        canvas.Begin();
        var isOnWindow = camera.Target is null;
        var features = FeaturesFor(list, camera);
        if (isOnWindow && list.WarmUp is { Commands.IsEmpty: false } warmUp)
        {
            commands.WarmUp(warmUp, features, list.Globals);
            passes.WarmUp(settings.IsMultisampled ? "Vignette" : "SmoothEdges VIGNETTE");
            streams.Send(list);
        }

        var pass = new DrawPass(list, camera, features)
        {
            SimpleHeight = IsSimplified(camera) ? canvas.Height : 0,
            MarksParticles = isOnWindow && settings.IsSoftware,
            // While the samples of the map follow its camera, it must know what has no depth. What lies on something solid has its depth.
            MarksAir = sampled is { FollowsView: true },
        };
        step?.Limit(gl, canvas.Width);
        if (sampled is { SkippingDepth: not null })
            pass = pass with { Limit = hideStill ??= HideStill };
        else
            Clear(camera);
        order.Fill(list, camera, filter);
        commands.Prepare(list, order, camera.ViewProjection);
        commands.Draw(order, order.BeforeSky, pass);
        if (camera.Clear == ClearMode.Sky)
            passes.DrawSky();
        commands.Draw(order, order.AfterSky, pass);
        if (hasSmoothOutlines)
            DrawSmoothOutlines(pass, values, canvas.Height);
        else
            commands.Draw(order, order.Outlines, pass);
        commands.Draw(order, order.AfterOutlines, pass);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
        gl.Disable(EnableCap.SampleAlphaToOne);
        gl.DepthRange(0, 1);
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Draws some of the commands into the current picture, which has one sample per pixel and this height.</summary>
    /// <param name="limit">See <see cref="DrawPass.Limit"/>.</param>
    /// <param name="simpleHeight">See <see cref="DrawPass.SimpleHeight"/>.</param>
    public void DrawSome(DrawList list, CameraView camera, DrawFilter filter, Action<Material> limit, int height, int simpleHeight)
    {
        order.Fill(list, camera, filter);
        commands.Prepare(list, order, camera.ViewProjection);
        streams.SetFrame(FrameValues.Of(camera, SunFor(camera), list.Time, MinLineWidth / height));
        commands.Draw(order, order.All, new(list, camera, FeaturesFor(list, camera)) { SimpleHeight = simpleHeight, Limit = limit });
    }

    /// <summary>
    /// Draws the sun's shadow map, unless the last one still fits. On the map, where figures are many and small, it lasts for two frames. Cameras
    /// with a target always get their own. Fights and talks need none, because figures cast flat shadows there.
    /// </summary>
    /// <param name="isAhead">Whether to draw that of the next frame, while the processor still paints this one. So shadows are a frame late.</param>
    public void PrepareShadows(DrawList list, CameraView camera, bool isAhead = false)
    {
        var first = isAhead ? frame + 1 : frame;
        var map = shadows!;
        if (!HasShadows(camera) || camera.Target is null && map.PreparedUntil >= first && map.Sun.Fits(camera))
            return;
        map.PreparedUntil = camera.Target is not null ? 0 : settings.IsExpensive ? first + 1 : first;
        var sun = SunView.Of(camera, map.Size);
        order.FillShadows(list, camera, sun.ViewProjection);
        map.Sun = order.Count > 0 ? sun : sun with { Texel = 0 };
        if (order.Count == 0)
            return;
        map.Begin();
        streams.SetFrame(FrameValues.Of(camera, sun, list.Time, minLineWidth: 0));
        commands.Prepare(list, order, sun.ViewProjection);
        commands.Draw(
            order, order.All, new(list, camera, FeaturesFor(list, camera)) { IsShadow = true, SimpleHeight = IsSimplified(camera) ? map.Size : 0 });
        map.End();
    }

    private bool HasShadows(CameraView camera) =>
        settings.HasShadows && camera.Lighting is { ShadowStrength: > 0, SunIntensity: > 0, ShadowDistance: > 0 };

    private SunView SunFor(CameraView camera) => HasShadows(camera) ? shadows!.Sun : default;

    private ShaderFeatures FeaturesFor(DrawList list, CameraView camera) =>
        settings.Quality.FeaturesFor(camera.Lighting, list.Globals, HasShadows(camera), settings.IsSoftware);

    /// <summary>Whether small figures are drawn with fewer triangles.</summary>
    private bool IsSimplified(CameraView camera) => settings is { IsExpensive: true, IsMultisampled: false } && camera.Target is null;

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

    /// <summary>Hides materials without a depth test where the nearest possible depth hides everything else.</summary>
    private void HideStill(Material material)
    {
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(material.DepthTest ? DepthFunction.Lequal : DepthFunction.Less);
        gl.DepthRange(0, material.DepthTest ? 1 : 0);
    }

    private void DrawSmoothOutlines(in DrawPass pass, FrameValues values, int pictureHeight)
    {
        if (order.Outlines.IsEmpty)
            return;
        foreach (var (widening, opacity) in SmoothOutlines)
        {
            values.Picture.Y = widening / pictureHeight;
            streams.SetFrame(values);
            commands.Draw(order, order.Outlines, pass with { Opacity = opacity });
        }

        values.Picture.Y = 0;
        streams.SetFrame(values);
    }
}
