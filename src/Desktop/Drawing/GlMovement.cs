namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Finds what moves in the pictures of a resting camera, by comparing them.</summary>
internal sealed class GlMovement(GlScreenPasses passes, GlPictures made)
{
    private static readonly ShaderValues Nothing = new();

    /// <summary>How quickly something moves in each block of pixels.</summary>
    private GlPicture? blocks;

    /// <summary>A single pixel: how much the light of the whole picture changes.</summary>
    private GlPicture? light;

    /// <summary>Copies a picture to another one, and marks there what has moved since an earlier one.</summary>
    public void Mark(GlPicture marked, GlPicture picture, GlPicture before)
    {
        blocks = made.FittingBlocks(blocks, picture);
        light = made.Fitting(light, 1, 1);
        passes.DrawInto(blocks, "BlockMovement", Nothing, picture, ("Before", before.Color));
        passes.DrawInto(light, "LightChange", Nothing, picture, ("Before", before.Color));
        passes.DrawInto(
            marked, "PixelMovement", Nothing, picture, ("Before", before.Color), ("Movement", blocks.Color), ("Light", light.Color));
    }
}
