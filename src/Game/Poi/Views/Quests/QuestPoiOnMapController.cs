using MorvaneWorld.Graphs;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;
using MorvaneWorld.Story;

namespace MorvaneWorld.Poi;

/// <summary>A place at which a quest graph starts. The points of the tracked quest have the target compass point at them.</summary>
public abstract class QuestPoiOnMapController : PoiOnMapController
{
    private readonly IStoryModule story;

    protected QuestPoiOnMapController(QuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
        : base(instance, context.View)
    {
        (Instance, NodeSettings, Graphs, story) = (instance, nodeSettings, context.Graphs, context.Story);
        SignalBus.Subscribe<MethodMessage<TrackQuestResponse>>(OnQuestTracked);
    }

    public QuestPoiInstance Instance { get; }

    public QuestNodeSettings NodeSettings { get; }

    public override string DefaultViewPath => NodeSettings.PrefabPath;

    protected override float HideDistance => Settings.QuestOnMapHideDistance;

    protected override POIType Kind => POIType.Quest;

    protected IBehaviourGraphModule Graphs { get; }

    private bool PointedByTargetTrackingArrow =>
        NodeSettings.PointByTargetTrackingArrow && !Instance.IsQuestGiver && Instance.DisplayMode != PoiDisplayMode.Collecting;

    public override void SetDisabled(bool disabled)
    {
        base.SetDisabled(disabled);
        if (!disabled)
            OnViewAvailable();
    }

    /// <returns>False while another graph runs.</returns>
    protected bool StartQuestGraph(Vector3 position, Transform? lookAt) => !Graphs.IsBusy && Graphs.StartQuestGraph(
        AssetsPaths.GetBehaviourGraphPath(Instance.BehaviourGraphName), position, Instance.QuestNodeId, Instance.Id, lookAt);

    protected bool QuestNodePressed() => StartQuestGraph(Transform.Position, CurrentView?.Transform);

    protected override void OnClicked() => QuestNodePressed();

    protected override void OnInitializeView() => Place(Instance.Position + Settings.PoiMapOffset, Settings.QuestOnMapScaleFactor);

    protected override void OnViewAvailable()
    {
        UpdateCompass(story.TrackedQuestId);
        SignalBus.SafeFire(new PoiQuestSpawnedSignal(this));
    }

    protected override void OnDespawning()
    {
        if (PointedByTargetTrackingArrow)
            SignalBus.SafeFire(new ClearTargetCompassSignal($"{Instance.Id}"));
    }

    private void OnQuestTracked(MethodMessage<TrackQuestResponse> message)
    {
        if (message.Data.Result)
            UpdateCompass(message.Data.Param);
    }

    private void UpdateCompass(int trackedQuestId)
    {
        if (!PointedByTargetTrackingArrow || !HasCurrentView || Disabled)
            return;
        if (story.TryGetQuestIdByQuestNodeId(Instance.QuestNodeId, out var questId) && questId == trackedQuestId)
            SignalBus.SafeFire(new CreateTargetCompassSignal($"{Instance.Id}", Transform));
        else
            SignalBus.SafeFire(new ClearTargetCompassSignal($"{Instance.Id}"));
    }
}

/// <summary>Stands at its place.</summary>
public sealed class NormalQuestPoi(QuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
    : QuestPoiOnMapController(instance, nodeSettings, context);

/// <summary>Has no behaviours, and so never loads a view.</summary>
public sealed class HiddenQuestPoi(QuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
    : QuestPoiOnMapController(instance, nodeSettings, context);
