using MorvaneWorld.Data;
using MorvaneWorld.Platform;
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>Loads the fight's one bomb object, and throws it again and again while bombs are left.</summary>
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
        (Bomb, this.player, this.settings, this.cameras, this.signalBus) = (bomb, player, settings, cameras, signalBus);
        link = links.Create<Template>(this, bomb.PrefabPath);
        link.LoadAsset(template =>
        {
            bombBehaviour = template.Copy(null, container).Require<BombBehaviour>();
            bombBehaviour.Initialize(bomb, player, settings, OnBombExplosion);
        });
    }

    public event Action? Exploded;

    public Bomb Bomb { get; }

    /// <summary>The bombs that are left in this fight.</summary>
    public int Quantity { get; set; }

    /// <summary>False from a throw to its explosion.</summary>
    public bool IsIdling { get; private set; } = true;

    public bool CanThrow => IsIdling && Quantity > 0 && bombBehaviour is not null;

    /// <summary>Where in the world a throw would begin now.</summary>
    public Vector3 StartPosition
    {
        get
        {
            var scale = Host.Current.Screen.Size.Y / ReferenceHeight;
            return cameras.CurrentCamera.ScreenToWorld(settings.BombPosition * new Vector3(scale, scale, 1));
        }
    }

    /// <param name="angle">Degrees above the horizon.</param>
    /// <param name="rotation">Degrees by which the whole arc is rolled about the line to the target.</param>
    /// <param name="speedMultiplier">A factor of gravity.</param>
    public void VelocityThrow(float angle, float speed, Vector3 target, float rotation, float speedMultiplier)
    {
        OnThrow();
        var way = target - StartPosition;
        var (sin, cos) = MathF.SinCos(angle * Rotation.Radians);
        var direction = Vector3.Normalize(way with { Y = 0 }) * cos + Vector3.UnitY * sin;
        var roll = Quaternion.CreateFromAxisAngle(Vector3.Normalize(way), rotation * Rotation.Radians);
        var pull = -Vector3.UnitY * Lob.Gravity * speedMultiplier;
        bombBehaviour?.Launch(StartPosition, Vector3.Transform(direction * speed, roll), Vector3.Transform(pull, roll));
    }

    /// <summary>A bomb weighs one unit, so the impulse is its velocity.</summary>
    public void ForceThrow(float force, Vector3 direction)
    {
        OnThrow();
        bombBehaviour?.Launch(StartPosition, direction * force * settings.ForceMultiplier, -Vector3.UnitY * Lob.Gravity);
    }

    /// <summary>The bomb bursts where it starts.</summary>
    public void InstantThrow()
    {
        OnThrow();
        bombBehaviour?.Launch(StartPosition, Vector3.Zero, Vector3.Zero);
        bombBehaviour?.Explode(0);
    }

    public void SetPaused(bool isPaused) => bombBehaviour?.SetPaused(isPaused);

    public void Cleanup()
    {
        Exploded = null;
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
        Exploded?.Invoke();
    }
}
