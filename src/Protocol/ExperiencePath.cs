using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Protocol;

/// <summary>Where a player stands: the level, and the experience gathered inside it.</summary>
public readonly record struct LevelProgress(int Level, int Experience);

/// <summary>
/// The way from experience to level. The server counts with it what a player has reached, the game what it shows,
/// and so they never disagree.
/// </summary>
/// <param name="needs">What each level takes from the one before, beginning with level 1.</param>
public sealed class ExperiencePath(IEnumerable<int> needs)
{
    private readonly int[] needs = [.. needs];

    /// <summary>The highest level.</summary>
    public int Cap => needs.Length;

    /// <summary>The experience that leads to a level from the one before. Below and above the path its ends count.</summary>
    public int Need(int level) => Cap == 0 ? 1 : needs[Math.Clamp(level, 1, Cap) - 1];

    /// <summary>Walks on with newly gained experience. At the cap it goes on gathering.</summary>
    public LevelProgress Walk(LevelProgress from, int gained)
    {
        var (level, experience) = from;
        experience = (int)Math.Min((long)experience + gained, int.MaxValue);
        while (level < Cap && experience >= Need(level + 1))
        {
            level++;
            experience -= Need(level);
        }

        return new LevelProgress(level, experience);
    }

    /// <summary>The path as the static data has it: the experience steps of pass 1.</summary>
    public static ExperiencePath Of(Container data)
    {
        const int levels = 1, experience = 2;
        return new ExperiencePath(data.PassesConditions
            .Where(step => step.PassId == levels && step.PassConditionTypeId == experience)
            .OrderBy(step => step.PassOrder)
            .Select(step => step.PassConditionValue));
    }
}
