using System.Numerics;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Keeps a picture sharp while its camera moves, where the processor draws only some of the window's pixels. The last result is moved to where
/// the same places are now, which their depth tells, and the samples of the new picture are added to it.
/// </summary>
internal sealed class GlReprojection(GlTextures textures, GlScreenPasses passes)
{
    private static readonly int LastXId = ShaderProperty.Id("_LastX");
    private static readonly int LastYId = ShaderProperty.Id("_LastY");
    private static readonly int LastWId = ShaderProperty.Id("_LastW");
    private static readonly int SharpnessId = ShaderProperty.Id("_Sharpness");

    /// <summary>What the last result shows. Null if it cannot be used.</summary>
    public Matrix4x4? LastView { get; set; }

    /// <summary>Draws the sum of the last result, which is provided as "Collected", and of a picture.</summary>
    /// <param name="smooth">The same picture with smooth edges and contrast.</param>
    /// <param name="view">What the picture shows, without its offset.</param>
    /// <param name="sharpness">Below 1, the result gets blurred a little in each frame.</param>
    public void Add(GlPicture result, GlPicture picture, GlPicture smooth, in Matrix4x4 view, float sharpness, ShaderValues values)
    {
        // Without a last result, every place was outside.
        var last = Matrix4x4.CreateTranslation(3, 0, 0);
        if (LastView is { } known && Matrix4x4.Invert(view, out var places))
            last = places * known;
        values.Set(LastXId, new(last.M11, last.M21, last.M31, last.M41));
        values.Set(LastYId, new(last.M12, last.M22, last.M32, last.M42));
        values.Set(LastWId, new(last.M14, last.M24, last.M34, last.M44));
        values.SetFloat(SharpnessId, sharpness);
        textures.Provide("Smooth", smooth.Color);
        passes.DrawInto(result, "MovingSupersampling", values, picture);
    }
}
