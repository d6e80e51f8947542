using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Protocol;

/// <summary>The player's level, and the experience gained since reaching it.</summary>
public readonly record struct LevelProgress(int Level, int Experience);

/// <summary>Converts experience to levels. Shared by client and server.</summary>
/// <param name="needs">The experience required for each level from the previous one, starting with level 1.</param>
public sealed class ExperiencePath(IEnumerable<int> needs)
{
    private readonly int[] needs = [.. needs];

    /// <summary>The highest level.</summary>
    public int Cap => needs.Length;

    /// <summary>
    /// The experience required to reach a level from the previous one. Levels outside the path use its first or last value.
    /// </summary>
    public int Need(int level) => Cap == 0 ? 1 : needs[Math.Clamp(level, 1, Cap) - 1];

    /// <summary>Adds experience. At the maximum level it accumulates.</summary>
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

    /// <summary>The path defined by the static data: the experience steps of pass 1.</summary>
    public static ExperiencePath Of(Container data)
    {
        const int levels = 1, experience = 2;
        return new ExperiencePath(data.PassesConditions
            .Where(step => step.PassId == levels && step.PassConditionTypeId == experience)
            .OrderBy(step => step.PassOrder)
            .Select(step => step.PassConditionValue));
    }
}
