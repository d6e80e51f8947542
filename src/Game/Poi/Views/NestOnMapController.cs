/*
 * Adds smoke, a looping sound and the encounter request to the common view of a point of interest.
 * UpdateView compares the nest's state and the player's distance in each call and switches smoke
 * and sound accordingly. OnLureUsed therefore only has to change the instance, and the next update
 * shows the effect.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;

namespace MorvaneWorld.Poi;

/// <summary>The view of a nest. It has smoke and sound while it contains monsters and the player's level allows nests.</summary>
public sealed class NestOnMapController : PoiOnMapController
{
    private readonly IClientWorker client;
    private readonly IGameConfigData gameConfig;
    private readonly IPlayerData playerData;
    private SceneObject? particles;
    private SoundSource? loopSource;
    private PendingRequest? encounter;
    /// <summary>
    /// Whether the loop was last started or stopped. It prevents a restart in every frame.
    /// </summary>
    private bool isHumming;

    public NestOnMapController(
        NestInstance instance, PoiViewContext context, IClientWorker client, IGameConfigData gameConfig, IPlayerData playerData)
        : base(instance, context)
    {
        Instance = instance;
        this.client = client;
        this.gameConfig = gameConfig;
        this.playerData = playerData;
        SignalBus.Subscribe<MethodMessage<UseLureResponse>>(OnLureUsed);
    }

    public NestInstance Instance { get; }

    /// <summary>
    /// The pattern covers both states, so the minimal level applies to a lured nest too.
    /// </summary>
    public bool IsActive =>
        playerData.GetLevel() >= gameConfig.NestPlayerMinimalLevel && Instance.NestState is NestState.Default or NestState.Lured;

    public override string DefaultViewPath => AssetsPaths.NEST_PREFAB_PATH;

    protected override float HideDistance => Settings.NestHideDistance;

    protected override POIType Kind => POIType.Nest;

    public override void UpdateView()
    {
        base.UpdateView();
        // There is no sound source before the first view has been initialised.
        if (loopSource is null)
            return;
        particles?.ActiveSelf = IsActive;
        // Ratio of the squared distances, 1 at the limit. At half the distance it is 0.25 and the
        // volume factor is 1 - 0.0625, about 0.94. It falls to 0 at the limit, so the sound does
        // not break off audibly.
        var away = Vector3.DistanceSquared(
            PlayerPosition, Transform.Position) / (Settings.NestLoopSFXMaxDistance * Settings.NestLoopSFXMaxDistance);
        SetHumming(IsActive && !IsHidden && away < 1);
        if (isHumming)
            loopSource.Volume = (1 - away * away) * Settings.NestLoopSFX.GetVolumeMultiplier();
    }

    protected override void OnInitializeView()
    {
        Place(Instance.Position, Settings.NestOnMapScaleFactor);
        particles = CurrentView!.GetComponentInChildren<ParticleSystem>(includeInactive: true)?.Object;
        particles?.ActiveSelf = IsActive;
        // Belongs to the controller's object, so it survives a change of the view and is added
        // only once.
        loopSource ??= Object.Add<SoundSource>();
    }

    protected override void OnClicked()
    {
        // Further clicks are ignored while a request is waiting.
        if (encounter is not { IsWaiting: true })
            encounter = client.Send<EncounterNestResponse>(new EncounterNestRequest(Instance.Id), SignalBus, OnEncountered, blockInput: true);
    }

    protected override void OnDisabled()
    {
        encounter?.Dispose();
        SetHumming(false);
    }

    private void SetHumming(bool hums)
    {
        // Also covers OnDisabled before the first view, when loopSource is still null.
        if (hums == isHumming)
            return;
        isHumming = hums;
        if (hums)
            Settings.NestLoopSFX.Play(loopSource!, Settings.NestLoopSFX.AudioMixerGroupName);
        else
            loopSource!.Stop();
    }

    private void OnEncountered(EncounterNestResponse response)
    {
        if (response.Result)
            SignalBus.SafeFire(new ShowWindow(new NestData(Instance, response, StandardNest: true), hideCurrentWindow: true));
    }

    private void OnLureUsed(MethodMessage<UseLureResponse> message)
    {
        // Every nest receives this message, so each one checks whether it is meant.
        if (message.Data is not { Result: true } lure || lure.NestInstanceId != Instance.Id)
            return;
        Instance.NestState = lure.State;
        Instance.Monsters = lure.Monsters;
        // The last monster in the list is the boss. An empty list leaves the previous boss type.
        if (lure.Monsters is [.., var boss])
            Instance.BossType = boss;
    }
}
