/*
 * Checks how Texture2D.FromEncoded decodes image files into textures. Images with two colour
 * halves are encoded in memory, loaded under a pixel limit and compared by size and by a few
 * colour bytes. Input that is no image, or whose header announces a huge size, has to give null.
 */
using System.Buffers.Binary;
using SkiaSharp;

namespace MorvaneWorld.Tests.Engine.Drawing;

public sealed class EncodedTextureTests
{
    [Theory]
    [InlineData(SKEncodedImageFormat.Png, 300, 200, 300, 200)]
    [InlineData(SKEncodedImageFormat.Png, 5000, 1000, 2048, 410)]
    [InlineData(SKEncodedImageFormat.Jpeg, 5000, 1000, 2048, 410)]
    [InlineData(SKEncodedImageFormat.Png, 1000, 3000, 577, 1732)]
    [InlineData(SKEncodedImageFormat.Jpeg, 4096, 4096, 1000, 1000)]
    public void Large_images_are_reduced_and_keep_their_shape_and_colours(
        SKEncodedImageFormat format, int width, int height, int shownWidth, int shownHeight)
    {
        using var drawn = new SKBitmap(width, height);
        drawn.Erase(SKColors.Red);
        drawn.Erase(SKColors.Blue, new SKRectI(width / 2, 0, width, height));

        // A 5000 x 1000 image becomes 2048 x 410 by a limit on its side, as 1000 * 2048 / 5000 is
        // 409.6. For 1000 x 3000 the pixel limit decides: both sides shrink by the root of 1/3, to
        // 577 x 1732.
        var texture = Texture2D.FromEncoded("x", drawn.Encode(format, 90).ToArray(), maxPixels: 1_000_000)!;

        Assert.Equal((shownWidth, shownHeight), (texture.Width, texture.Height));
        Assert.Equal((shownWidth, shownHeight), (texture.Image.Width, texture.Image.Height));
        // Pixels have four bytes with red first, so index 0 is the red of the first pixel, while
        // ^2 and ^4 are blue and red of the last. The ranges leave room for JPEG losses.
        Assert.InRange(texture.Pixels[0], 250, 255);
        Assert.InRange(texture.Pixels[^2], 250, 255);
        Assert.InRange(texture.Pixels[^4], 0, 5);
    }

    [Fact]
    public void Invalid_and_enormous_images_return_null()
    {
        Assert.Null(Texture2D.FromEncoded("x", [1, 2, 3, 4]));

        // Only the header says that the image is enormous.
        using var drawn = new SKBitmap(1, 1);
        var encoded = drawn.Encode(SKEncodedImageFormat.Jpeg, 90).ToArray();
        // After the two marker bytes FF C0 come a length of two bytes and a precision of one, so
        // the height starts at offset 5 and the width follows it.
        var size = encoded.AsSpan(encoded.AsSpan().IndexOf<byte>([0xFF, 0xC0]) + 5);
        BinaryPrimitives.WriteUInt16BigEndian(size, 60_000);
        BinaryPrimitives.WriteUInt16BigEndian(size[2..], 60_000);
        Assert.Null(Texture2D.FromEncoded("x", encoded));
    }
}
