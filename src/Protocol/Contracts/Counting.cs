namespace MorvaneWorld.Protocol.Contracts;

/// <summary>
/// Counts player actions towards the goals of contracts. Client and server share this code and the layout of the counters.
/// </summary>
public static class Counting
{
    private const int DurationAction = 1;

    public static bool IsDone(Goal goal, int[] progress, int level) => goal.Kind switch
    {
        GoalKind.LevelUp => level >= goal.Target,
        GoalKind.MonsterSlayingType => Kills(goal, progress) >= goal.Target,
        _ => progress.Sum(counter => (long)counter) >= goal.Target,
    };

    /// <summary>Counters that reach the target. A level is not counted, so it cannot be completed this way.</summary>
    public static int[] Complete(Goal goal, int now)
    {
        var progress = new int[goal.GetContractProgressArraySize()];
        if (goal.Kind == GoalKind.MonsterSlayingType)
            Array.Fill(progress, now);
        else
            progress[^1] = goal.Target;
        return progress;
    }

    /// <summary>The progress to display, limited to the target. Kills with a time limit expire.</summary>
    public static int Current(Goal goal, int[] progress, int level, long now) => IsDone(goal, progress, level) ? goal.Target : goal.Kind switch
    {
        GoalKind.LevelUp => level,
        GoalKind.MonsterSlayingType => progress.Count(time =>
            time > 0 && (!goal.ShouldConsiderTimeLimit || now < (long)time + goal.SlayTimeLimit)),
        _ => progress.Sum(),
    };

    /// <param name="linked">Additional conditions for what counts.</param>
    public static void Count(Goal goal, IReadOnlyList<Goal> linked, int[] progress, ContractEvent contractEvent, int now)
    {
        switch (goal.Kind, contractEvent)
        {
            case (GoalKind.MonsterSlayingType, FightFinished fight):
                foreach (var _ in fight.Foes.Where(foe => IsSlain(goal, linked, fight, foe)))
                    Stamp(progress, now);
                break;
            case (GoalKind.CombatActions, FightFinished fight):
                foreach (var foe in fight.Foes)
                    if (ShouldConsiderActionDoneByThisSword(goal, fight) && CountValidAction(goal, foe) is > 0 and var actions)
                        CountActions(goal, progress, actions);
                break;
            case (GoalKind.Gathering, FightFinished fight):
                var accepting = linked.Where(other => other.Kind == GoalKind.MonsterSlayingType).ToList();
                if (accepting.Count == 0 || accepting.Exists(other => fight.Foes.Any(foe => ValidateKilledMonster(other, fight, foe))))
                    IncreaseProgress(goal, progress, fight.Loot.Count(goal.List.Contains));
                break;
            case (GoalKind.Gathering, HerbGathered herb):
                IncreaseProgress(goal, progress, goal.List.Length == 0 ? herb.Loot.Count : herb.Loot.Count(goal.List.Contains));
                break;
            case (GoalKind.NestClearingType, NestCleared):
                IncreaseProgress(goal, progress, 1);
                break;
            case (GoalKind.DistanceTraveledType, DistanceWalked walk):
                IncreaseProgress(goal, progress, walk.Metres);
                break;
            case (GoalKind.BombsThrownType, BombThrown bomb):
                IncreaseProgress(goal, progress, IsListed(goal, bomb.Bomb) ? 1 : 0);
                break;
            case (GoalKind.ItemsCrafting, ItemCrafted item):
                IncreaseProgress(goal, progress, item.Kind == goal.ItemTypeId && IsListed(goal, item.Id) ? 1 : 0);
                break;
            case (GoalKind.SkillAcquiring, SkillAcquired skill):
                IncreaseProgress(goal, progress, IsListed(goal, skill.Skill) ? 1 : 0);
                break;
            case (GoalKind.QuestCompleting, QuestCompleted quest):
                IncreaseProgress(goal, progress, goal.List.Contains(quest.Quest) ? 1 : 0);
                break;
            case (GoalKind.CombatPreparing, FightPrepared preparation):
                IncreaseProgress(goal, progress, CountValidCombatPreparation(goal, preparation.Items, preparation.Sword));
                break;
            case (GoalKind.CombatPreparing, SensesUsed senses):
                IncreaseProgress(goal, progress, CountValidPotionUsage(goal, senses.Potion));
                break;
        }
    }

    private static bool IsListed(Goal goal, int id) => goal.List.Length == 0 || goal.List.Contains(id);

    private static void IncreaseProgress(Goal goal, int[] progress, int more)
    {
        if (more > 0 && progress.Length > 0)
            progress[0] = (int)Math.Min((long)progress[0] + more, goal.Target);
    }

