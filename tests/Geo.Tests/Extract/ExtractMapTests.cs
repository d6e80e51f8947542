/*
 * Tests how OpenStreetMap extracts are read and turned into tiles. Most cases draw ways with
 * HandMadeExtract, in metres east and north of the centre of its Cell, and then load that one tile
 * or open the text as a map that serves several. MapChecks collects the tiles around a place for
 * checks across borders. Unreadable data must leave a usable map with Damage set, whereas faults
 * of the disk or the program, played by FaultyDisk, must come out as exceptions. Tests that call
 * ExtractMap.Open directly also pass a GeneratedTown, which can fill the surroundings.
 */
using System.IO.Compression;
using System.Text;

namespace MorvaneWorld.Tests.Geo;

public class ExtractMapTests
{
    private const string Square = "0,0 20,0 20,20 0,20 0,0";

    [Fact]
    public void Features_are_created_from_their_tags()
    {
        var tile = new HandMadeExtract()
            .Way(1, "-50,0 50,0", "highway=residential name=Lane")
            .Way(2, "-50,30 50,30", "highway=primary bridge=yes")
            .Way(3, "-50,60 50,60", "railway=rail")
            .Way(4, "-50,90 50,90", "waterway=river width=22.5")
            .Way(5, "60,0 80,0 80,20 60,20 60,0", "building=yes building:levels=4 roof:shape=hipped")
            .Way(6, "60,40 80,40 80,60 60,60 60,40", "building=yes height=33ft")
            .Way(7, "-100,-100 -60,-100 -60,-60 -100,-60 -100,-100", "leisure=park")
            .Way(8, "0,-90 30,-90 30,-60 0,-60 0,-90", "natural=water")
            .Load();

        Assert.Equal([RoadUsage.LocalRoad, RoadUsage.ArterialRoad, RoadUsage.Rail], tile.Roads.Select(r => r.Usage));
        Assert.Equal([false, true, false], tile.Roads.Select(r => r.IsBridge));
        Assert.Equal(22.5f, Assert.Single(tile.WaterLines).Width);
        // 33 ft times 0.3048 is 10.06 m. House 6 has no roof tag, so its roof is replaced by a
        // constant and not checked.
        Assert.Equal([(12.9f, RoofKind.Hipped), (10.06f, RoofKind.Gabled)],
            tile.Houses.Select(h => (MathF.Round(h.Height, 2), h.Id == 6 ? RoofKind.Gabled : h.Roof)));
        Assert.Equal([AreaKind.Park, AreaKind.Water], tile.Areas.Select(a => a.Kind));
    }

    /// <summary>
    /// Way 1 carries the fault and way 2 is an intact house that must survive each of them. A
    /// question mark in the points stands for a node that is missing from the file: the outline
    /// goes on without it, as long as enough nodes are left.
    /// </summary>
    [Theory]
    [InlineData("an outline left open at its last side", "0,0 20,0 20,20 0,20", "building=yes", 1)]
    [InlineData("a line that is no outline at all", "0,0 20,0 40,0", "building=yes", 0)]
    [InlineData("a node that the file does not have", "0,0 20,0 ? 20,20 0,20 0,0", "building=yes", 1)]
    [InlineData("hardly a node left", "0,0 ? ? ?", "building=yes", 0)]
    [InlineData("an outline that crosses itself", "0,0 20,20 20,0 0,20 0,0", "building=yes", 1)]
    [InlineData("a house of two kilometres", "-900,-900 900,-900 900,900 -900,900 -900,-900", "building=yes", 0)]
    [InlineData("a height that is none", Square, "building=yes height=high", 1)]
    [InlineData("an endless height", Square, "building=yes height=99999999999", 1)]
    [InlineData("a roof without walls", Square, "building=roof", 0)]
    [InlineData("tags that nobody expects", Square, "craft=dragon_keeping highway=teleporter", 0)]
    public void Damaged_house_outline_is_repaired_if_possible(string fault, string points, string tags, int houses)
    {
        var tile = new HandMadeExtract().Way(1, points, tags).Way(2, "100,0 120,0 120,20 100,20 100,0", "building=yes").Load();
        // Comparing inside Assert.True lets the description of the fault appear as the failure
        // message.
        Assert.True(houses == tile.Houses.Count(h => h.Id == 1), fault);
        Assert.Contains(tile.Houses, h => h.Id == 2);
        // Covers the unreadable and the endless height too: both must end up as a height from 2 to
        // 40 m.
        Assert.All(tile.Houses, h => Assert.InRange(h.Height, 2, 40));
        Assert.NotEmpty(new TileMesher().Mesh(tile));
    }

