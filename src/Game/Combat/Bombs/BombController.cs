using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>Loads the fight's bomb object once and reuses it for every throw.</summary>
public sealed class BombController
{
    private const float ReferenceHeight = 2436;

    private readonly PlayerCharacter player;
    private readonly BombSettings settings;
    private readonly ICameraSource cameras;
    private readonly SignalBus signalBus;
    private readonly UnifiedAddressableLink<Template> link;
    private BombBehaviour? bombBehaviour;

    public BombController(
        Bomb bomb, PlayerCharacter player, BombSettings settings, ICameraSource cameras, UnifiedLinkFactory links, Container container,
        SignalBus signalBus)
    {
        Bomb = bomb;
        this.player = player;
        this.settings = settings;
        this.cameras = cameras;
        this.signalBus = signalBus;
        link = links.Create<Template>(this, bomb.PrefabPath);
        link.LoadAsset(template =>
        {
            bombBehaviour = template.Copy(null, container).Require<BombBehaviour>();
            bombBehaviour.Initialize(bomb, player, settings, OnBombExplosion);
        });
    }

    public event Action? OnBombExploded;

    public Bomb Bomb { get; }

    /// <summary>Number of bombs left in this fight.</summary>
    public int Quantity { get; set; }

    /// <summary>False from a throw until its explosion.</summary>
    public bool IsIdling { get; private set; } = true;

    public bool CanThrow => IsIdling && Quantity > 0 && bombBehaviour is not null;

    /// <summary>The start position of a throw, in world space.</summary>
    public Vector3 StartPosition
    {
        get
        {
            var scale = Host.Current.Screen.Size.Y / ReferenceHeight;
            return cameras.CurrentCamera.ScreenToWorld(settings.BombPosition * new Vector3(scale, scale, 1));
        }
    }

    /// <param name="angle">Degrees above the horizon.</param>
    /// <param name="rotation">Rotation of the trajectory around the line to the target, in degrees.</param>
    /// <param name="speedMultiplier">Multiplies gravity.</param>
    public void VelocityThrow(float angle, float speed, Vector3 target, float rotation, float speedMultiplier)
    {
        OnThrow();
        var way = target - StartPosition;
        var (sin, cos) = MathF.SinCos(angle * Rotation.Radians);
        var direction = Vector3.Normalize(way with { Y = 0 }) * cos + Vector3.UnitY * sin;
        var roll = Quaternion.CreateFromAxisAngle(Vector3.Normalize(way), rotation * Rotation.Radians);
        var pull = -Vector3.UnitY * Ballistics.Gravity * speedMultiplier;
        bombBehaviour?.Launch(StartPosition, Vector3.Transform(direction * speed, roll), Vector3.Transform(pull, roll));
    }

    /// <summary>The bomb's mass is 1, so the impulse equals its velocity.</summary>
    public void ForceThrow(float force, Vector3 direction)
    {
        OnThrow();
        bombBehaviour?.Launch(StartPosition, direction * force * settings.ForceMultiplier, -Vector3.UnitY * Ballistics.Gravity);
    }

    /// <summary>Explodes the bomb at its start position.</summary>
    public void InstantThrow()
    {
        OnThrow();
        bombBehaviour?.Launch(StartPosition, Vector3.Zero, Vector3.Zero);
        bombBehaviour?.Explode(0);
    }

    public void SetPaused(bool isPaused) => bombBehaviour?.SetPaused(isPaused);

    public void Cleanup()
    {
        OnBombExploded = null;
        bombBehaviour?.Object.Destroy();
        bombBehaviour = null;
        link.ReleaseAsset();
    }

    private void OnThrow()
    {
        IsIdling = false;
        player.EffectModule.Apply(ApplyTime.OnThrowBomb);
        Quantity--;
        signalBus.SafeFire(new BombUsed(Bomb));
    }

    private void OnBombExplosion()
    {
        IsIdling = true;
        signalBus.SafeFire(new OnBombExploded(Bomb));
        OnBombExploded?.Invoke();
    }
}
