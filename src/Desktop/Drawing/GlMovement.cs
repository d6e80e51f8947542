using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Finds what moves in the pictures of a resting camera, by comparing them. Where nothing has changed for a while, only one of four neighbouring
/// blocks of pixels is drawn in each frame. If that one changes, the next frame draws all four.
/// </summary>
internal sealed class GlMovement(GlTextures textures, GlScreenPasses passes, GlPictures made)
{
    /// <summary>Width and height of a block in pixels, as in the shaders.</summary>
    private const int BlockSize = 8;

    private static readonly int DrawnId = ShaderProperty.Id("_Drawn");
    private static readonly int HasLastId = ShaderProperty.Id("_HasLast");

    private readonly ShaderValues values = new();

    /// <summary>How quickly something moves in each block of pixels, and for how long nothing has changed there.</summary>
    private GlPicture? blocks;
    private GlPicture? lastBlocks;

    /// <summary>A single pixel: how much the light of the whole picture changes.</summary>
    private GlPicture? light;

    /// <summary>Copies a picture to another one, and marks there what has moved since an earlier one.</summary>
    /// <param name="isFirst">Whether the last pictures showed something else.</param>
    public void Mark(GlPicture marked, GlPicture picture, GlPicture before, bool isFirst)
    {
        (blocks, lastBlocks) = (BlocksOf(picture, lastBlocks), BlocksOf(picture, blocks));
        light = made.Fitting(light, 1, 1);
        textures.Provide("Before", before.Color);
        textures.Provide("LastBlocks", lastBlocks.Color);
        values.SetFloat(HasLastId, isFirst ? 0 : 1);
        passes.DrawInto(blocks, "BlockMovement", values, picture);
        passes.DrawInto(light, "LightChange", values, picture);
        textures.Provide("Movement", blocks.Color);
        textures.Provide("Light", light.Color);
        passes.DrawInto(marked, "PixelMovement", values, picture);
    }

    /// <summary>
    /// Makes a canvas keep its colours where nothing has changed for a while. The depth there becomes the nearest possible one, so that everything
    /// is hidden behind it.
    /// </summary>
    /// <param name="drawn">Which of four neighbouring blocks is drawn nevertheless.</param>
    public void SkipStill(GlCanvas canvas, int drawn)
    {
        values.SetFloat(DrawnId, drawn);
        passes.Cover(canvas, "StillBlocks", values, blocks!);
    }

    /// <summary>A picture with one pixel for each block of another one.</summary>
    private GlPicture BlocksOf(GlPicture picture, GlPicture? last) =>
        made.Fitting(last, (picture.Width + BlockSize - 1) / BlockSize, (picture.Height + BlockSize - 1) / BlockSize);
}
