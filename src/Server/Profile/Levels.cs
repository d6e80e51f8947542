using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Profile;

/// <summary>
/// Turns experience into levels, by the same walk as the game. What a level brings by itself is granted at once; what
/// has to be claimed waits.
/// </summary>
internal static class Levels
{
    public static void Gain(Turn turn, int experience)
    {
        if (experience < 1)
            return;
        var progress = turn.Player.Progress;
        var before = progress.Level;
        var after = turn.Data.Path.Walk(new LevelProgress(before, progress.LevelExperience), experience);
        progress.Experience = (int)Math.Min((long)progress.Experience + experience, int.MaxValue);
        progress.Level = after.Level;
        progress.LevelExperience = after.Experience;
        for (var level = before + 1; level <= after.Level; level++)
            Reach(turn, level);
        if (after.Level > before)
            Deeds.Count(turn, new LevelReached(after.Level));
    }

    /// <summary>Grants what a level brings.</summary>
    public static void Reach(Turn turn, int level)
    {
        var step = turn.Data.LevelRewards(level);
        foreach (var gift in step.Passive)
            if (gift.Type != ItemTypeIds.Skill)
                Gifts.Give(turn, gift.Type, gift.Id, Math.Max(1, gift.Amount));
            // The game grants the skills of a level by itself and need not be told.
            else if (turn.Player.Progress.Skills.Add(gift.Id))
                Deeds.Count(turn, new SkillAcquired(gift.Id));
        if (step.Claimable.Count > 0)
            turn.Player.Progress.Unclaimed.Add(level);
    }
}
