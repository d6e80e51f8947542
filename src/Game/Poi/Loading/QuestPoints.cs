using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Synchronises quest instances with the story. Givers are loaded with the cells, all other points by the story module.</summary>
public sealed class QuestPoints(PoiRegistry registry, IStoryModule story, LocationModule location)
{
    /// <summary>
    /// Within this distance in metres, a giver who is placed for this player replaces those whom all players find with the same quest.
    /// </summary>
    private const float ReplacementDistance = 400;

    public void AddGivers(IEnumerable<QuestNodeInstance> nodes)
    {
        foreach (var node in nodes)
            Add(node, isOfCell: true, isGiver: true);
        SetActiveQuestGivers(story.AvailableQuestNodeIds);
    }

    public void SetActiveQuestNodes(IReadOnlyList<QuestNodeInstance> nodes, int trackedQuest)
    {
        foreach (var old in registry.Snapshot.Where(instance => instance is QuestPoiInstance { IsOfCell: false }))
            registry.RemoveInstance(old.Id);
        foreach (var node in nodes)
        {
            var isGiver = story.AvailableQuestNodeIds.Contains(node.QuestNodeId) && !IsStarted(node.QuestNodeId);
            Add(node, isOfCell: false, isGiver, isActivated: isGiver || QuestOf(node.QuestNodeId) == trackedQuest);
        }

        SetActiveQuestGivers(story.AvailableQuestNodeIds);
    }

    public void SetActiveQuestGivers(IReadOnlySet<int> questNodeIds)
    {
        var givers = registry.Snapshot.OfType<QuestPoiInstance>().Where(point => point.IsQuestGiver).ToList();
        foreach (var giver in givers)
        {
            giver.Activated = questNodeIds.Contains(giver.QuestNodeId) && !IsStarted(giver.QuestNodeId)
                && !givers.Exists(other => IsReplacedBy(giver, other));
        }

        registry.ReportChange();
    }

    /// <summary>Whether the same person would be visible twice.</summary>
    private static bool IsReplacedBy(QuestPoiInstance giver, QuestPoiInstance other) =>
        giver.IsOfCell && other.QuestNodeId == giver.QuestNodeId
        && (other.IsOfCell
            ? other.Id < giver.Id && giver.IsWithin(QuestNodeInstance.GiverSpacing, other.Position)
            : giver.IsWithin(ReplacementDistance, other.Position));

    private bool IsStarted(int questNodeId) => story.StartedQuestIdList.Contains(QuestOf(questNodeId));

    private int QuestOf(int questNodeId) => story.TryGetQuestIdByQuestNodeId(questNodeId, out var questId) ? questId : -1;

    private void Add(QuestNodeInstance node, bool isOfCell, bool isGiver, bool isActivated = false)
    {
        var point = node.DisplayMode == PoiDisplayMode.Collecting ? new CollectingQuestPoiInstance() : new QuestPoiInstance();
        point.Id = node.InstanceId;
        point.QuestNodeId = node.QuestNodeId;
        point.PlaceId = node.PlaceId;
        point.Ttl = node.Ttl;
        point.BehaviourGraphName = node.BehaviourGraphName;
        point.SettingsPath = node.SettingsPath;
        point.DisplayMode = node.DisplayMode;
        point.IsQuestGiver = isGiver;
        point.IsOfCell = isOfCell;
        point.Activated = isActivated;
        if (registry.GetPlaceById(node.PlaceId) is { } place)
        {
            point.Position = location.CoordsToWorldSpace(place.Coords);
            point.CellID = location.GetQuestCellID(point.Position);
        }

        registry.TryAdd(point);
    }
}
