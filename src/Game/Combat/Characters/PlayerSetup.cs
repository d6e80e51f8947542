using MorvaneWorld.Data;

namespace MorvaneWorld.Combat;

/// <summary>The player's defences, in the order in which they are asked.</summary>
public static class PlayerSetup
{
    public static IEnumerable<EndPoint> GetEndPoints(PlayerCharacter player, SignalBus signalBus, ICombatConfigData combatConfig)
    {
        yield return new(
            () => player.IsShielded,
            damage =>
            {
                signalBus.SafeFire(new ShieldToggledSignal(false, damage * (player.CanDeflectTessel ? player.ShieldModifier.Value : 0)));
                player.IsShielded = false;
            },
            () => 1 - player.ShieldModifier.Value);
    }
}
