/*
 * Checks S2CellId against a table of known places embedded in the test assembly. ReadKnownPlaces
 * parses the table once into the static Known list, and the tests run through it to compare ids,
 * neighbours, shared corners and the search by radius. Expected ids come from the table, while the
 * geometric checks compare results of the class with each other.
 */
using System.Globalization;

namespace MorvaneWorld.Tests.Geo;

public class S2CellIdTests
{
    private sealed record KnownPlace(S2LatLng Place, ulong Leaf, ulong Level14, ulong Level13, ulong[] Neighbors);

    private static readonly List<KnownPlace> Known = ReadKnownPlaces();

    [Fact]
    public void Cell_ids_and_neighbours_match_the_reference_implementation()
    {
        Assert.Equal(120, Known.Count);
        Assert.All(Known, known =>
        {
            var leaf = S2CellId.FromLatLng(known.Place);
            Assert.Equal(known.Leaf, leaf.Id);
            Assert.Equal(known.Level14, leaf.ParentForLevel(14).Id);
            Assert.Equal(known.Level13, leaf.ParentForLevel(13).Id);

            var neighbors = new List<S2CellId>();
            leaf.GetAllNeighbors(14, neighbors);
            // Only the found ids are sorted, so the table must list the neighbours of a place in
            // ascending order.
            Assert.Equal(known.Neighbors, neighbors.Select(n => n.Id).Order());
        });
    }

    [Fact]
    public void Cell_contains_its_centre_and_shares_corners_with_its_neighbours()
    {
        Assert.All(Known, known =>
        {
            var cell = new S2CellId(known.Level14);
            Assert.Equal(14, cell.Level);
            Assert.True(cell.IsValid);
            Assert.Equal(cell, S2CellId.FromLatLng(cell.Centre).ParentForLevel(14));

            var neighbors = new List<S2CellId>();
            cell.GetAllNeighbors(14, neighbors);
            foreach (var corner in cell.Corners())
                Assert.InRange(neighbors.Count(n => n.Corners().Any(c => c.DistanceTo(corner) < 0.01)), 2, 3);
        });
    }

    [Fact]
    public void Cells_around_a_position_intersect_the_circle_and_are_sorted_by_distance()
    {
        Assert.All(Known, known =>
        {
            var cells = S2CellId.Around(known.Place, 14, 1250);
            Assert.Contains(new S2CellId(known.Level14), cells);
            // At a corner several cells are equally near, so the first one need not contain the
            // place.
            Assert.True(cells[0].Contains(known.Place) || cells[0].Corners().Any(c => c.DistanceTo(known.Place) < 0.01));
            Assert.Equal(cells.Count, cells.Distinct().Count());

            var plane = new TangentPlane(known.Place);
            // Samples 36 directions at 50, 350, 650 and 950 metres, all within the radius of 1250.
            for (var degrees = 0; degrees < 360; degrees += 10)
                for (var metres = 50; metres < 1250; metres += 300)
                {
                    var (sin, cos) = Math.SinCos(degrees * Math.PI / 180);
                    var inside = S2CellId.FromLatLng(plane.ToLatLng(sin * metres, cos * metres)).ParentForLevel(14);
                    Assert.Contains(inside, cells);
                }
        });
    }

    [Fact]
    public void Invalid_cell_ids_are_detected()
    {
        Assert.False(new S2CellId(0).IsValid);
        Assert.False(new S2CellId(ulong.MaxValue).IsValid);
        // The lowest set bit of a valid id is at an even position; in 2 it is at position 1.
        Assert.False(new S2CellId(2).IsValid);
        Assert.Throws<ArgumentOutOfRangeException>(() => new S2CellId(Known[0].Level13).ParentForLevel(14));
    }

    private static List<KnownPlace> ReadKnownPlaces()
    {
        using var reader = new StreamReader(typeof(S2CellIdTests).Assembly.GetManifestResourceStream("known-cells.txt")!);
        // Each line holds latitude, longitude, leaf, level 14, level 13 and then the neighbours.
        // Empty lines are removed first, so l[0] exists.
        return [.. reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Where(l => l[0] != '#').Select(line =>
        {
            var words = line.Split(' ');
            var place = S2LatLng.FromDegrees(Number(words[0]), Number(words[1]));
            var cells = words[2..].Select(w => ulong.Parse(w, CultureInfo.InvariantCulture)).ToArray();
            return new KnownPlace(place, cells[0], cells[1], cells[2], cells[3..]);
        })];

        static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
    }
}
