namespace MorvaneWorld.Poi;

/// <summary>
/// The plate of a monster. Shows only a particle effect until a potion reveals the monster, then its rarity and remaining time.
/// </summary>
public sealed class MonsterMapIndicator : MapIndicator, IPooled<MonsterInstance>
{
    /// <summary>Seconds by which the particle effect is advanced, so that it is fully visible immediately.</summary>
    private const float Prewarm = 1.5f;

    [Inject] private IIntStorage<Monster> catalogue = null!;
    [Inject] private ISyncedTimeSource time = null!;
    private Monster kind = null!;

    public required Renderer Wisp { get; init; }

    /// <summary>Particle effect of unrevealed monsters.</summary>
    public required ParticleSystem UndiscoveredParticle { get; init; }

    public MonsterInstance Monster => (MonsterInstance)Instance;

    protected override float Fill => Monster.Ttl > 0 ? Math.Clamp((float)(Monster.DespawnTime - time.LinuxSeconds) / Monster.Ttl, 0, 1) : 1;

    public void OnSpawned(MonsterInstance values, IPool pool)
    {
        Initialize(values, pool);
        kind = catalogue.Get(values.Type);
        SetIcon(kind.RaritySettings.TierIcon);
        Face.Material.Color = kind.RaritySettings.Color;
        Wisp.Enabled = false;
        UndiscoveredParticle.StopAndClear();
    }

    public override void Show()
    {
        Wisp.Enabled = !Monster.Discovered;
        if (Monster.Discovered)
        {
            UndiscoveredParticle.StopAndClear();
            base.Show();
        }
        else if (!UndiscoveredParticle.IsPlaying)
        {
            UndiscoveredParticle.Play();
            UndiscoveredParticle.SkipAhead(Prewarm);
        }
    }

    public void ShowWithPulse()
    {
        if (!IsShown)
            PlaySpread();
        Show();
    }

    public void StopEmitting()
    {
        Wisp.Enabled = false;
        UndiscoveredParticle.StopEmitting();
    }

    protected override ShowMorvaneSensesTooltipSignal Tooltip() =>
        new(Monster.Id, kind.Name, Texts.Translate(kind.RaritySettings.Name), Monster.DespawnTime);
}
