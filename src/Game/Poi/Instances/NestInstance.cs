namespace MorvaneWorld.Poi;

public sealed class NestInstance : PoiInstance
{
    public const float ESTIMATED_AVERAGE_NEST_RADIUS = 29;

    /// <summary>Catalogue id of the last monster.</summary>
    public int BossType { get; set; }

    /// <summary>Catalogue ids in the order of the fights. Empty until received from the server.</summary>
    public IReadOnlyList<int> Monsters { get; set; } = [];

    public NestState NestState { get; set; }

    public bool IsCleared => NestState is NestState.DefaultClear or NestState.LuredClear;

    protected override float EstimatedRadius => ESTIMATED_AVERAGE_NEST_RADIUS;

    public override bool ShouldBeInstantiated(Vector3 playerPosition, long time) => IsWithin(Settings.NestHideDistance, playerPosition);

    public override string ToString() => $"nest - boss:{BossType}, state:{NestState}, placeId:{PlaceId}, instanceId:{Id}";
}
