using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>Receives the events of a monster's clips. Outside of a fight it ignores them.</summary>
public sealed class EnemyAnimationEvents : Component
{
    private const float SlowMotionChangeTime = 0.2f;

    private readonly HashSet<string> screenEffects = [];
    private Enemy? enemy;
    private SignalBus? signalBus;

    public void Initialize(Enemy owner, SignalBus bus) => (enemy, signalBus) = (owner, bus);

    /// <summary>A hit lands.</summary>
    public void OnAttack() => enemy?.AttackModule.DealDamage();

    public void StartSlowMo(float value) => signalBus?.SafeFire(
        new ChangeTimeScale(TimeScaleController.ENEMY_PRIORITY, new TimeScaleRequestData(this, value, SlowMotionChangeTime)));

    public void EndSlowMo() => signalBus?.SafeFire(new RemoveTimeScaleEffect(this));

    public void AdvancedMoveTrackingTarget(BattleCameraTransitionSettings settings) =>
        GetComponent<CameraTrackingHelper>()?.AdvancedMoveTrackingTarget(settings);

    public void PlaySSFX(string address)
    {
        if (signalBus is not null && screenEffects.Add(address))
            signalBus.SafeFire(new ToggleSSFXInstanceSignal(this, address, IsEnabled: true));
    }

    public void StopSSFX(string address)
    {
        if (screenEffects.Remove(address))
            signalBus?.SafeFire(new ToggleSSFXInstanceSignal(this, address, IsEnabled: false));
    }

    /// <summary>Ends what a clip has started. A clip that is cut off never reaches the events that would.</summary>
    public void Withdraw()
    {
        EndSlowMo();
        foreach (var address in screenEffects.ToArray())
            StopSSFX(address);
    }

    /// <summary>The fight is over: a clip that plays on starts nothing new.</summary>
    public void Release()
    {
        Withdraw();
        (enemy, signalBus) = (null, null);
    }

    protected override void OnDestroyed() => Release();
}