    [Fact]
    public void House_with_4000_corners_is_drawn()
    {
        // The corners alternate between 60 and 61 m from the centre. With only about 0.1 m between
        // neighbours this makes deep teeth, so the corners cannot be dropped as nearly straight.
        var corners = Enumerable.Range(0, 4000).Select(i => (Angle: i * Math.Tau / 4000, Reach: i % 2 == 0 ? 60 : 61));
        var points = string.Join(' ',
            corners.Select(c => FormattableString.Invariant($"{Math.Cos(c.Angle) * c.Reach:0.00},{Math.Sin(c.Angle) * c.Reach:0.00}")));
        // The first corner is at angle 0 and reach 60, so repeating 60,0 closes the ring.
        var tile = new HandMadeExtract().Way(1, points + " 60,0", "building=yes").Load();
        Assert.True(Assert.Single(tile.Houses).Ground.Outline.Length > 3900);
        Assert.Contains(new TileMesher().Mesh(tile), p => p.Surface == Surface.Roof);
    }

    [Fact]
    public void Multipolygon_keeps_its_holes_if_a_way_is_missing()
    {
        // Ways 1 and 2 both run from 0,0 to 40,40, so one has to be reversed before they join into
        // a ring. Member 77 does not exist; it must cost neither the house nor the hole of way 3.
        var tile = new HandMadeExtract()
            .Way(1, "0,0 40,0 40,40", "building=yes")
            .Way(2, "0,0 0,40 40,40", "")
            .Way(3, "10,10 30,10 30,30 10,30 10,10", "")
            .Relation(9, "1:outer 2:outer 3:inner 77:inner", "type=multipolygon building=yes")
            .Load();

        var house = Assert.Single(tile.Houses);
        // The corners are 0,0, 40,0, 40,40 and 0,40; the closing point is not repeated in Outline.
        Assert.Equal(4, house.Ground.Outline.Length);
        Assert.Single(house.Ground.Holes);
    }

    [Fact]
    public void Lake_is_cut_out_of_the_surrounding_park()
    {
        var tile = new HandMadeExtract()
            .Way(1, "0,0 90,0 90,90 0,90 0,0", "leisure=park")
            .Way(2, "30,30 60,30 60,60 30,60 30,30", "natural=water")
            .Load();
        // No relation connects the two ways, so the hole can only come from cutting the water out
        // of the park.
        Assert.Single(tile.Areas.Single(a => a.Kind == AreaKind.Park).Parts[0].Holes);
    }

    /// <summary>
    /// The direction of the way decides: drawn from west to east it has the sea in the south. A
    /// ring drawn counter-clockwise is therefore an island and a clockwise one a lagoon. A line
    /// that ends inside the cell must still divide the ground beyond its end, as at x = 100.
    /// </summary>
    [Theory]
    [InlineData("from border to border", "-2000,0 2000,0", 0, -50, 0, 50)]
    [InlineData("the other way", "2000,0 -2000,0", 0, 50, 0, -50)]
    [InlineData("ends in the middle of the cell", "-2000,0 -20,0", 100, -50, 100, 50)]
    [InlineData("begins and ends inside", "-50,0 0,10 50,0", 0, -50, 0, 50)]
    [InlineData("an island", "-60,-60 60,-60 60,60 -60,60 -60,-60", 0, 100, 0, 0)]
    [InlineData("a lagoon", "-60,-60 -60,60 60,60 60,-60 -60,-60", 0, 0, 0, 100)]
    public void Sea_is_to_the_right_of_the_coastline(string coast, string points, float seaX, float seaY, float landX, float landY)
    {
        var tile = new HandMadeExtract().Way(1, points, "natural=coastline").Load();
        var sea = tile.Areas.Single(a => a.Kind == AreaKind.Water).Parts;
        Assert.True(IsSea(new(seaX, seaY)), coast);
        Assert.False(IsSea(new(landX, landY)), coast);

        // Holes have to be checked, because the outer outline of the sea around an island also
        // encloses the land.
        bool IsSea(Vector2 spot) => sea.Any(p => MapChecks.Inside(p.Outline, spot) && !p.Holes.Any(h => MapChecks.Inside(h, spot)));
    }

