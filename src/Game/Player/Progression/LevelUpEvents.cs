namespace MorvaneWorld.Player;

/// <summary>An action that is run when the player reaches a level.</summary>
public abstract class LevelUpEvent
{
    /// <summary>The last level that was handled.</summary>
    public int CurrentLevel { get; private set; }

    public virtual void UpdateLevel(int level) => CurrentLevel = level;

    public abstract bool Decide(int newLevel);

    public abstract void Resolve(int newLevel);
}

public sealed class LevelUpEventsManager(Func<int, ShowWindowsEvent> makeShowWindowsEvent, AnnouncedLevel announced, SignalBus signalBus)
{
    private readonly List<LevelUpEvent> events = [];
    private int level;

    /// <summary>A level whose windows were not all shown before is announced once the game has started.</summary>
    public void Initialize(int currentLevel)
    {
        level = currentLevel;
        var lastAnnounced = Math.Min(announced.Or(currentLevel), currentLevel);
        announced.Set(lastAnnounced);
        events.Clear();
        events.Add(makeShowWindowsEvent(lastAnnounced));
        signalBus.Subscribe<OnGameStarted>(() => OnLevelUp(level));
    }

    public void OnLevelUp(int newLevel)
    {
        level = newLevel;
        foreach (var levelUpEvent in events)
        {
            if (levelUpEvent.Decide(newLevel))
                levelUpEvent.Resolve(newLevel);
            else
                levelUpEvent.UpdateLevel(newLevel);
        }
    }
}
