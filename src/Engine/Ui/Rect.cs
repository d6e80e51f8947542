/*
 * Stores the lower left corner and the size, from which the other points are computed.
 */
namespace MorvaneWorld.Engine.Ui;

/// <summary>An axis-aligned rectangle with y pointing upwards.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Vector2 Min => new(X, Y);

    public Vector2 Max => new(X + Width, Y + Height);

    public Vector2 Size => new(Width, Height);

    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public float Top => Y + Height;

    public float Right => X + Width;

    public static Rect Between(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    /// <summary>
    /// The right and top edges are excluded: from X 0 with Width 10, 0 is inside but 10 is not.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= X && point.Y >= Y && point.X < Right && point.Y < Top;
}
