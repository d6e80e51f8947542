/*
 * Maps a place name to a plan that pairs fixed values with a method furnishing the place. That
 * method runs only when the plan's Furnish delegate is called with a PlaceBuilder, not when the
 * table is created. Random values come from the builder's one sequence, seeded by the plan, so
 * adding, removing or reordering a call that draws from it changes the layout of what follows in
 * that place. Scatter is lazy: positions and the sizes drawn in a loop body alternate in that
 * sequence, so collecting the positions first would also change the result.
 */
namespace MorvaneWorld.Content.Scenery;

/// <summary>
/// The six locations. The view along z is designed by hand, with an object in an upper corner and a free centre. Other directions are
/// filled randomly.
/// </summary>
internal static class PlacePlans
{
    /// <summary>
    /// Keys ignore case. The skyline also sets rules: Trunks selects the palette under trees, and
    /// FarShore makes Scatter drop positions with z above 5.4.
    /// </summary>
    public static IReadOnlyDictionary<string, PlacePlan> All { get; } = new Dictionary<string, PlacePlan>(StringComparer.OrdinalIgnoreCase)
    {
        ["meadow"] = new(3, Hex("D8B87C"), Hex("80A440"), 0.75f, 36, Skyline.Hills, Meadow),
        ["forest"] = new(5, Hex("C0A468"), Hex("5C8C40"), 0.6f, 20, Skyline.Trunks, Forest),
        ["street"] = new(7, Hex("B0A098"), Hex("4C4448"), 0, 28, Skyline.Roofs, Street),
        ["churchyard"] = new(11, Hex("ACA898"), Hex("5C8468"), 0.7f, 21, Skyline.Graveyard, Churchyard),
        ["shore"] = new(13, Hex("E4CC94"), Hex("98A85C"), 2.4f, 60, Skyline.FarShore, Shore),
        ["crossroads"] = new(17, Hex("C4B090"), Hex("8C9050"), 1.05f, 32, Skyline.Hills, Crossroads) { Crossing = 5.4f },
    };

    private static Color Hex(string text) => Color.FromHex(text);

    private static void Meadow(PlaceBuilder place)
    {
        Color grass = Hex("88B044"), autumn = Hex("F49C38"), green = Hex("6CA040");
        place.Tree(new(3.3f, 0, 8.2f), 7.6f, autumn, lean: -1.1f);
        place.Tree(new(-6.2f, 0, 17), 6, green);
        place.Windmill(new(-7, 0, 40), 1.25f);
        // Two chains of fences with a gap around the path. Both calls at a corner repeat its
        // coordinates, so move them together.
        place.Fence(new(-1.6f, 0, 7.4f), new(-9, 0, 5.4f));
        place.Fence(new(-9, 0, 5.4f), new(-8, 0, -6));
        place.Fence(new(1.1f, 0, 10), new(9.5f, 0, 10.5f));
        place.Fence(new(9.5f, 0, 10.5f), new(7, 0, -5));
        place.Haystack(new(3.1f, 0, 15), 1.1f);
        // The count is an upper limit, because Scatter does not replace rejected positions. The
        // open view widens with distance: at z = 10 it spans 5 m to either side.
        foreach (var at in place.Scatter(8, 8, 16, 2, keepsViewOpen: true))
            place.Haystack(at, place.Range(0.9f, 1.3f));
        foreach (var at in place.Scatter(22, 10, 27, 2, keepsViewOpen: true))
            place.Tree(at, place.Range(5.5f, 9), place.Pick(autumn, green, green, Hex("D8B038")));
        foreach (var at in place.Scatter(30, 6, 20, 1.2f, keepsViewOpen: true))
            place.Bush(at, place.Range(0.6f, 1.2f), green);
        foreach (var at in place.Scatter(260, 2.4f, 9, 0.1f))
            place.Flowers(at, grass, Hex(place.Pick("FFF8E8", "F05840", "FFD848", "FFF8E8")));
        Undergrowth(place, grass, 1000);
    }

