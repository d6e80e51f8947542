/*
 * Tests the conversion between coordinates on the globe and metres east and north of an origin. A
 * round trip shows that both directions agree and keep distances, but it would also pass with
 * swapped axes, so a separate test pins east and north to known lengths.
 */
namespace MorvaneWorld.Tests.Geo;

public class TangentPlaneTests
{
    /// <summary>
    /// The poles and the date line are included because longitude loses its meaning or jumps there.
    /// </summary>
    [Theory]
    [InlineData(52.2297, 21.0122)]
    [InlineData(90, 0)]
    [InlineData(-90, 135)]
    [InlineData(-17.5, 179.9999)]
    [InlineData(0, -180)]
    public void Tangent_plane_preserves_nearby_positions_and_distances(double lat, double lng)
    {
        var origin = S2LatLng.FromDegrees(lat, lng);
        var plane = new TangentPlane(origin);
        Assert.Equal((0, 0), plane.FromLatLng(origin), (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 1e-6);

        foreach (var (east, north) in new[] { (100.0, 0.0), (0, -2500), (-70_000, 70_000), (0.25, 0.5) })
        {
            var place = plane.ToLatLng(east, north);
            Assert.True(place.IsValid);
            Assert.Equal(Math.Sqrt(east * east + north * north), origin.DistanceTo(place), 1e-3);
            var back = plane.FromLatLng(place);
            Assert.Equal(east, back.East, 1e-3);
            Assert.Equal(north, back.North, 1e-3);
        }
    }

    [Fact]
    public void East_and_north_match_the_compass()
    {
        var plane = new TangentPlane(S2LatLng.FromDegrees(48, 11));
        var (east, north) = plane.FromLatLng(S2LatLng.FromDegrees(48, 11.01));
        // A hundredth of a degree is 1111.95 m along a meridian; along latitude 48 it shrinks by
        // cos 48° to about 744 m.
        Assert.InRange(east, 743, 745);
        Assert.InRange(north, -0.2, 0.2);
        Assert.Equal(1111.95, plane.FromLatLng(S2LatLng.FromDegrees(48.01, 11)).North, 0.1);
    }

    [Theory]
    [InlineData(double.NaN, 0)]
    [InlineData(0, double.PositiveInfinity)]
    [InlineData(90.1, 0)]
    [InlineData(0, -180.5)]
    public void Coordinates_out_of_range_are_invalid(double lat, double lng) =>
        Assert.False(S2LatLng.FromDegrees(lat, lng).IsValid);
}
