namespace MorvaneWorld.Protocol;

internal static class MapMethods
{
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new DistanceTraveledRequest(), () => new DistanceTraveledResponse()),
        MethodEntry.Of(() => new GetWeatherRequest(), () => new GetWeatherResponse()),
        MethodEntry.Of(() => new LoadCellsRequest(), () => new LoadCellsResponse()),
    ];
}
