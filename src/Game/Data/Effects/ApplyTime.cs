namespace MorvaneWorld.Data;

/// <summary>The event in a fight or in the game that triggers an effect.</summary>
public enum ApplyTime
{
    None = 0,
    OnStart = 1,
    OnAttack = 2,
    OnReceiveDamage = 3,
    OnParrying = 4,
    OnDeflecting = 5,
    OnThrowBomb = 6,
    OnVorthCast = 7,
    OnPyrraCast = 8,
    OnTesselCast = 9,
    OnBombExplode = 10,
    OnCastSign = 11,
    OnLowHealth = 12,
    OnDeath = 13,
    OnSurrender = 14,
    OnPerfectFinisher = 15,
    OnFastAttack = 16,
    OnStrongAttack = 17,
    OnSkillUnlock = 18,
    OnStartOptional = 19,
    OnReceivingUnblockedDamage = 20,
    OnCombatPrepEnter = 21,
    OnTargetSet = 22,
    OnPreStart = 23,
    OnUpdate = 24,
    OnAdded = 25,
}
