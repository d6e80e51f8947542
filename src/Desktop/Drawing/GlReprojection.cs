using System.Numerics;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Keeps a picture of the map sharp while its camera moves, where the processor draws only some of the window's pixels. The last result is moved
/// to where the same places are now, and the samples of the new picture are added to it.
/// </summary>
internal sealed class GlReprojection(GlTextures textures, GlScreenPasses passes)
{
    /// <summary>
    /// Height in metres at which all places are taken to be, because reading their depth takes a millisecond of each frame. Between two frames of a
    /// walk, a roof is wrong only by a fraction of a pixel.
    /// </summary>
    private const float Height = 3;

    private static readonly int LastXId = ShaderProperty.Id("_LastX");
    private static readonly int LastYId = ShaderProperty.Id("_LastY");
    private static readonly int LastWId = ShaderProperty.Id("_LastW");

    /// <summary>From 0 to 1 in a picture to -1 to 1 in what the camera sees, and back.</summary>
    private static readonly Matrix4x4 ToClip = Matrix4x4.CreateScale(2, 2, 1) * Matrix4x4.CreateTranslation(-1, -1, 0);
    private static readonly Matrix4x4 FromClip = Matrix4x4.CreateScale(0.5f, 0.5f, 1) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0);

    /// <summary>What the last result shows. Null if it cannot be used.</summary>
    public Matrix4x4? LastView { get; set; }

    /// <summary>Draws the sum of the last result, which is provided as "Collected", and of a picture.</summary>
    /// <param name="smooth">The same picture with smooth edges and contrast.</param>
    /// <param name="view">What the picture shows, without its offset.</param>
    /// <param name="eye">Position of the camera.</param>
    public void Add(GlPicture result, GlPicture picture, GlPicture smooth, in Matrix4x4 view, Vector3 eye, ShaderValues values)
    {
        // Without a last result, every place was outside.
        var last = LastView is { } known ? ToLast(view, eye, known) : Matrix4x4.CreateTranslation(3, 0, 0);
        values.Set(LastXId, new(last.M11, last.M21, last.M41, 0));
        values.Set(LastYId, new(last.M12, last.M22, last.M42, 0));
        values.Set(LastWId, new(last.M14, last.M24, last.M44, 0));
        textures.Provide("Smooth", smooth.Color);
        passes.DrawInto(result, "MovingSupersampling", values, picture);
    }

    /// <summary>From positions in a picture, from 0 to 1, to where the same places were in the last one.</summary>
    /// <param name="eye">Position of the camera. Some kilometres from the world's origin, rounding would shift the picture by several pixels.</param>
    internal static Matrix4x4 ToLast(in Matrix4x4 view, Vector3 eye, in Matrix4x4 last)
    {
        var toWorld = Matrix4x4.CreateTranslation(eye.X, 0, eye.Z);
        Matrix4x4.Invert(toWorld * view, out var places);
        return ToClip * DepthAt(Height, places) * places * toWorld * last * FromClip;
    }

    /// <summary>Replaces the depth of what a camera sees by that of a horizontal plane.</summary>
    /// <param name="places">From what the camera sees to places.</param>
    private static Matrix4x4 DepthAt(float height, in Matrix4x4 places)
    {
        // How far a place is above the plane, for each part of what the camera sees.
        var above = new Vector4(places.M12, places.M22, places.M32, places.M42) - height * new Vector4(places.M14, places.M24, places.M34, places.M44);
        var depth = Matrix4x4.Identity;
        (depth.M13, depth.M23, depth.M33, depth.M43) = (-above.X / above.Z, -above.Y / above.Z, 0, -above.W / above.Z);
        return depth;
    }
}
