namespace MorvaneWorld.Engine.Drawing;

/// <summary>A ray with a normalised direction.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>The intersection with the horizontal plane at a height; null if the ray points away from it.</summary>
    public Vector3? AtHeight(float y)
    {
        if (MathF.Abs(Direction.Y) < 1e-6f)
            return null;
        var distance = (y - Origin.Y) / Direction.Y;
        return distance > 0 ? At(distance) : null;
    }
}
