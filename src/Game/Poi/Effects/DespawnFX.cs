/*
 * Restarts a particle effect at a position and hides it once its time is over. Set must supply the
 * data before Show, which reads the player's position from it. The show time drives both the
 * hiding in OnUpdate and the answer of IsReusable.
 */
namespace MorvaneWorld.Poi;

public sealed record DespawnFXData(SignalBus SignalBus, Transform Player);

/// <summary>A pooled particle effect for spawning and despawning views. Its sound is only audible near the player.</summary>
public sealed class DespawnFX : Component, IMonoPoolable
{
    private DespawnFXData data = null!;
    /// <summary>
    /// Makes an effect that was never shown reusable at once, since the elapsed time is then
    /// infinite.
    /// </summary>
    private double showTime = double.NegativeInfinity;

    public IReadOnlyList<IPlayableAudio> AudioEvents { get; init; } = [];

    /// <summary>Seconds until the effect returns to its pool.</summary>
    public float DespawnTime { get; init; } = 3;

    public float MaxDistanceFromPlayer { get; init; } = 50;

    public void Set(object? data) => this.data = (DespawnFXData)data!;

    void IMonoPoolable.OnCreated() => Hide();

    public bool IsReusable() => Host.Current.Clock.GameTime - showTime >= DespawnTime;

    public void Show(Vector3 position)
    {
        Transform.Position = position;
        Show();
    }

    public void Show()
    {
        showTime = Host.Current.Clock.GameTime;
        Object.ActiveSelf = true;
        GetComponent<ParticleSystem>()?.Restart();
        // Skips only the sounds, as the particles are already running. Exactly 50 units away is
        // already silent by default.
        if (Vector3.Distance(data.Player.Position, Transform.Position) >= MaxDistanceFromPlayer)
            return;
        foreach (var sound in AudioEvents)
            data.SignalBus.SafeFire(new PlayAudioSignal(sound, playInParallel: false));
    }

    public void Hide() => Object.ActiveSelf = false;

    public void ReturnToPool()
    {
        Hide();
        showTime = double.NegativeInfinity;
    }

    protected override void OnUpdate()
    {
        if (IsReusable())
            Hide();
    }
}
