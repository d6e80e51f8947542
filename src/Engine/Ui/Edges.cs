/*
 * Holds four side distances as an immutable value, with shorthands for equal sides.
 */
namespace MorvaneWorld.Engine.Ui;

/// <summary>Distances from the four sides of a rectangle.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all)
        : this(all, all, all, all)
    {
    }

    /// <summary>
    /// For example, (4, 2) gives a Horizontal of 8 and a Vertical of 4.
    /// </summary>
    public Edges(float sides, float topAndBottom)
        : this(sides, topAndBottom, sides, topAndBottom)
    {
    }

    public float Horizontal => Left + Right;

    public float Vertical => Top + Bottom;

    public static implicit operator Edges(float all) => new(all);
}
