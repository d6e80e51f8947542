namespace MorvaneWorld.Combat;

/// <summary>Holds a character's combat effects and applies those of a moment, in the order in which they were given.</summary>
public sealed class EffectModule(IEnumerable<CombatEffect> effects, ICharacter owner) : CharacterModule
{
    private readonly Dictionary<ApplyTime, CombatEffect[]> effectsByApplyTime =
        effects.GroupBy(effect => effect.Time).ToDictionary(group => group.Key, group => group.ToArray());

    private bool paused;

    /// <summary>A moment that comes while the module is paused is lost.</summary>
    public void Apply(ApplyTime time, params IEffectData[] data)
    {
        foreach (var effect in EffectsOf(time))
            effect.Apply(owner, data);
    }

    /// <summary>With the frame's length as the multiplier, an effect's power is a rate per second.</summary>
    public void ApplyMultiplied(ApplyTime time, float multiplier, params IEffectData[] data)
    {
        foreach (var effect in EffectsOf(time))
        {
            effect.ChangeMultiplier(multiplier);
            effect.Apply(owner, data);
            effect.ResetMultiplier();
        }
    }

    public override void Pause() => paused = true;

    public override void Resume() => paused = false;

    public override void Cleanup() => effectsByApplyTime.Clear();

    private CombatEffect[] EffectsOf(ApplyTime time) => paused ? [] : effectsByApplyTime.GetValueOrDefault(time, []);
}
