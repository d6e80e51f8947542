using MorvaneWorld.Analytics;
using MorvaneWorld.Core;

namespace MorvaneWorld.Platform;

/// <summary>
/// Tells how long each session was. What is known of it is written down now and then, so that a session which ended in a
/// crash is told at the next start.
/// </summary>
public sealed class SessionTimeProvider : ITickable
{
    private const string GuidKey = "gameplay_session_guid";
    private const string TimeKey = "gameplay_session_time";
    private const double SavePrefsDefaultTime = 30;

    private readonly IPersistentDataController dataController;
    private readonly SignalBus signalBus;
    private double lastSave;
    private bool isRunning;

    public SessionTimeProvider(IPersistentDataController dataController, SignalBus signalBus)
    {
        (this.dataController, this.signalBus) = (dataController, signalBus);
        signalBus.Subscribe<GameLoadingFinishedSignal>(OnGameLoadingFinished);
        signalBus.Subscribe<GameplaySessionEndedSignal>(OnSessionEnded);
    }

    public void Tick()
    {
        var now = Host.Current.Clock.RealTime;
        // Before it runs, the place is still that of a session which nobody has told yet.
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
        dataController.SaveKey(TimeKey, (float)Host.Current.Clock.RealTime);
        signalBus.SafeFire(new UniversalEvent(
            EventNames.GameplaySessionStart, new Dictionary<string, string> { ["guid"] = guid }, FireBaseOnly: true));
    }

    private void OnSessionEnded()
    {
        if (isRunning)
            Send(Host.Current.Clock.RealTime);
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
