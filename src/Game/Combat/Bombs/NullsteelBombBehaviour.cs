/*
 * Defines the explosion of a nullsteel bomb, which the base class triggers from Burst: damage,
 * then the exchange of vulnerabilities, then the interruption of the monster.
 */
namespace MorvaneWorld.Combat;

/// <summary>A monster that is vulnerable to nullsteel loses that vulnerability and becomes vulnerable to everything else.</summary>
public sealed class NullsteelBombBehaviour(BombParts parts) : BombBehaviour(parts)
{
    [Inject] private IIntStorage<Vulnerability> vulnerabilityStorage = null!;

    protected override void OnExplosion()
    {
        if (Player.Enemy?.HealthModule is not { } health)
            return;
        Player.BombModule?.DealDamage(Bomb);
        if (health.IsVulnerable(Vulnerability.Type.Nullsteel))
        {
            // Built from the whole storage, not from the monster's own list, so it also gains
            // types it never had.
            var all = vulnerabilityStorage.GetRange(vulnerabilityStorage.GetKeys());
            health.SetVulnerabilities(all.FindAll(weakness => weakness.DamageType != Vulnerability.Type.Nullsteel));
            SignalBus.SafeFire(new ShowMessage(Texts.Translate("UI/COMBAT_LOG/EFFECTIVE")));
        }

        Player.InterruptEnemy();
    }
}