    private static bool IsSlain(Goal goal, IReadOnlyList<Goal> linked, FightFinished fight, Foe foe)
    {
        var isSingle = goal.GetContractProgressArraySize() == 1;
        var isInTime = !isSingle || !goal.ShouldConsiderTimeLimit || foe[Counter.Duration] < goal.SlayTimeLimit;
        return isInTime && ValidateKilledMonster(goal, fight, foe) && linked.All(other => other.Kind switch
        {
            GoalKind.CombatActions => Allows(other, fight, foe),
            GoalKind.BombsThrownType => Enough(fight.Items.Thrown.Count(bomb => IsListed(other, bomb)), other.Target),
            GoalKind.CombatPreparing => ValidateCombatPrep(other, fight),
            _ => true,
        });
    }

    /// <summary>A target of 0 means that the action must not occur.</summary>
    private static bool Enough(int count, int target) => target == 0 ? count == 0 : count >= target;

    private static bool ValidateKilledMonster(Goal goal, FightFinished fight, Foe foe) =>
        fight.Won && ValidateKillTime(goal, fight.Light) && IsListed(goal, foe.Monster);

    private static bool ValidateKillTime(Goal goal, Daylight light) => goal.ValidKillTime is -1 or 0 || goal.ValidKillTime == (int)light;

    /// <summary>Stores the time of a kill in a free slot, or in that of the oldest kill.</summary>
    private static void Stamp(int[] kills, int now)
    {
        if (kills.Length > 0)
            kills[Array.IndexOf(kills, kills.Min())] = now;
    }

    /// <summary>With a time limit, only kills within that time before the newest one count.</summary>
    private static int Kills(Goal goal, int[] kills)
    {
        var newest = kills.DefaultIfEmpty().Max();
        return goal.ShouldConsiderTimeLimit && kills.Length > 1
            ? kills.Count(time => time > 0 && newest - time <= goal.SlayTimeLimit)
            : kills.Count(time => time > 0);
    }

    private static bool ShouldConsiderActionDoneByThisSword(Goal goal, FightFinished fight) =>
        (goal.RequiredSwordType == SwordType.Unspecified || goal.RequiredSwordType == fight.SwordType)
        && (goal.Swords.Length == 0 || goal.Swords.Contains(fight.Sword));

    /// <summary>Action 1 is the duration of the fight, each other action the counter with the next lower number.</summary>
    private static int CountValidAction(Goal goal, Foe foe) =>
        goal.List.Where(action => action > DurationAction).Sum(action => foe[(Counter)(action - 1)]);

    private static bool Allows(Goal goal, FightFinished fight, Foe foe)
    {
        if (!ShouldConsiderActionDoneByThisSword(goal, fight))
            return true;
        return goal.List.Contains(DurationAction)
            ? foe[Counter.Duration] < goal.Target
            : Enough(CountValidAction(goal, foe), goal.Target);
    }

    /// <summary>A goal over several fights counts the last fights with any matching actions.</summary>
    private static void CountActions(Goal goal, int[] window, int actions)
    {
        if (goal.NumberOfFights > 0)
        {
            Array.Copy(window, 1, window, 0, window.Length - 1);
            window[^1] = actions;
        }
        else
            IncreaseProgress(goal, window, actions);
    }

    /// <summary>A condition on a senses potion checks only that; all others check only the preparation.</summary>
    private static bool ValidateCombatPrep(Goal condition, FightFinished fight) => condition.ItemTypeId == ItemTypeIds.SensesPotions
        ? Enough(fight.Items.SensesPotion is { } potion ? CountValidPotionUsage(condition, potion) : 0, Math.Min(condition.Target, 1))
        : Enough(CountValidCombatPreparation(condition, fight.Items, fight.Sword), condition.Target);

    /// <summary>A senses potion also counts for goals of potions in general.</summary>
    private static int CountValidPotionUsage(Goal goal, int potion) =>
        goal.ItemTypeId is ItemTypeIds.Potions or ItemTypeIds.SensesPotions && IsListed(goal, potion) ? 1 : 0;

    /// <summary>Item ids are unique only within an item type, so the list contains items of the goal's type.</summary>
    private static int CountValidCombatPreparation(Goal goal, FightItems items, int sword)
    {
        IEnumerable<int> used = goal.ItemTypeId switch
        {
            ItemTypeIds.Bombs => items.Bombs.TakeLast(1),
            ItemTypeIds.Potions => items.Potions,
            ItemTypeIds.Oils => items.Oils,
            ItemTypeIds.Swords when goal.List.Length > 0 => [sword],
            _ => [],
        };
        return used.Distinct().Count(id => IsListed(goal, id));
    }
}
