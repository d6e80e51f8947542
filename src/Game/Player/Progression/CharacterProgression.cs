/*
 * Holds the player's level and the experience within it, measured against a path built from the
 * pass's experience conditions. OnPathUpdated rebuilds both path and position on each progress
 * signal, and AddXp moves the position locally in between. Until the first signal the path is
 * empty and the position is the default value.
 */
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Player;

public sealed class CharacterProgression : ICharacterProgression
{
    private readonly IIntStorage<Pass> passes;
    private readonly SignalBus signalBus;
    private ExperiencePath path = new([]);
    private LevelProgress current;

    public CharacterProgression(IIntStorage<Pass> passes, SignalBus signalBus)
    {
        this.passes = passes;
        this.signalBus = signalBus;
        signalBus.Subscribe<MorvanePathPassUpdatedSignal>(OnPathUpdated);
    }

    public int GetLevel() => current.Level;

    public bool IsMaxLevel(int level) => level == path.Cap;

    public int GetSpecificLevelRequiredExperience(int level) => path.Need(level);

    public int GetNextLevelRequiredExperience() => path.Need(current.Level + 1);

    public int GetCurrentLeveLExperience() => current.Experience;

    /// <summary>
    /// Compares exp with each level's own need, without summing. With a cap of 3 and needs of 0,
    /// 100 and 300, 100 gives level 2 and 150 gives level 3.
    /// </summary>
    public int GetLevelForExp(int exp)
    {
        var level = 1;
        while (level < path.Cap && path.Need(level) < exp)
            level++;
        return Math.Min(level, path.Cap);
    }

    public void AddXp(int xp)
    {
        var before = current.Level;
        current = path.Walk(current, xp);
        if (current.Level > before)
            signalBus.SafeFire(new CharacterInfoAnalyticsEvent());
    }

    private void OnPathUpdated(MorvanePathPassUpdatedSignal signal)
    {
        if (!passes.TryGetValue(PlayerData.PathPassId, out var pass)
            || !pass.TryGetConditionsDictionary(PassConditionType.Experience, out var levels))
        {
            Log.Error("The level path is missing, so players cannot level up.");
            levels = new Dictionary<int, PassCondition>();
        }

        // Conditions are sorted because a dictionary guarantees no order, and the path is built
        // from their sequence.
        path = new ExperiencePath(levels.Values.OrderBy(level => level.PassOrder).Select(level => level.ConditionValue));
        var reached = signal.MorvanePathData[PassConditionType.Experience];
        current = new LevelProgress(reached.AchievedConditionOrderNumber, reached.CurrentConditionProgress);
        // A need of 0 would divide by zero, so it reports 0; 50 of 200 reports 0.25.
        var need = GetNextLevelRequiredExperience();
        signalBus.SafeFire(new XpChanged(need == 0 ? 0 : (float)current.Experience / need, current.Level));
    }
}
