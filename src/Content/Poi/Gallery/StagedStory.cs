/*
 * Answers the story module's queries with fixed values and supplies quest points that match them.
 * Create returns a proxy whose calls all arrive in Invoke, which picks the answer by method name.
 * AddTo registers the models under the settings paths that NodeOf writes into the nodes, so it has
 * to serve the same table from which those paths are loaded. Track then places one node per
 * display mode around the player, while Giver makes a single node that belongs to a different
 * quest.
 */
using System.Reflection;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Geo;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Poi;

/// <summary>Contains a tracked quest with a point for each display mode, and the giver of another quest.</summary>
internal class StagedStory : Stub
{
    private const int Quest = 1;
    private const int GiverNode = 100;
    private const long FirstInstanceId = 1_000_000;

    /// <summary>Offset from the player in metres. Points that follow the player need none.</summary>
    private static readonly (PoiDisplayMode Mode, Vector3 Offset)[] Points =
    [
        (PoiDisplayMode.Normal, new(-30, 0, 45)),
        (PoiDisplayMode.CloseFollow, default),
        (PoiDisplayMode.FarFollow, default),
        (PoiDisplayMode.Hunt, new(40, 0, -300)),
        (PoiDisplayMode.Auto, default),
        (PoiDisplayMode.Hidden, default),
        (PoiDisplayMode.Collecting, default),
    ];

    public static IStoryModule Create() => Create<IStoryModule, StagedStory>();

    public static void AddTo(AssetTable assets)
    {
        foreach (var (mode, _) in Points)
            assets.Add(SettingsPathOf(mode), mode switch
            {
                PoiDisplayMode.Normal => QuestFigures.Person(Cast.Villager) with { ChangeMyAppearanceOnCursed = true },
                PoiDisplayMode.CloseFollow => QuestFigures.Person(Cast.Flautist),
                _ => QuestFigures.Signpost,
            });
    }

    /// <summary>
    /// The cast to float rounds the coordinates. Near latitude 47.5, neighbouring floats are about
    /// 0.000004 degrees apart, or 0.4 m on the ground.
    /// </summary>
    public static Location LocationOf(string placeId, S2LatLng place) =>
        new() { PlaceId = placeId, Latitude = (float)place.LatDegrees, Longitude = (float)place.LngDegrees };

    public static void Track(IPoiModule pois, Func<Vector3, S2LatLng> besidePlayer)
    {
        // Location and node are joined by place id alone: both use the name of the mode, here and
        // in NodeOf, so the two must change together.
        pois.UpdateLocations([.. Points.Select(point => LocationOf($"{point.Mode}", besidePlayer(point.Offset)))]);
        pois.SetActiveQuestNodes([.. Points.Select(point => NodeOf(point.Mode))], Quest);
    }

    public static Placement<QuestNodeInstance> Giver(long instanceId, string placeId)
    {
        // Keeps the settings path, graph name and display mode of the Normal point, so the giver
        // has the villager's model. Only the ids and the place are replaced.
        var giver = NodeOf(PoiDisplayMode.Normal);
        giver.InstanceId = instanceId;
        giver.QuestNodeId = GiverNode;
        giver.PlaceId = placeId;
        return new(0, placeId, giver);
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        switch (targetMethod!.Name)
        {
            case "get_" + nameof(IStoryModule.TrackedQuestId):
                return Quest;
            case "get_" + nameof(IStoryModule.AvailableQuestNodeIds):
                return new HashSet<int> { GiverNode };
            case "get_" + nameof(IStoryModule.StartedQuestIdList):
                return new List<int> { Quest };
            case nameof(IStoryModule.TryGetQuestIdByQuestNodeId):
                // The second argument is the out parameter, so the answer is written into the
                // array. Node 100 yields quest 2, which is neither tracked nor started; other
                // nodes yield quest 1.
                args![1] = args[0] is GiverNode ? Quest + 1 : Quest;
                return true;
            default:
                return base.Invoke(targetMethod, args);
        }
    }

    private static string SettingsPathOf(PoiDisplayMode mode) => $"gallery/quest_points/{mode}.asset".ToLowerInvariant();

    private static QuestNodeInstance NodeOf(PoiDisplayMode mode) => new()
    {
        InstanceId = FirstInstanceId + (int)mode,
        QuestNodeId = (int)mode,
        PlaceId = $"{mode}",
        DisplayMode = mode,
        SettingsPath = SettingsPathOf(mode),
        BehaviourGraphName = $"{mode}",
    };
}
