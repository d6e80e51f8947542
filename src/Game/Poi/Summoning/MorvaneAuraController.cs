using MorvaneWorld.Combat;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Determines when the player's aura skill summons monsters again, based on the time of its last use on the server.</summary>
public sealed class MorvaneAuraController(
    ISynchronizer synchronizer,
    IClientWorker client,
    IPlayerSkills skills,
    ISyncedTimeSource time,
    ILocationProvider locationProvider,
    IMapModule map,
    SignalBus signalBus) : IDisposable
{
    /// <summary>Seconds. After a rejection the last use is not updated, which would cause a request in every frame.</summary>
    private const int RetryDelay = 60;

    private int spawnInterval;
    private long? lastUse;
    private long retryTime;
    private long? pendingRequestId;
    private bool isPositionFresh = true;

    /// <summary>Passes the id for the request, which distinguishes its response from that of a scroll.</summary>
    public event Action<long, Skill>? OnNextSpawnReady;

    public Skill? MorvaneAuraSkill { get; private set; }

    public void Initialize()
    {
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        signalBus.Subscribe<MethodMessage<SummonLocalMonstersResponse>>(OnSummoned);
        signalBus.Subscribe<MethodMessage<GetLastSummoningSkillUsageTimeResponse>>(OnLastUse);
        signalBus.Subscribe<ClockJumped>(() =>
        {
            retryTime = 0;
            Synchronize();
        });
    }

    /// <summary>Requests the time of the last use. Nothing is summoned until the server has responded.</summary>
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
                MorvaneAuraSkill = skill;
                spawnInterval = (int)MathF.Round(interval.GetPower());
                return;
            }
        }
    }

    /// <summary>After the game was in the background, the last reading can be outdated.</summary>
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
