/*
 * Assembles houses from boxes, beams and boards in a frame that House sets once with At; the
 * helpers rely on it and set none. House stacks the storeys, calling Front once and Side twice for
 * each, then puts gable and roof on top. Smaller z is nearer the street, so each storey's front is
 * more negative than the last. Windows on front, sides and gable share one function. Bunting is
 * independent of this and works in the place's own coordinates.
 */
namespace MorvaneWorld.Content.Scenery;

/// <summary>Half-timbered houses with the gable towards the street. Each storey projects over the one below.</summary>
internal static class Houses
{
    private const float Storey = 2.3f;
    private const float Jut = 0.28f;
    private const float Depth = 5;

    private static readonly Color Timber = Color.FromHex("54382C");
    private static readonly Color Glass = Color.FromHex("4C6484");

    /// <param name="at">Centre of its front, which faces −z before rotation.</param>
    /// <param name="showsSides">False between neighbours, which hide most of the side walls.</param>
    public static void House(this PlaceBuilder place, Vector3 at, float turn, float width, int storeys, bool showsSides = true)
    {
        var plaster = Color.FromHex(place.Pick("F0DCB4", "E4B88C", "D8C8B8", "C8CCB0", "E8C0A8"));
        var paint = Color.FromHex(place.Pick("4C8078", "A04838", "48648C", "B08838"));
        place.At(at, turn, 1, place.Range(-1.2f, 1.2f));
        for (var storey = 0; storey < storeys; storey++)
        {
            // For the second storey, floor is 2.3 and front −0.28.
            float floor = storey * Storey, front = -storey * Jut;
            place.Box(plaster, new(0, floor + Storey / 2, front + Depth / 2), new(width, Storey, Depth));
            // Lies at the front of the next storey, one jut ahead of this one, so it closes the
            // step from below. Above the last storey it meets the gable.
            place.Box(Timber, new(0, floor + Storey, front - Jut + Depth / 2), new(width + 0.08f, 0.2f, Depth + 0.1f));
            Front(place, width, floor, front, paint);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                Side(place, side * width / 2, floor, front, showsSides ? paint : null);
        }

        // The gable projects once more than the top storey. Two storeys and a width of 4 give
        // eaves at 4.6, a gable at −0.56 and a ridge between 7.2 and 8.
        float eaves = storeys * Storey, gable = -storeys * Jut, half = width / 2, ridge = eaves + width * place.Range(0.65f, 0.85f);
        var roof = Color.FromHex(place.Pick("A0503C", "5C6480", "84483C"));
        place.Board(plaster, gable + Depth / 2, Depth, new(-half, eaves), new(0, ridge), new(half, eaves));
        // The two halves share the edge from ridge to ridge + 0.3. The extra 0.7 of depth
        // overhangs by 0.35 at front and back.
        place.Board(roof, gable + Depth / 2, Depth + 0.7f, new(-half - 0.3f, eaves - 0.3f), new(-half - 0.3f, eaves - 0.05f),
            new(0, ridge + 0.3f), new(0, ridge));
        place.Board(roof, gable + Depth / 2, Depth + 0.7f, new(0, ridge), new(0, ridge + 0.3f), new(half + 0.3f, eaves - 0.05f),
            new(half + 0.3f, eaves - 0.3f));
        place.Box(roof * 0.8f, new(half * 0.5f, ridge - 0.5f, 0.8f), new(0.5f, 2, 0.5f));
        Window(place, new(0, eaves + 0.9f, gable), paint);
    }

