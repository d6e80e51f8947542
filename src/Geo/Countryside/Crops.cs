/*
 * Numbers parallel strips across a field in the frame of its Rows and derives their width from the
 * field's id and their crop from id and strip number, so that At gives a point the same crop as
 * Strips gives the piece around it.
 */
namespace MorvaneWorld.Geo;

public enum Crop
{
    Wheat,
    Stubble,
    Green,
    Ploughed,
}

/// <summary>Divides fields into parallel strips with different crops. They continue across tiles.</summary>
public static class Crops
{
    private static readonly (float, float) StripWidth = (34, 72);

    public static Crop At(MapArea field, Vector2 point) => CropOf(field, (int)MathF.Floor(field.Rows.ToRows(point).Y / WidthOf(field)));

    /// <summary>Cuts a part of a field into its strips.</summary>
    public static IEnumerable<(Polygon Ground, Crop Crop)> Strips(MapArea field, Polygon part)
    {
        var width = WidthOf(field);
        var places = Array.ConvertAll(part.Outline, field.Rows.ToRows);
        var low = places.Aggregate(Vector2.Min);
        var high = places.Aggregate(Vector2.Max);
        // Floor rounds down below zero too: with a width of 40 and Y from -50 to 30, strips -2, -1
        // and 0 are cut.
        for (var strip = (int)MathF.Floor(low.Y / width); strip * width < high.Y; strip++)
        {
            Vector2[] frame = [new(low.X - 1, strip * width), new(high.X + 1, strip * width),
                new(high.X + 1, (strip + 1) * width), new(low.X - 1, (strip + 1) * width)];
            foreach (var piece in Clipping.Clip(part, Array.ConvertAll(frame, field.Rows.FromRows)))
                yield return (piece, CropOf(field, strip));
        }
    }

    private static float WidthOf(MapArea field) => new Dice(field.Id).Between(StripWidth);

    /// <summary>
    /// The divisor must equal the number of crops, whose values run from 0.
    /// </summary>
    private static Crop CropOf(MapArea field, int strip) => (Crop)(Dice.Mix(field.Id + Dice.Mix((ulong)(long)strip)) % 4);
}
