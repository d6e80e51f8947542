namespace MorvaneWorld.Poi;

/// <summary>A herb never expires; once gathered, its <see cref="PoiInstance.SpawnTime"/> says when it is back.</summary>
public sealed class HerbInstance : PoiInstance
{
    public override bool ShouldBeInstantiated(Vector3 playerPosition, long time) =>
        SpawnTime < time && IsWithin(Settings.HerbHideDistance, playerPosition);

    public override string ToString() => $"herb - type:{Type}, placeId:{PlaceId}, instanceId:{Id}";
}
