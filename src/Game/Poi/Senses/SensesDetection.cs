/*
 * Turns a drunk potion into revealed monsters. OnTryDetect collects the hidden monsters nearby and
 * sends their ids; only a successful response removes the potion, marks the monsters and starts
 * the wave. Initialize feeds the ids known to the server through the same Detect, but without
 * potion or wave. The registry keeps the sensed ids, and the plates read the Discovered flag.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Character;
using MorvaneWorld.Player;

namespace MorvaneWorld.Poi;

/// <summary>Uses a senses potion to reveal the monsters around the player.</summary>
public sealed class SensesDetection(
    PoiSettings settings,
    PoiRegistry registry,
    SensesPlates plates,
    PlayerModule player,
    IPlayerInventory inventory,
    IIntStorage<Monster> catalogue,
    ISyncedTimeSource time,
    ISynchronizer synchronizer,
    IClientWorker client,
    SignalBus signalBus)
{
    private PendingRequest? request;

    /// <summary>Whether a potion would reveal anything.</summary>
    public bool CanReveal => HiddenMonsters().Any();

    /// <summary>Restores the monsters that earlier potions have revealed.</summary>
    public void Initialize()
    {
        signalBus.Subscribe<TryDetectMonstersSignal>(OnTryDetect);
        synchronizer.Synchronize<GetSensedMonstersResponse>(Method.GetSensedMonsters, sensed =>
        {
            if (sensed is { Data.Success: true })
                Detect(sensed.Data.SensedMonsters);
        });
    }

    private void OnTryDetect(TryDetectMonstersSignal detect)
    {
        // Copied into a list, so that the request and its response refer to the same monsters even
        // if the player has moved in between.
        List<long> detectedMonsters = [.. HiddenMonsters()];
        // One request at a time, and none without monsters, so no potion is spent on nothing.
        if (request is { IsWaiting: true } || detectedMonsters.Count == 0)
            return;
        request = client.Send<UseSensesResponse>(new UseSensesRequest(detect.UsedPotion.Id, detectedMonsters), signalBus, response =>
        {
            if (response.Success)
                OnDetected(detect.UsedPotion, detectedMonsters);
        });
    }

    /// <summary>
    /// Hidden means alive, not yet discovered, within the discovery distance and not defeated.
    /// </summary>
    private IEnumerable<long> HiddenMonsters()
    {
        var position = player.Transform.Position;
        var now = time.LinuxSeconds;
        return registry.Snapshot.OfType<MonsterInstance>()
            .Where(monster => !monster.Discovered && monster.IsAlive(now) && monster.IsWithin(settings.MonsterDiscoveredDistance, position))
            .Select(monster => monster.Id)
            .Except(registry.DefeatedMonsters);
    }

    private void OnDetected(SensesPotion potion, List<long> ids)
    {
        inventory.OwnedSensesPotions.Remove(potion, 1);
        // Must precede RevealByWave: the filter rejects undiscovered monsters, so under a rarity
        // filter their plates would be queued as hidden.
        var found = Detect(ids);
        if (plates.AreShown)
        {
            // The plates are queued before the signal that starts the ring. If senses mode was
            // left in the meantime, the monsters are marked without a wave.
            found.ForEach(plates.RevealByWave);
            signalBus.SafeFire(new DetectMonstersSignal(ids));
        }

        var kinds = found.ConvertAll(monster => catalogue.Get(monster.Type));
        signalBus.SafeFire(new FalconUsedAnalyticsEvent(
            kinds.Count(kind => kind.IsCommon()), kinds.Count(kind => kind.IsRare()), kinds.Count(kind => kind.IsLegendary())));
    }

    /// <returns>The monsters that are currently on the map. Others are marked when their cell is loaded.</returns>
    private List<MonsterInstance> Detect(IReadOnlyList<long> ids)
    {
        registry.SensedMonsters.UnionWith(ids);
        // Of the ids 5, 6 and 7, with 6 defeated and 7 not on the map, only 5 remains: a missing
        // instance becomes null, which OfType drops.
        List<MonsterInstance> found =
            [.. ids.Except(registry.DefeatedMonsters).Select(registry.Instances.GetValueOrDefault).OfType<MonsterInstance>()];
        found.ForEach(monster => monster.Discovered = true);
        return found;
    }
}
