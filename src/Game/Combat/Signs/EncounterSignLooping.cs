/*
 * Adds a second phase to signs: OnTrigger starts them and OnEnd finishes them. For shields,
 * OnTrigger enables the player's shield, and the module's OnShieldDisabled event later calls
 * OnEnd, which deals damage, applies effects and plays the end effect. CleanUp must run for each
 * shield sign, because the event would otherwise keep the sign referenced and go on calling it.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Combat;

/// <summary>A sign that stays active until it is ended explicitly.</summary>
public class EncounterSignLooping(ScriptableLoopingSign asset, SignContext context) : EncounterSign(asset, context)
{
    private readonly SignVfx? endVfx = SignVfx.Spawn(asset.EndVfxPrefab, context.Camera, context.SignalBus);

    public virtual void OnEnd(Damage damage) => endVfx?.Play();

    public override void CleanUp()
    {
        endVfx?.Object.Destroy();
        base.CleanUp();
    }
}

/// <summary>Shields the player from the next hit, and can reflect a part of its damage.</summary>
public class EncounterShieldSign : EncounterSignLooping
{
    /// <summary>
    /// Subscribes at construction, not at the cast. OnEnd is virtual, so the event reaches the
    /// override of a derived sign too.
    /// </summary>
    public EncounterShieldSign(ScriptableLoopingSign asset, SignContext context)
        : base(asset, context) => context.Signs.OnShieldDisabled += OnEnd;

    public override void OnTrigger()
    {
        Context.Player.EnableShield();
        base.OnTrigger();
    }

    public override void OnEnd(Damage damage)
    {
        Context.Signs.DealTesselDamage(damage);
        Context.Player.EffectModule.Apply(ApplyTime.OnTesselCast);
        base.OnEnd(damage);
    }

    public override void CleanUp()
    {
        Context.Signs.OnShieldDisabled -= OnEnd;
        base.CleanUp();
    }
}

/// <summary>A shield with a screen effect while it is active.</summary>
public sealed class EncounterTesselSign(ScriptableTesselSign asset, SignContext context) : EncounterShieldSign(asset, context)
{
    private bool showsScreenEffect;

    public override void OnTrigger()
    {
        base.OnTrigger();
        Context.Signs.IncreaseTesselCastsCount();
        ShowScreenEffect(true);
    }

    public override void OnEnd(Damage damage)
    {
        base.OnEnd(damage);
        ShowScreenEffect(false);
    }

    public override void CleanUp()
    {
        // Covers a fight that ends while the shield is still up. After a normal OnEnd this does
        // nothing, because of the check in ShowScreenEffect.
        ShowScreenEffect(false);
        base.CleanUp();
    }

    private void ShowScreenEffect(bool isShown)
    {
        // Fires on changes only, so OnEnd followed by CleanUp sends one signal to hide the effect,
        // not two.
        if (isShown == showsScreenEffect)
            return;
        showsScreenEffect = isShown;
        Context.SignalBus.SafeFire(new ToggleSSFXInstanceSignal(this, asset.ScreenEffectPath, isShown));
    }
}
