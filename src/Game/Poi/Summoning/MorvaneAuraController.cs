using MorvaneWorld.Backend;
using MorvaneWorld.Combat;
using MorvaneWorld.Core;
using MorvaneWorld.Data;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Says when the player's aura skill is due to summon again, in step with the server's record of its last use.</summary>
public sealed class MorvaneAuraController(
    ISynchronizer synchronizer,
    IClientWorker client,
    IPlayerSkills skills,
    ISyncedTimeSource time,
    ILocationProvider locationProvider,
    IMapModule map,
    SignalBus signalBus) : IDisposable
{
    /// <summary>Seconds. After a refusal the last use lies in the past, and would be due again in every frame.</summary>
    private const int RetryDelay = 60;

    private int spawnInterval;
    private long? lastUse;
    private long retryTime;
    private long? pendingRequestId;
    private bool isPositionFresh = true;

    /// <summary>With the id under which to send the request, so that its response can be told from that to a scroll.</summary>
    public event Action<long, Skill>? OnNextSpawnReady;

    public Skill? MorvaneAuraSkill { get; private set; }

    public void Initialize()
    {
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        signalBus.Subscribe<MethodMessage<SummonLocalMonstersResponse>>(OnSummoned);
        signalBus.Subscribe<MethodMessage<GetLastSummoningSkillUsageTimeResponse>>(OnLastUse);
    }

    /// <summary>Nothing is summoned until the server has named the last use again.</summary>
    public void Synchronize()
    {
        lastUse = null;
        client.Send(new GetLastSummoningSkillUsageTimeRequest());
    }

    public void CreateNextSpawn()
    {
        if (MorvaneAuraSkill is null)
            return;
        pendingRequestId = RandomLong.Get();
        OnNextSpawnReady?.Invoke(pendingRequestId.Value, MorvaneAuraSkill);
    }

    public void Dispose()
    {
        time.TimeUpdatedEvent -= OnTimeUpdated;
        locationProvider.LocationUpdated -= OnLocationUpdated;
    }

    private void OnGameStarted()
    {
        signalBus.Unsubscribe<OnGameStarted>(OnGameStarted);
        synchronizer.Synchronize<GetLastSummoningSkillUsageTimeResponse>(Method.GetLastSummoningSkillUsageTime, OnLastUse);
        OnPlayerSkillsUpdated();
        signalBus.Subscribe<PlayerSkillsSynchronizedSignal>(OnPlayerSkillsUpdated);
        signalBus.Subscribe<SkillUnlocked>(OnPlayerSkillsUpdated);
        signalBus.Subscribe<ApplicationPaused>(WaitForPosition);
        signalBus.Subscribe<ApplicationFocus>(WaitForPosition);
        time.TimeUpdatedEvent += OnTimeUpdated;
        locationProvider.LocationUpdated += OnLocationUpdated;
    }

    private void OnPlayerSkillsUpdated()
    {
        foreach (var skill in skills.GetOwnedSkills())
        {
            if (skill.UtilityEffects.OfType<UtilityMorvaneAuraInterval>().FirstOrDefault() is { } interval
                && skill.UtilityEffects.OfType<UtilityMorvaneAuraMonsters>().Any())
            {
                (MorvaneAuraSkill, spawnInterval) = (skill, (int)MathF.Round(interval.GetPower()));
                return;
            }
        }
    }

    /// <summary>Back from the background the last reading may be from another town.</summary>
    private void WaitForPosition() => isPositionFresh = map.MapsService is { HasMapFeatures: false };

    private void OnLocationUpdated(LocationData reading) => isPositionFresh = true;

    private void OnTimeUpdated(object? sender, TimeUpdatedEventArgs update)
    {
        if (pendingRequestId is null && isPositionFresh && lastUse is { } used
            && Math.Max(used + spawnInterval, retryTime) < time.LinuxSeconds)
            CreateNextSpawn();
    }

    private void OnSummoned(MethodMessage<SummonLocalMonstersResponse> message)
    {
        if (message.Id != pendingRequestId)
            return;
        pendingRequestId = null;
        lastUse = time.LinuxSeconds;
        if (message.Data.Result)
            return;
        retryTime = time.LinuxSeconds + RetryDelay;
        Synchronize();
    }

    private void OnLastUse(MethodMessage<GetLastSummoningSkillUsageTimeResponse>? message)
    {
        if (message is { Data.Result: true })
            lastUse = message.Data.Param;
    }
}
