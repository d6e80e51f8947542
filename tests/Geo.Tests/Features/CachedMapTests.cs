/*
 * Checks that CachedMap returns the right tiles while more cells are in use than fit into it, both
 * under many threads and when others are evicted during a slow load.
 */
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

    [Fact]
    public async Task Tile_is_kept_when_others_are_evicted_while_it_loads()
    {
        var middle = S2LatLng.FromDegrees(48.2, 16.37);
        var cells = S2CellId.Around(middle, MapTile.Level, 6000).Take(10).ToArray();
        // The first eight cells fill the cache, the next one blocks in the source, and the last
        // one forces an eviction.
        using var source = new SlowMap(cells[8]);
        var map = new CachedMap(source, capacity: 8);
        foreach (var cell in cells[..8])
            map.Load(cell);

        var loading = Task.Run(() => map.Load(cells[8]), TestContext.Current.CancellationToken);
        // Without this wait the last cell could be loaded before the slow one has begun.
        TestWait.Until(() => source.Loads == 1);
        map.Load(cells[9]);
        source.Release.Set();
        // The same object shows that the tile came from the cache.
        Assert.Same(await loading, map.Load(cells[8]));
    }

    private sealed class SlowMap(S2CellId slow) : IMapSource, IDisposable
    {
        public readonly ManualResetEventSlim Release = new();
        public volatile int Loads;

        public MapTile Load(S2CellId cell)
        {
            if (cell == slow)
            {
                Interlocked.Increment(ref Loads);
                // The limit ends the wait even if a failing test never sets the event.
                Release.Wait(TestWait.Limit);
            }

            return MapTile.Empty(cell);
        }

        public void Dispose() => Release.Dispose();
    }
}
