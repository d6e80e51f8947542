using System.Numerics;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>A picture made of pixels, such as one from the network.</summary>
public sealed class PixelSprite(string name, SKImage image) : Sprite(name, new Vector2(image.Width, image.Height))
{
    public override SKImage ImageFor(int width, int height) => image;
}
