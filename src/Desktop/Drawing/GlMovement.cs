namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Finds what moves in the pictures of a resting camera, by comparing them.</summary>
internal sealed class GlMovement(GlScreenPasses passes, GlPictures made)
{
    private static readonly int DrawnId = ShaderProperty.Id("_Drawn");

    private readonly ShaderValues values = new();

    /// <summary>How quickly something moves in each block of pixels, and for how long nothing has changed there.</summary>
    private GlPicture? blocks;
    private GlPicture? lastBlocks;

    /// <summary>A single pixel: how much the light of the whole picture changes.</summary>
    private GlPicture? light;

    /// <summary>For each offset, a depth that hides what stands still.</summary>
    private readonly GlPicture?[] still = new GlPicture?[SampledPicture.Offsets];

    /// <summary>Copies a picture to another one, and marks there what has moved since an earlier one.</summary>
    public void Mark(GlPicture marked, GlPicture picture, GlPicture before)
    {
        (blocks, lastBlocks) = (made.FittingBlocks(lastBlocks, picture), made.FittingBlocks(blocks, picture));
        light = made.Fitting(light, 1, 1);
        passes.DrawInto(blocks, "BlockMovement", values, picture, ("Before", before.Color), ("LastBlocks", lastBlocks.Color));
        passes.DrawInto(light, "LightChange", values, picture, ("Before", before.Color));
        passes.DrawInto(
            marked, "PixelMovement", values, picture, ("Before", before.Color), ("Movement", blocks.Color), ("Light", light.Color));
    }

    /// <summary>A depth that hides what stands still. Of four neighbouring blocks, one is drawn anyway, so that changes are found.</summary>
    public uint HideStill(SampledPicture next)
    {
        var hiding = still[next.Place] = made.Fitting(still[next.Place], next.Canvas.Width, next.Canvas.Height, withDepth: true);
        // In sixteen pictures, each block is drawn once with each offset.
        values.SetFloat(DrawnId, (next.Number + next.Number / SampledPicture.Offsets) % SampledPicture.Offsets);
        passes.FillDepth(hiding, [], "StillBlocks", values, ("Blocks", blocks!.Color));
        return hiding.Depth;
    }
}
