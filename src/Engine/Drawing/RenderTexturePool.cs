namespace MorvaneWorld.Engine.Drawing;

/// <summary>Hands out render textures for a while. What comes back is used again for the next one of the same kind.</summary>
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
        return texture;
    }

    /// <summary>Its contents are lost. Beyond a few spare ones the memory is freed.</summary>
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
