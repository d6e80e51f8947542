using SkiaSharp;

namespace MorvaneWorld.Ui;

/// <summary>A sprite that shows a texture or a part of it. The texture must not be destroyed before the sprite.</summary>
public sealed class TextureSprite(Texture2D texture, SKRectI? part = null)
    : Sprite(texture.Name, part is { } cut ? new Vector2(cut.Width, cut.Height) : new Vector2(texture.Width, texture.Height))
{
    private SKImage? cell;

    public override SKImage ImageFor(int width, int height) => part is { } place ? cell ??= texture.Image.Subset(place) : texture.Image;
}
