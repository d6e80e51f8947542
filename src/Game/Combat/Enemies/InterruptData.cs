namespace MorvaneWorld.Combat;

/// <summary>Changes to the monster's next attack cooldown.</summary>
/// <param name="AddititonalCooldownPenalty">Seconds added to the cooldown.</param>
/// <param name="CooldownPercentageBuff">Fraction by which the cooldown is reduced before the penalty is added.</param>
public sealed record ResetCooldownData(float AddititonalCooldownPenalty = 0, float CooldownPercentageBuff = 0.7f)
{
    public override string ToString() =>
        $"Additional cooldown penalty in seconds: {AddititonalCooldownPenalty}. Cooldown percentage buff: {CooldownPercentageBuff}";
}

/// <summary>An interruption of the monster's attack by a sign, a bomb or a finisher.</summary>
public sealed record InterruptData
{
    public ResetCooldownData ResetCooldownData { get; init; } = new();

    /// <summary>Direction of the wounded animation.</summary>
    public SwipeDirection Direction { get; init; } = SwipeDirection.Up;

    public override string ToString() => $"{ResetCooldownData}. Interrupt direction: {Direction}";
}
