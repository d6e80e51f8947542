using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Precomputed noise textures for shaders, cheaper to sample than to compute per pixel.</summary>
internal sealed unsafe class GlGrain
{
    private const int Side = 32;

    /// <summary>The slice of the volume that is also available as a 2D texture, which needs half as many texel reads.</summary>
    private const int FlatSlice = 7;

    private readonly GL gl;
    private readonly uint block;
    private readonly uint flat;

    public GlGrain(GL gl, GlTextures textures)
    {
        this.gl = gl;
        block = gl.GenTexture();
        flat = gl.GenTexture();
        var bytes = new byte[Side * Side * Side * 4];
        new Random(1).NextBytes(bytes);
        gl.BindTexture(TextureTarget.Texture3D, block);
        gl.BindTexture(TextureTarget.Texture2D, flat);
        fixed (byte* start = bytes)
        {
            gl.TexImage3D(
                TextureTarget.Texture3D, 0, InternalFormat.Rgba8, Side, Side, Side, 0, PixelFormat.Rgba, PixelType.UnsignedByte, start);
            var slice = start + FlatSlice * Side * Side * 4;
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, Side, Side, 0, PixelFormat.Rgba, PixelType.UnsignedByte, slice);
        }

        gl.GenerateMipmap(TextureTarget.Texture3D);
        gl.GenerateMipmap(TextureTarget.Texture2D);
        textures.Provide("Grain", block, TextureTarget.Texture3D);
        textures.Provide("FlatGrain", flat);
    }

    /// <summary>Blending two mip levels doubles the number of texel reads. Changes the textures bound to the active unit.</summary>
    public void BlendMipLevels(bool blends)
    {
        var filter = (int)(blends ? TextureMinFilter.LinearMipmapLinear : TextureMinFilter.LinearMipmapNearest);
        gl.BindTexture(TextureTarget.Texture3D, block);
        gl.TexParameter(TextureTarget.Texture3D, TextureParameterName.TextureMinFilter, filter);
        gl.BindTexture(TextureTarget.Texture2D, flat);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, filter);
    }
}
