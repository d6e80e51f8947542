namespace MorvaneWorld.Poi;

/// <summary>Compares the priority of instances for creating views. Quest points have the highest, followed by the nearest instances.</summary>
public sealed class POIInstanceComparer(Transform target) : IComparer<IPoiInstance>
{
    public int Compare(IPoiInstance? x, IPoiInstance? y)
    {
        if (x is null || y is null)
            return (x is not null).CompareTo(y is not null);
        var byKind = (x is QuestPoiInstance).CompareTo(y is QuestPoiInstance);
        if (byKind != 0 || x.Id == y.Id)
            return byKind;
        return Vector3.DistanceSquared(y.Position, target.Position).CompareTo(Vector3.DistanceSquared(x.Position, target.Position));
    }
}
