using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Draws something over a picture in a framebuffer of this size.</summary>
internal delegate void PictureOverlay(uint framebuffer, int width, int height);

/// <summary>Shows finished pictures in the window, and keeps a blurred copy of the last one while a panel covers it.</summary>
internal sealed class GlWindow(GL gl, DrawingSettings settings, GlScreenPasses passes, GlPictures pictures)
{
    /// <summary>Size of a blurred picture relative to the original.</summary>
    private const int BlurredPart = 5;

    private GlPicture? copy;
    private GlPicture? shown;
    private PictureOverlay? shownOver;
    private GlPicture? blurred;

    /// <summary>Whether <see cref="KeepBlurred"/> has kept a picture, or can do so.</summary>
    public bool HasBlurred => blurred is not null || shown is { IsDisposed: false };

    /// <param name="over">Draws what belongs over the picture.</param>
    public void Show(GlPicture picture, PictureOverlay? over = null)
    {
        shown = picture;
        shownOver = over;
        if (settings.IsBlurred)
        {
            DropBlurred();
            KeepBlurred();
            ShowBlurred();
            return;
        }

        // A software driver needs half the time if it can copy whole rows, from the upper one on.
        if (settings.IsSoftware && !(picture.IsUpsideDown && picture.Width == settings.Window.Width))
            picture = Copy(picture, isUpsideDown: true);
        CopyToWindow(picture, new(0, 0, picture.Width, picture.Height));
        over?.Invoke(0, settings.Window.Width, settings.Window.Height);
    }

    /// <summary>Keeps a blurred copy of the picture that was last shown in the window. Call it before anything else is drawn.</summary>
    public void KeepBlurred()
    {
        if (blurred is not null || shown is not { IsDisposed: false } source)
            return;
        if (shownOver is not null)
        {
            source = Copy(source, isUpsideDown: false);
            shownOver(source.Framebuffer, source.Width, source.Height);
        }

        blurred = pictures.Fitting(null, Math.Max(1, source.Width / BlurredPart), Math.Max(1, source.Height / BlurredPart));
        passes.DrawInto(blurred, source.IsUpsideDown ? "Blur UPSIDE_DOWN" : "Blur", GlScreenPasses.Nothing, source);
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

    /// <summary>Copies a picture to another one with the window's size.</summary>
    private GlPicture Copy(GlPicture picture, bool isUpsideDown)
    {
        copy = pictures.Fitting(copy, settings.Window.Width, settings.Window.Height);
        copy.IsUpsideDown = isUpsideDown;
        passes.DrawInto(copy, picture.IsUpsideDown == isUpsideDown ? "Copy" : "Copy UPSIDE_DOWN", GlScreenPasses.Nothing, picture);
        return copy;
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
