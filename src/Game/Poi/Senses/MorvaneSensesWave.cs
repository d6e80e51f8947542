using MorvaneWorld.Character;

namespace MorvaneWorld.Poi;

/// <summary>A ring that expands from the player after a detection, and reveals new plates as it passes them.</summary>
public sealed class MorvaneSensesWave : Component
{
    /// <summary>Plates that have not been revealed yet, and whether the filter hides them.</summary>
    private readonly Dictionary<MonsterMapIndicator, bool> undiscoveredMonsters = [];

    [Inject] private PlayerModule player = null!;
    [Inject] private SignalBus signalBus = null!;
    private Tween? spreading;

    /// <summary>Radius of two units.</summary>
    public required Renderer Ring { get; init; }

    public float WaveSpreadDuration { get; init; } = 2;

    /// <summary>Maximum scale of the ring.</summary>
    public float WaveMaxSize { get; init; } = 1000;

    public IPlayableAudio? Sound { get; init; }

    /// <summary>Whether there are plates that the ring has not reached yet.</summary>
    public bool IsRevealing => undiscoveredMonsters.Count > 0;

    private void Construct()
    {
        Ring.Enabled = false;
        signalBus.Subscribe<DetectMonstersSignal>(Spread);
        signalBus.Subscribe<MorvaneSensesToggledSignal>(Stop);
    }

    public void AddMapIndicator(MonsterMapIndicator plate, bool shouldBeHidden) => undiscoveredMonsters[plate] = shouldBeHidden;

    public void RemoveMapIndicator(MonsterMapIndicator plate) => undiscoveredMonsters.Remove(plate);

    private void Spread()
    {
        Stop();
        if (Sound is not null)
            signalBus.SafeFire(new PlayAudioSignal(Sound));
        spreading = Tween.To(() => 0f, Grow, 1f, WaveSpreadDuration).Ease(Ease.Linear).Of(this);
    }

    private void Stop()
    {
        spreading?.Kill();
        Ring.Enabled = false;
    }

    private void Grow(float part)
    {
        // Starts slowly, because the ring is only visible near the player.
        var size = WaveMaxSize * part * (0.4f + 0.6f * part);
        Transform.Position = player.Transform.Position with { Y = Transform.Position.Y };
        Transform.LocalScale = new Vector3(size, 1, size);
        Ring.Enabled = part < 1;
        foreach (var (plate, shouldBeHidden) in undiscoveredMonsters)
        {
            if (part < 1 && (plate.Instance.Position - Transform.Position).Flat().Length() > 2 * size)
                continue;
            if (shouldBeHidden)
                plate.StopEmitting();
            else
                plate.ShowWithPulse();
            undiscoveredMonsters.Remove(plate);
        }
    }
}
