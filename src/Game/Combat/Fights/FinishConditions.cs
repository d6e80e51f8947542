using MorvaneWorld.Graphs;

namespace MorvaneWorld.Combat;

/// <param name="Method">Whether it is met. Without one it always is.</param>
/// <param name="Optional">It is shown, but never asked.</param>
/// <param name="Interrupt">It decides alone, whatever the others say.</param>
public sealed record Condition(Func<bool>? Method, Action? Cleanup = null, bool Optional = false, bool Interrupt = false);

/// <summary>When a fight is over. If it is lost and won at once, it is lost.</summary>
public sealed class FinishConditions
{
    public List<Condition> WinConditions { get; } = [];

    public List<Condition> LoseConditions { get; } = [];

    /// <summary>Of the last check that was met.</summary>
    public IResult? Result { get; private set; }

    /// <summary>The usual fight: until one of the two has no health left.</summary>
    public static FinishConditions ToTheDeath(Fight fight) => new()
    {
        WinConditions = { new EnemyHPCondition(0, fight).ToCondition() },
        LoseConditions = { new PlayerHPCondition(0, fight).ToCondition() },
    };

    public bool ConditionsMet()
    {
        IResult? result =
            InterruptMet(LoseConditions) ? new Lose()
            : InterruptMet(WinConditions) ? new Win()
            : AllMet(LoseConditions) ? new Lose()
            : AllMet(WinConditions) ? new Win()
            : null;
        Result = result ?? Result;
        return result is not null;
    }

    public void Cleanup()
    {
        foreach (var condition in WinConditions.Concat(LoseConditions))
            condition.Cleanup?.Invoke();
    }

    private static bool InterruptMet(List<Condition> conditions) =>
        conditions.Exists(static condition => condition.Interrupt && condition.Method?.Invoke() == true);

    private static bool AllMet(List<Condition> conditions) =>
        conditions.Exists(static condition => !condition.Interrupt)
        && conditions.TrueForAll(static condition => condition.Optional || condition.Interrupt || condition.Method?.Invoke() != false);
}
