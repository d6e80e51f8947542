using MorvaneWorld.Data;
using MorvaneWorld.Platform;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Poi;

/// <summary>A wisp until a potion has revealed the monster; then its rarity and the time it has left.</summary>
public sealed class MonsterMapIndicator : MapIndicator, IPooled<MonsterInstance>
{
    /// <summary>Seconds. A new wisp is fully grown.</summary>
    private const float Prewarm = 1.5f;

    private IIntStorage<Monster> catalogue = null!;
    private ISyncedTimeSource time = null!;
    private Monster kind = null!;

    public required Renderer Wisp { get; init; }

    /// <summary>Rises from the wisp.</summary>
    public required ParticleSystem UndiscoveredParticle { get; init; }

    public MonsterInstance Monster => (MonsterInstance)Instance;

    protected override float Fill => Monster.Ttl > 0 ? Math.Clamp((float)(Monster.DespawnTime - time.LinuxSeconds) / Monster.Ttl, 0, 1) : 1;

    private void Construct(IIntStorage<Monster> catalogue, ISyncedTimeSource time) => (this.catalogue, this.time) = (catalogue, time);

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