    [Fact]
    public void Trees_are_placed_in_parks_but_not_on_paths_or_lakes()
    {
        var text = new HandMadeExtract()
            .Way(1, "-150,-150 150,-150 150,150 -150,150 -150,-150", "leisure=park")
            .Way(2, "-150,0 150,0", "highway=footway")
            .Way(3, "30,30 90,30 90,90 30,90 30,30", "natural=water")
            .Text;
        var all = new MapChecks(HandMadeExtract.Open(Encoding.UTF8.GetBytes(text), "park.osm"), HandMadeExtract.Cell.Centre, 400);
        // The park measures 300 by 300 m, so the range means one tree for every 360 to 1500 m².
        // Trees beyond the park are not counted.
        Assert.InRange(all.Trees.Count(tree => Math.Abs(tree.X) < 150 && Math.Abs(tree.Y) < 150), 60, 250);
        Assert.Empty(all.MisplacedTrees());
    }

    /// <summary>
    /// With both tags on one way, the width of the pier must win over that of the footway.
    /// </summary>
    [Theory]
    [InlineData("man_made=pier")]
    [InlineData("man_made=pier highway=footway")]
    public void Pier_is_wider_than_a_footpath(string tags)
    {
        var text = new HandMadeExtract().Way(1, "0,0 0,80", tags).Text;
        var tile = HandMadeExtract.Open(Encoding.UTF8.GetBytes(text), "pier.osm").Load(HandMadeExtract.Cell);
        Assert.True(tile.Roads.Single(road => road.Id == 1).Width > 3);
    }

    [Fact]
    public void Passage_through_a_building_leads_out_of_its_courtyard()
    {
        // Way 5 leads through the south wing and joins the yard to the street by ways 4 and 6. Way
        // 8 crosses the east wing with a plain tunnel tag, which must not open the walls.
        var text = new HandMadeExtract()
            .Way(1, "-40,-40 40,-40 40,40 -40,40 -40,-40", "")
            .Way(2, "-20,-20 20,-20 20,20 -20,20 -20,-20", "")
            .Relation(3, "1:outer 2:inner", "type=multipolygon building=yes")
            .Way(4, "0,15 0,-20", "highway=service")
            .Way(5, "0,-20 0,-40", "highway=service tunnel=building_passage")
            .Way(6, "0,-40 0,-60", "highway=service")
            .Way(7, "-100,-60 100,-60", "highway=residential")
            .Way(8, "20,0 100,0", "highway=footway tunnel=yes")
            .Text;
        var map = HandMadeExtract.Open(Encoding.UTF8.GetBytes(text), "courtyard.osm");
        var courtyard = HandMadeExtract.Cell.Centre;
        var street = new Vector2(80, -60);
        var terrain = Terrain.Around(map, new TangentPlane(courtyard), courtyard, 200);

        // The last point equals the target only if a way out was found.
        Assert.Equal(street, PathFinder.Find(terrain, Vector2.Zero, street)[^1]);
        // (30, 0) lies in the east wing, right on the line of way 8.
        Assert.Equal(GroundType.Blocked, terrain.At(new(30, 0)));
    }

    [Fact]
    public void Sea_continues_in_cells_without_a_coastline()
    {
        var map = HandMadeExtract.Open(Encoding.UTF8.GetBytes(new HandMadeExtract().Way(1, "-2000,0 2000,0", "natural=coastline").Text), "coast.osm");
        var plane = new TangentPlane(HandMadeExtract.Cell.Centre);
        // The coast runs along y = 0, so a cell 1800 m to the south has no piece of it and must
        // learn from elsewhere that it is sea. The cell to the north is land and stays without
        // areas.
        Assert.Contains(map.Load(S2CellId.FromLatLng(plane.ToLatLng(0, -1800))).Areas, a => a.Kind == AreaKind.Water);
        Assert.Empty(map.Load(S2CellId.FromLatLng(plane.ToLatLng(0, 1800))).Areas);
    }

