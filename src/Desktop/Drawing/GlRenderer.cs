using System.Numerics;
using MorvaneWorld.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Draws lists with GL 3.3. It sets all the state it needs at the start of a frame, for the interface's painter leaves
/// whatever it likes.
/// </summary>
internal sealed class GlRenderer : IRenderer
{
    private static readonly ShaderValues Nothing = new();
    private static readonly int CullId = ShaderProperty.Id("_Cull");

    private readonly GL gl;
    private readonly GlTrash trash;
    private readonly GlTextures textures;
    private readonly GlPrograms programs;
    private readonly GlStreams streams;
    private readonly GlShadows? shadows;
    private readonly DrawingQuality quality;
    private readonly DrawOrder order = new();
    private readonly List<CameraView> cameras = [];
    private readonly List<GlCanvas> canvases = [];
    private readonly uint noVertices;
    private GlPicture? front;
    private GlPicture? back;
    private int frame;

    public GlRenderer(GL gl, DrawingQuality quality)
    {
        (this.gl, this.quality) = (gl, quality);
        trash = new(gl);
        textures = new(gl, trash);
        programs = new(gl, quality);
        streams = new(gl);
        noVertices = gl.GenVertexArray();
        textures.Provide("Grain", GlGrain.Make(gl), TextureTarget.Texture3D);
        if (quality.ShadowPixels > 0)
        {
            shadows = new(gl, quality.ShadowPixels);
            textures.Provide("SunShadow", shadows.Texture);
        }
    }

    /// <summary>Where the game's screen lies in the window, in real pixels from the upper left corner.</summary>
    public SKRectI View { get; set; }

    public int WindowHeight { get; set; }

    /// <summary>Real pixels for one pixel of the game's screen.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>What the player's quality asks for, on top of what this machine can.</summary>
    public float RenderScale { get; set; } = 1;

    public bool HasShadows { get; set; } = true;

    public GRContext? Graphics { get; set; }

    public void Draw(DrawList list)
    {
        frame++;
        trash.Empty();
        textures.Forget();
        gl.Disable(EnableCap.ScissorTest);
        gl.Disable(EnableCap.StencilTest);
        gl.Disable(EnableCap.FramebufferSrgb);
        gl.Enable(EnableCap.Multisample);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.ColorMask(true, true, true, true);
        for (uint unit = 0; unit < 8; unit++)
            gl.BindSampler(unit, 0);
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

        DropUnusedCanvases();
    }

    /// <summary>All cameras that draw into one picture, one over the other.</summary>
    private void DrawTarget(DrawList list, RenderTexture? target, int first, int end)
    {
        var scale = target is null ? RenderScale : target.ExactSize ? 1 : Scale * RenderScale;
        var width = Math.Max(1, (int)MathF.Round((target?.Width ?? View.Width) * scale));
        var height = Math.Max(1, (int)MathF.Round((target?.Height ?? View.Height) * scale));
        var canvas = Canvas(width, height, isMultisampled: target is not null || !quality.IsSoftware, withDepth: target is not { DepthBits: 0 });
        for (var i = first; i < end; i++)
        {
            var camera = cameras[i];
            DrawCamera(list, camera, canvas);
            if (camera.PostPasses.Exists(static pass => pass.Enabled))
                RunPasses(list, camera, canvas, isLast: i == end - 1 && target is null);
            else if (i == end - 1 && target is null)
                ShowInWindow(canvas);
        }

        if (target is null)
            return;
        if (target.Backing is not GlPicture picture || picture.Width != width || picture.Height != height)
        {
            target.Backing?.Dispose();
            target.Backing = picture = new(gl, trash, width, height, withDepth: false);
            textures.Forget();
        }

        canvas.ResolveInto(picture, withDepth: false);
    }

