using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Makes pictures that are replaced when their size changes.</summary>
internal sealed class GlPictures(GL gl, GlDeletionQueue deletions, GlTextures textures)
{
    /// <summary>The number of pictures made. Each makes a frame slow where the processor draws.</summary>
    public int Made { get; private set; }

    /// <summary>The same for a picture with one pixel for each block of 8 x 8 of another one, as shaders expect it.</summary>
    public GlPicture FittingBlocks(GlPicture? picture, GlPicture other, bool isExact = false) =>
        Fitting(picture, (other.Width + 7) / 8, (other.Height + 7) / 8, isExact: isExact);

    /// <summary>What a render texture shows.</summary>
    public GlPicture Of(RenderTexture target, int width, int height)
    {
        var picture = Fitting(target.Backing as GlPicture, width, height);
        target.Backing = picture;
        return picture;
    }

    /// <summary>The same picture if it fits, otherwise a new one.</summary>
    public GlPicture Fitting(GlPicture? picture, int width, int height, bool withDepth = false, bool isExact = false, bool withStencil = false)
    {
        if (picture is not null && picture.Width == width && picture.Height == height && picture.HasDepth == withDepth
            && picture.HasStencil == withStencil)
            return picture;
        picture?.Dispose();
        textures.ResetBindings();
        Made++;
        return new(gl, deletions, width, height, withDepth, isExact, withStencil);
    }
}
