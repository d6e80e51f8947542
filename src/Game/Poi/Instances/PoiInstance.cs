namespace MorvaneWorld.Poi;

public abstract class PoiInstance : IPoiInstance
{
    public event Action<Vector3>? PositionUpdated;

    public POIState State { get; set; }

    public int Ttl { get; set; }

    public int Type { get; set; }

    public long SpawnTime { get; set; }

    public long Id { get; set; }

    /// <summary>Instances that are only made for a fight or a window need none of their own.</summary>
    public PoiSettings Settings { get; set; } = PoiSettings.Default;

    public string PlaceId { get; set; } = "";

    public Vector3 Position
    {
        get;
        set
        {
            field = value;
            PositionUpdated?.Invoke(value);
        }
    }

    public float Radius => EstimatedRadius;

    /// <summary>The radius while there is no view to measure.</summary>
    protected virtual float EstimatedRadius => 0;

    public virtual bool IsExpired(long time) => false;

    public abstract bool ShouldBeInstantiated(Vector3 playerPosition, long time);

    public void Despawn() => State = POIState.None;

    public void Update()
    {
    }

    public bool IsWithin(float distance, Vector3 of) => Vector3.DistanceSquared(Position, of) < distance * distance;
}
