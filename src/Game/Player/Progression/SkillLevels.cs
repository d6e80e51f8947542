/*
 * Walks the Experience conditions of a pass and takes each condition's PassOrder as the level of
 * the skills that it rewards. Learn fills the lookup that TryGet reads, so TryGet finds nothing
 * until Learn has run.
 */
using MorvaneWorld.Combat;

namespace MorvaneWorld.Player;

/// <summary>Determines the level of each skill, and sets it on the skills and on the stations that they unlock.</summary>
internal sealed class SkillLevels(IIntStorage<Skill> skills, IIntStorage<Brewer> stations)
{
    private readonly Dictionary<int, int> levels = [];

    public bool TryGet(int skillId, out int level) => levels.TryGetValue(skillId, out level);

    public void Learn(Pass pass)
    {
        if (!pass.TryGetConditionsDictionary(PassConditionType.Experience, out var conditions))
            return;
        foreach (var condition in conditions.Values)
        {
            condition.TryGetItemTypeRewards(PassRewardType.Passive, ItemTypeIds.Skill, out var rewards);
            foreach (var reward in rewards)
            {
                if (skills.TryGetValue(reward.ItemId, out var skill))
                {
                    skill.SetLevel(condition.PassOrder);
                    SetRequiredLevelForBrewerInstance(skill, condition.PassOrder);
                }

                // Recorded even if the catalogue lacks the skill. The indexer overwrites, so a
                // skill rewarded at orders 3 and 7 keeps the order that is enumerated last.
                levels[reward.ItemId] = condition.PassOrder;
            }
        }

        Log.Info("Finished mapping rewards");
    }

    private void SetRequiredLevelForBrewerInstance(Skill skill, int level)
    {
        // Matches only a skill whose single utility effect is an UnlockBrewer. With a second
        // effect, the station's level stays as it was.
        if (skill.UtilityEffects is [UnlockBrewer opening] && stations.TryGetValue(opening.GetSlotId(), out var station))
            station.SetRequiredLevel(level);
    }
}
