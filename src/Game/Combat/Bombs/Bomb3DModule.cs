using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>Bomb throwing during one fight: the pending throw request, the cooldown and the damage.</summary>
public sealed class Bomb3DModule : CharacterModule
{
    private readonly PlayerCharacter player;
    private readonly BombSettings settings;
    private readonly SignalBus signalBus;
    private bool paused;
    private int usedBombs;

    public Bomb3DModule(
        PlayerCharacter player, Bomb bomb, PlayerConditions conditions, FightSettings fightSettings, Container container, SignalBus signalBus)
    {
        this.player = player;
        settings = fightSettings.BombSettings;
        this.signalBus = signalBus;
        CooldownController = new(conditions.BombsMaxCooldown, conditions.BombsStartCooldown, Host.Current.Chance);
        BombController = container.Create<BombController>(bomb, player, settings);
        BombController.Quantity = conditions.FightEquipment.BombQuantity;
        BombController.OnBombExploded += OnBombExploded;
        signalBus.Subscribe<OnPlayerEngaged>(OnPlayerEngaged);
    }

    public BombController BombController { get; }

    public CooldownController CooldownController { get; }

    public Modifier BonusDamage { get; } = new();

    public Modifier BombSpeed { get; } = new();

    public Modifier BombAngle { get; } = new();

    /// <summary>A throw was requested; the player's brain carries it out at its next opportunity.</summary>
    public bool ThrowRequested { get; private set; }

    public int GetBombsUsedCount() => usedBombs;

    public float GetBombSpeed() => Math.Clamp(BombSpeed.Value, settings.MinimumBombSpeed, settings.MaximumBombSpeed);

    public float GetBombAngle() => Math.Clamp(BombAngle.Value, settings.MinimumBombAngle, settings.MaximumBombAngle);

    public void RequestThrow() => ThrowRequested = true;

    /// <summary>When no bomb can be thrown, the request is dropped and costs nothing.</summary>
    /// <param name="value">The speed or the force, by the mode.</param>
    /// <param name="aim">The target point or the direction, by the mode.</param>
    public void Throw(float angle, float value, Vector3 aim, ThrowMode mode, float rotation = 0, float speedMultiplier = 1)
    {
        ThrowRequested = false;
        if (!BombController.CanThrow || player.Enemy?.HealthModule.IsAlive() != true)
            return;
        usedBombs++;
        if (mode == ThrowMode.Velocity)
            BombController.VelocityThrow(angle, value, aim, rotation, speedMultiplier);
        else if (mode == ThrowMode.Force)
            BombController.ForceThrow(value, Vector3.Normalize(aim));
        else
            BombController.InstantThrow();
    }

    /// <summary>The damage depends neither on the distance to the explosion nor on the player's power.</summary>
    public void DealDamage(Bomb bomb) => player.DealDamage(CalculateBombDamage(bomb.BombData.DmgByType), SwipeDirection.Up);

    public override void Update(float deltaTime)
    {
        if (!paused)
            CooldownController.Update(deltaTime);
    }

    public override void Pause() => BombController.SetPaused(paused = true);

    public override void Resume() => BombController.SetPaused(paused = false);

    public override void Cleanup()
    {
        signalBus.Unsubscribe<OnPlayerEngaged>(OnPlayerEngaged);
        BombController.Cleanup();
    }

    private IEnumerable<Damage> CalculateBombDamage(IEnumerable<(int Type, int Amount)> damageByType) =>
        damageByType.Select(part => new Damage(part.Amount, (Vulnerability.Type)part.Type, BonusDamage.Value));

    private void OnPlayerEngaged() => CooldownController.Start();

    private void OnBombExploded()
    {
        ThrowRequested = false;
        player.EffectModule.Apply(ApplyTime.OnBombExplode);
        signalBus.SafeFire(new CameraShake(settings.CameraShakeDelay, 1));
        CooldownController.ResetCooldown();
    }
}