    private static void Forest(PlaceBuilder place)
    {
        Color leaves = Hex("4C9048"), fern = Hex("68AC48");
        foreach (var (at, lean) in (ReadOnlySpan<(Vector3, float)>)[(new(-2.35f, 0, 6.4f), -0.3f), (new(2.75f, 0, 7.6f), 0.2f)])
        {
            place.Trunk(at, 9, 0.42f, lean);
            // The height lies on a line that starts 1.5 m above the origin and rises 0.62 per
            // metre of z, so both tips appear about equally high to the player. For the trunk at z
            // = 6.4 it is 5.47 m.
            var tip = new Vector3(at.X * 0.15f, at.Z * 0.62f + 1.5f, at.Z);
            place.Limb(at + Vector3.UnitY * (tip.Y - 1.6f), tip, 0.17f);
            // The integer division forms two rows. Clumps 0 to 3 run from the middle of the path
            // out to the trunk, each 0.22 m lower; clumps 4 to 6 repeat this 0.7 m higher.
            for (var i = 0; i < 7; i++)
                place.Clump(new(at.X * (i % 4) * 0.33f, tip.Y - i % 4 * 0.22f + i / 4 * 0.7f, at.Z - 0.6f + i * 0.12f),
                    place.Range(0.7f, 0.95f), leaves, 0.8f);
        }

        place.Trunk(new(-2.9f, 0, 13), 14, 0.3f, 0.5f);
        place.Trunk(new(3.2f, 0, 16), 15, 0.36f, -0.6f);
        foreach (var at in place.Scatter(40, 6.5f, 20, 1.2f, keepsViewOpen: true))
            place.Tree(at, place.Range(8.5f, 12), leaves * place.Range(0.85f, 1.1f), place.Range(-1, 1), crown: 0.85f);
        foreach (var at in place.Scatter(60, 7, 20, 1.3f))
            place.Bush(at, place.Range(0.6f, 1.3f), leaves);
        foreach (var at in place.Scatter(150, 3.4f, 10, 0.6f))
            place.Fern(at, place.Range(0.4f, 0.75f), fern);
        foreach (var at in place.Scatter(70, 2.5f, 7, 0.1f).Concat([new(-0.95f, 0, 3.5f), new(-1.06f, 0, 3.7f), new(1.25f, 0, 4.6f)]))
            place.Toadstool(at, place.Range(0.08f, 0.17f));
        // A clearance of -1 turns the path test off, since the distance is never below minus the
        // path's half width, here -0.6. The three fixed shafts stand in the view that Scatter
        // keeps open; Concat does not filter them.
        foreach (var at in place.Scatter(10, 7, 11, -1, keepsViewOpen: true).Concat([new(-0.4f, 0, 9), new(1.2f, 0, 10), new(2.8f, 0, 11)]))
            place.Shaft(at, place.Range(0.3f, 0.6f));
        Undergrowth(place, Hex("64A044"), 600);
    }

