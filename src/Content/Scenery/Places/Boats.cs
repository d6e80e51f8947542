/*
 * Builds two boats from coloured solids added to a PlaceBuilder. place.At sets the frame that
 * later Beam, Board, Tube and Add calls use, so each method calls it first. RowingBoat takes its
 * skins, stern and rim from one local function, Hull, which turns a section and strake number into
 * a point on the leaning hull, so these parts meet. SailingBoat needs no such shape and gets by
 * with a few fixed outlines.
 */
namespace MorvaneWorld.Content.Scenery;

/// <summary>Extension methods that place boats.</summary>
internal static class Boats
{
    /// <summary>
    /// Planks on each side. Hull takes strake numbers from 0 at the keel to Strakes at the rim, one
    /// more than there are planks.
    /// </summary>
    private const int Strakes = 4;

    private static readonly Color Wood = Color.FromHex("96704C");

    /// <summary>Cross-sections of a rowing boat from stern to bow: position, half width, height of the keel and of the rim.</summary>
    private static readonly (float X, float Half, float Keel, float Rim)[] Sections =
    [
        (-1.5f, 0.4f, 0.14f, 0.6f), (-1, 0.56f, 0.04f, 0.53f), (-0.4f, 0.64f, 0, 0.5f), (0.3f, 0.62f, 0, 0.51f), (0.9f, 0.48f, 0.03f, 0.57f),
        (1.4f, 0.26f, 0.12f, 0.68f), (1.8f, 0.02f, 0.36f, 0.84f),
    ];

    /// <summary>Adds a small sailing boat for the distance.</summary>
    public static void SailingBoat(this PlaceBuilder place, Vector3 at, float turn)
    {
        place.At(at, turn, 1, 3)
            .Board(Wood * 0.8f, 0, 0.8f, new(-1.1f, -0.1f), new(-1.5f, 0.55f), new(0, 0.38f), new(1.7f, 0.7f), new(1.1f, -0.1f));
        place.Beam(Wood * 0.6f, default, new(0, 3.6f, 0), 0.05f);
        place.Board(Color.FromHex("F4E4C8"), 0, 0.02f, new(-1.4f, 0.9f), new(-0.9f, 2.4f), new(-0.06f, 3.5f), new(-0.06f, 0.8f));
    }

    /// <summary>Adds a rowing boat that lies on land and leans towards its −z side, with an oar.</summary>
    public static void RowingBoat(this PlaceBuilder place, Vector3 at, float turn)
    {
        // In radians. A point one unit above the keel line moves about 0.24 towards −z.
        var lean = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -0.24f);
        place.At(at, turn);
        // Added without Leaning, so it stays level while the hull tilts.
        Shadow(place);
        for (var strake = 0; strake < Strakes; strake++)
        {
            var wood = Wood * (0.98f - strake % 2 * 0.16f);
            place.Add(strake == Strakes - 1 ? Color.FromHex("5C8088") : wood, solid => Skin(solid, strake, isInside: false));
            place.Add(wood * 0.72f, solid => Skin(solid, strake, isInside: true));
        }

        place.Add(Wood * 0.85f, solid =>
        {
            // The stern.
            for (var strake = 0; strake < Strakes; strake++)
            {
                // Both sides of section 0 are joined strake by strake. The second quad has the
                // opposite winding, so the stern has a face inwards too.
                Vector3 a = Hull(0, strake, -1), b = Hull(0, strake + 1, -1), c = Hull(0, strake + 1, 1), d = Hull(0, strake, 1);
                solid.Quad(d, c, b, a);
                solid.Quad(a, b, c, d);
            }
        });
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            place.Tube(Wood * 1.3f, 4, [.. Sections.Select((_, i) => new Vector4(Hull(i, Strakes, side), 0.042f))]);
        place.Beam(Wood * 1.3f, Hull(0, Strakes, -1), Hull(0, Strakes, 1), 0.045f);
        // Two planks 0.16 apart at each of two sections. At section 1 the hull is about 0.53 wide
        // to each side at height 0.36, so ends at 0.52 stay just inside.
        foreach (var (section, height) in (ReadOnlySpan<(int, float)>)[(1, 0.36f), (3, 0.34f)])
            for (var plank = 0; plank < 2; plank++)
            {
                var x = Sections[section].X + plank * 0.16f;
                place.Beam(Wood * (1.2f - plank * 0.1f), Leaning(new(x, height, -0.52f)), Leaning(new(x, height, 0.52f)), 0.075f);
            }

