using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>The part of a picture that is drawn in one frame.</summary>
/// <param name="Bottom">The first of its rows.</param>
/// <param name="Top">The row after the last one.</param>
/// <param name="IsFilter">Whether to run the camera's pass over the scene, of which all rows are drawn.</param>
internal readonly record struct RenderJobStep(int Bottom, int Top, bool IsFilter)
{
    /// <summary>Leaves all other rows as they are.</summary>
    public void Limit(GL gl, int width)
    {
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(0, Bottom, (uint)width, (uint)(Top - Bottom));
    }
}
