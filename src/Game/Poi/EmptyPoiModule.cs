/*
 * Answers queries with false or an empty collection and ignores commands, so features that depend
 * on IPoiModule work without a map or null checks.
 */
namespace MorvaneWorld.Poi;

/// <summary>An implementation without points of interest, for scopes without a map, such as the gallery and tests.</summary>
public sealed class EmptyPoiModule : IPoiModule
{
    public IReadOnlyDictionary<long, IPoiInstance> Instances { get; } = new Dictionary<long, IPoiInstance>();

    public bool HasTargetAt(Vector2 position) => false;

    /// <summary>
    /// False is the interface's result for no tracked point in range, which is the permanent state
    /// here.
    /// </summary>
    public bool ClickTrackedQuest() => false;

    public void SetEncounteredInstance(long instanceId)
    {
    }

    public int[] GetBiomeByPlaceId(string placeId) => [];

    public void UseTutorialSummoningScroll()
    {
    }

    public void UseSummoningScroll(SummoningScroll scroll)
    {
    }

    public void UpdateLocations(IReadOnlyList<Location> locations)
    {
    }

    public void SetActiveQuestNodes(IReadOnlyList<QuestNodeInstance>? nodes, int trackedQuest)
    {
    }

    public void SetActiveQuestGivers(IReadOnlySet<int>? questNodeIds)
    {
    }
}
