using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>The rectangle of a picture in which a camera sees something, from 0 to 1, beginning with the lower left corner.</summary>
internal readonly record struct SeenArea(Vector2 Min, Vector2 Max)
{
    /// <summary>Limits what is beside or behind the camera.</summary>
    private const float MinDistance = 0.01f;

    public static readonly SeenArea Empty = new(new(float.PositiveInfinity), new(float.NegativeInfinity));

    public static SeenArea Of(in Bounds bounds, in Matrix4x4 viewProjection)
    {
        var area = Empty;
        if (bounds.IsEmpty)
            return area;
        for (var i = 0; i < 8; i++)
        {
            var corner = Vector4.Transform(bounds.Corner(i), viewProjection);
            var at = (new Vector2(corner.X, corner.Y) / Math.Max(corner.W, MinDistance) + Vector2.One) / 2;
            area = new(Vector2.Min(area.Min, at), Vector2.Max(area.Max, at));
        }

        return area;
    }

    public SeenArea Join(in SeenArea other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    /// <summary>The pixels that it covers in a picture of this size, and so many around them.</summary>
    public SKRectI PixelsOf(SKSizeI picture, int margin)
    {
        var size = new Vector2(picture.Width, picture.Height);
        var low = Vector2.Clamp(Min * size - new Vector2(margin), Vector2.Zero, size);
        var high = Vector2.Clamp(Max * size + new Vector2(margin), Vector2.Zero, size);
        return new((int)low.X, (int)low.Y, (int)MathF.Ceiling(high.X), (int)MathF.Ceiling(high.Y));
    }
}
