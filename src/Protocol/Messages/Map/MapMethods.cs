/*
 * Lists the map methods with the factories for their messages, for MethodCatalogue to index by id.
 * How an entry is created decides whether its request may be dropped when nobody waits for it.
 */
namespace MorvaneWorld.Protocol;

internal static class MapMethods
{
    /// <summary>
    /// GetNestInstance has no response factory, so HasResponse is false and asking its entry for a
    /// response throws. It still counts as a fetch, so its request is not kept until answered.
    /// </summary>
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new DistanceTraveledRequest(), () => new DistanceTraveledResponse()),
        MethodEntry.Fetch(() => new GetKilledMonsterInstancesRequest(), () => new GetKilledMonsterInstancesResponse()),
        MethodEntry.Fetch(() => new GetLocationsByCellRequest(), () => new GetLocationsByCellResponse()),
        MethodEntry.Fetch(() => new GetMonsterInstanceRequest(), () => new GetMonsterInstanceResponse()),
        MethodEntry.Fetch(() => new GetMonsterInstancesRequest(), () => new GetMonsterInstancesResponse()),
        MethodEntry.Request(() => new GetNestInstanceRequest()),
        MethodEntry.Fetch(() => new GetWeatherRequest(), () => new GetWeatherResponse()),
        MethodEntry.Of(() => new LoadCellsRequest(), () => new LoadCellsResponse()),
        MethodEntry.Of(() => new RelocateQuestRequest(), () => new RelocateQuestResponse()),
        MethodEntry.Of(() => new RespawnNestRequest(), () => new RespawnNestResponse()),
        MethodEntry.Of(() => new SpawnMonsterRequest(), () => new SpawnMonsterResponse()),
    ];
}
