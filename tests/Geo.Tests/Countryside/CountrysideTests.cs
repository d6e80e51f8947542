/*
 * Tests which plants grow where, and that they keep off houses and streets. Simple cases load one
 * tile from a HandMadeExtract and look at the trees and fixtures of its Countryside. Cases that
 * depend on neighbouring tiles open the extract's text as a map, from which MapChecks or the test
 * itself gathers the tiles around the centre. Points are metres east and north of the centre of
 * HandMadeExtract.Cell.
 */
using System.Text;

namespace MorvaneWorld.Tests.Geo;

public class CountrysideTests
{
    /// <summary>
    /// A closed ring about 1.8 km wide that reaches into several tiles. Its east side bends inwards
    /// to 700.
    /// </summary>
    private const string WideArea = "-900,-900 0,-950 900,-900 700,0 900,900 -900,900 -900,-900";

    [Fact]
    public void Divided_wood_is_dense_everywhere()
    {
        var country = new Countryside(new HandMadeExtract().Way(1, WideArea, "landuse=forest").Load(), []);
        // Groves are fixtures and single trees are not, so density can only be judged from both
        // lists together.
        var plants = country.Trees.Select(tree => tree.At).Concat(country.Fixtures.Select(fixture => fixture.At)).ToList();

        // Checks a grid of 11 by 11 points; each needs a plant less than 16 m away.
        for (var x = -200; x <= 200; x += 40)
        {
            for (var y = -200; y <= 200; y += 40)
                Assert.Contains(plants, plant => Vector2.Distance(plant, new(x, y)) < 16);
        }

        Assert.Contains(country.Fixtures, plant => plant.Kind is FixtureKind.ConiferGrove or FixtureKind.BroadleafGrove);
    }

    [Fact]
    public void Nothing_grows_in_a_house_of_the_next_tile()
    {
        // The long hall reaches 380 m north and south and the other begins 300 m to the west. The
        // check covers 700 m, because a tree of one tile could stand in a house that belongs to
        // another.
        var text = new HandMadeExtract()
            .Way(1, WideArea, "landuse=forest")
            .Way(2, "-40,-380 40,-380 40,380 -40,380 -40,-380", "building=yes")
            .Way(3, "-380,-40 -300,-40 -300,40 -380,40 -380,-40", "building=yes")
            .Text;
        var all = new MapChecks(HandMadeExtract.Open(Encoding.UTF8.GetBytes(text), "halls.osm"), HandMadeExtract.Cell.Centre, 700);
        Assert.Empty(all.MisplacedTrees());
    }

