/*
 * Collects changed rectangles and merges those that overlap, so that no pixel is listed twice. Add
 * keeps the list within MaxPlaces by joining the pair whose union wastes the least area, and
 * JoinNearest feeds that union back through Add.
 */
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>The regions of a canvas that must be repainted: a few rectangles that do not overlap.</summary>
internal sealed class Damage
{
    private const int MaxPlaces = 8;
    /// <summary>
    /// One extra slot, because Add exceeds the limit briefly before joining.
    /// </summary>
    private readonly List<SKRect> places = new(MaxPlaces + 1);

    public List<SKRect> Places => places;

    public void Clear() => places.Clear();

    public void Add(SKRect place)
    {
        if (place.Right <= place.Left || place.Bottom <= place.Top)
            return;
        // Round outwards and add a pixel for antialiased edges.
        place = new SKRect(MathF.Floor(place.Left) - 1, MathF.Floor(place.Top) - 1, MathF.Ceiling(place.Right) + 1,
            MathF.Ceiling(place.Bottom) + 1);
        for (var i = places.Count - 1; i >= 0; i--)
        {
            if (!Affine.Touch(places[i], place))
                continue;
            place = Union(places[i], place);
            places.RemoveAt(i);
            // The enlarged rectangle may now overlap others that were checked before.
            i = places.Count;
        }

        places.Add(place);
        if (places.Count > MaxPlaces)
            JoinNearest();
    }

    private void JoinNearest()
    {
        var first = 0;
        var second = 1;
        var least = float.MaxValue;
        for (var i = 0; i < places.Count; i++)
        {
            for (var j = i + 1; j < places.Count; j++)
            {
                // Clean area the union would add: two 10 x 10 squares 5 apart give 250 - 200 = 50.
                var grown = Area(Union(places[i], places[j])) - Area(places[i]) - Area(places[j]);
                if (grown < least)
                {
                    first = i;
                    second = j;
                    least = grown;
                }
            }
        }

        var union = Union(places[first], places[second]);
        // The higher index goes first, so that first stays valid.
        places.RemoveAt(second);
        places.RemoveAt(first);
        Add(union);
    }

    private static float Area(SKRect rect) => rect.Width * rect.Height;

    private static SKRect Union(SKRect a, SKRect b) =>
        new(Math.Min(a.Left, b.Left), Math.Min(a.Top, b.Top), Math.Max(a.Right, b.Right), Math.Max(a.Bottom, b.Bottom));
}
