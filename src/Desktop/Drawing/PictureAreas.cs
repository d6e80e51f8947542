using System.Numerics;
using MorvaneWorld.Engine.Drawing;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>The parts of a picture that contain some objects, in pixels from the lower left corner. They do not overlap.</summary>
internal sealed class PictureAreas
{
    /// <summary>How far an object may reach beyond its bounds, as a fraction of the picture's height.</summary>
    private const float Margin = 0.03f;

    private readonly List<SKRectI> areas = [];
    private int width;
    private int height;

    public List<SKRectI> All => areas;

    /// <summary>Removes all areas, and sets the size of the picture.</summary>
    public void Reset(int newWidth, int newHeight)
    {
        width = newWidth;
        height = newHeight;
        areas.Clear();
    }

    public void Add(in Bounds bounds, in Matrix4x4 viewProjection)
    {
        var area = AreaOf(bounds, viewProjection);
        if (area is { Width: <= 0 } or { Height: <= 0 })
            return;
        for (var i = areas.Count - 1; i >= 0; i--)
        {
            if (!areas[i].IntersectsWith(area))
                continue;
            area.Union(areas[i]);
            areas.RemoveAt(i);
            // The larger area may overlap others that have been passed.
            i = areas.Count;
        }

        areas.Add(area);
    }

    private SKRectI AreaOf(in Bounds bounds, in Matrix4x4 viewProjection)
    {
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        for (var corner = 0; corner < 8; corner++)
        {
            var clip = Vector4.Transform(bounds.Corner(corner), viewProjection);
            // Behind the camera, where the projection would be wrong.
            if (clip.W <= 0.001f)
                return new(0, 0, width, height);
            var at = (new Vector2(clip.X, clip.Y) / clip.W + Vector2.One) / 2;
            low = Vector2.Min(low, at);
            high = Vector2.Max(high, at);
        }

        var margin = Margin * height;
        return new(
            (int)Math.Clamp(low.X * width - margin, 0, width),
            (int)Math.Clamp(low.Y * height - margin, 0, height),
            (int)Math.Clamp(high.X * width + margin, 0, width),
            (int)Math.Clamp(high.Y * height + margin, 0, height));
    }
}
