/*
 * Carries out the effects of a cast sign in one fight. A cast enters at OnTrigger: the Vorth and
 * Pyrra signs deal the configured damage, raise their cast count and apply their own player
 * effects, then call the base, which applies the general cast effects and plays the visual effect.
 * CleanUp destroys the effect object, so call it only when no further cast follows.
 */
namespace MorvaneWorld.Combat;

/// <summary>The fight in which a sign is cast.</summary>
public sealed record SignContext(PlayerCharacter Player, SignsModule Signs, Transform Camera, SignalBus SignalBus, ICombatConfigData Config);

/// <summary>A sign's behaviour during one fight.</summary>
public class EncounterSign(ScriptableSign asset, SignContext context)
{
    private const float VfxDestroyDelay = 0.1f;

    /// <summary>
    /// Spawned with the sign rather than at the cast. Null when the asset has no template, which is
    /// why both uses check for it.
    /// </summary>
    private readonly SignVfx? triggerVfx = SignVfx.Spawn(asset.TriggerVfxPrefab, context.Camera, context.SignalBus);

    public string Name => asset.Slug;

    public float RequiredScore => asset.RequiredScore;

    protected SignContext Context => context;

    public virtual void OnTrigger()
    {
        context.Player.EffectModule.Apply(ApplyTime.OnCastSign);
        triggerVfx?.Play();
    }

    public virtual void CleanUp() => triggerVfx?.Object.Destroy(VfxDestroyDelay);
}

public sealed class EncounterVorthSign(ScriptableVorthSign asset, SignContext context) : EncounterSign(asset, context)
{
    public override void OnTrigger()
    {
        var damage = new Damage(Context.Config.VorthDamage, (Vulnerability.Type)Context.Config.VorthDamageType);
        Context.Signs.DealVorthDamage(damage, asset.AdditionalCooldownPenalty);
        Context.Signs.IncreaseVorthCastsCount();
        Context.Player.EffectModule.Apply(ApplyTime.OnVorthCast);
        // Last, so that the Vorth effects are applied before the general ones.
        base.OnTrigger();
    }
}

public sealed class EncounterPyrraSign(ScriptablePyrraSign asset, SignContext context) : EncounterSign(asset, context)
{
    public override void OnTrigger()
    {
        Context.Signs.DealPyrraDamage(new Damage(Context.Config.PyrraDamage, (Vulnerability.Type)Context.Config.PyrraDamageType));
        Context.Signs.IncreasePyrraCastsCount();
        Context.Player.EffectModule.Apply(ApplyTime.OnPyrraCast);
        base.OnTrigger();
    }
}
