using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>What commands that are drawn together have in common.</summary>
internal readonly record struct DrawPass(DrawList List, CameraView Camera, ShaderFeatures Features)
{
    /// <summary>
    /// Height of the picture in pixels if its small figures are simplified; otherwise 0. With a smaller number, more figures are simplified.
    /// </summary>
    public int SimpleHeight { get; init; }

    public bool IsShadow { get; init; }

    /// <summary>Below 1 for outlines that are drawn in several widths.</summary>
    public float Opacity { get; init; } = 1;

    /// <summary>Whether to mark particles in the window's picture, and whatever else is in the air. See SampleMarks.glsl.</summary>
    public bool MarksParticles { get; init; }
    public bool MarksAir { get; init; }

    /// <summary>Changes the state that a material needs.</summary>
    public Action<Material>? Limit { get; init; }
}
