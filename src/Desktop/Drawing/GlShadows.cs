/*
 * Owns a square depth texture and the framebuffer that draws into it. A caller runs Begin, draws
 * the shadow casters and runs End, after which shaders can read the texture. The sun's view and
 * the frame limit are only stored here, for callers to compare.
 */
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>The shadow map of the sun.</summary>
internal sealed unsafe class GlShadows : IDisposable
{
    private readonly GL gl;
    private readonly uint framebuffer;

    public int Size { get; }
    public uint Texture { get; }

    /// <summary>The view for which it was drawn.</summary>
    public SunView Sun { get; set; }

    /// <summary>The last frame for which it was drawn ahead, if any.</summary>
    public int PreparedUntil { get; set; }

    public GlShadows(GL gl, int size)
    {
        this.gl = gl;
        Size = size;
        Texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, Texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent24, (uint)size, (uint)size, 0, PixelFormat.DepthComponent,
            PixelType.UnsignedInt, null);
        GlTexture.Sample(gl, TextureMinFilter.Linear, TextureMagFilter.Linear);
        // A shadow sampler then returns the result of the test, reference depth ≤ stored depth,
        // and the linear filter blends neighbouring results into softer edges.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)TextureCompareMode.CompareRefToTexture);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)DepthFunction.Lequal);
        framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, Texture, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
    }

    public void Begin()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.Viewport(0, 0, (uint)Size, (uint)Size);
        // Clearing depth obeys this mask: if earlier drawing had left it off, the old shadows
        // would remain.
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.DepthBufferBit);
        // Pushes the stored depths slightly away, so that lit surfaces do not shadow themselves.
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(1.5f, 2);
    }

    /// <summary>
    /// The shadow framebuffer and its viewport stay set, so the next pass must set its own.
    /// </summary>
    public void End() => gl.Disable(EnableCap.PolygonOffsetFill);

    public void Dispose()
    {
        gl.DeleteFramebuffer(framebuffer);
        gl.DeleteTexture(Texture);
    }
}
