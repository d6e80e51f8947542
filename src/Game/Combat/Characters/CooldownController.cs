namespace MorvaneWorld.Combat;

/// <summary>Cooldown of signs or bombs, in seconds. Ready until <see cref="Start"/> is called.</summary>
public sealed class CooldownController(float maxCooldown, float startCooldown, Chance chance)
{
    private float cooldown;

    public void Start() => cooldown = startCooldown;

    public void Update(float deltaTime) => cooldown = MathF.Max(0, cooldown - deltaTime);

    public bool CanBeCasted() => cooldown <= 0;

    public float GetCurrentCooldown() => cooldown;

    public float GetMaxCooldown() => maxCooldown;

    /// <summary>0 just after a reset, 1 when ready.</summary>
    public float GetCooldownPercentage() => maxCooldown <= 0 ? 1 : (maxCooldown - cooldown) / maxCooldown;

    public void ResetCooldown(float? currentCooldown = null) =>
        cooldown = chance.Happens(InstantRecoveryChance) ? 0 : currentCooldown ?? maxCooldown;

    /// <summary>The chance that a sign can be drawn again immediately.</summary>
    public float InstantRecoveryChance { get; private set; }

    public void SetInstantRecoveryChance(float value) => InstantRecoveryChance = value;
}
