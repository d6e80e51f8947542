namespace MorvaneWorld.Poi;

/// <summary>Runs the behaviours of a view in the order in which they were added.</summary>
public sealed class POIControllerBehaviour(PoiOnMapController controller)
{
    private readonly List<IPOIControllerBehaviour> behaviours = [];

    public void Add(IEnumerable<IPOIControllerBehaviour> added) => behaviours.AddRange(added);

    public void Do(POIInvokeTime invokeTime)
    {
        // Iterates by index, because a behaviour can load a view that adds more behaviours.
        for (var i = 0; i < behaviours.Count; i++)
        {
            if (behaviours[i].InvokeTime == invokeTime && !behaviours[i].Do(controller))
                return;
        }
    }

    public void Remove(Predicate<IPOIControllerBehaviour> isRemoved)
    {
        var removed = behaviours.FindAll(isRemoved);
        behaviours.RemoveAll(isRemoved);
        removed.ForEach(behaviour => behaviour.Cleanup());
    }

    public void Cleanup() => Remove(static _ => true);
}