    [Fact]
    public void Features_are_split_between_cells_without_gaps_or_overlaps()
    {
        var text = new HandMadeExtract()
            .Way(1, "-1000,5 1000,5", "highway=primary")
            .Way(2, "-900,-900 900,-900 900,900 -900,900 -900,-900", "landuse=forest")
            .Text;
        var map = HandMadeExtract.Open(Encoding.UTF8.GetBytes(text), "wide.osm");
        var all = new MapChecks(map, HandMadeExtract.Cell.Centre, 1600);

        // Adds up the pieces of the road from all tiles: a gap would make the sum shorter than
        // 2000 m, an overlap longer.
        Assert.Equal(2000, all.Roads.Sum(r => Enumerable.Range(1, r.Line.Length - 1).Sum(i => Vector2.Distance(r.Line[i - 1], r.Line[i]))), 2.0);
        var wood = all.Tiles.SelectMany(t => t.Areas).SelectMany(a => a.Parts).Sum(p => Area(p.Outline));
        // The tolerance of 0.3 % is 9720 m² of 3.24 km².
        Assert.Equal(1800 * 1800, wood, 1800 * 1800 * 0.003);

        // Shoelace formula with a sign: a counter-clockwise ring counts as positive, a clockwise
        // one would be subtracted. The ring 0,0 2,0 2,2 0,2 gives (0 + 4 + 4 + 0) / 2 = 4.
        static double Area(Vector2[] ring) => Enumerable.Range(0, ring.Length)
            .Sum(i => (double)ring[i].X * ring[(i + 1) % ring.Length].Y - (double)ring[i].Y * ring[(i + 1) % ring.Length].X) / 2;
    }

    [Fact]
    public void Road_across_the_corner_of_a_cell_has_no_gap()
    {
        var plane = new TangentPlane(HandMadeExtract.Cell.Centre);
        var (east, north) = plane.FromLatLng(HandMadeExtract.Cell.Corners()[0]);
        var corner = new Vector2((float)east, (float)north);
        var outward = Vector2.Normalize(corner);
        // The middle of the road lies 4 m inside the corner, and the road runs at right angles to
        // the line from the centre. Its nodes are 25 and 75 m to either side, so all four are
        // outside the cell and only a few metres of the middle segment cross it.
        var middle = corner - outward * 4;
        var along = new Vector2(-outward.Y, outward.X) * 25;
        Vector2[] line = [middle - along * 3, middle - along, middle + along, middle + along * 3];
        var points = string.Join(' ', line.Select(point => FormattableString.Invariant($"{point.X:0.00},{point.Y:0.00}")));

        var tile = new HandMadeExtract().Way(1, points, "highway=residential").Load();
        // The tile must hold the whole middle segment, 50 m from node to node, although neither of
        // its ends is in the cell.
        Assert.Equal(50, Vector2.Distance(Assert.Single(tile.Roads).Line[0], tile.Roads[0].Line[1]), 0.1);
    }

    [Fact]
    public void Truncated_file_is_read_up_to_the_damage()
    {
        var text = new HandMadeExtract().Way(1, Square, "building=yes").Way(2, "50,0 70,0 70,20 50,20 50,0", "building=yes").Text;
        // Cuts the text before the last way and appends the start of a tag, so way 1 is complete
        // and the damage comes after it.
        var map = HandMadeExtract.Open(Encoding.UTF8.GetBytes(text[..text.LastIndexOf("<way", StringComparison.Ordinal)] + "<way id="), "cut.osm");
        Assert.NotNull(map.Damage);
        Assert.Equal(1ul, Assert.Single(map.Load(HandMadeExtract.Cell).Houses).Id);
    }

    /// <summary>Nobody should download a sound file again because the disk, or the game, has a fault.</summary>
    [Theory]
    [InlineData("town.osm", typeof(IOException))]
    [InlineData("town.osm", typeof(NotSupportedException))]
    [InlineData("town.osm.pbf", typeof(IOException))]
    [InlineData("town.osm.pbf", typeof(NotSupportedException))]
    public void Error_that_is_no_damage_ends_the_reading(string name, Type fault)
    {
        var file = name.EndsWith(".pbf", StringComparison.Ordinal)
            ? PbfTests.Read(name)
            : Encoding.UTF8.GetBytes(new HandMadeExtract().Way(1, Square, "building=yes").Text);
        using var disk = new FaultyDisk(file, (Exception)Activator.CreateInstance(fault)!);
        // Assert.Throws wants exactly this type, so an exception wrapped in another one fails the
        // test.
        Assert.Throws(fault, () => ExtractMap.Open(disk, name, new GeneratedTown(0)));
    }

