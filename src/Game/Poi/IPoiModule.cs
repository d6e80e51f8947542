namespace MorvaneWorld.Poi;

/// <summary>The points of interest around the player, for use by other features. Can be injected into constructors.</summary>
public interface IPoiModule
{
    /// <summary>All known instances by id, with or without a view.</summary>
    IReadOnlyDictionary<long, IPoiInstance> Instances { get; }

    /// <summary>Whether something that a click acts on at once, without a run, is at this position of the screen.</summary>
    bool HasTargetAt(Vector2 position);

    /// <summary>Does what a click on the tracked quest's point does.</summary>
    /// <returns>False if no such point is in range.</returns>
    bool ClickTrackedQuest();

    /// <summary>Sets the monster of the next fight on the map. It is removed from the map when the fight is won.</summary>
    void SetEncounteredInstance(long instanceId);

    /// <summary>Returns an empty array for an unknown place.</summary>
    int[] GetBiomeByPlaceId(string placeId);

    /// <summary>Blocks input until the server has responded.</summary>
    void UseSummoningScroll(SummoningScroll scroll);

    void UseTutorialSummoningScroll();

    /// <summary>Adds the locations of quest points, which can be outside of the loaded cells.</summary>
    void UpdateLocations(IReadOnlyList<Location> locations);

    /// <summary>
    /// Replaces the quest points that are placed for this player, except unchanged ones. Only givers and those of the tracked quest are shown.
    /// </summary>
    void SetActiveQuestNodes(IReadOnlyList<QuestNodeInstance>? nodes, int trackedQuest);

    /// <summary>Shows the givers of these quest nodes unless their quest has started, and hides all others.</summary>
    void SetActiveQuestGivers(IReadOnlySet<int>? questNodeIds);
}
