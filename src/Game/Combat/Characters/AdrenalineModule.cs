using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <summary>
/// The adrenaline bar. It fills with the player's hits and drains when they take damage. Once it is full, the next attack starts the
/// finisher.
/// </summary>
public sealed class AdrenalineModule(Action onRush, ICombatConfigData combatConfig) : CharacterModule
{
    private float adrenaline;

    /// <summary>Points added to each gain.</summary>
    public Modifier AdrenalineModifier { get; } = new();

    /// <summary>Fraction of the maximum that cannot be lost.</summary>
    public Modifier MinimumAdrenalineModifier { get; } = new();

    public Modifier FastAttackGeneration { get; } = new();

    public Modifier StrongAttackGeneration { get; } = new();

    /// <summary>Fraction by which each loss is reduced.</summary>
    public Modifier ImpairAdrenalineLoss { get; } = new();

    public float GetAdrenaline() => adrenaline;

    public void GainAdrenaline(float? power = null, float multiplier = 1, int additionalPoints = 0)
    {
        var gain = ((power ?? combatConfig.AdrenalineGain) + (int)AdrenalineModifier.Value) * multiplier;
        adrenaline = MathF.Min(adrenaline + gain + additionalPoints, combatConfig.AdrenalineMax);
    }

    public void GainAdrenaline(Vulnerability.Type attack)
    {
        if (attack == Vulnerability.Type.Strong)
            GainAdrenaline(additionalPoints: (int)StrongAttackGeneration.Value);
        else if (attack == Vulnerability.Type.Fast)
            GainAdrenaline(null, combatConfig.AdrenalineFastAttackGenerationMultiplier, (int)FastAttackGeneration.Value);
    }

    public void LossAdrenaline(float multiplier)
    {
        var floor = MinimumAdrenalineModifier.Value * combatConfig.AdrenalineMax;
        if (adrenaline > floor)
            adrenaline = MathF.Max(adrenaline - adrenaline * MathF.Max(0, 1 - ImpairAdrenalineLoss.Value) * multiplier, floor);
    }

    public bool TryEnterAdrenalineRush()
    {
        if (adrenaline < combatConfig.AdrenalineMax)
            return false;
        Reset();
        onRush();
        return true;
    }

    public void Reset() => adrenaline = 0;
}
