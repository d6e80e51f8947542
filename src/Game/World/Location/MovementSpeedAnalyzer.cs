using MorvaneWorld.Geo;
using MorvaneWorld.Player;

namespace MorvaneWorld.World;

/// <param name="TimeStamp">Milliseconds since 1970 by the device's clock.</param>
public readonly record struct LocationSample(S2LatLng Location, long TimeStamp);

/// <summary>Shows a warning once when the player seems to be driving.</summary>
public sealed class MovementSpeedAnalyzer : ITickable
{
    private readonly LocationModule locationModule;
    private readonly ISpeedReminder speedReminder;
    private readonly IGameConfigData gameConfig;
    private readonly PlayerStates playerStates;
    private readonly List<LocationSample> samples = [];
    private bool isPaused;
    private bool hasFired;

    public MovementSpeedAnalyzer(
        SignalBus signalBus, LocationModule locationModule, ISpeedReminder speedReminder, IGameConfigData gameConfig,
        PlayerStates playerStates, LocationDataAnalyzer locationDataAnalyzer)
    {
        this.locationModule = locationModule;
        this.speedReminder = speedReminder;
        this.gameConfig = gameConfig;
        this.playerStates = playerStates;
        signalBus.Subscribe<OnGameStarted>(() => IsInitialized = true);
        signalBus.Subscribe<ShowMap>(() => isPaused = false);
        signalBus.Subscribe<HideMap>(() => isPaused = true);
        signalBus.Subscribe<ApplicationFocus>(() => hasFired = false);

        // A direct jump must not count as driving.
        locationDataAnalyzer.ForceImmediatePositionUpdate += samples.Clear;
    }

    public bool IsInitialized { get; private set; }

    /// <summary>Result of the last evaluation. While true, distances do not count as walked.</summary>
    public bool SpeedOverLimit { get; private set; }

    public int SamplesCount => samples.Count;

    public bool IsReady => IsInitialized && !isPaused && !hasFired && playerStates.State == PlayerState.Map
        && locationModule is { Initialized: true, IsPaused: false };

    public void Tick()
    {
        if (SamplesCount < gameConfig.DrivingWarningMinSamples)
        {
            Sample(locationModule.PlayerLocation);
            return;
        }

        SpeedOverLimit = GetAverageSpeed() > gameConfig.DrivingWarningMinSpeed;
        if (!IsReady || speedReminder.IsShown || !SpeedOverLimit)
            return;
        speedReminder.Show();
        hasFired = true;
    }

    private void Sample(S2LatLng location)
    {
        if (location != default && (samples.Count == 0 || samples[^1].Location != location))
            samples.Add(new(location, Host.Current.Clock.UtcNow.ToUnixTimeMilliseconds()));
    }

    /// <summary>Average speed of all samples in km/h. Removes the samples.</summary>
    private double GetAverageSpeed()
    {
        if (samples.Count < 2)
            return 0;
        // Samples with the same time stamp have no speed.
        var sum = 0.0;
        var pairs = 0;
        for (var i = 1; i < samples.Count; i++)
        {
            var seconds = (samples[i].TimeStamp - samples[i - 1].TimeStamp) / 1000f;
            if (seconds <= 0)
                continue;
            sum += LocationUtils.AverageSpeed(samples[i - 1].Location, samples[i].Location, seconds);
            pairs++;
        }

        samples.Clear();
        return pairs == 0 ? 0 : sum / pairs;
    }
}

/// <summary>Asks the player not to play while driving. Passengers can continue.</summary>
public interface ISpeedReminder
{
    bool IsShown { get; }

    void Show();
}
