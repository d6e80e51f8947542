using MorvaneWorld.Data;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Player;

/// <summary>Makes the stations of the workshop anew from what the server says about them.</summary>
public sealed class BrewingStations(
    IIntStorage<Brewer> catalogue,
    IStorage<int, BrewerInstance> stations,
    Func<Brewer, AlchemyBrewer, BrewerInstance> makeStation,
    NewThings newThings,
    SignalBus signalBus)
{
    /// <param name="owned">The stations that the player has; the others of the catalogue can still be bought.</param>
    public void Rebuild(IReadOnlyDictionary<int, AlchemyBrewer> owned)
    {
        var former = stations.GetAll().ToDictionary();
        foreach (var station in former.Values)
            station.Clean();
        stations.Clear();

        foreach (var (slotId, model) in catalogue.GetAll())
        {
            var isOwned = owned.TryGetValue(slotId, out var state);
            var station = makeStation(model, state ?? new AlchemyBrewer(slotId, model.MaxDurability));
            station.IsOwned = isOwned;
            if (former.TryGetValue(slotId, out var predecessor))
                station.WaitInPlaceOf(predecessor);
            stations.Add(slotId, station);
        }

        signalBus.SafeFire(new PlayerBrewersSynchronized());
        if (!newThings.HasGameStarted)
            return;
        foreach (var slotId in stations.GetKeys().Where(slotId => !former.ContainsKey(slotId)))
            newThings.MarkStation(slotId);
    }
}