    private static void Street(PlaceBuilder place)
    {
        // PlaceLook passes only the first three entries of the builder's Lamps to the shaders, so
        // the order in which lamps are added matters.
        place.LampPost(new(-1.75f, 0, 6.2f));
        place.LampPost(new(2.1f, 0, 9.4f));
        place.LampPost(new(2.3f, 0, -2.5f));
        place.LampPost(new(-2.1f, 0, 14));
        place.LampPost(new(1.9f, 0, 20));
        place.LampPost(new(-2.3f, 0, -9));
        // The street widens to a small square around the player.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            for (var i = -4; i < 6; i++)
            {
                // Shifts the two rows by 1.4 m against each other, so that houses do not stand
                // exactly opposite.
                var z = i * 4.2f + side * 0.7f;
                // Only houses outside the square alternate between 3.1 and 3.4 m. The bitwise test
                // also gives 1 for negative odd numbers, where a remainder would give -1.
                var x = side * (Math.Abs(i) <= 1 ? 5.6f : 3.1f + (i & 1) * 0.3f);
                // Three storeys occur at i = -2, 1 and 4 on the left and at -4, -1, 2 and 5 on the
                // right, so never in the same pair. Houses at i = 2 and -2 project beyond those on
                // the square, which exposes their sides.
                place.House(new(x, 0, z), side * 90, 4.1f, storeys: (i + (int)side + 9) % 3 == 0 ? 3 : 2, showsSides: Math.Abs(i) == 2);
                // The sign is given no position along the street, so keep it directly after its
                // house. Kinds are 0, 2 and 3 on the left and 1, 3 and 4 on the right.
                if (i is 2 or 4 or -2)
                    place.ShopSign(side * 1.75f, kind: i / 2 + (side > 0 ? 2 : 1));
            }

        place.House(new(-1.9f, 0, -19), 180, 4.2f, 3);
        place.House(new(2.2f, 0, -19.4f), 180, 4.2f, 2);
        place.House(new(-2.6f, 0, 27), 0, 4.2f, 2);
        place.Bunting(new(-2.8f, 5.7f, 8), new(2.8f, 6.1f, 8.8f));
        place.Bunting(new(-2.8f, 5.4f, -8), new(2.8f, 5.2f, -9));
        foreach (var at in (ReadOnlySpan<Vector3>)[new(2.3f, 0, 7.2f), new(-2.4f, 0, 9), new(-4.9f, 0, 1.2f), new(-4.8f, 0, 1.95f),
            new(4.9f, 0, -1), new(2.5f, 0, -7)])
            place.Barrel(at);
        // The path width is 0 here, so the clearance counts from the middle of the street instead
        // of a path's edge.
        foreach (var at in place.Scatter(60, 2.5f, 6, 1))
            place.Tuft(at, place.Range(0.07f, 0.15f), Hex("708C50"), 5);
    }

    private static void Churchyard(PlaceBuilder place)
    {
        place.DeadTree(new(2.7f, 0, 7.6f), 7.5f, -1.6f);
        place.Grave(new(-1.45f, 0, 4.7f), 2, 1.15f);
        place.Grave(new(1.5f, 0, 5.1f), 0);
        place.Grave(new(-1.6f, 0, 7.2f), 1);
        place.Grave(new(1.5f, 0, 8.8f), 2);
        place.Lantern(new(-1.12f, 0.02f, 4.3f), 0.5f);
        var kind = 0;
        // The kind rises with each accepted position, possibly up to 89, so Grave must accept more
        // than the 0 to 2 used above.
        foreach (var at in place.Scatter(90, 4.8f, 12, 0.9f))
            place.Grave(at, kind++, place.Range(0.8f, 1.25f));
        // Sixteen sections of 21.9 degrees cover 350.4, which leaves an opening about 2.3 m wide
        // around direction 0. Graves scatter up to 12 m, inside this ring of 13.5 m.
        for (var side = 0; side < 16; side++)
            place.Railing(Angles.Direction(5 + side * 21.9f) * 13.5f, Angles.Direction(5 + (side + 1) * 21.9f) * 13.5f);
        foreach (var at in place.Scatter(9, 8, 20, 2, keepsViewOpen: true))
            place.DeadTree(at, place.Range(5.5f, 8), place.Range(-1, 1));
        foreach (var at in place.Scatter(12, 15, 24, 2, keepsViewOpen: true))
            place.Tree(at, place.Range(7, 10), Hex("3C6C54"), crown: 0.7f);
        place.LampPost(new(5, 0, 0.5f));
        place.LampPost(new(-1.6f, 0, -6));
        foreach (var at in place.Scatter(60, 3, 9, 0.2f))
            place.Flowers(at, Hex("648C68"), Hex("D8D0F8"));
        Undergrowth(place, Hex("689470"), 800);
    }

