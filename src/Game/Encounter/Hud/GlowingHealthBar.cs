using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>
/// A health bar whose white part follows each loss with a delay. Runs in game time, so slow motion affects it. A glow behind it can show the
/// same health.
/// </summary>
public sealed class GlowingHealthBar : HealthBar
{
    private const float EffectDuration = 0.7f;

    private float startValue;
    private float elapsed = EffectDuration;

    public required Image WhiteBar { get; init; }

    public Image? Glow { get; init; }

    /// <summary>Amount of the glow without health. It begins and ends outside of the bar.</summary>
    public float MinValue { get; init; }

    /// <summary>Amount of the glow at full health.</summary>
    public float MaxValue { get; init; } = 1;

    public override void Init(HealthModule shown)
    {
        base.Init(shown);
        ShowGlow();
        WhiteBar.FillAmount = Fill.FillAmount;
        elapsed = EffectDuration;
    }

    protected override void SetFill(float healthFraction)
    {
        if (healthFraction < Fill.FillAmount)
        {
            // A quick second hit shows its own loss, not that of the first one again.
            startValue = Fill.FillAmount;
            elapsed = 0f;
        }

        base.SetFill(healthFraction);
        ShowGlow();
    }

    protected override void OnUpdate()
    {
        if (elapsed >= EffectDuration)
            return;
        elapsed = Math.Min(EffectDuration, elapsed + Host.Current.Clock.FrameTime);
        WhiteBar.FillAmount = float.Lerp(startValue, Fill.FillAmount, Ease.InOutCubic(elapsed / EffectDuration));
    }

    private void ShowGlow() => Glow?.FillAmount = float.Lerp(MinValue, MaxValue, Fill.FillAmount);
}
