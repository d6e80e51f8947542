/*
 * Checks how a spawn area is divided into cells and where free positions are found in it. Init has
 * to come first, as it sets the centre, the size and the grid that the later calls work on.
 */
using MorvaneWorld.Poi;

namespace MorvaneWorld.Tests.Poi;

public sealed class SpawnPositionLocatorTests
{
    private readonly SpawnPositionLocator locator = new(new Chance(seed: 3));

    /// <summary>
    /// 100 / 1 would give 100 cells and is cut to 32, each 3.125 wide; a wanted size of 0 ends at
    /// the same limit.
    /// </summary>
    [Theory]
    [InlineData(5, 14, 1, 5)]
    [InlineData(100, 1, 32, 3.125f)]
    [InlineData(126, 14, 9, 14)]
    [InlineData(100, 0, 32, 3.125f)]
    public void Grid_has_1_to_32_cells_per_side(float worldSize, float wantedCellSize, int cells, float cellSize)
    {
        locator.Init(Vector3.Zero, worldSize, wantedCellSize);

        Assert.Equal((cells, cellSize), (locator.GridSize, locator.CellSize));
    }

    [Fact]
    public void Positions_are_inside_the_circle_and_keep_their_distance()
    {
        var center = new Vector3(500, 0, -300);
        List<Vector3> taken = [center];
        locator.Init(center, 126, 14);

        for (var i = 0; i < 6; i++)
        {
            // The last pick is registered before the next search, so that each search has one more
            // place to avoid.
            locator.AddEntity(new SpawnLocatorEntity(7, taken[^1]));
            var pick = locator.FindBestPosition();
            Assert.InRange(Vector3.Distance(pick, center), 0, 63 - 7);
            Assert.All(taken, other => Assert.True(Vector3.Distance(other, pick) >= 21));
            taken.Add(pick);
        }
    }
}
