using System.Numerics;
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>An image that the interface can show in any size.</summary>
public abstract class Sprite(string name, Vector2 size)
{
    public string Name { get; } = name;

    /// <summary>Its natural size in units.</summary>
    public Vector2 Size { get; } = size;

    /// <summary>Sides that keep their width when the picture is stretched.</summary>
    public Edges Border { get; init; }

    /// <summary>The picture, best suited for this many pixels. It belongs to the sprite.</summary>
    public abstract SKImage ImageFor(int width, int height);

    public override string ToString() => Name;
}
