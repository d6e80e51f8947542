namespace MorvaneWorld.Combat;

/// <summary>How the monster's next cooldown differs from a usual one.</summary>
/// <param name="AddititonalCooldownPenalty">Seconds that are added.</param>
/// <param name="CooldownPercentageBuff">The share that is taken off before that.</param>
public sealed record ResetCooldownData(float AddititonalCooldownPenalty = 0, float CooldownPercentageBuff = 0.7f)
{
    public override string ToString() =>
        $"Additional cooldown penalty in seconds: {AddititonalCooldownPenalty}. Cooldown percentage buff: {CooldownPercentageBuff}";
}

/// <summary>A sign, a bomb or a finisher cuts the monster's attack short.</summary>
public sealed record InterruptData
{
    public ResetCooldownData ResetCooldownData { get; init; } = new();

    /// <summary>Where the monster reels.</summary>
    public SwipeDirection Direction { get; init; } = SwipeDirection.Up;

    public override string ToString() => $"{ResetCooldownData}. Interrupt direction: {Direction}";
}
