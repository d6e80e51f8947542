/*
 * Describes the scenes for fights and talks as templates in `All`. Calling a template makes a
 * `Place` with its own seed and runs the lambda here, which lays the ground and then adds hills,
 * grass, scattered copies and single things at fixed points. The street also calls `Alley`, which
 * builds its houses with the map's `HouseMesher` and turns the result into two ordinary meshes.
 */
using System.Runtime.InteropServices;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Content.Scenery;

/// <summary>The places where one fights and talks, by name.</summary>
public static class Places
{
    private static readonly Material LitWalls = new("Wall");
    private static readonly Material Roofs = new("Roof") { DoubleSided = true };

    /// <summary>
    /// The lambdas run only when a template is called. `Hills` and `Scatter` draw from the one
    /// random generator of their place, so adding, removing or reordering such a call also moves
    /// what later ones scatter. `Put` and `Grass` don't draw from it.
    /// </summary>
    public static IReadOnlyDictionary<string, Template> All { get; } = new Dictionary<string, Template>(StringComparer.OrdinalIgnoreCase)
    {
        ["meadow"] = Place.Of("meadow", 3, place =>
        {
            place.Ground("5C5138", "55602C", "8C744C");
            place.Hills("7A7A4C", "6A6E62");
            place.Grass(1900, 0.5f);
            place.Scatter(Flora.Kinds[0], Flora.Leaves, 9, 18, 46, 6, 10);
            place.Scatter(Flora.Kinds[2], Flora.Leaves, 7, 16, 44, 5, 8);
            place.Scatter(Props.Stones[0], Props.Stone, 12, 5, 30, 0.5f, 1.8f);
            // Small stones go under `Details`, the part of a place that may be left out.
            place.Scatter(Props.Stones[1], Props.Stone, 16, 3, 22, 0.15f, 0.5f, place.Details);
            // Nine pieces of fence, 2 apart from x -9 to 7, in a slight wave around z 13. Their
            // turn goes from -12 to 12 degrees.
            for (var i = 0; i < 9; i++)
                place.Put(Props.Fence, Props.Stone, new(-9 + i * 2, 0, 13 + MathF.Sin(i * 0.7f) * 0.5f), i * 3 - 12);
        }),
        ["forest"] = Place.Of("forest", 5, place =>
        {
            place.Ground("4A3C2A", "3E4A24", "6A5436");
            place.Grass(900, 0.34f, "5E6A34");
            foreach (var kind in Flora.Kinds)
                place.Scatter(kind, Flora.Leaves, 34, 7, 34, 8, 14);
            place.Scatter(Flora.Undergrowth, Flora.Leaves, 34, 5, 30, 0.7f, 1.7f);
            // Only the mesh of the herb is used here, so these ferns have no collider and no
            // outline.
            place.Scatter(Herbs.Mesh("herb_coffin_fern"), Flora.Leaves, 40, 3, 20, 0.9f, 1.8f, place.Details);
            place.Scatter(Props.Stones[2], Props.Stone, 14, 4, 24, 0.5f, 2.2f);
        }),
        ["street"] = Place.Of("street", 7, place =>
        {
            place.Ground("8A7A62", "7A6C56", "9C8A6C");
            place.Hills("4A4650", "3C3E4C");
            Alley(place);
            // Lanterns stand on alternating sides, at z 5, 12 and 19.
            for (var i = 0; i < 3; i++)
                place.Put(Props.Lantern, Props.Stone, new(i % 2 == 0 ? 3.1f : -3.1f, 0, 5 + i * 7));
        }),
        ["churchyard"] = Place.Of("churchyard", 11, place =>
        {
            place.Ground("453E30", "42482A", "6A5E46");
            place.Hills("4A4E48", "4A5060");
            place.Grass(1300, 0.36f, "686A40");
            // `Scatter` keeps the way ahead open only below 10 metres. From 10 on, these graves
            // may also stand straight ahead.
            foreach (var grave in Props.Gravestones)
                place.Scatter(grave, Props.Stone, 9, 10, 19, 0.9f, 1.35f);
            // Two rows of graves line a free path: x is 2.3 to 2.9 on one side and -2.5 to -1.9 on
            // the other. The remainders vary stone and turn without random numbers: grave 1 gets
            // stone 2 and -8 degrees.
            for (var i = 0; i < 8; i++)
                place.Put(Props.Gravestones[i * 5 % 3], Props.Stone, new((i % 2 == 0 ? 2.3f : -2.5f) + i % 3 * 0.3f, 0, 3.2f + i * 1.1f), i * 37 % 30 - 15, 1.1f);
            place.Scatter(Flora.Bare, Flora.Leaves, 9, 8, 30, 5, 8);
            for (var i = 0; i < 15; i++)
                place.Put(Props.Railing, Props.Stone, new(-15 + i * 2, 0, 20));
        }),
        ["shore"] = Place.Of("shore", 13, place =>
        {
            place.Ground("7A6C50", "5A6038", "B09C74");
            place.Hills("5A6450", "5C6A74");
            place.Grass(1000, 0.7f, "8A8650");
            var water = new Material("Water");
            // The water lies 0.06 above the ground disc; at the same height the two surfaces would
            // flicker.
            place.Put(Shapes.Disc, water, new(0, 0.06f, 62), 0, 96);
            place.Scatter(Props.Stones[0], Props.Stone, 26, 5, 22, 0.3f, 1.5f);
            place.Scatter(Flora.Kinds[2], Flora.Leaves, 6, 14, 26, 6, 9);
        }),
        ["crossroads"] = Place.Of("crossroads", 17, place =>
        {
            place.Ground("6E6048", "5A5C34", "A08C64");
            place.Hills("6C6A50", "646A70");
            place.Grass(1100, 0.42f);
            place.Scatter(Flora.Bare, Flora.Leaves, 3, 11, 20, 7, 9);
            place.Scatter(Flora.Kinds[0], Flora.Leaves, 8, 20, 48, 7, 11);
            place.Scatter(Props.Stones[1], Props.Stone, 18, 4, 26, 0.3f, 1.3f);
            place.Put(Props.Gravestones[2], Props.Stone, new(3.4f, 0, 7.5f), 24, 2.1f);
            place.Put(Props.Lantern, Props.Stone, new(-3.6f, 0, 8));
        }),
    };

