/*
 * Runs Triangulation.Triangulate on polygons written as text and judges the result by geometry,
 * not by a fixed list of triangles. The method fills the list with three corner numbers per
 * triangle, counted through the outline first and then through the holes in their order. Valid
 * shapes must be covered exactly, broken outlines may give few triangles but no exception and no
 * number out of range, and a large wavy outline must lose hardly any triangle.
 */
using System.Globalization;

namespace MorvaneWorld.Tests.Geo;

public class TriangulationTests
{
    [Theory]
    [InlineData("square", "0,0 10,0 10,10 0,10", "", 100)]
    [InlineData("clockwise", "0,10 10,10 10,0 0,0", "", 100)]
    [InlineData("L shape", "0,0 10,0 10,4 4,4 4,10 0,10", "", 64)]
    [InlineData("corners on a straight side", "0,0 5,0 10,0 10,10 5,10 0,10 0,5", "", 100)]
    [InlineData("comb", "0,0 9,0 9,9 8,9 8,1 5,1 5,9 4,9 4,1 1,1 1,9 0,9", "", 33)]
    [InlineData("courtyard", "0,0 10,0 10,10 0,10", "3,3 3,7 7,7 7,3", 84)]
    [InlineData("courtyard the wrong way round", "0,0 10,0 10,10 0,10", "3,3 7,3 7,7 3,7", 84)]
    [InlineData("two yards in a row", "0,0 12,0 12,6 0,6", "2,2 2,4 4,4 4,2|7,2 7,4 9,4 9,2", 64)]
    [InlineData("two yards, one behind a bay", "0,0 12,0 12,10 8,10 8,5 7,5 7,10 0,10", "1,1 1,3 3,3 3,1|2,5 2,8 5,8 5,5", 102)]
    public void Triangles_cover_the_polygon_but_not_its_holes(string shape, string outline, string holes, float area)
    {
        // Without RemoveEmptyEntries, a row with no holes would pass an empty text to Points, and
        // int.Parse would throw.
        var polygon = new Polygon(Points(outline), [.. holes.Split('|', StringSplitOptions.RemoveEmptyEntries).Select(Points)]);
        // The order must match the numbering of the triangles: with a square outline, the first
        // corner of the first hole is number 4.
        var points = polygon.Outline.Concat(polygon.Holes.SelectMany(h => h)).ToArray();
        var triangles = new List<int>();
        Triangulation.Triangulate(polygon, triangles);

        var sum = 0f;
        for (var i = 0; i < triangles.Count; i += 3)
        {
            var a = points[triangles[i]];
            var b = points[triangles[i + 1]];
            var c = points[triangles[i + 2]];
            // Half the cross product is positive only for counter-clockwise corners, so even a
            // clockwise outline must give counter-clockwise triangles. For 0,0 10,0 10,10 it is
            // (10 * 10 - 0 * 10) / 2 = 50, half of the square.
            var part = ((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X)) / 2;
            Assert.True(part > 0, shape);
            Assert.DoesNotContain(polygon.Holes, hole => MapChecks.Inside(hole, (a + b + c) / 3));
            sum += part;
        }

        Assert.Equal(area, sum, 0.001f);
    }

    [Theory]
    [InlineData("0,0 10,10 10,0 0,10")]
    [InlineData("0,0 0,0 0,0 0,0")]
    [InlineData("0,0 10,0 5,0 7,0")]
    [InlineData("0,0 10,0")]
    [InlineData("0,0 10,0 10,10 0,10 0,0 10,0 10,10 0,10")]
    [InlineData("0,0 10,5 0,5 10,0 5,10 5,-5")]
    public void Invalid_outlines_are_triangulated_without_an_error(string outline)
    {
        var points = Points(outline);
        var triangles = new List<int>();
        Triangulation.Triangulate(new(points), triangles);
        Assert.All(triangles, i => Assert.InRange(i, 0, points.Length - 1));
        // A simple outline of n corners gives n - 2 triangles. The looser limit of n still catches
        // a loop that keeps adding them.
        Assert.True(triangles.Count / 3 <= points.Length);
    }

    [Fact]
    public void Outline_with_thousands_of_corners_is_triangulated_quickly()
    {
        // The radius swings between 94 and 106 about every seven corners, which makes many inward
        // corners.
        var outline = Enumerable.Range(0, 4000).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 4000);
            return new Vector2(cos, sin) * (100 + 6 * MathF.Sin(i * 0.9f));
        }).ToArray();
        var triangles = new List<int>();
        Triangulation.Triangulate(new(outline), triangles);
        // 4000 corners give at most 3998 triangles, and up to 98 may be missing.
        Assert.InRange(triangles.Count / 3, 3900, 3998);
    }

    private static Vector2[] Points(string text) => [.. text.Split(' ').Select(p => p.Split(',')).Select(p => new Vector2(Number(p[0]), Number(p[1])))];

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
