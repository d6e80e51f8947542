namespace MorvaneWorld.Poi;

public abstract class PoiInstance : IPoiInstance
{
    /// <summary>Its view on the map, or null.</summary>
    public PoiOnMapController? Controller { get; set; }

    public POIState State { get; set; }

    public int Ttl { get; set; }

    public int Type { get; set; }

    public long SpawnTime { get; set; }

    public long Id { get; set; }

    /// <summary>Defaults are sufficient for instances that are only created for a fight or a window.</summary>
    public PoiSettings Settings { get; set; } = PoiSettings.Default;

    public string PlaceId { get; set; } = "";

    public Vector3 Position { get; set; }

    public float Radius => Controller is { HasCurrentView: true } view ? view.ColliderSize : EstimatedRadius;

    /// <summary>The radius while there is no view to measure.</summary>
    protected virtual float EstimatedRadius => 0;

    public virtual bool IsExpired(long time) => false;

    public abstract bool ShouldBeInstantiated(Vector3 playerPosition, long time);

    public void Despawn()
    {
        var view = Controller;
        State = POIState.None;
        Controller = null;
        view?.Despawn();
    }

    public void Update() => Controller?.UpdateView();

    public bool IsWithin(float distance, Vector3 of) => Vector3.DistanceSquared(Position, of) < distance * distance;
}
