using MorvaneWorld.Data;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Poi;

/// <summary>The points of interest around the player, as other features use them. Safe to take in a constructor.</summary>
public interface IPoiModule
{
    /// <summary>Everything known around the player, with or without a view, by instance id.</summary>
    IReadOnlyDictionary<long, IPoiInstance> Instances { get; }

    /// <summary>Says which monster the next map fight is about; it leaves the map when that fight is won.</summary>
    void SetEncounteredInstance(long instanceId);

    /// <summary>Empty for an unknown place.</summary>
    int[] GetBiomeByPlaceId(string placeId);

    /// <summary>Blocks the input until the server has answered.</summary>
    void UseSummoningScroll(SummoningScroll scroll);

    void UseTutorialSummoningScroll();

    /// <summary>Adds the places of quest points, which may lie outside the loaded cells.</summary>
    void UpdateLocations(IReadOnlyList<Location> locations);

    /// <summary>Replaces all quest points that are not givers. Only those of the tracked quest are shown.</summary>
    void SetActiveQuestNodes(IReadOnlyList<QuestNodeInstance>? nodes, int trackedQuest);

    /// <summary>Shows the givers of these quest nodes unless their quest has started, and hides all others.</summary>
    void SetActiveQuestGivers(IReadOnlySet<int>? questNodeIds);
}
