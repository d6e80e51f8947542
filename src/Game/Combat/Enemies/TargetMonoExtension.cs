/*
 * Passes hit events on to the effects controller found on the same object, and switches the
 * model's self-shadows. Init must run before the effect methods and Cleanup, because it assigns
 * the controller they use. It also links the silencing signal to the controller until Cleanup.
 */
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Combat;

/// <summary>Hit effects on the monster's model: blood, sparks and the hit flash.</summary>
public sealed class TargetMonoExtension : Component
{
    private EncounterSpecialFxController fxController = null!;
    private List<SkinnedMeshRenderer> shadowReceivers = [];
    private IDisposable? silencing;

    public void Init(FightSettings settings, SignalBus signalBus)
    {
        // Collected once, before any toggle: ToggleSelfShadows changes the very flag filtered on
        // here, so a later search would miss the renderers it had switched off. Renderers that
        // never received shadows stay out of the list and are not switched on.
        shadowReceivers = Object.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true).FindAll(skin => skin.ReceivesShadow);
        fxController = Object.Require<EncounterSpecialFxController>();
        fxController.Initialize(signalBus);
        fxController.FillFightSettings(settings);
        silencing = signalBus.Subscribe<SilenceAllNonLoopEffects>(fxController.SilenceAllNonLoopEffects);
    }

    public Animator GetAnimator() => Object.Require<Animator>();

    /// <summary>The ground shadow has a separate setting.</summary>
    public void ToggleSelfShadows(bool enabled) => shadowReceivers.ForEach(skin => skin.ReceivesShadow = enabled);

    public void OnReceiveDamage(SwipeDirection direction)
    {
        fxController.PlayBlood(direction);
        fxController.Blink();
    }

    /// <summary>Called when the monster's own attack hits.</summary>
    public void PlayHit() => fxController.PlayHit();

    public void PlaySwordHit(SwipeDirection direction, HitType hitType) => fxController.PlaySwordHit(direction, hitType);

    public void Cleanup()
    {
        silencing?.Dispose();
        fxController.CleanUp();
    }
}
