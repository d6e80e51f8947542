using MorvaneWorld.Analytics;

namespace MorvaneWorld.Platform;

/// <summary>
/// Reports the length of each session. It is saved regularly, so that a session that ended in a crash is reported at the next start.
/// </summary>
public sealed class SessionTimeProvider : ITickable
{
    private const string GuidKey = "gameplay_session_guid";
    private const string TimeKey = "gameplay_session_time";
    private const double SavePrefsDefaultTime = 30;

    private readonly IPersistentDataController dataController;
    private readonly SignalBus signalBus;
    private readonly double start;
    private double lastSave;
    private bool isRunning;

    /// <param name="game">The first session begins with the program, and each further one with the restart before it.</param>
    public SessionTimeProvider(IPersistentDataController dataController, SignalBus signalBus, GameSession game)
    {
        start = game.Sessions == 0 ? 0 : Host.Current.Clock.RealTime;
        this.dataController = dataController;
        this.signalBus = signalBus;
        signalBus.Subscribe<GameLoadingFinishedSignal>(OnGameLoadingFinished);
        signalBus.Subscribe<GameplaySessionEndedSignal>(OnSessionEnded);
    }

    private double Now => Host.Current.Clock.RealTime - start;

    public void Tick()
    {
        var now = Now;
        // Until the session is running, the saved value is that of a previous session that has not been reported yet.
        if (!isRunning || now - lastSave <= SavePrefsDefaultTime)
            return;
        lastSave = now;
        dataController.SaveKey(TimeKey, (float)now);
        dataController.SaveData();
    }

    private void OnGameLoadingFinished()
    {
        if (dataController.HasKey(GuidKey) && dataController.HasKey(TimeKey))
            Send(dataController.GetFloat(TimeKey));
        isRunning = true;
        var guid = Guid.NewGuid().ToString();
        dataController.SaveKey(GuidKey, guid);
        dataController.SaveKey(TimeKey, (float)Now);
        signalBus.SafeFire(new UniversalEvent(
            EventNames.GameplaySessionStart, new Dictionary<string, string> { ["guid"] = guid }, FireBaseOnly: true));
    }

    private void OnSessionEnded()
    {
        if (isRunning)
            Send(Now);
        isRunning = false;
    }

    private void Send(double seconds)
    {
        signalBus.SafeFire(new UniversalEvent(
            EventNames.GameplaySessionTime,
            new Dictionary<string, string> { ["guid"] = dataController.GetString(GuidKey) },
            LongMap: new Dictionary<string, long> { ["time"] = (long)seconds },
            FireBaseOnly: true));
        dataController.ClearKey(GuidKey);
        dataController.ClearKey(TimeKey);
        dataController.SaveData(force: true);
    }
}
