/*
 * Assembles the monster from its scene object and the fight's conditions, then drives it each
 * frame. The constructor creates the modules and wires their events together, leaving the animator
 * paused. Setting a target creates the brain; from then on an update runs the brain, the per-frame
 * effects and the modules, and finally turns the model to the camera. PreCleanup hides the shadow
 * and silences the clips' events, and Cleanup releases subscriptions and helpers.
 */
using MorvaneWorld.Combat.Fsm;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>
/// The monster in a fight. Its model needs an animator, <see cref="EnemyAnimationEvents"/> and an <see
/// cref="EncounterSpecialFxController"/>.
/// </summary>
public sealed class Enemy : Character
{
    private readonly EnemyConditions conditions;
    private readonly SceneObject model;
    private readonly SignalBus signalBus;
    private readonly Chance chance = Host.Current.Chance;
    private readonly EnemyAnimationEvents animationEvents;
    private readonly EffectModule effects;
    private readonly Transform cameraTransform;
    private readonly IDisposable? shadowSubscription;
    /// <summary>
    /// Stays null unless the settings ask for the shadow to be hidden at the end of the fight. The
    /// first shadow announced is kept, and later ones are ignored while it is held.
    /// </summary>
    private SceneObject? shadow;

    public Enemy(
        EnemyConditions conditions,
        SceneObject model,
        FightSettings fightSettings,
        ICameraSource cameras,
        IGameSettingsProvider gameSettings,
        SignalBus signalBus)
    {
        this.conditions = conditions;
        this.model = model;
        this.signalBus = signalBus;
        MonoExtension = model.Add(new TargetMonoExtension());
        MonoExtension.Init(fightSettings, signalBus);
        MonoExtension.ToggleSelfShadows(gameSettings.QualityTier().SelfShadows);
        animationEvents = model.Require<EnemyAnimationEvents>();
        animationEvents.Initialize(this, signalBus);
        cameraTransform = cameras.GetCurrentCameraTransform();
        Tracking = new EnemyTracking(model.GetComponent<CameraTrackingHelper>(), cameras);

        HealthModule = new HealthModule(conditions.MaxHP, conditions.StartHP, this, signalBus, chance) { Defense = conditions.Defense };
        HealthModule.SetVulnerabilities(conditions.Vulnerabilities);
        AnimationModule = new EnemyAnimationModule(
            MonoExtension.GetAnimator(), fightSettings.EnemySettings, conditions.Settings.Twitch, signalBus, chance);
        // The two modules need each other: the attack module takes clip timings from the animation
        // module, which reads the cooldown back through this property. While the property is null,
        // no full wounded animation plays, because comparing a missing cooldown gives false.
        AttackModule = AnimationModule.AttackModule = new EnemyAttackModule(AnimationModule, HealthModule, chance);
        effects = new EffectModule(conditions.Effects, this);
        Modules.AddRange([HealthModule, AnimationModule, AttackModule, effects]);
        AddModule(new EnemyImpactModule(this, fightSettings.Impacts, signalBus));
        AddModule(new FinisherZoom(cameras, fightSettings.Impacts.FinisherZoom, signalBus));
        AddModule(new FinisherStagger(this, fightSettings.EnemySettings.FinisherStagger, signalBus));

        HealthModule.OnReceivingDamage += (_, _, direction, _) => MonoExtension.OnReceiveDamage(direction);
        AttackModule.OnDealingDamage += MonoExtension.PlayHit;
        // An attack that is cut off, interrupted or deflected may not reach the events that stop
        // its slow motion and screen effects, so these three handlers stop them instead.
        AnimationModule.OnClipCutOff += animationEvents.Withdraw;
        AttackModule.OnInterrupted += _ => animationEvents.Withdraw();
        AttackModule.OnDeflected += animationEvents.Withdraw;
        effects.Apply(ApplyTime.OnStart);
        if (conditions.Settings.DisableShadowImmediatelyAfterDefeat)
            shadowSubscription = signalBus.Subscribe<ShadowProjectorCreated>(created => shadow ??= created.ShadowGO);
    }

    public TargetMonoExtension MonoExtension { get; }

    public HealthModule HealthModule { get; }

    public EnemyAnimationModule AnimationModule { get; }

    public EnemyAttackModule AttackModule { get; }

    public EnemyTracking Tracking { get; }

    public int GetID() => conditions.ID;

    public string GetSlug() => conditions.Slug;

    /// <summary>Returns the localised name.</summary>
    public string GetName() => conditions.Name;

    public Family GetFamily() => conditions.Family;

    public Difficulty GetDifficultySettings() => conditions.DifficultySettings;

    public Difficulty GetDanger() => conditions.Danger ?? conditions.DifficultySettings;

    public MonsterSettings GetSettings() => conditions.Settings;

    public override SceneObject GetGameObject() => model;

    /// <summary>
    /// Uses the length of the engage clip, else of the taunt clip, else 0.
    /// </summary>
    public override float GetEngageTime() => AnimationModule.GetEngageTime();

    public bool IsIdling() => AnimationModule.IsIdling();

    public void SetPosition(Vector3 position)
    {
        model.Transform.Position = position;
        TurnToCamera();
    }

    public override void PreCleanup()
    {
        if (shadow is { IsDestroyed: false })
            shadow.ActiveSelf = false;
        shadow = null;
        base.PreCleanup();
        // Clip events lose their owner here, so a clip that is still playing can no longer deal
        // damage.
        animationEvents.Release();
    }

    public override void Cleanup()
    {
        shadowSubscription?.Dispose();
        base.Cleanup();
        MonoExtension.Cleanup();
        Tracking.Cleanup();
    }

    protected override void NotifyTargetSet(ICharacter newTarget)
    {
        base.NotifyTargetSet(newTarget);
        // The brain reads the animation module while it is built, and the patches change its
        // states, so they are applied before its first update.
        Brain = new StateController(new EnemyBrain(this, signalBus, chance));
        Brain.ApplyPatch(conditions.Settings.Patches);
        effects.Apply(ApplyTime.OnTargetSet);
    }

    protected override void OnUpdateInternal(float deltaTime)
    {
        Brain?.Update();
        effects.ApplyMultiplied(ApplyTime.OnUpdate, deltaTime);
        UpdateModules(deltaTime);
        TurnToCamera();
    }

    /// <summary>
    /// Turns the monster about the vertical axis only. With the camera at (0, 2, 5) and the monster
    /// at the origin, the direction is (0, 0, 5), so the model does not lean. A camera exactly
    /// overhead gives a zero direction, and the rotation then stays as it was.
    /// </summary>
    private void TurnToCamera()
    {
        var toCamera = (cameraTransform.Position - model.Transform.Position) with { Y = 0 };
        if (toCamera != Vector3.Zero)
            model.Transform.Rotation = Rotation.Look(toCamera);
    }
}
