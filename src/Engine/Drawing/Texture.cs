namespace MorvaneWorld.Engine.Drawing;

/// <summary>A texture that shaders can sample.</summary>
public abstract class Texture : DrawingResource
{
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    /// <summary>Beyond its border the picture begins anew instead of holding its last pixel.</summary>
    public bool Repeats { get; set; }

    /// <summary>Soft between pixels.</summary>
    public bool Smooth { get; set; } = true;
}
