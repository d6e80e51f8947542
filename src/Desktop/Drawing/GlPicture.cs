using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>A texture that can be rendered into, optionally with a depth texture. With several samples per pixel, it has buffers instead.</summary>
internal sealed unsafe class GlPicture : IDisposable
{
    /// <summary>
    /// The number of bits is left to the driver, because a software driver needs much longer for colours of exactly eight. A strict driver copies
    /// multisampled colours only into the same format.
    /// </summary>
    private const InternalFormat ColorFormat = InternalFormat.Rgba;

    private readonly GL gl;
    private readonly GlDeletionQueue deletions;
    private readonly uint colorBuffer;
    private readonly uint depthBuffer;

    public int Width { get; }
    public int Height { get; }
    public uint Framebuffer { get; }
    public uint Color { get; }
    public uint Depth { get; }
    public bool HasDepth => Depth != 0;
    public bool HasStencil { get; }

    /// <summary>Whether its first row is the upper one, as in the window. Other textures begin with the lower one.</summary>
    public bool IsUpsideDown { get; set; }

    public bool IsDisposed { get; private set; }

    /// <summary>The same texture for Skia, created on demand and kept until the texture is deleted.</summary>
    public SKImage? Image
    {
        get;
        set
        {
            field = value;
            // Skia allows only the main thread, and finalizers run on another one.
            if (value is not null)
                GC.SuppressFinalize(value);
        }
    }

    /// <param name="withDepth">Whether it has a texture of its depth.</param>
    /// <param name="isExact">Whether it has numbers of any size instead of colours.</param>
    /// <param name="withStencil">Whether it has depth and a stencil buffer that nothing reads.</param>
    public GlPicture(
        GL gl, GlDeletionQueue deletions, int width, int height, bool withDepth, bool isExact = false, bool withStencil = false, int samples = 0)
    {
        this.gl = gl;
        this.deletions = deletions;
        Width = width;
        Height = height;
        HasStencil = withStencil;
        Framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        if (samples > 0)
        {
            colorBuffer = Attach(FramebufferAttachment.ColorAttachment0, ColorFormat, samples);
            depthBuffer = withDepth ? Attach(FramebufferAttachment.DepthAttachment, InternalFormat.DepthComponent24, samples) : 0;
            return;
        }

        Color = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, Color);
        // In this order of colours, which the window has, a software driver copies it faster.
        gl.TexImage2D(TextureTarget.Texture2D, 0, isExact ? InternalFormat.Rgba32f : ColorFormat, (uint)width, (uint)height, 0,
            PixelFormat.Bgra, PixelType.UnsignedByte, null);
        GlTexture.Sample(gl, TextureMinFilter.Linear, TextureMagFilter.Linear);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Color, 0);
        if (withStencil)
            depthBuffer = Attach(FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8, samples);
        if (!withDepth)
            return;
        Depth = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, Depth);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent24, (uint)width, (uint)height, 0, PixelFormat.DepthComponent,
            PixelType.UnsignedInt, null);
        GlTexture.Sample(gl, TextureMinFilter.Nearest, TextureMagFilter.Nearest);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, Depth, 0);
    }

    /// <summary>Lets the next commands use the depth of another picture instead of its own, which it keeps, or its own again.</summary>
    public void UseDepth(uint depth)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, depth, 0);
    }

    /// <summary>Lets the next commands draw into it.</summary>
    public void Begin()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    public void Dispose()
    {
        IsDisposed = true;
        Free();
        GC.SuppressFinalize(this);
    }

    private uint Attach(FramebufferAttachment place, InternalFormat format, int samples)
    {
        var name = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, name);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, name);
        return name;
    }

    ~GlPicture() => Free();

    private void Free()
    {
        if (Image is { } image)
            deletions.Add(_ => image.Dispose(), Color);
        Image = null;
        deletions.Add(gl.DeleteFramebuffer, Framebuffer);
        deletions.Add(gl.DeleteTexture, Color);
        deletions.Add(gl.DeleteTexture, Depth);
        deletions.Add(gl.DeleteRenderbuffer, colorBuffer);
        deletions.Add(gl.DeleteRenderbuffer, depthBuffer);
    }
}