        // Oars: one in the boat, one against it.
        Oar(new(-1.2f, 0.5f, 0.12f), new(1.5f, 0.86f, -0.1f));
        // Oar points do not pass through Leaning: they are given in the upright frame, and this
        // end lies just above the ground.
        Oar(new(0.75f, 0.62f, -0.35f), new(-0.55f, 0.03f, -1.25f));

        void Oar(Vector3 grip, Vector3 end)
        {
            // Unit length, so the blade's offsets below are distances beyond the end. Grip and end
            // must differ.
            var along = Vector3.Normalize(end - grip);
            place.Tube(Wood * 1.45f, 5, new(grip, 0.028f), new(end, 0.024f));
            place.Tube(Wood * 1.45f, 4, new(end, 0.024f), new(end + along * 0.1f, 0.085f), new(end + along * 0.48f, 0.095f),
                new(end + along * 0.52f, 0.02f));
        }

        void Skin(MeshBuilder solid, int strake, bool isInside)
        {
            for (var i = 0; i + 1 < Sections.Length; i++)
                foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                {
                    // Each plank overlaps the one below it.
                    var lap = isInside ? -0.02f : 0.028f;
                    // Only the lower edge gets the lap; the upper edge lies on the hull itself, so
                    // the next plank's bottom edge stands 0.028 outside it.
                    Vector3 a = Hull(i, strake, side, lap), b = Hull(i, strake + 1, side), c = Hull(i + 1, strake + 1, side),
                        d = Hull(i + 1, strake, side, lap);
                    // Mirroring a side reverses the winding, and so does looking from inside; when
                    // both apply, they cancel out.
                    if (side < 0 != isInside)
                        solid.Quad(a, b, c, d);
                    else
                        solid.Quad(d, c, b, a);
                }
        }

        // The lift follows the rotation, which would take the low side to about −0.04 at strake 1
        // of section 2.
        Vector3 Leaning(Vector3 point) => Vector3.Transform(point, lean) + Vector3.UnitY * 0.05f;

        Vector3 Hull(int section, int strake, float side, float lap = 0)
        {
            // A quarter turn from keel to rim. Strake 2 at section 2 gives 45°: height 0.5 * 0.293
            // = 0.146 and half width 0.64 * 0.758 = 0.485.
            var (x, half, keel, rim) = Sections[section];
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * strake / Strakes);
            return Leaning(new(x, keel + (rim - keel) * (1 - cos), side * (half * MathF.Pow(sin, 0.8f) + lap)));
        }
    }

    /// <summary>Shaded grass under a boat and before it.</summary>
    private static void Shadow(PlaceBuilder place) => place.Add(Color.FromHex("6C7A44"), solid =>
    {
        // Must be even, so that long and short points still alternate where the ring closes.
        const int Points = 22;
        // Normals that point down, because the light comes from above.
        var hub = solid.Add(new(0, 0.02f, -0.2f), -Vector3.UnitY);
        for (var i = 0; i < Points; i++)
        {
            var way = Angles.Direction(i * 360f / Points);
            var ragged = i % 2 == 0 ? 1 : 0.88f;
            solid.Add(new(way.X * 1.9f * ragged, 0.02f, way.Z * 0.95f * ragged - 0.25f), -Vector3.UnitY);
        }

        // Relies on the rim following the hub in index order; the remainder joins the last point
        // to the first.
        for (var i = 0; i < Points; i++)
            solid.Triangle(hub, hub + 1 + i, hub + 1 + (i + 1) % Points);
    });
}
