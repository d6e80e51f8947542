using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Finds what moves in the pictures of a resting camera, by comparing them.</summary>
internal sealed class GlMovement(GlTextures textures, GlScreenPasses passes, GlPictures made)
{
    /// <summary>Width and height of a block in pixels, as in the shaders.</summary>
    private const int BlockSize = 8;

    private static readonly ShaderValues Nothing = new();

    /// <summary>How quickly something moves in each block of pixels.</summary>
    private GlPicture? blocks;

    /// <summary>A single pixel: how much the light of the whole picture changes.</summary>
    private GlPicture? light;

    /// <summary>Copies a picture to another one, and marks there what has moved since an earlier one.</summary>
    public void Mark(GlPicture marked, GlPicture picture, GlPicture before)
    {
        blocks = made.Fitting(blocks, (picture.Width + BlockSize - 1) / BlockSize, (picture.Height + BlockSize - 1) / BlockSize);
        light = made.Fitting(light, 1, 1);
        textures.Provide("Before", before.Color);
        passes.DrawInto(blocks, "BlockMovement", Nothing, picture);
        passes.DrawInto(light, "LightChange", Nothing, picture);
        textures.Provide("Movement", blocks.Color);
        textures.Provide("Light", light.Color);
        passes.DrawInto(marked, "PixelMovement", Nothing, picture);
    }
}
