namespace MorvaneWorld.Combat;

/// <summary>Stores a character's combat effects and applies those that an event triggers, in the order in which they were added.</summary>
public sealed class EffectModule(IEnumerable<CombatEffect> effects, ICharacter owner) : CharacterModule
{
    private readonly Dictionary<ApplyTime, CombatEffect[]> effectsByApplyTime =
        effects.GroupBy(effect => effect.Time).ToDictionary(group => group.Key, group => group.ToArray());

    private bool paused;

    /// <summary>Events are ignored while the module is paused.</summary>
    public void Apply(ApplyTime time, params IEffectData[] data)
    {
        foreach (var effect in EffectsOf(time))
            effect.Apply(owner, data);
    }

    /// <summary>Pass the frame's duration as the multiplier to apply an effect's power per second.</summary>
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
