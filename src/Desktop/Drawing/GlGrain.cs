using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>A block of chance that shaders paint with: cheaper to look up than to compute at every pixel.</summary>
internal static unsafe class GlGrain
{
    private const int Side = 32;

    public static uint Make(GL gl)
    {
        var bytes = new byte[Side * Side * Side * 4];
        new Random(1).NextBytes(bytes);
        var name = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture3D, name);
        fixed (byte* start = bytes)
            gl.TexImage3D(TextureTarget.Texture3D, 0, InternalFormat.Rgba8, Side, Side, Side, 0, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        gl.GenerateMipmap(TextureTarget.Texture3D);
        gl.TexParameter(TextureTarget.Texture3D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.LinearMipmapLinear);
        gl.TexParameter(TextureTarget.Texture3D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        return name;
    }
}
