using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Makes what stands still as sharp as with a graphics card, where the processor draws only some of the window's pixels: a larger picture
/// collects the samples of several ones, each of which has another offset. What has moved between two pictures with the same offset keeps fewer
/// samples, or none if it is fast.
/// </summary>
internal sealed class GlSupersampling(GlScreenPasses passes, GlPictures made)
{
    private static readonly int HasCollectedId = ShaderProperty.Id("_HasCollected");

    private readonly ShaderValues values = new();
    private readonly GlReprojection reprojection = new(passes, made);

    private GlPicture? collected;
    private GlPicture? next;

    /// <summary>The last picture with each offset and with smooth edges.</summary>
    private readonly GlPicture?[] pictures = new GlPicture?[SampledPicture.Offsets];

    /// <summary>Will replace the oldest of them.</summary>
    private GlPicture? kept;

    /// <summary>How many of them show what the camera sees now.</summary>
    private int known;

    /// <summary>What moves in the pictures of a resting camera.</summary>
    public GlMovement Movement { get; } = new(passes, made);

    /// <summary>The sum of the samples so far. Valid until the next ones are added.</summary>
    public GlPicture Picture => collected!;

    /// <summary>Whether there are enough pictures to know what moves.</summary>
    public bool KnowsMovement => known >= SampledPicture.Offsets;

    /// <summary>Call it if the next picture shows something else, or has another size.</summary>
    public void ForgetMovement() => known = 0;

    /// <summary>Adds a picture of the map whose camera moves, or has just stopped.</summary>
    /// <param name="last">The last picture that was added, if this one shows the same places.</param>
    /// <param name="whole">The colours of the picture.</param>
    /// <param name="smooth">The same with smooth edges.</param>
    public void AddMoving(SampledPicture picture, SampledPicture? last, GlPicture whole, GlPicture smooth, SKSizeI size)
    {
        Fit(smooth, size);
        reprojection.Add(next!, collected!, last, picture, whole, smooth);
        if (picture.IsResting)
        {
            passes.DrawInto(pictures[picture.Place]!, "Copy", values, smooth);
            known++;
        }

        Swap();
    }

    /// <summary>Adds a picture of a resting camera.</summary>
    public void AddResting(SampledPicture picture, GlPicture whole, GlPicture smooth, SKSizeI size)
    {
        if (!picture.IsResting)
            ForgetMovement();
        var hasCollected = Fit(smooth, size) && picture.IsResting;
        var shader = "Supersampling UPSIDE_DOWN";
        if (KnowsMovement)
        {
            Movement.Mark(kept!, smooth, pictures[picture.Place]!);
        }
        else
        {
            passes.DrawInto(kept!, "Copy", values, smooth);
            shader = "SupersamplingStart UPSIDE_DOWN";
        }

        picture.Describe(values);
        values.SetFloat(HasCollectedId, hasCollected ? 1 : 0);
        passes.DrawInto(next!, shader, values, whole, ("Collected", collected!.Color), ("Smooth", kept!.Color));
        (kept, pictures[picture.Place]) = (pictures[picture.Place], kept);
        known++;
        Swap();
    }

    /// <summary>Makes the pictures that are needed. Returns whether the sum so far can still be used.</summary>
    private bool Fit(GlPicture smooth, SKSizeI size)
    {
        var (lastCollected, lastKept) = (collected, kept);
        collected = made.Fitting(collected, size.Width, size.Height);
        next = made.Fitting(next, size.Width, size.Height);
        // All at once, because new ones make a frame slow.
        kept = made.Fitting(kept, smooth.Width, smooth.Height);
        for (var i = 0; i < pictures.Length; i++)
            pictures[i] = made.Fitting(pictures[i], smooth.Width, smooth.Height);
        if (kept != lastKept)
            ForgetMovement();
        return collected == lastCollected;
    }

    private void Swap()
    {
        // So it can be copied to the window at once.
        next!.IsUpsideDown = true;
        (collected, next) = (next, collected);
    }
}