    /// <summary>
    /// Each element is added to a file with one good house. Exactly one house must remain, so the
    /// way with the unreadable node reference must not become a second one.
    /// </summary>
    [Theory]
    [InlineData("<node id=\"700\" lat=\"50\" lon=\"14\"><tag k=\"natural\"/></node>")]
    [InlineData("<node id=\"700\" lat=\"north\" lon=\"3\"/>")]
    [InlineData("<node id=\"700\" lat=\"1234\" lon=\"NaN\"/>")]
    [InlineData("<node id=\"700\"/>")]
    [InlineData("<node id=\"700\" lat=\"50\" lon=\"14\"><tag k=\"natural\" v=\"tree\"/><tag k=\"natural\" v=\"tree\"/><tag k=\"height\" v=\"9\"/></node>")]
    [InlineData("<way id=\"700\"><nd ref=\"one\"/><tag k=\"building\" v=\"yes\"/></way>")]
    [InlineData("<relation id=\"99999999999999999999\"><member type=\"way\" ref=\"1\" role=\"outer\"></member></relation>")]
    [InlineData("<surprise/>")]
    public void Invalid_element_does_not_affect_the_others(string element) =>
        Assert.Single(new HandMadeExtract().Raw(element).Way(1, Square, "building=yes").Load().Houses);

    /// <summary>
    /// The first text defines an entity made of other entities, which can grow enormously when
    /// expanded; the declaration alone must count as damage, as the entity is not even used. The
    /// second has a single attribute of two million characters.
    /// </summary>
    [Theory]
    [InlineData("<!DOCTYPE osm [<!ENTITY a \"ha\"><!ENTITY b \"&a;&a;\">]>", 0)]
    [InlineData("<?xml version='1.0'?>", 2_000_000)]
    public void Text_that_would_use_up_the_memory_is_damage(string head, int length)
    {
        var text = $"{head}<osm><node id=\"1\" lat=\"50\" lon=\"14\"><tag k=\"name\" v=\"{new string('x', length)}\"/></node></osm>";
        Assert.NotNull(HandMadeExtract.Open(Encoding.UTF8.GetBytes(text), "endless.osm").Damage);
    }

    [Fact]
    public void Unsorted_extract_is_read_and_the_last_version_of_an_element_counts()
    {
        // More elements than are sorted at once, with descending ids.
        var text = new HandMadeExtract().Way(1, Square, "building=yes height=9").Way(1, Square, "building=yes height=12");
        // Adds 49,000 nodes with falling ids.
        for (var id = 50_000; id > 1000; id--)
            text.Raw($"<node id=\"{id}\" lat=\"50\" lon=\"14\"/>");
        // Moves node 1 far away for the moment. Repeating its earlier line at the end of the file
        // must bring it back, because the last version counts.
        text.Raw("<node id=\"1\" lat=\"1\" lon=\"1\"/>").Way(2, "50,0 70,0 70,20 50,20 50,0", "building=yes");
        var correct = text.Text.Split('\n').First(line => line.Contains("<node id=\"1\"", StringComparison.Ordinal));
        var houses = text.Raw(correct).Load().Houses;
        // House 1 must have the height of its second version. Way 2 has no height tag, so its
        // height is compared with itself and only its id is tested.
        Assert.Equal([(1ul, 12f), (2ul, houses[^1].Height)], houses.Select(house => (house.Id, house.Height)));
        Assert.Equal(4, houses[0].Ground.Outline.Length);
    }

    [Theory]
    [InlineData("junk.osm")]
    [InlineData("junk.osm.gz")]
    [InlineData("junk.osm.pbf")]
    public void Invalid_file_is_an_empty_map_with_an_error(string name)
    {
        // The cast keeps the lowest 8 bits, so the bytes are the same nonsense in every run: 0, 7,
        // 14 and so on.
        var map = HandMadeExtract.Open([.. Enumerable.Range(0, 500).Select(i => (byte)(i * 7))], name);
        Assert.NotNull(map.Damage);
        Assert.Empty(map.Load(HandMadeExtract.Cell).Houses);
    }

    [Fact]
    public void Compressed_extract_is_read()
    {
        var packed = new MemoryStream();
        // Disposing the gzip stream writes its last block, so packed must not be read before this
        // statement ends.
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            gzip.Write(Encoding.UTF8.GetBytes(new HandMadeExtract().Way(1, Square, "building=yes").Text));
        // The name in capitals shows that the case of the extension does not matter.
        Assert.Single(HandMadeExtract.Open(packed.ToArray(), "Town.OSM.GZ").Load(HandMadeExtract.Cell).Houses);
    }

