using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Render target for cameras of one size. If it is multisampled, its picture must be resolved into a texture.</summary>
internal sealed class GlCanvas : IDisposable
{
    private readonly GL gl;
    private readonly GlDeletionQueue deletions;
    private readonly uint color;
    private readonly uint depth;
    private GlPicture? resolved;

    public int Width { get; }
    public int Height { get; }
    public bool HasDepth { get; }
    public bool IsMultisampled { get; }
    public uint Framebuffer { get; }

    /// <summary>The texture that it draws into, unless it is multisampled.</summary>
    public GlPicture? Picture { get; }

    /// <summary>Distinguishes canvases of the same kind whose pictures are needed at the same time.</summary>
    public int Slot { get; init; }

    public int LastUse { get; set; }

    /// <param name="withDepth">Tables of data are painted layer by layer and need none.</param>
    public GlCanvas(GL gl, GlDeletionQueue deletions, int width, int height, bool isMultisampled, bool withDepth)
    {
        this.gl = gl;
        this.deletions = deletions;
        Width = width;
        Height = height;
        HasDepth = withDepth;
        IsMultisampled = isMultisampled;
        if (!isMultisampled)
        {
            Picture = new(gl, deletions, width, height, withDepth);
            Framebuffer = Picture.Framebuffer;
            return;
        }

        Framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        color = Attach(FramebufferAttachment.ColorAttachment0, GlPicture.ColorFormat);
        if (withDepth)
            depth = Attach(FramebufferAttachment.DepthAttachment, InternalFormat.DepthComponent24);
    }

    /// <summary>Lets the next commands draw into it.</summary>
    public void Begin()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    /// <summary>Its picture as a texture, also if it is multisampled.</summary>
    /// <param name="isChanged">Whether it has been drawn into since the last call.</param>
    public GlPicture Resolve(bool isChanged)
    {
        if (Picture is not null)
            return Picture;
        if (resolved is not null && !isChanged)
            return resolved;
        resolved ??= new(gl, deletions, Width, Height, withDepth: HasDepth);
        ResolveInto(resolved);
        return resolved;
    }

    /// <param name="bottom">The first row that is filled. What would lie above the picture is left out.</param>
    public void ResolveInto(GlPicture picture, int bottom = 0)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, picture.Framebuffer);
        var parts = HasDepth && picture.HasDepth ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.ColorBufferBit;
        gl.BlitFramebuffer(0, 0, Width, Height, 0, bottom, Width, bottom + Height, parts, BlitFramebufferFilter.Nearest);
    }

    public void Dispose()
    {
        resolved?.Dispose();
        Picture?.Dispose();
        deletions.Add(gl.DeleteFramebuffer, IsMultisampled ? Framebuffer : 0);
        deletions.Add(gl.DeleteRenderbuffer, color);
        deletions.Add(gl.DeleteRenderbuffer, depth);
    }

    private uint Attach(FramebufferAttachment place, InternalFormat format)
    {
        var name = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, name);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, DrawingQuality.Samples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, name);
        return name;
    }
}
