/*
 * Walks experience along a path whose levels 0, 1 and 2 need 10, 20 and 30, and checks level,
 * remainder and both ends.
 */
namespace MorvaneWorld.Tests.Protocol;

public class ExperiencePathTests
{
    private readonly ExperiencePath path = new([10, 20, 30]);

    /// <summary>
    /// From level 1, a gain of 49 pays 20 and leaves 29, one short of level 3. Past the last level
    /// experience only accumulates, and it stops at int.MaxValue instead of overflowing.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 9, 0, 9)]
    [InlineData(0, 0, 10, 1, 0)]
    [InlineData(0, 5, 30, 2, 5)]
    [InlineData(1, 0, 49, 2, 29)]
    [InlineData(2, 29, 1, 3, 0)]
    [InlineData(3, 0, 500, 3, 500)]
    [InlineData(3, int.MaxValue, 5, 3, int.MaxValue)]
    public void Gained_experience_is_added_across_levels(int level, int experience, int gained, int thenLevel, int thenExperience)
    {
        Assert.Equal(new LevelProgress(thenLevel, thenExperience), path.Walk(new LevelProgress(level, experience), gained));
    }

    [Theory]
    [InlineData(-1, 10)]
    [InlineData(2, 20)]
    [InlineData(9, 30)]
    public void Levels_outside_the_path_require_as_much_as_its_ends(int level, int need) => Assert.Equal(need, path.Need(level));
}
