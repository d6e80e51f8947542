namespace MorvaneWorld.Engine.Drawing;

/// <summary>Hands out render textures for a while. What comes back is used again for the next one of the same kind.</summary>
public sealed class RenderTexturePool
{
    private readonly List<RenderTexture> _free = [];

    public RenderTexture Rent(string name, int width, int height, int depthBits = 16, PixelFormat format = PixelFormat.Color32)
    {
        int at = _free.FindIndex(t => t.Width == width && t.Height == height && t.DepthBits == depthBits && t.Format == format);
        if (at < 0)
            return new(name, width, height, depthBits, format);
        var texture = _free[at];
        _free.RemoveAt(at);
        texture.Name = name;
        texture.ExactSize = false;
        return texture;
    }

    /// <summary>Its contents are lost. Beyond a few spare ones the memory is freed.</summary>
    public void Return(RenderTexture texture)
    {
        if (texture.IsDestroyed || _free.Contains(texture))
            return;
        _free.Add(texture);
        if (_free.Count <= 4)
            return;
        _free[0].Destroy();
        _free.RemoveAt(0);
    }
}
