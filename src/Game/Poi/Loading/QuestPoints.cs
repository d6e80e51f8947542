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
            registry.TryAdd(Create(node, isOfCell: true, isGiver: true));
        SetActiveQuestGivers(story.AvailableQuestNodeIds);
    }

    public void SetActiveQuestNodes(IReadOnlyList<QuestNodeInstance> nodes, int trackedQuest)
    {
        var points = new List<QuestPoiInstance>();
        foreach (var node in nodes)
        {
            var isGiver = story.AvailableQuestNodeIds.Contains(node.QuestNodeId) && !IsStarted(node.QuestNodeId);
            points.Add(Create(node, isOfCell: false, isGiver, isActivated: isGiver || QuestOf(node.QuestNodeId) == trackedQuest));
        }

        // Unchanged points keep their instance, because the player may be running to one of them.
        foreach (var old in registry.Snapshot.OfType<QuestPoiInstance>())
        {
            if (!old.IsOfCell && !points.Exists(point => IsUnchanged(old, point)))
                registry.RemoveInstance(old.Id);
        }

        points.ForEach(point => registry.TryAdd(point));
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

    /// <summary>The id alone does not tell: a step keeps it when it is moved within its cell, gets another time or becomes active.</summary>
    private static bool IsUnchanged(QuestPoiInstance old, QuestPoiInstance point) =>
        (old.Id, old.PlaceId, old.Ttl, old.IsQuestGiver, old.Activated)
            == (point.Id, point.PlaceId, point.Ttl, point.IsQuestGiver, point.Activated);

    private bool IsStarted(int questNodeId) => story.StartedQuestIdList.Contains(QuestOf(questNodeId));

    private int QuestOf(int questNodeId) => story.TryGetQuestIdByQuestNodeId(questNodeId, out var questId) ? questId : -1;

    private QuestPoiInstance Create(QuestNodeInstance node, bool isOfCell, bool isGiver, bool isActivated = false)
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

        return point;
    }
}
