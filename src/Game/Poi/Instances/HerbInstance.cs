namespace MorvaneWorld.Poi;

/// <summary>A herb. It never expires; after gathering, <see cref="PoiInstance.SpawnTime"/> is the time at which it returns.</summary>
public sealed class HerbInstance : PoiInstance
{
    public override bool ShouldBeInstantiated(Vector3 playerPosition, long time) =>
        SpawnTime < time && IsWithin(Settings.HerbHideDistance, playerPosition);

    public override string ToString() => $"herb - type:{Type}, placeId:{PlaceId}, instanceId:{Id}";
}