    /// <summary>Old houses on both sides, and more where the lane ends.</summary>
    private static void Alley(Place place)
    {
        // Walls and roofs are collected apart because each mesh gets one material.
        var (walls, roofs) = (new MapMeshBuilder(), new MapMeshBuilder());
        uint[] plaster = [0xFF9EC4DC, 0xFF8CB0CC, 0xFFA8B8C4, 0xFF7898BC];
        uint[] slate = [0xFF70645A, 0xFF7A6A5E, 0xFF50607A];
        ulong number = 0;
        // `x` and `z` are the corner with the lowest values. Colours are picked before `number`
        // goes up, so the first house takes the first of both lists. The pairs repeat after 12
        // houses.
        void House(float x, float z, float width, float depth, float height)
        {
            (walls.Color, roofs.Color) = (plaster[number % 4], slate[number % 3]);
            HouseMesher.Add(walls, roofs, new(++number, new([new(x, z), new(x + width, z), new(x + width, z + depth), new(x, z + depth)]), height, RoofKind.Gabled));
        }

        // The rows leave a lane about 8.4 to 9.3 wide. Houses are 7 deep and start every 7.2, so a
        // gap of 0.2 remains, and the 2 metres between the rows' starts keep gaps from facing each
        // other.
        for (var i = 0; i < 6; i++)
        {
            House(4.2f + i % 2 * 0.4f, -9 + i * 7.2f, 8, 7, 6.2f + i % 3 * 1.6f);
            House(-12.2f - i % 2 * 0.5f, -7 + i * 7.2f, 8, 7, 7 + (i + 1) % 3 * 1.4f);
        }

        // This house spans x -7 to 5 just behind the last ones, which end at z 36, and so closes
        // the view down the lane.
        House(-7, 37, 12, 8, 8.5f);
        // `ToMesh` reinterprets the bytes of the corners without converting them, so `MapVertex`
        // and `Vertex` have to change together. The houses already have their final coordinates,
        // hence the zero position.
        place.Put(ToMesh("Walls", walls.Take()), LitWalls, Vector3.Zero);
        place.Put(ToMesh("Roofs", roofs.Take()), Roofs, Vector3.Zero);
    }

    /// <summary>Both kinds of corner have the same layout.</summary>
    private static Mesh ToMesh(string name, MapMesh mesh) => new(name, MemoryMarshal.Cast<MapVertex, Vertex>(mesh.Vertices).ToArray(), mesh.Indices);
}
