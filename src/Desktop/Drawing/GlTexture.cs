/*
 * Holds one OpenGL texture name and fills it from an engine image. GlTextures compares the stored
 * version with the image's and calls Upload when they differ. Deletion goes through a queue,
 * whether it is requested by Dispose or by the finalizer. Sample is shared with textures made
 * elsewhere, such as the shadow map.
 */
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>A texture on the graphics card.</summary>
internal sealed unsafe class GlTexture(GL gl, GlDeletionQueue deletions) : IDisposable
{
    public uint Name { get; } = gl.GenTexture();
    public int Version { get; private set; } = -1;

    /// <summary>
    /// The garbage collector runs this on its own thread, where the OpenGL context is not current,
    /// so the name is only queued.
    /// </summary>
    ~GlTexture() => deletions.Add(gl.DeleteTexture, Name);

    /// <summary>Leaves the texture bound to the active unit.</summary>
    public void Upload(Texture2D texture)
    {
        Version = texture.Version;
        gl.BindTexture(TextureTarget.Texture2D, Name);
        // Rows of four-byte pixels are multiples of 4, so no padding is expected: 3 pixels take 12
        // bytes.
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        fixed (byte* pixels = texture.Pixels)
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0, PixelFormat.Rgba,
                PixelType.UnsignedByte, pixels);
        if (texture.HasMipmaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        var wrap = texture.Repeats ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge;
        // Mipmaps take precedence over Smooth: an unsmoothed image with mipmaps is blended when
        // small, but keeps hard pixels when enlarged.
        var small =
            texture.HasMipmaps ? TextureMinFilter.LinearMipmapLinear : texture.Smooth ? TextureMinFilter.Linear : TextureMinFilter.Nearest;
        var large = texture.Smooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest;
        Sample(gl, small, large, wrap);
    }

    /// <summary>Sets how shaders read the texture that is bound.</summary>
    public static void Sample(GL gl, TextureMinFilter small, TextureMagFilter large, TextureWrapMode wrap = TextureWrapMode.ClampToEdge)
    {
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)small);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)large);
    }

    public void Dispose()
    {
        deletions.Add(gl.DeleteTexture, Name);
        GC.SuppressFinalize(this);
    }
}
