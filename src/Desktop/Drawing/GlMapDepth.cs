using System.Numerics;
using MorvaneWorld.Engine.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Begins pictures of figures that will be laid over the map: transparent ones with the depth of what hides the figures.</summary>
internal sealed class GlMapDepth(GL gl, GlTextures textures, GlScreenPasses passes)
{
    /// <summary>
    /// What is nearer than a figure by fewer metres does not hide it. The map has coarse pixels, so that the ground before the figure's feet would
    /// cover them.
    /// </summary>
    public const float MinDistanceToHide = 0.7f;

    private static readonly int PartId = ShaderProperty.Id("_Part");
    private static readonly int DistancesId = ShaderProperty.Id("_Distances");

    private readonly ShaderValues values = new();

    /// <summary>
    /// Copies the map's depth. Call it before anything else is drawn: a software driver waits until everything has been painted before it reads what
    /// was drawn lately.
    /// </summary>
    /// <param name="start">The place in the map that the picture begins with, in the map's pixels.</param>
    /// <param name="pixel">The size of one of the picture's pixels there.</param>
    /// <param name="parts">What to prepare, if not the whole picture.</param>
    public void Prepare(
        GlPicture picture, GlPicture map, Vector2 start, Vector2 pixel, in Matrix4x4 projection, ReadOnlySpan<SKRectI> parts = default)
    {
        values.Set(PartId, new(start, pixel.X, pixel.Y));
        values.Set(DistancesId, new(projection.M33, projection.M43, MinDistanceToHide, 0));
        textures.Provide("Depth", map.Depth);
        gl.Enable(EnableCap.StencilTest);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
        gl.StencilFunc(StencilFunction.Always, 0, 1);
        passes.Fill(picture, "FigureDepth", values, map, parts);
        gl.Disable(EnableCap.StencilTest);
    }

    /// <summary>Lets the next commands draw into a picture that has been prepared.</summary>
    public void Begin(GlPicture picture)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, picture.Framebuffer);
        gl.Viewport(0, 0, (uint)picture.Width, (uint)picture.Height);
        gl.Enable(EnableCap.StencilTest);
    }

    /// <summary>Limits what is drawn next to the pixels of figures, unless it belongs to them.</summary>
    public void Limit(bool isFigure) => gl.StencilFunc(isFigure ? StencilFunction.Always : StencilFunction.Equal, 1, 1);

    public void End() => gl.Disable(EnableCap.StencilTest);
}
