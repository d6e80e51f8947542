/*
 * Turns the events of a fight into hit-stops, body recoil, sounds and slow motion. Hits, parries
 * and deflections arrive over the signal bus from construction on; unblocked damage to the target
 * arrives through its health module once a target is set. A living monster shows the impact that
 * suits the hit, while a dead one goes through Die, whose slow motion ends by itself or at
 * Cleanup.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Combat;

/// <summary>Visual feedback of hits on both characters: hit-stop, recoil and the slow motion of the monster's death.</summary>
public sealed class EnemyImpactModule : CharacterModule
{
    private readonly Enemy enemy;
    private readonly ImpactSettings settings;
    private readonly SignalBus signalBus;
    private readonly BodyRecoil? recoil;
    private readonly IDisposable[] subscriptions;
    /// <summary>
    /// Holds either the delay before the slow motion or the time until its end, so one Kill stops
    /// whichever is pending.
    /// </summary>
    private Tween? slowMotion;

    public EnemyImpactModule(Enemy enemy, ImpactSettings settings, SignalBus signalBus)
    {
        this.enemy = enemy;
        this.settings = settings;
        this.signalBus = signalBus;
        recoil = enemy.GetGameObject().GetComponentInChildren<BodyRecoil>(includeInactive: true);
        subscriptions =
        [
            signalBus.Subscribe<OnHit>(OnHit),
            signalBus.Subscribe<Parried>(parry => OnParried(parry.PerfectParry)),
            signalBus.Subscribe<Deflected>(() => OnParried(isPerfect: true)),
        ];
    }

    public override void SetTarget(ICharacter target) => target.GetModule<HealthModule>()?.OnReceivingUnblockedDamage += (_, _, _, _) =>
    {
        enemy.AnimationModule.HitStop(settings.Landed.HitStop);
        Play(settings.PlayerHurtSound);
    };

    public override void PreCleanup()
    {
        // Checked here rather than when the hit lands, because leaving an attack state resets the camera.
        if (!enemy.HealthModule.IsAlive())
            enemy.Tracking.OnDeath();
    }

    public override void Cleanup()
    {
        foreach (var subscription in subscriptions)
            subscription.Dispose();
        EndSlowMotion();
    }

    /// <summary>
    /// The signal's character is the one that was hit. A hit without damage on a living monster
    /// shows nothing, and a character without a health module does not count as defeated.
    /// </summary>
    private void OnHit(OnHit hit)
    {
        if (hit.Character != enemy)
        {
            if (hit.Character.GetModule<HealthModule>()?.IsAlive() == false)
                Play(settings.PlayerDefeatedSound);
        }
        else if (!enemy.HealthModule.IsAlive())
        {
            Die(hit.HitType, hit.SwipeDirection);
        }
        else if (hit.Damage.Value > 0)
        {
            Show(settings.Of(hit.HitType), hit.SwipeDirection);
        }
    }

    private void OnParried(bool isPerfect)
    {
        // Without a swipe direction, the recoil pushes the body straight back.
        Show(isPerfect ? settings.PerfectlyParried : settings.Parried, SwipeDirection.None);
        if (isPerfect)
            enemy.AnimationModule.PlayOneFrameAnimation(SwipeDirection.Up, 1);
    }

    private void Die(HitType type, SwipeDirection direction)
    {
        // The hit-stop pauses the animator, so the death animation advances only once it is over.
        Show(settings.Finisher, direction);
        enemy.AnimationModule.PlayDeath();
        if (enemy.GetGameObject().GetComponent<DissolveChanger>() is { } dissolve)
        {
            dissolve.Init();
            dissolve.Enable(signalBus);
        }

        if (type == HitType.Default)
            slowMotion = Tween.Call(settings.SlowMotionDelayForSigns, StartSlowMotion).Unscaled();
        else
            StartSlowMotion();
    }

    private void StartSlowMotion()
    {
        signalBus.SafeFire(new ChangeTimeScale(
            TimeScaleController.ENEMY_PRIORITY, new TimeScaleRequestData(this, settings.KillTimeScale, settings.KillTimeScaleChange)));
        // Runs on real time: at a time scale of 0.25, one scaled second would last four real ones
        // and stretch the slow motion.
        slowMotion = Tween.Call(settings.KillSlowMotion, EndSlowMotion).Unscaled();
    }

    /// <summary>
    /// The hit-stop is also the recoil's hold time, so the body starts to return as the animation
    /// resumes.
    /// </summary>
    private void Show(Impact impact, SwipeDirection direction)
    {
        enemy.AnimationModule.HitStop(impact.HitStop);
        recoil?.Push(direction, impact.Recoil, impact.HitStop);
    }

    private void EndSlowMotion()
    {
        slowMotion?.Kill();
        signalBus.SafeFire(new RemoveTimeScaleEffect(this));
    }

    private void Play(IPlayableAudio? sound)
    {
        if (sound is not null)
            signalBus.SafeFire(new PlayAudioSignal(this, sound));
    }
}
