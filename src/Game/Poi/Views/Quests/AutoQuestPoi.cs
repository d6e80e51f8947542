namespace MorvaneWorld.Poi;

/// <summary>
/// A quest point without a view. Its graph starts automatically at the time in the instance's <c>Ttl</c>, in Unix seconds.
/// </summary>
public sealed class AutoQuestPoi : QuestPoiOnMapController
{
    private readonly ISyncedTimeSource time;
    private bool hasGraphStarted;
    private bool isForced;

    public AutoQuestPoi(QuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
        : base(instance, nodeSettings, context)
    {
        time = context.Time;
        SignalBus.Subscribe<ForceTriggerAutoNode>(OnForced);
    }

    public override void UpdateView()
    {
        if (isForced || (Instance.Ttl >= 1 && Instance.Ttl < time.LinuxSeconds))
            TryStart();
    }

    /// <summary>Without a time, the graph is started once here. Afterwards only <see cref="ForceTriggerAutoNode"/> starts it.</summary>
    protected override void OnStarted()
    {
        if (Instance.Ttl < time.LinuxSeconds)
            TryStart();
    }

    private void OnForced(ForceTriggerAutoNode force)
    {
        if (force.Value != Instance.Id)
            return;
        isForced = true;
        TryStart();
    }

    private void TryStart() => hasGraphStarted = hasGraphStarted || StartQuestGraph(Vector3.Zero, Transform);
}
