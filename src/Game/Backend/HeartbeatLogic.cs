using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Backend;

/// <summary>
/// Pings the server every second of play, and has the connection built anew when no ping was answered for too long. It
/// counts in fixed ticks, after the answers of each were delivered: neither a changed clock nor a long frame of the game
/// can pass for a silent server.
/// </summary>
public sealed class HeartbeatLogic : IFixedTickable
{
    private const int TicksPerSecond = 50;

    private readonly ClientWorker worker;
    private readonly SignalBus signalBus;
    private readonly IConnectionConfiguration? configuration;
    private int timeoutSeconds;
    private int ticks;
    private int ticksWithoutAnswer;
    private bool isBeating;
    private bool isGameStarted;

    public HeartbeatLogic(ClientWorker worker, SignalBus signalBus, IConnectionConfiguration? configuration = null)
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
        if (timeoutSeconds > 0 && ++ticksWithoutAnswer > timeoutSeconds * TicksPerSecond)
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
        timeoutSeconds = (configuration?.DisconnectTimeoutMs ?? 0) / 1000;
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
        ticks = 0;
        ticksWithoutAnswer = 0;
        isBeating = true;
    }
}
