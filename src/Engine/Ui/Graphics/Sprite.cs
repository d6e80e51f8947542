using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>An image that the interface can show in any size.</summary>
public abstract class Sprite(string name, Vector2 size)
{
    public string Name { get; } = name;

    /// <summary>Natural size in UI units.</summary>
    public Vector2 Size { get; } = size;

    /// <summary>Borders that are not scaled when the image is stretched (nine-slice).</summary>
    public Edges Border { get; init; }

    /// <summary>The bitmap for a size in pixels. Owned by the sprite.</summary>
    public abstract SKImage ImageFor(int width, int height);

    public override string ToString() => Name;
}
