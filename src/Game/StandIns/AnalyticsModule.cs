namespace MorvaneWorld.Analytics;

/// <summary>Sends nothing anywhere; the field log goes to the program's own.</summary>
public class AnalyticsModule : IInitializable
{
    private readonly SignalBus signalBus;

    public AnalyticsModule(SignalBus signalBus) => this.signalBus = signalBus;

    public void Initialize() => signalBus.Subscribe<LogSignal>(signal => Log.Info(signal.Value));

    public void SetHandlingNewEventsActive(bool active)
    {
    }

    public void ClearAllPendingEvents()
    {
    }

    public void ClearAllDataAndResetAppInstanceId()
    {
    }
}
