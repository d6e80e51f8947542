using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>Fired when a fight has ended or was interrupted, before its characters are cleaned up.</summary>
/// <param name="Result">Null when the fight was interrupted.</param>
public sealed record FightConcluded(Fight Fight, IResult? Result);

/// <summary>
/// One fight between the player and one monster. Made by a <c>Func&lt;MonsterInstance, bool, bool, Fight&gt;</c>, and then driven
/// in this order: <see cref="Load"/>, the two setters, <see cref="Prepare"/>, <see cref="NotifyActorsCreated"/>,
/// <see cref="Start"/>, <see cref="Tick"/> until it ends, <see cref="Cleanup"/>.
/// </summary>
public sealed class Fight(
    MonsterInstance monsterInstance,
    bool forceEpic,
    bool shouldPlayMusic,
    IIntStorage<Monster> monsters,
    FightSettings settings,
    IEncounterUI hud,
    ICameraSource cameras,
    IARState arState,
    ISyncedTimeSource time,
    IScreenTimeProvider screenTime,
    UnifiedLinkFactory links,
    Container container,
    SignalBus signalBus) : EnviroMechanic, ITickableMechanic, IPausable
{
    private const float FloorSize = 125;
    private const float ColorGradingFadeTime = 0.5f;

    private UnifiedAddressableLink<Template>? enemyLink;
    private SceneObject? enemyObject;
    private SceneObject? floor;
    private PlayerCharacter? player;
    private Enemy? enemy;
    private FightConditions? conditions;
    private FinishConditions? finishConditions;
    private long? startTime;
    private long? endTime;
    private bool exiting;

    /// <summary>Raised when both characters have been created with their conditions.</summary>
    public event Action? OnActorsCreated;

    public override EnviroMechanicType Type => EnviroMechanicType.Fight;

    public override bool ShouldPlayMusic => shouldPlayMusic;

    public override bool IsEpic => forceEpic || conditions?.EnemyConditions.DifficultySettings.IsEpic == true;

    /// <summary>Null unless the fight ended by its conditions.</summary>
    public IResult? Result { get; private set; }

    /// <summary>Duration in whole seconds, up to now while the fight is running.</summary>
    public int Duration => startTime is { } start ? (int)((endTime ?? time.LinuxSeconds) - start) : 0;

    public PlayerCharacter? GetPlayer() => player;

    public Enemy? GetEnemy() => enemy;

    public FightConditions? GetConditions() => conditions;

    public void SetConditions(FightConditions value) => conditions = value;

    public void SetFinishConditions(FinishConditions value) => finishConditions = value;

    public void ShowTutorial(bool showFightTutorialOnStart, bool enableTutorial, TutorialMode tutorialMode) =>
        hud.ShowTutorial(showFightTutorialOnStart, enableTutorial, tutorialMode);

    /// <summary>The model is loaded asynchronously; the caller waits for the asset loader.</summary>
    public override void Load()
    {
        var slug = monsterInstance.Slug.Length > 0 ? monsterInstance.Slug : monsters.Get(monsterInstance.Type).Slug;
        enemyLink = links.Create<Template>(this, AssetsPaths.GetMonsterPrefabPath_HQ(slug));
        enemyLink.LoadAsset(template =>
        {
            enemyObject = template.Copy();
            ShowEnemy(false);
        });
    }

    public override void Prepare(Vector3 startPosition)
    {
        if (conditions is null || enemyObject is null)
            throw new InvalidOperationException("A fight needs its conditions and its monster's model before it is prepared.");

        enemy = container.Create<Enemy>(conditions.EnemyConditions, enemyObject);
        player = container.Create<PlayerCharacter>(conditions.PlayerConditions);

        floor = new SceneObject("EncounterFloor");
        floor.Transform.Position = startPosition;
        floor.Add(new BoxCollider { Size = new(FloorSize, 0, FloorSize) });

        var position = CameraTrackingHelper.GetCharacterPositionWithOffset(
            arState.InAR, cameras.CurrentCamera, startPosition, enemyObject, conditions.EnemyConditions.Settings, null);
        enemy.SetPosition(position);
        signalBus.SafeFire(new EnviroActorSpawned(position));

        enemy.SetTarget(player);
        player.SetTarget(enemy);
        hud.OnStart(player, enemy);
        signalBus.SafeFire(new SetARTarget(player.LookTarget));
        if (!arState.InAR)
            cameras.LookAt(player.LookTarget);
        WarmUp(enemyObject);
    }

    public void NotifyActorsCreated(FightConditions announced)
    {
        player?.SetCondition(announced);
        enemy?.SetCondition(announced);
        OnActorsCreated?.Invoke();
    }

    public override void Start()
    {
        if (conditions is null || finishConditions is null)
            throw new InvalidOperationException("Start and finish conditions must be set before starting fight");
        if (player is null || enemy is null)
            throw new InvalidOperationException("A fight must be prepared before it starts.");

        signalBus.Subscribe<FightHelpRequested>(OnHelpRequested);
        var look = enemy.GetSettings();
        signalBus.SafeFire(new CrossFadeColorGradingSignal(settings.ColorGradingSettings, ColorGradingFadeTime));
        signalBus.SafeFire(new PlayBackgroundAudioSignal());
        signalBus.SafeFire(new SetNonAREstimatedBrightness(look.EstimatedBrightness));
        signalBus.SafeFire(new SetShadowProjectorTargetSignal(enemy.GetGameObject().Transform, look.ShadowSize, look.ShadowDistance));

        enemy.AnimationModule.RebindAnimator();
        enemy.AnimationModule.ResumeAnimator();
        enemy.Start();
        player.Start();
        ShowEnemy(true);
        startTime = time.LinuxSeconds;
        MWLogger.Log(MWLoggerGroup.Fight, $"A fight with monster {monsterInstance.Type} starts");
    }

    public void Tick()
    {
        if (player is null || enemy is null || Result is not null)
            return;

        var deltaTime = Host.Current.Clock.FrameTime;
        player.Update(deltaTime);
        enemy.Update(deltaTime);
        if (finishConditions?.ConditionsMet() == true && !exiting)
            End();
    }

    public override void End()
    {
        Result = finishConditions?.Result;
        endTime = time.LinuxSeconds;
        MWLogger.Log(MWLoggerGroup.Fight, $"The fight ends: {Result}");
        signalBus.SafeFire(new FightConcluded(this, Result ?? new Lose()));
        PreCleanup();

        // Exceptions are caught: an error in the view must not keep the player in a finished fight.
        if (Result is Win)
            signalBus.SafeFire(new EnemyDefeated());
        else if (Result is Lose)
            signalBus.SafeFire(new PlayerDefeated());
        base.End();
    }

    /// <summary>Disables the end conditions, because the fight is being left by request.</summary>
    public override void ForceExitRequested()
    {
        exiting = true;
        PreCleanup();
    }

    public override void Interrupt()
    {
        if (startTime is not null && endTime is null)
        {
            endTime = time.LinuxSeconds;
            signalBus.SafeFire(new FightConcluded(this, null));
        }

        Cleanup();
    }

    /// <summary>Can be called in any state, and repeatedly.</summary>
    public override void Cleanup()
    {
        // All fights share this clock, and this one may end while it is paused.
        screenTime.Resume();
        signalBus.SafeFire(new ClearARTarget());
        signalBus.Unsubscribe<FightHelpRequested>(OnHelpRequested);
        hud.CleanUp();
        floor?.Destroy();

        // An interruption can happen in any state. Leaving the state ends its slow motion.
        player?.PreCleanup();
        enemy?.PreCleanup();
        player?.Cleanup();
        enemy?.Cleanup();
        finishConditions?.Cleanup();
        enemyObject?.Destroy();
        enemyLink?.ReleaseAsset();
        player = null;
        enemy = null;
        floor = null;
        enemyObject = null;
        enemyLink = null;
    }

    public void Pause()
    {
        screenTime.Pause();
        hud.SetPaused(true);
        player?.Pause();
        enemy?.Pause();
    }

    public void Resume()
    {
        screenTime.Resume();
        hud.SetPaused(false);
        player?.Resume();
        enemy?.Resume();
        player?.Input.Cancel();
    }

    private void PreCleanup()
    {
        hud.PreCleanup();
        player?.PreCleanup();
        enemy?.PreCleanup();
    }

    private void OnHelpRequested() => hud.ShowHelp();

    /// <summary>Compiles shaders in advance, because compiling them on first use would cause a frame drop.</summary>
    private void WarmUp(SceneObject monster)
    {
        var samples = new SceneObject("Warm-up") { ActiveSelf = false };
        foreach (var template in settings.WarmUp)
            template.Copy(samples.Transform);
        Host.Current.RenderScene.WarmUp(samples);
        Host.Current.RenderScene.WarmUp(monster);
        samples.DestroyNow();
    }

    private void ShowEnemy(bool visible)
    {
        foreach (var renderer in enemyObject?.GetComponentsInChildren<Renderer>(includeInactive: true) ?? [])
            renderer.Enabled = visible;
    }
}
