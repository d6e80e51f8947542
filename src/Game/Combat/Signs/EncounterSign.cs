using MorvaneWorld.Data;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Combat;

/// <summary>The fight that a sign is cast in.</summary>
public sealed record SignContext(PlayerCharacter Player, SignsModule Signs, Transform Camera, SignalBus SignalBus, ICombatConfigData Config);

/// <summary>A sign during one fight.</summary>
public class EncounterSign(ScriptableSign asset, SignContext context)
{
    private const float VfxDestroyDelay = 0.1f;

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
        Context.Signs.VorthCasts++;
        Context.Player.EffectModule.Apply(ApplyTime.OnVorthCast);
        base.OnTrigger();
    }
}

public sealed class EncounterPyrraSign(ScriptablePyrraSign asset, SignContext context) : EncounterSign(asset, context)
{
    public override void OnTrigger()
    {
        Context.Signs.DealPyrraDamage(new Damage(Context.Config.PyrraDamage, (Vulnerability.Type)Context.Config.PyrraDamageType));
        Context.Signs.PyrraCasts++;
        Context.Player.EffectModule.Apply(ApplyTime.OnPyrraCast);
        base.OnTrigger();
    }
}

public sealed class EncounterTesselSign : EncounterSign
{
    private readonly string screenEffectPath;
    private readonly SignVfx? endVfx;
    private bool showsScreenEffect;

    public EncounterTesselSign(ScriptableTesselSign asset, SignContext context)
        : base(asset, context)
    {
        screenEffectPath = asset.ScreenEffectPath;
        endVfx = SignVfx.Spawn(asset.EndVfxPrefab, context.Camera, context.SignalBus);
        context.Signs.OnShieldDisabled += OnEnd;
    }

    public override void OnTrigger()
    {
        Context.Player.EnableShield();
        base.OnTrigger();
        Context.Signs.TesselCasts++;
        ShowScreenEffect(true);
    }

    public override void CleanUp()
    {
        Context.Signs.OnShieldDisabled -= OnEnd;
        endVfx?.Object.Destroy();
        ShowScreenEffect(false);
        base.CleanUp();
    }

    private void OnEnd(Damage absorbed)
    {
        Context.Signs.DealTesselDamage(absorbed);
        Context.Player.EffectModule.Apply(ApplyTime.OnTesselCast);
        endVfx?.Play();
        ShowScreenEffect(false);
    }

    private void ShowScreenEffect(bool isShown)
    {
        if (isShown == showsScreenEffect)
            return;
        showsScreenEffect = isShown;
        Context.SignalBus.SafeFire(new ToggleSSFXInstanceSignal(this, screenEffectPath, isShown));
    }
}