    /// <summary>Adds a line of pennants across the street.</summary>
    public static void Bunting(this PlaceBuilder place, Vector3 from, Vector3 to)
    {
        const int Pennants = 12;
        // The sag is zero at both ends and greatest in the middle, 2.6 * 0.25 = 0.65.
        Vector3 Line(float t) => Vector3.Lerp(from, to, t) - Vector3.UnitY * 2.6f * t * (1 - t);
        // Resets the frame, because from and to are positions in the place.
        place.At(default);
        for (var i = 0; i < Pennants; i++)
        {
            // The cloth takes three quarters of its piece of line, which leaves a gap before the
            // next.
            Vector3 a = Line((float)i / Pennants), b = Line((i + 1f) / Pennants), end = Vector3.Lerp(a, b, 0.75f);
            place.Beam(Timber, a, b, 0.012f);
            var cloth = Color.FromHex(i % 3 == 0 ? "D8503C" : i % 3 == 1 ? "F0C860" : "58A0A0");
            var tip = (a + end) / 2 - new Vector3(0, 0.42f, 0.15f);
            // Two triangles with opposite winding give the cloth a face on both sides.
            place.Add(cloth, solid => solid.Triangle(a, end, tip));
            place.Add(cloth, solid => solid.Triangle(end, a, tip));
        }
    }

    private static void Front(PlaceBuilder place, float width, float floor, float front, Color paint)
    {
        const int Bays = 3;
        var bay = width / Bays;
        // Only the ground floor has a door; −1 matches no bay.
        var door = floor == 0 ? (int)place.Range(0, Bays) : -1;
        // Three bays need four posts, so the last pass adds a post and stops.
        for (var i = 0; i <= Bays; i++)
        {
            float x = -width / 2 + i * bay, middle = x + bay / 2;
            place.Box(Timber, new(x, floor + Storey / 2, front), new(0.17f, Storey, 0.12f));
            if (i == Bays)
                break;
            if (i == door)
            {
                Door(place, middle, paint);
                // The door takes the place of plinth, rail and window in its bay.
                continue;
            }

            // Braces of upper storeys rise to the right in even bays and to the left in odd ones,
            // so the first two meet at the top of their shared post.
            if (floor == 0)
                Plinth(place, x, bay);
            else
                place.Beam(Timber, new(i % 2 == 0 ? x : x + bay, floor, front), new(i % 2 == 0 ? x + bay : x, floor + 0.75f, front), 0.07f);
            place.Box(Timber, new(middle, floor + 0.78f, front), new(bay, 0.12f, 0.1f));
            Window(place, new(middle, floor + 1.42f, front), paint);
        }
    }

    /// <param name="paint">Colour of its shutters; null for a wall that is hidden.</param>
    private static void Side(PlaceBuilder place, float x, float floor, float front, Color? paint)
    {
        const int Bays = 4;
        const float Bay = Depth / Bays;
        // A hidden wall gets a single brace in its first bay and takes no random numbers.
        if (paint is null)
        {
            place.Beam(Timber, new(x, floor, front + Bay), new(x, floor + Storey, front + 0.1f), 0.08f);
            return;
        }

        // Starts at 1, because Front has already placed the corner post.
        for (var i = 1; i <= Bays; i++)
            place.Box(Timber, new(x, floor + Storey / 2, front + i * Bay), new(0.13f, Storey, 0.17f));
        place.Box(Timber, new(x, floor + 0.78f, front + Depth / 2), new(0.1f, 0.12f, Depth));
        // The number depends on x and floor, so the two walls differ: at a width of 4, the ground
        // floor gives −20 and 20.
        place.WithOwnDice((int)(x * 10 + floor * 100), () =>
        {
            for (var i = 0; i < Bays; i++)
            {
                var middle = front + (i + 0.5f) * Bay;
                Window(place, new(x, floor + 1.42f, middle), paint.Value, isOnSide: true);
                if (floor > 0)
                    foreach (var way in (ReadOnlySpan<float>)[-1, 1])
                        place.Beam(Timber, new(x, floor + 0.1f, middle - way * Bay / 2), new(x, floor + 0.75f, middle + way * Bay / 2), 0.05f);
            }

            // Two courses of 12 stones on the ground floor, none above. The second is shifted by
            // 0.4 of a stone, and dividing by 12.5 keeps its end at 4.95, within the depth of 5.
            for (var stone = 0; floor == 0 && stone < 24; stone++)
            {
                var course = stone / 12;
                place.Box(Color.FromHex("A09C9C") * place.Range(0.75f, 1.05f),
                    new(x, 0.18f + course * 0.36f, front + (stone % 12 + 0.5f + course * 0.4f) * Depth / 12.5f),
                    new(place.Range(0.14f, 0.22f), 0.33f, Depth / 12.5f - 0.03f));
            }
        });
    }

