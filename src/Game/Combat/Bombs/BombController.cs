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

    /// <param name="gravity">Metres a second squared, downwards.</param>
    public void VelocityThrow(Vector3 velocity, float gravity)
    {
        OnThrow();
        bombBehaviour?.Launch(StartPosition, velocity, gravity);
    }

    /// <summary>The bomb bursts where it starts.</summary>
    public void InstantThrow()
    {
        OnThrow();
        bombBehaviour?.Launch(StartPosition, Vector3.Zero, 0);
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
