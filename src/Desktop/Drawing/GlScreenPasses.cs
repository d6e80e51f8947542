using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Full-screen shaders: the sky, post-processing and anti-aliasing.</summary>
internal sealed class GlScreenPasses(GL gl, GlPrograms programs, GlTextures textures, GlPictures pictures)
{
    private const float MaxSharpness = 0.5f;

    /// <summary>For shaders that read no values.</summary>
    public static readonly ShaderValues Nothing = new();

    private static readonly int SharpnessId = ShaderProperty.Id("_Sharpness");
    private static readonly int AlphaWeightId = ShaderProperty.Id("_AlphaWeight");
    private static readonly int VignetteId = ShaderProperty.Id("_Vignette");

    private readonly ShaderValues sharpening = new();
    private readonly uint noVertices = gl.GenVertexArray();
    private GlPicture? front;
    private GlPicture? back;

    /// <summary>Fills only pixels without depth, so it is cheapest after the opaque objects.</summary>
    public void DrawSky()
    {
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthRange(0, 1);
        gl.DepthMask(false);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
        Draw("Sky", Nothing, Nothing, null);
    }

    /// <summary>
    /// Runs the camera's enabled post-processing passes over the canvas, after resolving it if needed. The result is valid until the next
    /// call.
    /// </summary>
    public GlPicture Run(CameraView camera, GlCanvas canvas, ShaderValues globals)
    {
        front = pictures.Fitting(front, canvas.Width, canvas.Height);
        back = pictures.Fitting(back, canvas.Width, canvas.Height);
        var picture = canvas.Resolve(isChanged: true, ReadsDepth(camera));
        var depth = picture.Depth;
        foreach (var pass in camera.PostPasses)
        {
            if (!pass.Enabled)
                continue;
            if (pass is TexturePass stored)
                Store(stored, picture, globals);
            else
                picture = Filter(picture, Describe(pass), globals, depth);
        }

        return picture;
    }

    /// <summary>Fills some rows of a picture from the whole canvas, through the camera's only pass.</summary>
    public void RunInto(GlPicture result, in RenderJobStep step, CameraView camera, GlCanvas canvas, ShaderValues globals)
    {
        var source = canvas.Resolve(isChanged: step.Bottom == 0, ReadsDepth(camera));
        var (shader, values) = Describe(camera.PostPasses[0]);
        Begin(result);
        step.Limit(gl, result.Width);
        Draw(shader, values, globals, source, [], ("Depth", source.Depth));
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>
    /// Adds anti-aliasing, unless the picture was multisampled, and the vignette. Where the processor draws, it sharpens a picture with few
    /// pixels, because enlarging it blurs it.
    /// </summary>
    public GlPicture Finish(GlPicture picture, DrawingSettings settings, ShaderValues globals)
    {
        var hasVignette = HasVignette(globals);
        if (settings.IsMultisampled)
            return hasVignette ? Filter(picture, ("Vignette", Nothing), globals) : picture;
        sharpening.SetFloat(SharpnessId, settings.IsSoftware ? Math.Min((float)settings.Window.Height / picture.Height - 1, MaxSharpness) : 0);
        sharpening.SetFloat(AlphaWeightId, 0);
        return Filter(picture, (hasVignette ? "SmoothEdges VIGNETTE" : "SmoothEdges", sharpening), globals);
    }

    /// <summary>Copies the result of a camera's passes back, so that the next camera can draw over it.</summary>
    public void CopyInto(GlCanvas canvas, GlPicture picture)
    {
        if (picture == canvas.Picture)
            return;
        canvas.Begin();
        gl.Disable(EnableCap.DepthTest);
        Draw("Copy", Nothing, Nothing, picture);
    }

    /// <summary>Fills a picture with the result of a full-screen shader.</summary>
    /// <param name="source">What the shader reads as "_MainTex".</param>
    /// <param name="inputs">The other textures that it reads.</param>
    public void DrawInto(
        GlPicture result, string shader, ShaderValues values, GlPicture source, params ReadOnlySpan<(string Name, uint Texture)> inputs)
    {
        Begin(result);
        Draw(shader, values, values, source, [], inputs);
    }

    /// <summary>Draws a picture whose colours are premultiplied with alpha over parts of a framebuffer.</summary>
    public void DrawOver(
        uint framebuffer, int width, int height, ReadOnlySpan<SKRectI> parts, string shader, ShaderValues values, GlPicture source)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.Disable(EnableCap.DepthTest);
        Prepare(shader, values, values, source, []);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        Fill(parts);
    }

    /// <summary>Fills parts of a picture with the colours and depth that a full-screen shader returns.</summary>
    public void FillDepth(
        GlPicture result, ReadOnlySpan<SKRectI> parts, string shader, ShaderValues values, params ReadOnlySpan<(string, uint)> inputs)
    {
        result.Begin();
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Always);
        gl.DepthMask(true);
        Draw(shader, values, values, null, parts, inputs);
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

    private GlPicture Filter(GlPicture source, (string Shader, ShaderValues Values) pass, ShaderValues globals, uint depth = 0)
    {
        var result = source == front ? back! : front!;
        Begin(result);
        Draw(pass.Shader, pass.Values, globals, source, [], ("Depth", depth));
        return result;
    }

    private void Store(TexturePass pass, GlPicture source, ShaderValues globals)
    {
        var result = pictures.Of(pass.Target, pass.Target.Width, pass.Target.Height);
        Begin(result);
        Draw(pass.Material.Shader, pass.Material, globals, source);
        if (pass.Copy is { } copy)
            Screenshot.ReadRows(gl, result.Width, result.Height, copy.Pixels);
    }

    private static (string Shader, ShaderValues Values) Describe(PostPass pass)
    {
        if (pass is MaterialPass own)
            return (own.Material.Shader, own.Material);
        if (pass is not ColorGradingPass grading)
            return ("Copy", pass.Values);
        grading.Values.SetTexture("_gradeTex", grading.Table);
        return ("ColorGrading", grading.Values);
    }

    private void Begin(GlPicture result)
    {
        result.Begin();
        gl.Disable(EnableCap.DepthTest);
    }

    /// <summary>Draws a full-screen pass into the bound framebuffer.</summary>
    private void Draw(
        string shader, ShaderValues values, ShaderValues globals, GlPicture? source, ReadOnlySpan<SKRectI> parts = default,
        params ReadOnlySpan<(string Name, uint Texture)> inputs)
    {
        Prepare(shader, values, globals, source, inputs);
        Fill(parts);
    }

    private void Prepare(
        string shader, ShaderValues values, ShaderValues globals, GlPicture? source, ReadOnlySpan<(string Name, uint Texture)> inputs)
    {
        var program = programs.Screen(shader);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        gl.BindVertexArray(noVertices);
        program.Use();
        if (source is not null)
            textures.Provide("_MainTex", source.Color);
        foreach (var (name, texture) in inputs)
            textures.Provide(name, texture);
        program.Apply(null, values, globals, textures);
        textures.Withdraw("_MainTex");
        foreach (var (name, _) in inputs)
            textures.Withdraw(name);
    }

    private void Fill(ReadOnlySpan<SKRectI> parts)
    {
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
}
