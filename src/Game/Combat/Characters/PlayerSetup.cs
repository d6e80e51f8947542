/*
 * Builds the defences that HealthModule searches on each accepted hit. It takes the first one
 * whose condition holds, runs its action and then multiplies the damage by the returned share, so
 * the shield comes before deflect, parry and perfect parry. Conditions and shares read the
 * player's state when the hit lands, not when the list is built.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>Sets up the player's defences in order of priority.</summary>
public static class PlayerSetup
{
    public static IEnumerable<EndPoint> GetEndPoints(PlayerCharacter player, SignalBus signalBus, ICombatConfigData combatConfig)
    {
        yield return new(
            () => player.IsShielded,
            damage =>
            {
                signalBus.SafeFire(new ShieldToggledSignal(false, damage * (player.CanDeflectTessel ? player.ShieldModifier.Value : 0)));
                // Clearing the flag uses up the shield, so the next hit goes to the defences
                // below. The share for this hit is still read afterwards: a modifier of 0.4 lets
                // 60% through.
                player.IsShielded = false;
            },
            () => 1 - player.ShieldModifier.Value);

        yield return new(
            () => player.SwordModule.IsDeflecting,
            damage =>
            {
                signalBus.Fire(new Deflected());
                player.EffectModule.Apply(ApplyTime.OnDeflecting, damage);
                player.SwordModule.Statistics.IncreaseDeflectsCounter();
                player.SwordModule.PlayDeflect();
                player.SwordModule.DealDeflectDamage(damage);
                signalBus.Fire(new PlayParryEffect());
            },
            () => Remainder(combatConfig.DeflectDamageDamper));

        yield return new(
            () => player.SwordModule.IsParrying,
            damage =>
            {
                player.SwordModule.OnParried();
                player.SwordModule.Statistics.IncreaseParriesCounter();
                player.EffectModule.Apply(ApplyTime.OnParrying, damage);
                signalBus.Fire(new Parried());
            },
            () => Remainder(combatConfig.ParryDamageDamper));

        yield return new(
            () => player.SwordModule.IsPerfectParrying,
            damage =>
            {
                player.SwordModule.OnParried();
                player.SwordModule.Statistics.IncreasePerfectParriesCounter();
                player.EffectModule.Apply(ApplyTime.OnParrying, damage);
                signalBus.Fire(new PlayParryEffect());
                signalBus.SafeFire(new ShowMessage(Texts.Translate("UI/COMBAT_LOG/PERFECT")));
                signalBus.Fire(new Parried(PerfectParry: true));
            },
            () => Remainder(combatConfig.PerfectParryDamageDamper));

        // A damper of 0.7 and a defence value of 0.2 leave 0.1 of the damage. The result can fall
        // below zero, and HealthModule then counts it as 0.
        float Remainder(float damper) => 1 - damper - player.SwordModule.CalculateDefenseValue();
    }
}
