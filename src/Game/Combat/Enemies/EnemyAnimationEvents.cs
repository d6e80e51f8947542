using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>Handles the animation events of a monster's clips. Ignores them outside of fights.</summary>
public sealed class EnemyAnimationEvents : Component
{
    private const float SlowMotionChangeTime = 0.2f;

    private readonly HashSet<string> screenEffects = [];
    private Enemy? enemy;
    private SignalBus? signalBus;

    public void Initialize(Enemy owner, SignalBus signalBus)
    {
        enemy = owner;
        this.signalBus = signalBus;
    }

    /// <summary>Called by the clip when a hit lands.</summary>
    public void OnAttack() => enemy?.AttackModule.DealDamage();

    /// <summary>Marks the end of a swing in the clips. Nothing depends on it.</summary>
    public void EndAttack()
    {
    }

    public void StartSlowMo(float value) => signalBus?.SafeFire(
        new ChangeTimeScale(TimeScaleController.ENEMY_PRIORITY, new TimeScaleRequestData(this, value, SlowMotionChangeTime)));

    public void EndSlowMo() => signalBus?.SafeFire(new RemoveTimeScaleEffect(this));

    public void AdvancedMoveTrackingTarget(BattleCameraTransitionSettings settings) =>
        GetComponent<CameraTrackingHelper>()?.AdvancedMoveTrackingTarget(settings);

    public void PlaySSFX(string address)
    {
        if (signalBus is null)
            return;
        // Fired again even if it was never stopped: the effect may have ended by itself.
        screenEffects.Add(address);
        signalBus.SafeFire(new ToggleSSFXInstanceSignal(this, address, IsEnabled: true));
    }

    public void StopSSFX(string address)
    {
        if (screenEffects.Remove(address))
            signalBus?.SafeFire(new ToggleSSFXInstanceSignal(this, address, IsEnabled: false));
    }

    /// <summary>Stops effects that a clip has started. An interrupted clip never reaches the events that would stop them.</summary>
    public void Withdraw()
    {
        EndSlowMo();
        foreach (var address in screenEffects.ToArray())
            StopSSFX(address);
    }

    /// <summary>Called when the fight is over. Clips that are still playing start no more effects.</summary>
    public void Release()
    {
        Withdraw();
        enemy = null;
        signalBus = null;
    }

    protected override void OnDestroyed() => Release();
}
