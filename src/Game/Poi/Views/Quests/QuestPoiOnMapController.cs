/*
 * Links a point on the map to a quest node: a click starts the node's behaviour graph, and the
 * target compass is kept in step with the tracked quest. The compass is re-evaluated when a view
 * becomes available, when the point is enabled again and when a track request succeeds, and it is
 * cleared on despawning. Its entries are keyed by the instance id, so the create and clear signals
 * must use the same string. Derived classes change placement, visibility or the moment at which
 * the graph starts.
 */
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;

namespace MorvaneWorld.Poi;

/// <summary>A location at which a quest graph starts. The target compass points to those of the tracked quest.</summary>
public abstract class QuestPoiOnMapController : PoiOnMapController
{
    private readonly IStoryModule story;

    protected QuestPoiOnMapController(QuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
        : base(instance, context.View)
    {
        Instance = instance;
        NodeSettings = nodeSettings;
        Graphs = context.Graphs;
        story = context.Story;
        SignalBus.Subscribe<MethodMessage<TrackQuestResponse>>(OnQuestTracked);
    }

    public QuestPoiInstance Instance { get; }

    public QuestNodeSettings NodeSettings { get; }

    public override string DefaultViewPath => NodeSettings.PrefabPath;

    protected override float HideDistance => Settings.QuestOnMapHideDistance;

    protected override POIType Kind => POIType.Quest;

    protected IBehaviourGraphModule Graphs { get; }

    /// <summary>
    /// Quest givers and points in collecting mode get no arrow, even if their node settings ask for
    /// one.
    /// </summary>
    private bool PointedByTargetTrackingArrow =>
        NodeSettings.PointByTargetTrackingArrow && !Instance.IsQuestGiver && Instance.DisplayMode != PoiDisplayMode.Collecting;

    /// <summary>
    /// Enabling repeats the work of OnViewAvailable, so PoiQuestSpawnedSignal is fired again. The
    /// base call comes first because UpdateCompass returns early while Disabled is set.
    /// </summary>
    public override void SetDisabled(bool disabled)
    {
        base.SetDisabled(disabled);
        if (!disabled)
            OnViewAvailable();
    }

    /// <returns>False while another graph is running.</returns>
    protected bool StartQuestGraph(Vector3 position, Transform? lookAt) => !Graphs.IsBusy && Graphs.StartQuestGraph(
        AssetsPaths.GetBehaviourGraphPath(Instance.BehaviourGraphName), position, Instance.QuestNodeId, Instance.Id, lookAt);

    /// <summary>
    /// Returns whether the graph has started, so that overrides of OnClicked can tie their own
    /// effects to success. Without a current view the graph gets no object to look at.
    /// </summary>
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

    /// <summary>
    /// A failed response leaves the compass as it is. On success, Param serves as the id of the
    /// tracked quest.
    /// </summary>
    private void OnQuestTracked(MethodMessage<TrackQuestResponse> message)
    {
        if (message.Data.Result)
            UpdateCompass(message.Data.Param);
    }

    private void UpdateCompass(int trackedQuestId)
    {
        if (!PointedByTargetTrackingArrow || !HasCurrentView || Disabled)
            return;
        // A node whose quest cannot be found counts as untracked. If the node belongs to quest 7,
        // tracking 7 creates the entry and tracking 9 clears it.
        if (story.TryGetQuestIdByQuestNodeId(Instance.QuestNodeId, out var questId) && questId == trackedQuestId)
            SignalBus.SafeFire(new CreateTargetCompassSignal($"{Instance.Id}", Transform));
        else
            SignalBus.SafeFire(new ClearTargetCompassSignal($"{Instance.Id}"));
    }
}

/// <summary>A quest point at a fixed location.</summary>
public sealed class NormalQuestPoi(QuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
    : QuestPoiOnMapController(instance, nodeSettings, context);

/// <summary>A quest point without behaviours, which therefore never loads a view.</summary>
public sealed class HiddenQuestPoi(QuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
    : QuestPoiOnMapController(instance, nodeSettings, context);
