/*
 * Sends requests for local monsters when a scroll is used or the aura is ready, and hands the
 * summonings in the answers to the placer. Initialize has to run first: it subscribes OnSummoned,
 * through which new summonings arrive, before it starts the aura. Summonings that are already
 * running come in by Restore instead, once through the synchronizer and again after each
 * ClockJumped signal. Both ways end in SummoningPlacer, which chooses the positions.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Requests monsters around the player, by a scroll or by the aura, and places those that the server returns.</summary>
public sealed class Summoning(
    PoiRegistry registry,
    SummoningPlacer placer,
    MorvaneAuraController aura,
    LocationModule location,
    IGameConfigData gameConfig,
    ISyncedTimeSource time,
    ISynchronizer synchronizer,
    IClientWorker client,
    SignalBus signalBus)
{
    private PendingRequest? scrollRequest;

    /// <summary>Restores active summonings, and starts the aura.</summary>
    public void Initialize()
    {
        signalBus.Subscribe<MethodMessage<SummonLocalMonstersResponse>>(OnSummoned);
        synchronizer.Synchronize<GetSummonedMonstersResponse>(Method.GetSummonedMonsters, running => Restore(running?.Data));
        // The server has adapted their times.
        signalBus.Subscribe<ClockJumped>(() => client.Send<GetSummonedMonstersResponse>(new GetSummonedMonstersRequest(), signalBus, Restore));
        aura.OnNextSpawnReady += TrySpawnMorvaneAuraMonsters;
        aura.Initialize();
    }

    public void UseScroll(int scrollId)
    {
        // A second scroll is ignored while the first request is still waiting for its answer.
        if (scrollRequest is not { IsWaiting: true })
        {
            // The callback is empty because OnSummoned is subscribed to this type of response and
            // does the work.
            scrollRequest = client.Send<SummonLocalMonstersResponse>(
                RequestFor(ItemTypeIds.SummoningScroll, scrollId), signalBus, static _ => { }, blockInput: true);
        }
    }

    public void UseTutorialScroll() => UseScroll(gameConfig.TutorialSummoningScrollId);

    public void RefreshAura() => placer.RebuildGrid(location.PlayerWorldSpaceLocation);

    private void Restore(GetSummonedMonstersResponse? running)
    {
        foreach (var summoning in running?.LocalMonstersEntities ?? [])
        {
            // A summoning whose despawn time is exactly now already counts as over.
            if (summoning.DespawnTime <= time.LinuxSeconds)
                continue;
            foreach (var summoned in summoning.SummonedMonsterEntities)
            {
                // Monsters that are already registered take over the times of this answer. Ttl is
                // a duration, so a start at 1000 and a despawn at 1600 give 600.
                if (registry.Instances.GetValueOrDefault(summoned.InstanceId) is not MonsterInstance known)
                    continue;
                known.SpawnTime = summoning.StartTime;
                known.Ttl = summoning.DespawnTime - summoning.StartTime;
            }

            placer.SpawnMonstersAroundPlayer(summoning, SourceOf(summoning));
        }
    }

    private void TrySpawnMorvaneAuraMonsters(long requestId, Skill skill) =>
        client.SendApiRequest(requestId, RequestFor(ItemTypeIds.Skill, skill.Id));

    private SummonLocalMonstersRequest RequestFor(ItemTypeIds itemType, int itemId) => new(
        (int)itemType, itemId, WireDegrees.FromDegrees(location.PlayerLocation.LngDegrees),
            WireDegrees.FromDegrees(location.PlayerLocation.LatDegrees));

    private SummonSource SourceOf(LocalMonstersEntity summoning) =>
        ItemHelper.GetSummonSourceByItemType(summoning.SummoningItemId, summoning.SummoningItemType, gameConfig);

    private void OnSummoned(MethodMessage<SummonLocalMonstersResponse> message)
    {
        if (!message.Data.Result)
            return;
        foreach (var summoning in message.Data.LocalMonstersEntities)
        {
            var source = SourceOf(summoning);
            if (source == SummonSource.InitSpawnAfterTutorial)
                aura.Synchronize();
            // ToList evaluates this lazy query before the placer starts. Only monsters that the
            // registry does not know yet are reported, and if there are none, no event is sent.
            var arrivals = summoning.SummonedMonsterEntities.Where(monster => !registry.Instances.ContainsKey(monster.InstanceId));
            if (arrivals.Select(monster => monster.MonsterId).ToList() is { Count: > 0 } kinds)
                signalBus.SafeFire(new MonsterSummonedAnalyticsEvent(source.ToString(), kinds));
            placer.SpawnMonstersAroundPlayer(summoning, source);
        }
    }
}
