using MorvaneWorld.Protocol;

namespace MorvaneWorld.Poi;

public sealed class NestInstance : PoiInstance
{
    public const float ESTIMATED_AVERAGE_NEST_RADIUS = 29;

    /// <summary>The catalogue id of its last monster.</summary>
    public int BossType { get; set; }

    /// <summary>Catalogue ids in the order of the fights; empty until the server has named them.</summary>
    public IReadOnlyList<int> Monsters { get; set; } = [];

    public NestState NestState { get; set; }

    public bool IsCleared => NestState is NestState.DefaultClear or NestState.LuredClear;

    protected override float EstimatedRadius => ESTIMATED_AVERAGE_NEST_RADIUS;

    public override bool ShouldBeInstantiated(Vector3 playerPosition, long time) => IsWithin(Settings.NestHideDistance, playerPosition);

    public override string ToString() => $"nest - boss:{BossType}, state:{NestState}, placeId:{PlaceId}, instanceId:{Id}";
}
