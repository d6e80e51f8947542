namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Keeps a picture of the map sharp while its camera moves, where the processor draws only some of the window's pixels. The sum of the last
/// pictures is moved to where the same places are now, and the samples of the new one are added to it.
/// </summary>
internal sealed class GlReprojection(GlScreenPasses passes, GlPictures made)
{
    private static readonly int[] ToLastIds =
        [ShaderProperty.Id("_LastX"), ShaderProperty.Id("_LastY"), ShaderProperty.Id("_LastZ"), ShaderProperty.Id("_LastW")];

    private static readonly int LastPictureId = ShaderProperty.Id("_LastPicture");
    private static readonly int HeightId = ShaderProperty.Id("_Height");
    private static readonly int UpId = ShaderProperty.Id("_Up");

    private readonly ShaderValues values = new();

    /// <summary>How the light changes the sum so far, in blocks of pixels.</summary>
    private GlPicture? light;

    /// <summary>Where each pixel of the picture was in the sum so far.</summary>
    private GlPicture? samples;

    /// <param name="result">Gets the new sum.</param>
    /// <param name="collected">The sum so far.</param>
    /// <param name="last">The last picture that belongs to it, if any.</param>
    /// <param name="whole">The colours of the new picture.</param>
    /// <param name="smooth">The same with smooth edges.</param>
    public void Add(GlPicture result, GlPicture collected, SampledPicture? last, SampledPicture picture, GlPicture whole, GlPicture smooth)
    {
        // Without a last picture, every place was outside.
        var toLast = last is null ? Matrix4x4.CreateTranslation(3, 0, 0) : picture.View.To(last.View);
        for (var column = 0; column < 4; column++)
            values.Set(ToLastIds[column], new(toLast[0, column], toLast[1, column], toLast[2, column], toLast[3, column]));
        values.Set(HeightId, picture.View.ToHeight());
        values.Set(UpId, last?.View.Up() ?? default);
        values.Set(LastPictureId, new(last?.Offset ?? default, picture.View.FarDepth, 0));
        picture.Describe(values);
        samples = made.Fitting(samples, whole.Width, whole.Height, isExact: true);
        passes.DrawInto(
            samples, "LastSamples", values, whole, ("Depth", picture.Depth), ("LastDepth", (last ?? picture).Depth));
        if (picture.HasNewLight)
        {
            light = made.FittingBlocks(light, whole, isExact: true);
            passes.DrawInto(light, "Relighting", values, whole, ("Collected", collected.Color), ("LastSamples", samples.Color));
        }

        passes.DrawInto(
            result, picture.HasNewLight ? "MovingSupersampling UPSIDE_DOWN RELIT" : "MovingSupersampling UPSIDE_DOWN", values, whole,
            ("Collected", collected.Color), ("LastSamples", samples.Color), ("Smooth", smooth.Color), ("NewLight", light?.Color ?? 0));
    }
}
