using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Server.Profile;

/// <summary>
/// Raises levels by experience, with the same formula as the client. Passive rewards are granted automatically, others have to be claimed.
/// </summary>
internal static class Levels
{
    public static void Gain(RequestContext context, int experience)
    {
        if (experience < 1)
            return;
        var progress = context.Player.Progress;
        var before = progress.Level;
        var after = context.Data.Path.Walk(new LevelProgress(before, progress.LevelExperience), experience);
        progress.Experience = (int)Math.Min((long)progress.Experience + experience, int.MaxValue);
        progress.Level = after.Level;
        progress.LevelExperience = after.Experience;
        for (var level = before + 1; level <= after.Level; level++)
            Reach(context, level);
        if (after.Level <= before)
            return;
        ContractEvents.Count(context, new LevelReached(after.Level));
        // The last level has other rewards for stamp cards.
        if (after.Level == context.Data.Path.Cap)
            context.Notifications.Add(StampCard.Show(context));
    }

    /// <summary>Adds skills that the catalogue has moved to a level that the player had already reached.</summary>
    public static void CatchUp(RequestContext context)
    {
        var progress = context.Player.Progress;
        for (var level = 1; level <= progress.Level; level++)
            foreach (var gift in context.Data.LevelRewards(level).Passive)
                if (gift.Type == ItemTypeIds.Skill)
                    progress.Skills.Add(gift.Id);
    }

    /// <summary>Grants the rewards of a level.</summary>
    public static void Reach(RequestContext context, int level)
    {
        var step = context.Data.LevelRewards(level);
        foreach (var gift in step.Passive)
            if (gift.Type != ItemTypeIds.Skill)
                ItemGrants.Give(context, gift.Type, gift.Id, Math.Max(1, gift.Amount));
            // The client grants the skills of a level by itself, so it gets no notification.
            else if (context.Player.Progress.Skills.Add(gift.Id))
                ContractEvents.Count(context, new SkillAcquired(gift.Id));
        if (step.Claimable.Count > 0)
            context.Player.Progress.Unclaimed.Add(level);
    }
}
