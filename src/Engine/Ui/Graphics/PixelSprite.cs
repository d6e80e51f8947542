using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>A bitmap sprite, such as a downloaded picture.</summary>
public sealed class PixelSprite(string name, SKImage image) : Sprite(name, new Vector2(image.Width, image.Height))
{
    public override SKImage ImageFor(int width, int height) => image;
}
