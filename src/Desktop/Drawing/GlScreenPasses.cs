using MorvaneWorld.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Full-screen passes: sky, post-processing, anti-aliasing and the copy to the window.</summary>
internal sealed class GlScreenPasses(
    GL gl, GlDeletionQueue deletions, GlPrograms programs, GlTextures textures, GlPictures pictures, GlMapIcons icons, bool isSoftware)
{
    /// <summary>Size of a blurred picture relative to the original.</summary>
    private const int BlurredPart = 5;

    private const float MaxSharpness = 0.5f;

    private static readonly ShaderValues Nothing = new();
    private static readonly int SharpnessId = ShaderProperty.Id("_Sharpness");
    private static readonly int AlphaWeightId = ShaderProperty.Id("_AlphaWeight");
    private static readonly int VignetteId = ShaderProperty.Id("_Vignette");

    private readonly ShaderValues sharpening = new();
    private readonly uint noVertices = gl.GenVertexArray();
    private GlPicture? front;
    private GlPicture? back;
    private GlPicture? upsideDown;
    private GlPicture? shown;
    private GlPicture? blurred;

    /// <summary>Whether <see cref="KeepBlurred"/> has kept a picture, or can do so.</summary>
    public bool HasBlurred => blurred is not null || shown is not null;

    /// <summary>Fills only pixels without depth, so it is cheapest after the opaque objects.</summary>
    public void DrawSky()
    {
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(false);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
        Draw("Sky", Nothing, null);
    }

    /// <summary>
    /// Runs the camera's enabled post-processing passes over the canvas, after resolving it if needed. The result is valid until the next
    /// call.
    /// </summary>
    public GlPicture Run(CameraView camera, GlCanvas canvas, ShaderValues globals)
    {
        front = Fitting(front, canvas, withDepth: canvas.IsMultisampled);
        back = Fitting(back, canvas, withDepth: false);
        var picture = canvas.Picture ?? front;
        if (picture == front)
            canvas.ResolveInto(front, withDepth: ReadsDepth(camera));
        textures.Provide("Depth", picture.Depth);
        textures.ResetBindings();
        foreach (var pass in camera.PostPasses)
        {
            if (!pass.Enabled)
                continue;
            if (pass is TexturePass stored)
            {
                Store(stored, picture, globals);
                continue;
            }

            var (shader, values) = Describe(pass);
            picture = Filter(picture, shader, values, globals);
        }

        return picture;
    }

    /// <summary>Fills some rows of a picture from the whole canvas, through the camera's only pass.</summary>
    public void RunInto(GlPicture result, in RenderJobStep step, CameraView camera, GlCanvas canvas, ShaderValues globals)
    {
        var source = canvas.Resolve(isChanged: step.Bottom == 0);
        textures.Provide("Depth", source.Depth);
        textures.ResetBindings();
        var (shader, values) = Describe(camera.PostPasses[0]);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, result.Framebuffer);
        gl.Viewport(0, 0, (uint)result.Width, (uint)result.Height);
        gl.Disable(EnableCap.DepthTest);
        step.Limit(gl, result.Width);
        Draw(shader, values, source, globals);
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>
    /// Adds anti-aliasing, unless the picture was multisampled, and the vignette. Where the processor draws, it sharpens a picture with few
    /// pixels, because enlarging it blurs it.
    /// </summary>
    public GlPicture Finish(GlPicture picture, bool isMultisampled, bool isSoftware, ShaderValues globals, SKSizeI window)
    {
        if (!isMultisampled)
        {
            sharpening.SetFloat(SharpnessId, isSoftware ? Math.Min((float)window.Height / picture.Height - 1, MaxSharpness) : 0);
            sharpening.SetFloat(AlphaWeightId, 0);
            return Filter(picture, HasVignette(globals) ? "SmoothEdges VIGNETTE" : "SmoothEdges", sharpening, globals);
        }

        return HasVignette(globals) ? Filter(picture, "Vignette", Nothing, globals) : picture;
    }

    /// <summary>Copies a picture with anti-aliasing. Both have the same size.</summary>
    public void SmoothInto(GlPicture result, GlPicture source) => DrawInto(result, "SmoothEdges", Nothing, source);

    /// <summary>Fills a picture with the result of a full-screen shader.</summary>
    /// <param name="parts">What to fill, if not the whole picture.</param>
    public void DrawInto(
        GlPicture result, string shader, ShaderValues values, GlPicture source, ShaderValues? globals = null, ReadOnlySpan<SKRectI> parts = default)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, result.Framebuffer);
        gl.Viewport(0, 0, (uint)result.Width, (uint)result.Height);
        gl.Disable(EnableCap.DepthTest);
        Draw(shader, values, source, globals, parts: parts);
    }

    /// <summary>Fills a picture with the colours and depth that a full-screen shader returns.</summary>
    /// <param name="parts">What to fill, if not the whole picture.</param>
    public void Fill(
        GlPicture result, string shader, ShaderValues values, GlPicture source, ReadOnlySpan<SKRectI> parts = default)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, result.Framebuffer);
        gl.Viewport(0, 0, (uint)result.Width, (uint)result.Height);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Always);
        gl.DepthMask(true);
        Draw(shader, values, source, parts: parts);
    }

    /// <summary>The values of a camera's colour grading, if it has one, for what is drawn without its passes.</summary>
    public static ShaderValues? GradingOf(CameraView camera)
    {
        foreach (var pass in camera.PostPasses)
        {
            if (pass is ColorGradingPass { Enabled: true })
                return Describe(pass).Values;
        }

        return null;
    }

    public static bool ReadsDepth(CameraView camera) => camera.PostPasses.Exists(static pass => pass.Enabled && pass is not ColorGradingPass);

    public static bool HasVignette(ShaderValues globals) => globals.TryGet(VignetteId, out var vignette) && vignette.W > 0;

    /// <summary>Compiles a shader that is first needed in the middle of a scene.</summary>
    public void WarmUp(string shader) => programs.Screen(shader);

    public void CopyInto(GlCanvas canvas, GlPicture picture)
    {
        if (picture == canvas.Picture)
            return;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, canvas.Framebuffer);
        gl.Viewport(0, 0, (uint)canvas.Width, (uint)canvas.Height);
        gl.Disable(EnableCap.DepthTest);
        Draw("Copy", Nothing, picture);
    }

    /// <summary>
    /// Copies a picture for the window, whose first row is the upper one. Only such a picture can be copied there quickly by a software driver.
    /// Enlarging a picture is also quicker where there is no depth.
    /// </summary>
    public GlPicture CopyForWindow(GlPicture picture, SKSizeI window)
    {
        upsideDown = pictures.Fitting(upsideDown, window.Width, window.Height);
        upsideDown.IsUpsideDown = true;
        DrawInto(upsideDown, "Copy UPSIDE_DOWN", Nothing, picture);
        return upsideDown;
    }

    public void ShowInWindow(GlPicture picture, SKSizeI window, bool isBlurred)
    {
        shown = picture;
        if (isBlurred)
        {
            DropBlurred();
            KeepBlurred();
            ShowBlurred(window);
        }
        else
        {
            if (isSoftware)
                CopyQuicklyToWindow(picture, window);
            else
                CopyToWindow(picture, new(0, 0, picture.Width, picture.Height), window);
            icons.Draw(0, window.Width, window.Height);
        }
    }

    /// <summary>Keeps a blurred copy of the picture that was last shown in the window. Call it before anything else is drawn.</summary>
    public void KeepBlurred()
    {
        if (blurred is not null || shown is null)
            return;
        blurred = Blur(shown);
        icons.Draw(blurred.Framebuffer, blurred.Width, blurred.Height);
    }

    public void DropBlurred()
    {
        blurred?.Dispose();
        blurred = null;
    }

    /// <summary>Fills the window, whose shape may have changed since, without distorting the picture.</summary>
    public void ShowBlurred(SKSizeI window)
    {
        if (blurred is null)
            return;
        var scale = Math.Min((float)blurred.Width / window.Width, (float)blurred.Height / window.Height);
        var width = Math.Max(1, (int)(window.Width * scale));
        var height = Math.Max(1, (int)(window.Height * scale));
        CopyToWindow(blurred, SKRectI.Create((blurred.Width - width) / 2, (blurred.Height - height) / 2, width, height), window);
    }

    /// <summary>Makes a small, blurred copy.</summary>
    private GlPicture Blur(GlPicture source)
    {
        var result = new GlPicture(
            gl, deletions, Math.Max(1, source.Width / BlurredPart), Math.Max(1, source.Height / BlurredPart), withDepth: false);
        textures.ResetBindings();
        DrawInto(result, source.IsUpsideDown ? "Blur UPSIDE_DOWN" : "Blur", Nothing, source);
        return result;
    }

    /// <summary>A software driver needs half the time if it can copy whole rows.</summary>
    private void CopyQuicklyToWindow(GlPicture picture, SKSizeI window)
    {
        if (!picture.IsUpsideDown)
            picture = CopyForWindow(picture, window);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.BlitFramebuffer(0, 0, window.Width, window.Height, 0, window.Height, window.Width, 0,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    private void CopyToWindow(GlPicture picture, SKRectI part, SKSizeI window)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.BlitFramebuffer(part.Left, part.Top, part.Right, part.Bottom, 0, 0, window.Width, window.Height,
            ClearBufferMask.ColorBufferBit, part.Width == window.Width ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
    }

    private GlPicture Filter(GlPicture source, string shader, ShaderValues values, ShaderValues globals)
    {
        var result = source == front ? back! : front!;
        DrawInto(result, shader, values, source, globals);
        return result;
    }

    private void Store(TexturePass pass, GlPicture source, ShaderValues globals)
    {
        var target = pass.Target;
        if (target.Backing is not GlPicture result)
        {
            target.Backing = result = new(gl, deletions, target.Width, target.Height, withDepth: false);
            textures.ResetBindings();
        }

        DrawInto(result, pass.Material.Shader, pass.Material, source, globals);
        if (pass.Copy is { } copy)
            Screenshot.ReadRows(gl, result.Width, result.Height, copy.Pixels);
    }

    private static (string Shader, ShaderValues Values) Describe(PostPass pass)
    {
        if (pass is MaterialPass own)
            return (own.Material.Shader, own.Material);
        var values = pass.Values;
        switch (pass)
        {
            case ColorGradingPass grading:
                values.SetTexture("_gradeTex", grading.Table);
                return ("ColorGrading", values);
            default:
                return ("Copy", values);
        }
    }

    /// <summary>Draws a full-screen pass into the bound framebuffer.</summary>
    /// <param name="parts">Where to draw, if not everywhere.</param>
    private void Draw(
        string shader, ShaderValues values, GlPicture? source, ShaderValues? globals = null,
        ReadOnlySpan<SKRectI> parts = default)
    {
        var program = programs.Screen(shader);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        gl.BindVertexArray(noVertices);
        program.Use();
        if (source is not null)
            textures.Provide("_MainTex", source.Color);
        program.Apply(null, values, globals ?? values, textures);
        if (source is not null)
            textures.Withdraw("_MainTex");
        if (parts.IsEmpty)
        {
            gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
            return;
        }

        gl.Enable(EnableCap.ScissorTest);
        foreach (var part in parts)
        {
            gl.Scissor(part.Left, part.Top, (uint)part.Width, (uint)part.Height);
            gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        }

        gl.Disable(EnableCap.ScissorTest);
    }

    private GlPicture Fitting(GlPicture? picture, GlCanvas canvas, bool withDepth)
    {
        var fitting = pictures.Fitting(picture, canvas.Width, canvas.Height, withDepth);
        if (picture == shown && picture != fitting)
            shown = null;
        return fitting;
    }
}
