/*
 * Checks fixtures, trees and house meshes on tiles of the built-in map, which Town opens without
 * an extract. Positions are compared with the Terrain of the same tile and with its house corners.
 */
namespace MorvaneWorld.Tests.Geo;

public class FixturePlacerTests
{
    private static readonly IMapSource Town = WorldMap.Open();

    /// <summary>
    /// Evaluated lazily, so every loop over it loads the tiles again and Take(6) loads only six.
    /// </summary>
    private static IEnumerable<MapTile> Tiles => S2CellId.Around(S2LatLng.FromDegrees(47.5035, 9.7135), MapTile.Level, 2500).Select(Town.Load);

    [Fact]
    public void Boats_are_on_water_and_all_other_fixtures_on_open_ground()
    {
        var kinds = new HashSet<FixtureKind>();
        foreach (var tile in Tiles)
        {
            var land = Terrain.Of(tile);
            var furnished = new FixturePlacer(tile);
            // Water is blocked ground in the terrain, so that is where a boat has to be.
            Assert.All(furnished.Fixtures, fixture =>
                Assert.Equal(fixture.Kind == FixtureKind.Boat ? GroundType.Blocked : GroundType.Open, land.At(fixture.At)));
            Assert.All(furnished.Trees, tree => Assert.Equal(GroundType.Open, land.At(tree.At)));
            // Countryside adds its fixtures only to the set of kinds; their places are not checked
            // here.
            kinds.UnionWith(furnished.Fixtures.Concat(new Countryside(tile, []).Fixtures).Select(fixture => fixture.Kind));
        }

        // Every kind must occur somewhere in these tiles, so a new FixtureKind fails here until
        // one of them contains it.
        Assert.Equal(Enum.GetValues<FixtureKind>(), kinds.Order());
    }

    [Fact]
    public void Lanterns_are_placed_only_near_houses()
    {
        foreach (var tile in Tiles)
        {
            var corners = tile.Houses.SelectMany(house => house.Ground.Outline).ToArray();
            Assert.All(
                new FixturePlacer(tile).Fixtures.Where(fixture => fixture.Kind == FixtureKind.Lantern),
                lantern => Assert.Contains(corners, corner => Vector2.Distance(corner, lantern.At) < 60));
        }
    }

    [Fact]
    public void House_vertices_contain_the_data_of_their_lot()
    {
        var pieces = Tiles.Take(6).SelectMany(new TileMesher().Mesh).ToList();

        // A mesh has either no lots at all or exactly one for each vertex.
        Assert.All(pieces, piece => Assert.Contains(piece.Mesh.Lots.Length, (int[])[0, piece.Mesh.Vertices.Length]));
        // W of the lot is the upper limit for the height of a roof vertex, with a centimetre for
        // rounding.
        Assert.All(pieces.Where(piece => piece.Surface == Surface.Roof), roofs =>
            Assert.All(roofs.Mesh.Vertices.Zip(roofs.Mesh.Lots), corner => Assert.InRange(corner.First.Position.Y, 0, corner.Second.W + 0.01f)));
    }
}
