using MorvaneWorld.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Shows finished pictures in the window, and keeps a blurred copy of the last one while a panel covers it.</summary>
internal sealed class GlWindow(GL gl, DrawingSettings settings, GlDeletionQueue deletions, GlTextures textures, GlScreenPasses passes, GlPictures pictures)
{
    /// <summary>Size of a blurred picture relative to the original.</summary>
    private const int BlurredPart = 5;

    private static readonly ShaderValues Nothing = new();

    private GlPicture? upsideDown;
    private GlPicture? shown;
    private GlMapIcons? shownIcons;
    private GlPicture? blurred;

    /// <summary>Whether <see cref="KeepBlurred"/> has kept a picture, or can do so.</summary>
    public bool HasBlurred => blurred is not null || shown is { IsDisposed: false };

    /// <summary>
    /// Copies a picture for the window, whose first row is the upper one. Only such a picture can be copied there quickly by a software driver.
    /// Enlarging a picture is also quicker where there is no depth.
    /// </summary>
    public GlPicture Copy(GlPicture picture)
    {
        upsideDown = pictures.Fitting(upsideDown, settings.Window.Width, settings.Window.Height);
        upsideDown.IsUpsideDown = true;
        passes.DrawInto(upsideDown, "Copy UPSIDE_DOWN", Nothing, picture);
        return upsideDown;
    }

    /// <param name="icons">What to draw over the picture.</param>
    public void Show(GlPicture picture, GlMapIcons? icons = null)
    {
        (shown, shownIcons) = (picture, icons);
        if (settings.IsBlurred)
        {
            DropBlurred();
            KeepBlurred();
            ShowBlurred();
            return;
        }

        // A software driver needs half the time if it can copy whole rows.
        if (settings.IsSoftware && !picture.IsUpsideDown)
            picture = Copy(picture);
        CopyToWindow(picture, new(0, 0, picture.Width, picture.Height));
        icons?.Draw(0, settings.Window.Width, settings.Window.Height);
    }

    /// <summary>Keeps a blurred copy of the picture that was last shown in the window. Call it before anything else is drawn.</summary>
    public void KeepBlurred()
    {
        if (blurred is not null || shown is not { IsDisposed: false } source)
            return;
        blurred = new(gl, deletions, Math.Max(1, source.Width / BlurredPart), Math.Max(1, source.Height / BlurredPart), withDepth: false);
        textures.ResetBindings();
        passes.DrawInto(blurred, source.IsUpsideDown ? "Blur UPSIDE_DOWN" : "Blur", Nothing, source);
        shownIcons?.Draw(blurred.Framebuffer, blurred.Width, blurred.Height);
    }

    public void DropBlurred()
    {
        blurred?.Dispose();
        blurred = null;
    }

    /// <summary>Fills the window, whose shape may have changed since, without distorting the picture.</summary>
    public void ShowBlurred()
    {
        if (blurred is null)
            return;
        var window = settings.Window;
        var scale = Math.Min((float)blurred.Width / window.Width, (float)blurred.Height / window.Height);
        var width = Math.Max(1, (int)(window.Width * scale));
        var height = Math.Max(1, (int)(window.Height * scale));
        CopyToWindow(blurred, SKRectI.Create((blurred.Width - width) / 2, (blurred.Height - height) / 2, width, height));
    }

    private void CopyToWindow(GlPicture picture, SKRectI part)
    {
        var window = settings.Window;
        var (bottom, top) = picture.IsUpsideDown ? (window.Height, 0) : (0, window.Height);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, picture.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.BlitFramebuffer(part.Left, part.Top, part.Right, part.Bottom, 0, bottom, window.Width, top, ClearBufferMask.ColorBufferBit,
            part.Width == window.Width ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
    }
}
