namespace MorvaneWorld.Engine.Drawing;

/// <summary>A pool of render textures, reused by size and format.</summary>
public sealed class RenderTexturePool
{
    private readonly List<RenderTexture> free = [];

    public RenderTexture Rent(string name, int width, int height, int depthBits = 16, TextureFormat format = TextureFormat.Color32)
    {
        var at = free.FindIndex(t => t.Width == width && t.Height == height && t.DepthBits == depthBits && t.Format == format);
        if (at < 0)
            return new(name, width, height, depthBits, format);
        var texture = free[at];
        free.RemoveAt(at);
        texture.Name = name;
        texture.ExactSize = false;
        texture.Density = null;
        return texture;
    }

    /// <summary>The content of the texture is lost. Only a few unused textures are kept.</summary>
    public void Return(RenderTexture texture)
    {
        if (texture.IsDestroyed || free.Contains(texture))
            return;
        free.Add(texture);
        if (free.Count <= 4)
            return;
        free[0].Destroy();
        free.RemoveAt(0);
    }
}