    [Fact]
    public void Crowns_do_not_grow_through_the_walls_of_a_courtyard()
    {
        const float yard = 60;
        var country = new Countryside(
            new HandMadeExtract()
                .Way(1, WideArea, "landuse=forest")
                .Way(2, "-80,-80 80,-80 80,80 -80,80 -80,-80", "")
                .Way(3, "-60,-60 60,-60 60,60 -60,60 -60,-60", "")
                .Relation(4, "2:outer 3:inner", "type=multipolygon building=yes")
                .Load(),
            []);

        // The larger of |x| and |y| is below 60 in the yard and 60 to 80 in the building. The
        // filter reaches 5 m into the walls, so a tree at (62, 0) is caught as well as one at (58,
        // 0); both exceed the limit of 57.
        var inYard = country.Trees.Select(tree => tree.At).Where(at => MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y)) < yard + 5).ToList();

        Assert.NotEmpty(inYard);
        Assert.All(inYard, at => Assert.InRange(MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y)), 0, yard - 3));
    }

    [Fact]
    public void Nothing_grows_on_a_street_through_woods_wetlands_and_hedges()
    {
        // The hedge runs only 1 to 2 m beside the street, and the street passes through the hedged
        // building: at x = -80 it is at y = 7.3.
        var text = new HandMadeExtract()
            .Way(1, "-300,-300 0,-300 0,300 -300,300 -300,-300", "natural=wetland")
            .Way(2, "0,-300 300,-300 300,300 0,300 0,-300", "landuse=forest")
            .Way(3, "-300,0 300,20", "highway=residential")
            .Way(4, "-300,1 300,22", "barrier=hedge")
            .Way(5, "-100,-10 -60,-10 -60,40 -100,40 -100,-10", "building=yes barrier=hedge")
            .Text;
        var all = new MapChecks(HandMadeExtract.Open(Encoding.UTF8.GetBytes(text), "street.osm"), HandMadeExtract.Cell.Centre, 500);
        // Without reeds the wetland would be bare and the next check would prove nothing about it.
        Assert.NotEmpty(all.Reeds);
        Assert.Empty(all.MisplacedTrees());
    }

    [Fact]
    public void Mapped_hedge_has_no_gaps()
    {
        var bushes = PlantsOn(new HandMadeExtract().Way(1, "-100,-40 100,60", "barrier=hedge")).Select(plant => plant.At).ToList();
        // The samples are about 11 m apart on a hedge of 224 m; both ends are left out.
        for (var share = 0.05f; share < 0.95f; share += 0.05f)
            Assert.Contains(bushes, bush => Vector2.Distance(bush, Vector2.Lerp(new(-100, -40), new(100, 60), share)) < 2);
    }

    [Theory]
    [InlineData("needleleaved", true, false)]
    [InlineData("broadleaved", false, true)]
    [InlineData("mixed", true, true)]
    public void Trees_of_a_wood_have_the_mapped_leaves(string leaves, bool hasConifers, bool hasBroadleafTrees)
    {
        var country = new Countryside(new HandMadeExtract().Way(1, WideArea, $"landuse=forest leaf_type={leaves}").Load(), []);
        // Outside, at the corners of the tile, there is unused ground.
        var trees = country.Trees.Where(tree => tree.At.Length() < 200).ToList();
        foreach (var (kind, grove, isExpected) in new[]
        {
            (TreeKind.Conifer, FixtureKind.ConiferGrove, hasConifers), (TreeKind.Broadleaf, FixtureKind.BroadleafGrove, hasBroadleafTrees),
        })
        {
            Assert.Equal(isExpected, country.Fixtures.Any(fixture => fixture.Kind == grove));
            // For an expected kind an empty list is checked instead, so single trees of it may be
            // missing; its presence is proved by the groves alone.
            Assert.Empty(isExpected ? [] : trees.Where(tree => tree.Kind == kind));
        }
    }

    /// <summary>
    /// Where only one kind is acceptable it is given twice. Ground tagged as both forest and scrub
    /// must still have a grove.
    /// </summary>
    [Theory]
    [InlineData("natural=wetland", FixtureKind.Reeds, FixtureKind.Reeds)]
    [InlineData("landuse=forest natural=scrub", FixtureKind.BroadleafGrove, FixtureKind.ConiferGrove)]
    [InlineData("natural=scrub", FixtureKind.Bush, FixtureKind.Bush)]
    [InlineData("landuse=farmland", FixtureKind.Bush, FixtureKind.Bush)]
    public void Plants_follow_from_the_use_of_the_ground(string tags, FixtureKind either, FixtureKind or) =>
        Assert.Contains(PlantsOn(new HandMadeExtract().Way(1, WideArea, tags)), plant => plant.Kind == either || plant.Kind == or);

    [Fact]
    public void Reeds_grow_only_at_green_shores()
    {
        const string lake = "-100,-100 100,-100 100,100 -100,100 -100,-100";
        var inMeadow = new HandMadeExtract().Way(1, lake, "natural=water").Way(2, WideArea, "landuse=meadow");
        // No ground is mapped around this lake; the missing meadow is the only difference between
        // the two extracts.
        var inTown = new HandMadeExtract().Way(1, lake, "natural=water");

        Assert.Contains(PlantsOn(inMeadow), plant => plant.Kind == FixtureKind.Reeds);
        Assert.DoesNotContain(PlantsOn(inTown), plant => plant.Kind == FixtureKind.Reeds);
    }

    [Fact]
    public void Strips_of_a_field_continue_in_the_next_tile()
    {
        var text = new HandMadeExtract().Way(1, WideArea, "landuse=farmland").Text;
        var map = HandMadeExtract.Open(Encoding.UTF8.GetBytes(text), "field.osm");
        var plane = new TangentPlane(HandMadeExtract.Cell.Centre);
        // Tiles without areas are dropped, since Areas[0] is read below.
        var tiles = S2CellId.Around(HandMadeExtract.Cell.Centre, MapTile.Level, 700).Select(cell => map.Load(cell).On(plane))
            .Where(tile => tile.Areas.Count > 0).ToList();

        // Asks every tile for the crop at the same 40 points, 15 m apart on a line to the north.
        // Subtracting the anchor turns a common point into the tile's own coordinates: for (0, 60)
        // a tile anchored at (500, 200) is asked about (-500, -140). If the tiles agree, Distinct
        // leaves one crop per point.
        var crops = Enumerable.Range(0, 40).Select(step => tiles
            .Select(tile => Crops.At(tile.Areas[0], new((float)-tile.Anchor.East, (float)(step * 15 - tile.Anchor.North)))).Distinct()).ToList();

        Assert.True(tiles.Count > 4);
        Assert.All(crops, crop => Assert.Single(crop));
        // Guards against a trivial agreement in which the whole field has one crop.
        Assert.True(crops.SelectMany(crop => crop).Distinct().Count() > 2);
    }

    private static IReadOnlyList<Fixture> PlantsOn(HandMadeExtract extract) => new Countryside(extract.Load(), []).Fixtures;
}