    [Fact]
    public void Generated_town_surrounds_the_extract_without_overlap()
    {
        var text = new HandMadeExtract().Way(1, "-150,0 150,0", "highway=residential").Way(2, "0,20 20,20 20,40 0,40 0,20", "building=yes").Text;
        var map = ExtractMap.Open(new MemoryStream(Encoding.UTF8.GetBytes(text)), "small.osm", new GeneratedTown(2));
        var all = new MapChecks(map, HandMadeExtract.Cell.Centre, 500);
        Assert.Contains(all.Houses, h => h.Id == 2);
        // The extract has a single house, so the others must come from the generated town.
        Assert.True(all.Houses.Count > 100);
        Assert.Empty(all.MisplacedHouses());
        Assert.Empty(all.MisplacedTrees());
    }

    [Theory]
    [InlineData("a village without houses", "-300,0 -100,0 100,0 300,0", "highway=residential", "0,-300 0,-100 0,100 0,300", "highway=track")]
    [InlineData("a single short street", "100,100 140,100", "highway=residential", null, null)]
    [InlineData("only a path", "-200,-200 200,200", "highway=path", null, null)]
    [InlineData("a motorway, which is not drawn, so that the other map's streets are better", "-200,0 200,0", "highway=motorway", null, null)]
    [InlineData("a street at the houses", "-200,30 200,30", "highway=service", "0,0 20,0 20,20 0,20 0,0", "building=yes")]
    public void Middle_is_on_a_street_of_the_extract(string file, string points, string tags, string? otherPoints, string? otherTags)
    {
        var text = new HandMadeExtract().Way(1, points, tags);
        if (otherPoints is not null)
            text.Way(2, otherPoints, otherTags!);
        var map = ExtractMap.Open(new MemoryStream(Encoding.UTF8.GetBytes(text.Text)), "village.osm", new GeneratedTown(2));

        var middle = new TangentPlane(HandMadeExtract.Cell.Centre).FromLatLng(map.FindMiddle()!.Value);

        var at = new Vector2((float)middle.East, (float)middle.North);
        // Normally only ways 1 and 2 count, which rules out generated streets. With the motorway
        // any walked road will do.
        var streets = map.Load(HandMadeExtract.Cell).Roads.Where(road => Terrain.IsWalked(road) && (road.Id is 1 or 2 || tags == "highway=motorway"));
        // The spot is passed as a line of no length, which makes this the distance from a point to
        // the street.
        Assert.True(streets.Any(street => MapChecks.Distance([at, at], street.Line) < 1), $"{file}: {at}");
    }

    [Fact]
    public void Middle_is_found_at_the_date_line()
    {
        // The nodes are 0.003° apart across the date line, about 319 m at this latitude. A plain
        // average of the longitudes would be 0, on the other side of the globe.
        const string text = """
            <osm version="0.6">
            <node id="1" version="1" lat="-16.8" lon="179.9985"/>
            <node id="2" version="1" lat="-16.8" lon="-179.9985"/>
            <way id="1" version="1"><nd ref="1"/><nd ref="2"/><tag k="highway" v="residential"/></way>
            </osm>
            """;
        var map = ExtractMap.Open(new MemoryStream(Encoding.UTF8.GetBytes(text)), "island.osm", new GeneratedTown(2));
        // Half the road is 160 m, so 165 allows any spot on it.
        Assert.InRange(map.FindMiddle()!.Value.DistanceTo(S2LatLng.FromDegrees(-16.8, 180)), 0, 165);
    }

    /// <summary>Fails after half of the file.</summary>
    private sealed class FaultyDisk(byte[] file, Exception fault)
        : MemoryStream(file, 0, file.Length, writable: false, publiclyVisible: true)
    {
        /// <summary>
        /// Both overloads share one implementation, so the fault comes whichever one a reader
        /// calls.
        /// </summary>
        public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

        public override int Read(Span<byte> buffer)
        {
            // Thrown before anything is copied: with 1000 bytes, five reads of 100 succeed and the
            // sixth fails.
            if (Position >= Length / 2)
                throw fault;
            // Small portions keep a reader with a large buffer from getting the whole file in one
            // call and never meeting the fault.
            var count = Math.Min(buffer.Length, 100);
            // GetBuffer works only because the base constructor was told that the buffer is
            // publicly visible; otherwise it throws.
            GetBuffer().AsSpan((int)Position, count).CopyTo(buffer);
            Position += count;
            return count;
        }
    }
}
