namespace MorvaneWorld.Backend;

/// <summary>
/// Pings the server every second and reconnects if pings are not answered in time. Counts fixed ticks after the responses of each tick have
/// been delivered, so that a long frame does not look like a lost connection. Reconnects at once after the computer has slept, because it may
/// be in another network now.
/// </summary>
public sealed class HeartbeatLogic : IFixedTickable
{
    private const int TicksPerSecond = 50;

    /// <summary>Not a single tick is missing for so long while the computer is awake.</summary>
    private static readonly TimeSpan SleepTime = TimeSpan.FromSeconds(10);

    private readonly ClientWorker worker;
    private readonly SignalBus signalBus;
    private readonly IConnectionConfiguration configuration;

    /// <summary>By the date. Whether other clocks go on while the computer sleeps depends on the system.</summary>
    private DateTimeOffset lastTick;
    private int timeoutSeconds;
    private int ticks;
    private int ticksWithoutAnswer;
    private bool isBeating;
    private bool isGameStarted;

    public HeartbeatLogic(ClientWorker worker, SignalBus signalBus, IConnectionConfiguration configuration)
    {
        this.worker = worker;
        this.signalBus = signalBus;
        this.configuration = configuration;
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        signalBus.Subscribe<AuthenticationResponse>(OnAuthenticationResponse);
        signalBus.Subscribe<MethodMessage<PingResponse>>(() => ticksWithoutAnswer = 0);
        signalBus.Subscribe<GameplaySessionEndedSignal>(() => isBeating = false);
        signalBus.Subscribe<ResetGame>(() => isBeating = false);
    }

    public void FixedTick()
    {
        if (!isBeating)
            return;
        var before = lastTick;
        lastTick = Host.Current.Clock.UtcNow;
        if (lastTick - before > SleepTime || timeoutSeconds > 0 && ++ticksWithoutAnswer > timeoutSeconds * TicksPerSecond)
        {
            isBeating = false;
            signalBus.SafeFire(new TryReconnect());
            return;
        }

        if (ticks++ % TicksPerSecond == 0)
            worker.SendPing();
    }

    private void OnGameStarted()
    {
        timeoutSeconds = configuration.DisconnectTimeoutMs / 1000;
        isGameStarted = true;
        Start();
    }

    private void OnAuthenticationResponse(AuthenticationResponse response)
    {
        if (!isGameStarted)
            return;
        isBeating = false;
        if (response.Success)
            Start();
    }

    private void Start()
    {
        lastTick = Host.Current.Clock.UtcNow;
        ticks = 0;
        ticksWithoutAnswer = 0;
        isBeating = true;
    }
}