    private static void Shore(PlaceBuilder place)
    {
        Color reed = Hex("90A850"), willow = Hex("78A848");
        place.Tree(new(-3.2f, 0, 6), 6.4f, willow, lean: 1.2f, crown: 0.85f);
        place.Jetty(new(2.5f, 0, 6.2f), 4);
        place.LampPost(new(2.25f, 0.4f, 10.8f), 1.6f);
        place.SailingBoat(new(-5.5f, 0, 27), 15);
        place.SailingBoat(new(17, 0, 20), -30);
        place.RowingBoat(new(5.2f, 0, 3.8f), 31);
        place.Barrel(new(4.2f, 0, 1.6f));
        place.House(new(8, 0, -3), 115, 4, 1);
        for (var i = 0; i < 70; i++)
        {
            // Even numbers go left from -1.45 and odd ones right from 3.6. The square makes reeds
            // dense beside the opening and sparse far out: i = 10 gives -1.75, i = 69 gives 17.9.
            var x = (i % 2 == 0 ? -1.45f : 3.6f) + (i % 2 * 2 - 1) * i * i * 0.003f;
            place.Reeds(new(x, 0, place.Range(4.9f, 6.8f)), place.Range(0.8f, 1.4f), reed);
        }

        place.Reeds(new(1.55f, 0, 5), 0.9f, reed);
        foreach (var at in (ReadOnlySpan<Vector3>)[new(-1.5f, -0.05f, 8.6f), new(-2.1f, -0.1f, 9.3f), new(-8, 0, 10), new(9, 0, 9)])
            place.Stone(at, place.Range(0.3f, 0.6f));
        // Needs no open view: at 9 m or more from the player, positions that pass the water limit
        // are already outside it.
        foreach (var at in place.Scatter(24, 9, 22, 1.5f))
            place.Tree(at, place.Range(5.5f, 9), willow * place.Range(0.85f, 1.1f));
        foreach (var at in place.Scatter(30, 6, 16, 1))
            place.Bush(at, place.Range(0.6f, 1.2f), willow);
        Undergrowth(place, reed, 700);
    }

    private static void Crossroads(PlaceBuilder place)
    {
        Color grass = Hex("A0A058"), heather = Hex("A868A0");
        place.DeadTree(new(3, 0, 8.4f), 8.2f, -1.8f);
        // Objects placed by hand are not tested against paths. This one is about 0.5 m from the
        // edge of the crossing path, so check it when Crossing or the path width changes.
        place.Signpost(new(-1.85f, 0, 7.2f));
        place.LampPost(new(1.9f, 0, 7), 2.2f);
        place.Grave(new(-3, 0, 11), 2, 2);
        place.Stone(new(-1.45f, 0, 4), 0.3f);
        place.Fence(new(2, 0, 3.4f), new(9, 0, 3));
        place.Fence(new(-2, 0, -1), new(-2.4f, 0, -9));
        place.House(new(-11, 0, 2), -100, 4.6f, 2);
        foreach (var at in place.Scatter(14, 7, 18, 1.5f, keepsViewOpen: true))
            place.Stone(at, place.Range(0.6f, 1.5f));
        foreach (var at in place.Scatter(7, 9, 20, 2, keepsViewOpen: true))
            place.DeadTree(at, place.Range(5, 8), place.Range(-1, 1));
        foreach (var at in place.Scatter(14, 14, 28, 2, keepsViewOpen: true))
            place.Tree(at, place.Range(6, 9), Hex(place.Pick("B86838", "7C8C40")));
        foreach (var at in place.Scatter(110, 4.5f, 18, 0.6f))
            place.Bush(at, place.Range(0.3f, 0.6f), place.Pick(heather, heather, Hex("7C9048")));
        Undergrowth(place, grass, 800);
    }

    private static void Undergrowth(PlaceBuilder place, Color grass, int tufts)
    {
        // Tufts grow with distance, by 0.03 at the inner edge and 0.19 at 12 m.
        foreach (var at in place.Scatter(tufts, 1.6f, 12, 0.05f))
            place.Tuft(at, place.Range(0.12f, 0.24f) + at.Length() * 0.016f, grass * place.Range(0.85f, 1.1f));
        // Pebbles may lie on paths. The clearance of -3 disables the test only while half the path
        // width is at most 3; the widest is 2.4.
        foreach (var at in place.Scatter(240, 1.6f, 8, -3))
            place.Stone(at, place.Range(0.015f, 0.05f));
        foreach (var at in place.Scatter(26, 4.5f, 14, 0.6f))
            place.Stone(at, place.Range(0.2f, 0.45f));
    }
}
