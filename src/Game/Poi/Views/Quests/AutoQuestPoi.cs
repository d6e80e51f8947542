using MorvaneWorld.Platform;

namespace MorvaneWorld.Poi;

/// <summary>Has no view and starts its graph by itself, once the Unix second in the instance's <c>Ttl</c> has passed.</summary>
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

    /// <summary>A point without a time gets this one try; after it only <see cref="ForceTriggerAutoNode"/> starts it.</summary>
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
