using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Render target for cameras of one size. If it is multisampled, its picture must be resolved into a texture.</summary>
/// <param name="withDepth">Tables of data are painted layer by layer and need none.</param>
internal sealed class GlCanvas(GL gl, GlDeletionQueue deletions, int width, int height, bool isMultisampled, bool withDepth) : IDisposable
{
    private readonly GlPicture target = new(gl, deletions, width, height, withDepth, samples: isMultisampled ? DrawingQuality.Samples : 0);
    private GlPicture? resolved;

    public int Width => width;
    public int Height => height;
    public bool HasDepth => withDepth;
    public bool IsMultisampled => isMultisampled;

    /// <summary>The texture that it draws into, unless it is multisampled.</summary>
    public GlPicture? Picture => isMultisampled ? null : target;

    /// <summary>Distinguishes canvases of the same kind whose pictures are needed at the same time.</summary>
    public int Slot { get; init; }

    public int LastUse { get; set; }

    /// <summary>Lets the next commands draw into it.</summary>
    public void Begin() => target.Begin();

    /// <summary>Its picture as a texture, also if it is multisampled.</summary>
    /// <param name="isChanged">Whether it has been drawn into since the last call.</param>
    /// <param name="readsDepth">Whether its depth is needed too.</param>
    public GlPicture Resolve(bool isChanged, bool readsDepth)
    {
        if (!isMultisampled)
            return target;
        if (resolved is not null && !isChanged)
            return resolved;
        resolved ??= new(gl, deletions, width, height, withDepth);
        ResolveInto(resolved, readsDepth: readsDepth && withDepth);
        return resolved;
    }

    /// <param name="bottom">The first row that is filled. What would lie above the picture is left out.</param>
    public void ResolveInto(GlPicture picture, int bottom = 0, bool readsDepth = false)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, target.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, picture.Framebuffer);
        var parts = readsDepth ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.ColorBufferBit;
        gl.BlitFramebuffer(0, 0, width, height, 0, bottom, width, bottom + height, parts, BlitFramebufferFilter.Nearest);
    }

    public void Dispose()
    {
        resolved?.Dispose();
        target.Dispose();
    }
}