    private static void Plinth(PlaceBuilder place, float x, float width)
    {
        // Two courses of three; the integer division picks the course, which moves 0.06 left or
        // right so that the joints do not line up.
        for (var stone = 0; stone < 6; stone++)
        {
            var center = new Vector3(x + (stone % 3 + 0.5f) * width / 3 + (stone / 3 - 0.5f) * 0.12f, 0.18f + stone / 3 * 0.36f, 0);
            place.Box(Color.FromHex("A09C9C") * place.Range(0.75f, 1.05f), center, new(width / 3 - 0.03f, 0.33f, place.Range(0.14f, 0.22f)));
        }
    }

    /// <summary>
    /// Needs no floor or front, since both are 0 on the ground floor.
    /// </summary>
    private static void Door(PlaceBuilder place, float x, Color paint)
    {
        Vector2[] arch = [new(-0.5f, 0), new(-0.5f, 1.55f), new(-0.3f, 1.86f), new(0, 1.96f), new(0.3f, 1.86f), new(0.5f, 1.55f), new(0.5f, 0)];
        // Scaled before it is moved to x, so the frame widens evenly around the door. The paint is
        // deeper, 0.14 against 0.1, and stands out from it.
        place.Board(Timber, 0, 0.1f, [.. arch.Select(point => point * new Vector2(1.16f, 1.05f) + new Vector2(x, 0))]);
        place.Board(paint, 0, 0.14f, [.. arch.Select(point => point + new Vector2(x, 0))]);
        foreach (var height in (ReadOnlySpan<float>)[0.45f, 1.4f])
            place.Box(Timber * 0.6f, new(x - 0.12f, height, 0), new(0.76f, 0.06f, 0.17f));
        place.Box(Color.FromHex("E0B050"), new(x + 0.33f, 0.95f, 0), new(0.07f, 0.07f, 0.24f));
        place.Box(Color.FromHex("A09C9C"), new(x, 0.05f, -0.15f), new(1.25f, 0.12f, 0.5f));
    }

    private static void Window(PlaceBuilder place, Vector3 at, Color paint, bool isOnSide = false)
    {
        Box(Timber, default, new(0.68f, 0.94f, 0.08f));
        // About six in ten windows glow, and only those draw a second number for their brightness.
        // The depths grow from frame 0.08 to glass 0.12 to bars 0.14, so each layer shows in front
        // of the last.
        Box(Glass, default, new(0.54f, 0.8f, 0.12f), place.Range(0, 1) < 0.6f ? place.Range(0.6f, 0.95f) : 0);
        Box(Timber, default, new(0.045f, 0.8f, 0.14f));
        Box(Timber, Vector3.UnitY * 0.1f, new(0.54f, 0.045f, 0.14f));
        foreach (var side in (ReadOnlySpan<float>)[-0.45f, 0.45f])
            Box(paint, Vector3.UnitX * side, new(0.2f, 0.88f, 0.09f));

        void Box(Color color, Vector3 offset, Vector3 size, float glow = 0) => place.Box(color, at + Turned(offset), Turned(size), glow);
        // On a side wall x and z change places, for offsets and sizes alike, so one description
        // serves both directions.
        Vector3 Turned(Vector3 way) => isOnSide ? new(way.Z, way.Y, way.X) : way;
    }
}
