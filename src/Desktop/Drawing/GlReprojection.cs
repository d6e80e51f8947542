using System.Numerics;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Keeps a picture of the map sharp while its camera moves, where the processor draws only some of the window's pixels. The last result is moved
/// to where the same places are now, and the samples of the new picture are added to it.
/// </summary>
internal sealed class GlReprojection(GlTextures textures, GlScreenPasses passes, GlPictures made)
{
    /// <summary>Width and height of a block in pixels, as in the shader.</summary>
    private const int BlockSize = 8;

    private static readonly int LastXId = ShaderProperty.Id("_LastX");
    private static readonly int LastYId = ShaderProperty.Id("_LastY");
    private static readonly int LastZId = ShaderProperty.Id("_LastZ");
    private static readonly int LastWId = ShaderProperty.Id("_LastW");
    private static readonly int LastPictureId = ShaderProperty.Id("_LastPicture");
    private static readonly int HeightId = ShaderProperty.Id("_Height");
    private static readonly int UpId = ShaderProperty.Id("_Up");

    /// <summary>From 0 to 1 in a picture to -1 to 1 in what the camera sees, and back.</summary>
    private static readonly Matrix4x4 ToClip = Matrix4x4.CreateScale(2, 2, 1) * Matrix4x4.CreateTranslation(-1, -1, 0);
    private static readonly Matrix4x4 FromClip = Matrix4x4.CreateScale(0.5f, 0.5f, 1) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0);

    /// <summary>How the light changes the last result, in blocks of pixels.</summary>
    private GlPicture? light;

    /// <summary>Where each pixel of the picture was in the last result.</summary>
    private GlPicture? samples;

    private SeenFrom now;

    /// <summary>What the last result shows. Null if it cannot be used.</summary>
    private SeenFrom? last;

    /// <summary>The last picture's depth texture, and the picture's offset in its pixels.</summary>
    private uint lastDepth;
    private Vector2 lastOffset;

    /// <summary>How far the camera has moved since the last result. W is 1, or 0 if there is none.</summary>
    public Vector4 Step => last is { } known ? new(now.Eye - known.Eye, 1) : default;

    /// <summary>Call it before the camera gets the offset of this picture.</summary>
    public void Begin(CameraView camera) => now = SeenFrom.Of(camera);

    /// <summary>Makes what <see cref="Add"/> needs for pictures of this size.</summary>
    public void Fit(GlPicture picture) => samples = made.Fitting(samples, picture.Width, picture.Height, isExact: true);

    /// <summary>Draws the sum of the last result, which is provided as "Collected", and of a picture.</summary>
    /// <param name="smooth">The same picture with smooth edges.</param>
    /// <param name="hasNewLight">Whether the last result must get the light of this picture.</param>
    public void Add(GlPicture result, GlPicture picture, GlPicture smooth, ShaderValues values, bool hasNewLight)
    {
        // Without a last result, every place was outside.
        var toLast = last is { } known ? ToLast(now, known) : Matrix4x4.CreateTranslation(3, 0, 0);
        values.Set(LastXId, new(toLast.M11, toLast.M21, toLast.M31, toLast.M41));
        values.Set(LastYId, new(toLast.M12, toLast.M22, toLast.M32, toLast.M42));
        values.Set(LastZId, new(toLast.M13, toLast.M23, toLast.M33, toLast.M43));
        values.Set(LastWId, new(toLast.M14, toLast.M24, toLast.M34, toLast.M44));
        values.Set(HeightId, ToHeight(now));
        values.Set(UpId, last is { } before ? UpIn(before) : default);
        values.Set(LastPictureId, new(lastOffset, now.FarDepth, 0));
        textures.Provide("LastDepth", lastDepth);
        passes.DrawInto(samples!, "LastSamples", values, picture);
        textures.Provide("LastSamples", samples!.Color);
        textures.Provide("Smooth", smooth.Color);
        if (hasNewLight)
        {
            light = made.Fitting(
                light, (picture.Width + BlockSize - 1) / BlockSize, (picture.Height + BlockSize - 1) / BlockSize, isExact: true);
            passes.DrawInto(light, "Relighting", values, picture);
            textures.Provide("NewLight", light.Color);
        }

        passes.DrawInto(result, hasNewLight ? "MovingSupersampling RELIT" : "MovingSupersampling", values, picture);
    }

    /// <summary>Call it when a picture has been added, here or elsewhere.</summary>
    /// <param name="depth">The texture must last until the next call.</param>
    public void KeepView(uint depth, Vector2 offset) => (last, lastDepth, lastOffset) = (now, depth, offset);

    /// <summary>Call it if the next picture has nothing in common with the last result.</summary>
    public void ForgetView() => last = null;

    /// <summary>From positions in a picture, from 0 to 1, and their depth, to where the same places were in the last one.</summary>
    internal static Matrix4x4 ToLast(in SeenFrom now, in SeenFrom last) =>
        ToPlaces(now) * Matrix4x4.CreateTranslation(now.Eye - last.Eye) * last.View * FromClip;

    /// <summary>The column of a matrix from positions in a picture and their depth to their height above the ground.</summary>
    internal static Vector4 ToHeight(in SeenFrom camera)
    {
        var places = ToPlaces(camera);
        var scale = new Vector4(places.M14, places.M24, places.M34, places.M44);
        return new Vector4(places.M12, places.M22, places.M32, places.M42) + camera.Eye.Y * scale;
    }

    /// <summary>What to add to a position in a picture for one metre upwards: x, y, depth and what all are divided by.</summary>
    internal static Vector4 UpIn(in SeenFrom camera)
    {
        var toPicture = camera.View * FromClip;
        return new(toPicture.M21, toPicture.M22, toPicture.M23, toPicture.M24);
    }

    /// <summary>From positions in a picture and their depth to places relative to the camera.</summary>
    private static Matrix4x4 ToPlaces(in SeenFrom camera)
    {
        Matrix4x4.Invert(camera.View, out var places);
        return ToClip * places;
    }

    /// <summary>
    /// What a camera shows of places relative to it. Some kilometres from the world's origin, rounding would shift the picture by several pixels.
    /// </summary>
    /// <param name="FarDepth">The depth of what is infinitely far away.</param>
    internal readonly record struct SeenFrom(Vector3 Eye, Matrix4x4 View, float FarDepth)
    {
        public static SeenFrom Of(CameraView camera)
        {
            var view = camera.View;
            view.Translation = Vector3.Zero;
            return new(camera.Position, view * camera.Projection, camera.Projection.M33);
        }
    }
}
