using MorvaneWorld.Graphs;

namespace MorvaneWorld.Combat;

/// <param name="Method">Whether the condition is met. Null means always.</param>
/// <param name="Optional">Displayed, but ignored when the result is determined.</param>
/// <param name="Interrupt">Ends the fight on its own, whatever the other conditions say.</param>
public sealed record Condition(Func<bool>? Method, Action? Cleanup = null, bool Optional = false, bool Interrupt = false);

/// <summary>Determines when a fight is over. If it is won and lost in the same frame, it is lost.</summary>
public sealed class FinishConditions
{
    public List<Condition> WinConditions { get; } = [];

    public List<Condition> LoseConditions { get; } = [];

    /// <summary>The result of the last check that ended the fight.</summary>
    public IResult? Result { get; private set; }

    /// <summary>The default conditions: the fight ends when either character has no health left.</summary>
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
