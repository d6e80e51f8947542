/*
 * Replaces all station instances with one per catalogue entry, owned or not. Former instances are
 * cleaned before new ones are made, and each hands its pending request to its successor in the
 * same slot.
 */
namespace MorvaneWorld.Player;

/// <summary>Recreates the workshop's stations from the server's data.</summary>
public sealed class BrewingStations(
    IIntStorage<Brewer> catalogue,
    IStorage<int, BrewerInstance> stations,
    Func<Brewer, AlchemyBrewer, BrewerInstance> makeStation,
    NewItemMarker newItems,
    SignalBus signalBus)
{
    /// <param name="owned">Stations that the player owns. Others in the catalogue can be bought.</param>
    public void Rebuild(IReadOnlyDictionary<int, AlchemyBrewer> owned)
    {
        // A copy, because the storage is emptied below while the former instances are still
        // needed.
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
                station.TakeOverPendingRequest(predecessor);
            stations.Add(slotId, station);
        }

        signalBus.SafeFire(new PlayerBrewersSynchronized());
        // On a first filling there are no former stations, so without this check the whole
        // catalogue would be marked as new.
        if (!newItems.HasGameStarted)
            return;
        foreach (var slotId in stations.GetKeys().Where(slotId => !former.ContainsKey(slotId)))
            newItems.MarkStation(slotId);
    }
}
