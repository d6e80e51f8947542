/*
 * Paints a square texture the first time a sprite is requested and returns that same texture on
 * later calls. The cache owns the textures: Dispose destroys them, so users must not hold on to
 * one beyond that.
 */
using SkiaSharp;

namespace MorvaneWorld.Poi;

/// <summary>Renders each UI sprite to a texture once, for icons and plates in 3D.</summary>
public sealed class SpriteTextures : IDisposable
{
    public const int Size = 128;

    private readonly Dictionary<Sprite, Texture2D> textures = [];

    public Texture2D Of(Sprite sprite)
    {
        if (!textures.TryGetValue(sprite, out var texture))
        {
            textures[sprite] = texture = Texture2D.Paint(sprite.Name, Size, Size, canvas =>
                canvas.DrawImage(sprite.ImageFor(Size, Size), SKRect.Create(Size, Size), new SKSamplingOptions(SKFilterMode.Linear)));
        }

        return texture;
    }

    public void Dispose()
    {
        foreach (var texture in textures.Values)
            texture.Destroy();
    }
}
