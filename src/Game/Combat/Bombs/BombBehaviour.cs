using MorvaneWorld.Items;

namespace MorvaneWorld.Combat;

/// <summary>The parts of a bomb's template. Particle systems are played together with their children.</summary>
/// <param name="OnPickupVFX">Plays while the bomb flies.</param>
/// <param name="DecalVFX">Placed at the first point of contact.</param>
public sealed record BombParts(
    ThrownBody Body, SphereCollider Collider, Renderer BombMeshRenderer, ParticleSystem OnPickupVFX, ParticleSystem OnExplodeVFX,
    ParticleSystem DecalVFX, IPlayableAudio OnThrowSFX, IPlayableAudio OnDestroySFX);

/// <summary>The thrown bomb: hidden while unused, flies with its own gravity, and explodes a short delay after its first contact.</summary>
public abstract class BombBehaviour(BombParts parts) : Component, IHandheld
{
    /// <summary>Rotation during the flight, in degrees per second.</summary>
    private static readonly Vector3 Tumble = new(310, 90, 170);

    private BombSettings settings = null!;
    private Action onExploded = null!;
    private Tween? fuse;
    private bool isThrown;
    private bool isExploding;
    private float flightTime;

    public event Action? OnPicked;

    public event Action? OnReleased;

    public event Action? OnReused;

    protected Bomb Bomb { get; private set; } = null!;

    protected PlayerCharacter Player { get; private set; } = null!;

    [field: Inject] protected SignalBus SignalBus { get; private set; } = null!;

    public void Initialize(Bomb bomb, PlayerCharacter player, BombSettings settings, Action onExploded)
    {
        Bomb = bomb;
        Player = player;
        this.settings = settings;
        this.onExploded = onExploded;
        parts.Body.Touched += OnTouched;

        // Detached, so that the particles stay in place while the bomb moves on.
        parts.OnExplodeVFX.Transform.SetParent(null);
        parts.DecalVFX.Transform.SetParent(null);
        SetThrown(false);
    }

    public void Launch(Vector3 from, Vector3 velocity, Vector3 pull)
    {
        Transform.Position = from;
        flightTime = 0;
        isExploding = false;
        parts.BombMeshRenderer.Transform.LocalRotation = Quaternion.Identity;
        parts.Body.Velocity = velocity;
        parts.Body.Force = pull;
        OnPicked?.Invoke();
        SetThrown(true);
        parts.OnPickupVFX.Restart();
        SignalBus.SafeFire(new PlayAudioSignal(this, parts.OnThrowSFX));
    }

    /// <param name="delay">Real seconds.</param>
    public void Explode(float delay)
    {
        isExploding = true;
        fuse = Tween.Call(delay, Burst).Unscaled().Of(this);
    }

    public void SetPaused(bool isPaused)
    {
        parts.Body.IsKinematic = isPaused || !isThrown;
        fuse?.IsPaused = isPaused;
    }

    /// <summary>Applies this bomb type's effect to the monster.</summary>
    protected abstract void OnExplosion();

    protected override void OnUpdate()
    {
        if (parts.Body.IsKinematic)
            return;
        var step = Host.Current.Clock.FrameTime;
        parts.BombMeshRenderer.Transform.Rotate(Tumble * step);
        flightTime += step;

        // Explodes a bomb that hits nothing. Otherwise the bomb button would stay hidden.
        var floor = Player.Enemy?.GetGameObject().Transform.Position.Y ?? 0;
        if (!isExploding && (flightTime > settings.MaxFlightTime || Transform.Position.Y < floor - settings.MaxFallDepth))
            Explode(0);
    }

    protected override void OnDestroyed()
    {
        parts.OnExplodeVFX.Object.Destroy();
        parts.DecalVFX.Object.Destroy();
    }

    private void OnTouched(RayHit hit)
    {
        if (isExploding || Bomb.BombData.ExplodeStyle != Bomb.ExplodeStyle.OnImpact)
            return;
        parts.Body.Force = -Vector3.UnitY * Ballistics.Gravity;
        Explode(settings.ExplosionDelay);
        EnableVfx(parts.DecalVFX);
    }

    private void Burst()
    {
        SetThrown(false);
        parts.OnPickupVFX.StopEmitting();
        EnableVfx(parts.OnExplodeVFX);
        Host.Current.Flashes.Count();
        SignalBus.SafeFire(new VibrateSignal(HapticKind.HeavyImpact));
        SignalBus.SafeFire(new PlayAudioSignal(this, parts.OnDestroySFX));
        OnReleased?.Invoke();
        OnExplosion();
        onExploded();
        OnReused?.Invoke();
    }

    private void EnableVfx(ParticleSystem effect)
    {
        effect.Transform.Position = Transform.Position;
        effect.Restart();
        effect.SkipAhead(Clock.FixedStep);
    }

    private void SetThrown(bool value)
    {
        isThrown = value;
        parts.BombMeshRenderer.Enabled = parts.Collider.Enabled = value;
        parts.Body.IsKinematic = !value;
    }
}

public sealed class DamageBombBehaviour(BombParts parts) : BombBehaviour(parts)
{
    protected override void OnExplosion()
    {
        Player.BombModule?.DealDamage(Bomb);
        Player.InterruptEnemy();
    }
}
