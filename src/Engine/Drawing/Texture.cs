namespace MorvaneWorld.Engine.Drawing;

/// <summary>A texture that shaders can sample.</summary>
public abstract class Texture : DrawingResource
{
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    /// <summary>Repeats the texture beyond its border instead of clamping.</summary>
    public bool Repeats { get; set; }

    /// <summary>Uses linear filtering instead of nearest.</summary>
    public bool Smooth { get; set; } = true;
}