    private void DrawCamera(DrawList list, CameraView camera, GlCanvas canvas)
    {
        var light = camera.Lighting;
        var sun = Matrix4x4.Identity;
        float texel = 0;
        if (shadows is not null && HasShadows && light.ShadowStrength > 0 && light.SunIntensity > 0 && light.ShadowDistance > 0)
        {
            sun = SunView.Of(camera, shadows.Size, out texel);
            order.FillShadows(list, camera, sun);
            if (order.Count == 0)
                texel = 0;
        }

        streams.SetFrame(FrameValues.Of(camera, sun, texel, list.Time));
        if (texel > 0)
        {
            shadows!.Begin();
            DrawOrdered(list, camera, shadow: true);
            shadows.End();
        }

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, canvas.Framebuffer);
        gl.Viewport(0, 0, (uint)canvas.Width, (uint)canvas.Height);
        Clear(camera);
        order.Fill(list, camera);
        DrawOrdered(list, camera, shadow: false);
    }

    private void Clear(CameraView camera)
    {
        gl.DepthMask(true);
        var color = camera.ClearColor;
        // Half-clear colours are kept multiplied by their alpha, as the interface expects pictures.
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        if (camera.Clear != ClearMode.Nothing)
            gl.Clear(camera.Clear == ClearMode.Color ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.DepthBufferBit);
        if (camera.Clear == ClearMode.Sky)
            DrawScreen(programs.Screen("Sky"), Nothing, null);
    }

    private void DrawOrdered(DrawList list, CameraView camera, bool shadow)
    {
        var commands = list.Commands;
        GlProgram? program = null;
        Material? current = null, currentSource = null;
        ShaderValues? currentOwn = null;
        var kind = DrawKind.Single;
        gl.Enable(EnableCap.DepthTest);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
        for (var place = 0; place < order.Count; place++)
        {
            var index = order[place];
            ref readonly var command = ref commands[index];
            var material = camera.ReplacementMaterial ?? command.Material;
            if (shadow && material.Blending is (Blending.Alpha or Blending.Additive))
                continue;
            var isNew = program is null || material != current || kind != command.Kind;
            if (isNew)
            {
                (current, kind) = (material, command.Kind);
                var wanted = programs.Surface(material, kind, shadow);
                if (wanted != program)
                    (program = wanted).Use();
                SetState(material, shadow);
            }

            var own = command.Overrides ?? camera.ReplacementMaterial;
            if (isNew || own is not null || own != currentOwn || command.Material != currentSource)
                program!.Apply(currentOwn = own, currentSource = command.Material, list.Globals, textures);
            program!.SetObject(command.World, command.ReceivesShadow);
            DrawMesh(shadow ? command.ShadowMesh ?? command.Mesh : command.Mesh, command, index);
        }

        gl.Disable(EnableCap.SampleAlphaToCoverage);
        gl.Disable(EnableCap.SampleAlphaToOne);
    }

    private unsafe void DrawMesh(Mesh mesh, in DrawCommand command, int index)
    {
        if (mesh.Backing is not GlMesh made)
            mesh.Backing = made = new(gl, trash, mesh);
        if (made.Version != mesh.Version)
            made.Upload(mesh);
        switch (command.Kind)
        {
            case DrawKind.Instanced:
                made.BindInstances(streams.Places, command.First);
                gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)made.IndexCount, DrawElementsType.UnsignedInt, null, (uint)command.Count);
                return;
            case DrawKind.Particles:
                made.BindParticles(streams.Particles, command.First);
                gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)made.IndexCount, DrawElementsType.UnsignedInt, null, (uint)command.Count);
                return;
            case DrawKind.Skinned:
                streams.BindBones(index);
                break;
        }

        made.Bind();
        gl.DrawElements(PrimitiveType.Triangles, (uint)made.IndexCount, DrawElementsType.UnsignedInt, null);
    }

    private void SetState(Material material, bool shadow)
    {
        Switch(EnableCap.CullFace, !material.DoubleSided && !(material.TryGet(CullId, out var cull) && cull.X == 0));
        Switch(EnableCap.DepthTest, material.DepthTest);
        var isClear = material.Blending is Blending.Alpha or Blending.Additive;
        gl.DepthMask(material.DepthWrite ?? !isClear);
        Switch(EnableCap.Blend, isClear && !shadow);
        // Holes and mist are made of covered and uncovered samples: no order is needed, and the picture stays opaque.
        Switch(EnableCap.SampleAlphaToCoverage, material.Blending == Blending.Cutout && !shadow);
        Switch(EnableCap.SampleAlphaToOne, material.Blending == Blending.Cutout && !shadow);
        if (material.Blending == Blending.Additive)
            gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.One, BlendingFactor.Zero, BlendingFactor.One);
        else
            gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    private void Switch(EnableCap what, bool on)
    {
        if (on)
            gl.Enable(what);
        else
            gl.Disable(what);
    }

    private void RunPasses(DrawList list, CameraView camera, GlCanvas canvas, bool isLast)
    {
        front = Fitting(front, canvas);
        back = Fitting(back, canvas);
        canvas.ResolveInto(front, withDepth: true);
        var depth = front.Depth;
        textures.Provide("Depth", depth);
        textures.Forget();
        var (read, write) = (front, back);
        foreach (var pass in camera.PostPasses)
        {
            if (!pass.Enabled)
                continue;
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, write.Framebuffer);
            var (shader, values) = Describe(pass);
            DrawScreen(programs.Screen(shader), values, read, list.Globals);
            (read, write) = (write, read);
        }

        if (isLast)
        {
            ShowInWindow(read);
            return;
        }

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, canvas.Framebuffer);
        gl.DepthMask(false);
        DrawScreen(programs.Screen("Copy"), Nothing, read);
    }

    private static (string Shader, ShaderValues Values) Describe(PostPass pass)
    {
        if (pass is MaterialPass own)
            return (own.Material.Shader, own.Material);
        var values = pass.Values;
        switch (pass)
        {
            case ColorGrading grading:
                values.SetTexture("_gradeTex", grading.Table);
                values.SetFloat("_Amount", grading.Table is null ? 0 : grading.Amount);
                return ("ColorGrading", values);
            case DistanceFog fog:
                values.SetColor("_Haze", fog.Color.WithAlpha(fog.Strength));
                values.SetVector("_HazeRange", new(fog.Start, fog.End, fog.HeightStart, fog.HeightEnd));
                return ("DistanceFog", values);
            default:
                return ("Copy", values);
        }
    }

    /// <summary>Covers the bound framebuffer with what a shader says.</summary>
    private void DrawScreen(GlProgram program, ShaderValues values, GlPicture? source, ShaderValues? globals = null)
    {
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        gl.BindVertexArray(noVertices);
        program.Use();
        if (source is not null)
            textures.Provide("_MainTex", source.Color);
        program.Apply(null, values, globals ?? values, textures);
        if (source is not null)
            textures.Withdraw("_MainTex");
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    private void ShowInWindow(GlCanvas canvas)
    {
        // Samples can only be resolved at the same size, so a scaled picture takes the way over a plain one.
        front = Fitting(front, canvas);
        back = Fitting(back, canvas);
        canvas.ResolveInto(front, withDepth: false);
        ShowInWindow(front);
    }

    private void ShowInWindow(GlPicture picture)
    {
        if (quality.IsSoftware)
            picture = SmoothEdges(picture);
        var bottom = WindowHeight - View.Bottom;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.BlitFramebuffer(0, 0, picture.Width, picture.Height, View.Left, bottom, View.Right, bottom + View.Height, ClearBufferMask.ColorBufferBit,
            picture.Width == View.Width ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
    }

    private GlPicture SmoothEdges(GlPicture picture)
    {
        var smooth = picture == front ? back! : front!;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, smooth.Framebuffer);
        DrawScreen(programs.Screen("SmoothEdges"), Nothing, picture);
        return smooth;
    }

    private GlPicture Fitting(GlPicture? picture, GlCanvas canvas)
    {
        if (picture is not null && picture.Width == canvas.Width && picture.Height == canvas.Height)
            return picture;
        picture?.Dispose();
        textures.Forget();
        return new(gl, trash, canvas.Width, canvas.Height, withDepth: true);
    }

    private GlCanvas Canvas(int width, int height, bool isMultisampled, bool withDepth)
    {
        var canvas = canvases.Find(c => c.Width == width && c.Height == height && c.IsMultisampled == isMultisampled && c.HasDepth == withDepth);
        if (canvas is null)
            canvases.Add(canvas = new(gl, trash, width, height, isMultisampled, withDepth));
        canvas.LastUse = frame;
        return canvas;
    }

    private void DropUnusedCanvases()
    {
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            if (frame - canvases[i].LastUse < 120)
                continue;
            canvases[i].Dispose();
            canvases.RemoveAt(i);
        }
    }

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
}
