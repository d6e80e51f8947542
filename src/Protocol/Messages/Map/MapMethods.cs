namespace MorvaneWorld.Protocol;

internal static class MapMethods
{
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new DistanceTraveledRequest(), () => new DistanceTraveledResponse()),
        MethodEntry.Of(() => new GetKilledMonsterInstancesRequest(), () => new GetKilledMonsterInstancesResponse()),
        MethodEntry.Of(() => new GetLocationsByCellRequest(), () => new GetLocationsByCellResponse()),
        MethodEntry.Of(() => new GetMonsterInstanceRequest(), () => new GetMonsterInstanceResponse()),
        MethodEntry.Of(() => new GetMonsterInstancesRequest(), () => new GetMonsterInstancesResponse()),
        MethodEntry.Request(() => new GetNestInstanceRequest()),
        MethodEntry.Of(() => new GetWeatherRequest(), () => new GetWeatherResponse()),
        MethodEntry.Of(() => new LoadCellsRequest(), () => new LoadCellsResponse()),
        MethodEntry.Of(() => new RelocateQuestRequest(), () => new RelocateQuestResponse()),
        MethodEntry.Of(() => new RespawnNestRequest(), () => new RespawnNestResponse()),
        MethodEntry.Of(() => new SpawnMonsterRequest(), () => new SpawnMonsterResponse()),
    ];
}
