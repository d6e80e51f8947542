namespace MorvaneWorld.Tests.Geo;

public class CachedMapTests
{
    [Fact]
    public void Tiles_are_loaded_by_many_threads_while_others_are_evicted()
    {
        var middle = S2LatLng.FromDegrees(48.2, 16.37);
        var cells = S2CellId.Around(middle, MapTile.Level, 6000).ToList();
        var map = new CachedMap(new DrawnMap(middle), capacity: 8);

        Parallel.For(0, 200_000, i => Assert.Equal(cells[i % cells.Count], map.Load(cells[i % cells.Count]).Cell));
    }
}
