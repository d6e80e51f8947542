using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Character;

/// <summary>A monster type and the player's progress with it.</summary>
public abstract class MonsterProgress(Monster monster)
{
    public Monster Monster { get; } = monster;
}

/// <summary>
/// Knowledge of one monster type. Each level needs a number of kills beyond the previous level, and pays a reward when claimed.
/// </summary>
public sealed class MonsterKnowledge : MonsterProgress, IScrollableWindowContent
{
    private bool unlocked;

    public MonsterKnowledge(int kills, int lastClaimedKnowledgeLevel, Monster monster, bool unlocked)
        : base(monster)
    {
        Kills = kills;
        LastClaimedKnowledgeLevel = lastClaimedKnowledgeLevel;
        this.unlocked = unlocked;
        Recount();
        KnowledgeState = FindState();
    }

    public MonsterKnowledge(Monster monster, bool unlocked = true)
        : this(0, 0, monster, unlocked)
    {
    }

    public enum State
    {
        Locked = 0,
        Unlocked = 1,
        Started = 2,
        Finished = 3,
    }

    public event Action<MonsterKnowledge>? KnowledgeStateUpdated;

    /// <summary>The tier after the last claimed one has been reached.</summary>
    public event Action<MonsterKnowledge>? TierClaimable;

    public event Action<MonsterKnowledge>? TierClaimed;

    public int Kills { get; private set; }

    /// <summary>Whether a window shows the trophy of the first kill. No banner repeats it.</summary>
    public bool HasTrophyWindow { get; set; }

    /// <summary>The highest tier that the kills are sufficient for.</summary>
    public int CurrentKnowledgeLevel { get; private set; }

    /// <summary>Kills towards the next tier.</summary>
    public int Progress { get; private set; }

    public int LastClaimedKnowledgeLevel { get; private set; }

    public State KnowledgeState { get; private set; }

    public int MaxKnowledgeLevel => Monster.KnowledgeLevels.Count;

    /// <summary>Kills that the next unclaimed tier requires, or −1 after the last tier.</summary>
    public int NextLevelTarget => TargetOf(LastClaimedKnowledgeLevel + 1);

    public int CurrentLevelTarget => TargetOf(CurrentKnowledgeLevel);

    public bool CanClaim => LastClaimedKnowledgeLevel < CurrentKnowledgeLevel;

    public bool IsMaxed => LastClaimedKnowledgeLevel == MaxKnowledgeLevel;

    public bool ShowWithoutDelay { get; set; }

    public bool IsUnlocked() => unlocked;

    public bool TryGetNextKnowledgeLevelInfo([NotNullWhen(true)] out MonsterKnowledgeLevel? level) =>
        Monster.KnowledgeLevels.TryGetValue(LastClaimedKnowledgeLevel + 1, out level);

    public void Add(int kills)
    {
        Kills += kills;
        Progress += kills;
        unlocked = Kills > 0;
        if (!IsMaxed && Progress >= NextLevelTarget)
            Recount();
        UpdateState();
    }

    public void Update(int kills)
    {
        Kills = kills;
        Recount();
        UpdateState();
    }

    public void ClaimTier(int tier)
    {
        LastClaimedKnowledgeLevel = tier;
        Recount();
        UpdateState();
        TierClaimed?.Invoke(this);
    }

    public override string ToString() => $"{Kills}, {CurrentKnowledgeLevel}, {NextLevelTarget}, {MaxKnowledgeLevel}";

    private int TargetOf(int tier) => Monster.KnowledgeLevels.TryGetValue(tier, out var level) ? level.Threshold : -1;

    private void Recount()
    {
        Progress = Kills;
        foreach (var (tier, level) in Monster.KnowledgeLevels)
        {
            if (Progress < level.Threshold)
                return;
            CurrentKnowledgeLevel = tier;
            Progress -= level.Threshold;
            if (tier == LastClaimedKnowledgeLevel + 1)
                TierClaimable?.Invoke(this);
        }
    }

    private State FindState() =>
        !unlocked ? State.Locked
        : Kills == 0 ? State.Unlocked
        : LastClaimedKnowledgeLevel >= MaxKnowledgeLevel ? State.Finished
        : State.Started;

    private void UpdateState()
    {
        var state = FindState();
        if (state == KnowledgeState)
            return;
        KnowledgeState = state;
        KnowledgeStateUpdated?.Invoke(this);
    }
}
