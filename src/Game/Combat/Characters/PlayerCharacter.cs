/*
 * Assembles the player's side of a fight and runs it each frame. The constructor prepares the
 * equipment's effects, adds the modules and then applies the start effects; the brain follows once
 * a target is set. Each update reads swipes, advances the sword's brain and the player's brain,
 * and then updates effects and modules. Outgoing damage passes through DealDamage to the target's
 * HealthModule. Incoming damage goes through the player's own HealthModule, which calls back here
 * to shake the camera, drain adrenaline and trigger effects.
 */
using MorvaneWorld.Combat.Fsm;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>The player during a fight: modules, brain and input.</summary>
public sealed class PlayerCharacter : Character
{
    private const float ModelDestroyDelay = 0.1f;

    private readonly PlayerConditions conditions;
    private readonly Container container;
    private readonly SignalBus signalBus;
    private readonly ActiveConsumables consumables;
    private readonly SceneObject model = new("Player Encounter Model");
    private bool hasUsedProperOil;
    private bool grantOilXP;

    public PlayerCharacter(
        PlayerConditions conditions, IPlayerStats stats, ICombatConfigData combatConfig, FightSettings settings, IInputController pointer,
        FightWeather weather, Container container, SignalBus signalBus)
    {
        Weather = weather;
        this.conditions = conditions;
        this.container = container;
        this.signalBus = signalBus;
        consumables = container.Create<ActiveConsumables>();
        Attack = stats.GetStat(PlayerStatType.Attack)!;
        Power = stats.GetStat(PlayerStatType.Power)!;
        LookTarget = TaggedLookTarget = model.Transform;
        Input = new PlayerInput(pointer, settings.SwipeSettings, () => Brain?.Update());

        // PrepareEffects runs before any module property is assigned, so effects applied at
        // OnPreStart can change this object's modifiers but find no modules yet.
        AddModule(EffectModule = new EffectModule(PrepareEffects(), this));
        AddModule(HealthModule = new HealthModule(conditions.MaxHP, conditions.StartHP, this, signalBus, Host.Current.Chance));
        // The end points read SwordModule only when a hit arrives, which is why they can be added
        // before it exists.
        HealthModule.EndPoints.AddRange(PlayerSetup.GetEndPoints(this, signalBus, combatConfig));
        HealthModule.OnReceivingDamage += (_, _, _, _) => signalBus.Fire(new CameraShake(0, 1));
        HealthModule.OnReceivingUnblockedDamage += (damage, _, _, _) => OnUnblocked(damage);

        var creator = new SwordModule.Creator(this, Input.SwipeChecker, FightEquipment.Sword, conditions.SwordPatches);
        AddModule(SwordModule = container.Create<SwordModule>(creator));
        if (FightEquipment.Bomb is { } bomb)
            AddModule(BombModule = container.Create<Bomb3DModule>(this, bomb, conditions));
        AddModule(SignsModule = container.Create<SignsModule>(this, conditions));

        EffectModule.Apply(ApplyTime.OnStart);
        if (conditions.ApplyStartOptionalEffects)
            EffectModule.Apply(ApplyTime.OnStartOptional);
    }

    public IFightEquipment FightEquipment => conditions.FightEquipment;

    public EffectModule EffectModule { get; }

    public HealthModule HealthModule { get; }

    public SwordModule SwordModule { get; }

    public SignsModule SignsModule { get; }

    /// <summary>Null when no bomb is equipped.</summary>
    public Bomb3DModule? BombModule { get; }

    public FightWeather Weather { get; }

    public PlayerInput Input { get; }

    public Enemy? Enemy => GetTarget() as Enemy;

    /// <summary>Scales the sword's damage.</summary>
    public PlayerStat Attack { get; }

    /// <summary>Scales the signs' damage.</summary>
    public PlayerStat Power { get; }

    /// <summary>Fraction of a hit that the shield absorbs.</summary>
    public Modifier ShieldModifier { get; } = new();

    /// <summary>Added to the bonus of all damage that the player deals.</summary>
    public Modifier OverallDamageMultiplier { get; } = new();

    /// <summary>Fraction by which potion effects are increased.</summary>
    public Modifier PotionEffectModifier { get; } = new();

    public bool IsShielded { get; set; }

    /// <summary>Whether the shield reflects the damage that it absorbs.</summary>
    public bool CanDeflectTessel => FightEquipment.Skills.Exists(skill =>
        skill.Category == SkillType.Signs && skill.SkillEffects.Any(effect => effect.Kind == EffectBehaviourType.ImproveTessel));

    /// <summary>Replaces the sword attack when it returns true. Used by the adrenaline rush.</summary>
    public Func<bool>? OnSwordAttackEndPoint { get; set; }

    /// <summary>The point on the monster that the camera follows.</summary>
    public Transform LookTarget { get; private set; }

    /// <summary>The point on the monster's body that the HUD follows.</summary>
    public Transform TaggedLookTarget { get; private set; }

    public override SceneObject GetGameObject() => model;

    public override float GetEngageTime() => SwordModule.Settings.StalledDuration;

    public override bool HasUsedProperOil() => hasUsedProperOil;

    public override bool GrantOilXP() => grantOilXP;

    /// <summary>
    /// Called before a fast or strong attack hits. It grants adrenaline when the target is vulnerable to this kind of attack.
    /// </summary>
    public void OnSwordAttack(Vulnerability.Type kind)
    {
        // The replacement is asked only while the target is alive. When it returns true, this
        // attack grants no adrenaline.
        if (GetTarget()?.GetModule<HealthModule>() is not { } health || !health.IsAlive() || OnSwordAttackEndPoint?.Invoke() == true)
            return;
        if (health.IsVulnerable(kind))
            GetModule<AdrenalineModule>()?.GainAdrenaline(kind);
    }

    public void DealDamage(Damage damage, HitType hitType, SwipeDirection direction)
    {
        if (!HealthModule.IsAlive())
            return;
        // Bonuses add up and do not multiply. With 0.2 here, and a steel vulnerability of 30
        // against a Defense of 10, the target adds (30 - 10) / 100 = 0.2, so steel damage is
        // scaled by 1.4 before the defences take their share.
        damage.AdditiveBonus += OverallDamageMultiplier.Value;
        GetTarget()?.GetModule<HealthModule>()?.DecreaseHealth(damage, hitType, direction);
    }

    /// <summary>
    /// Each entry is a separate hit with its own defence check. Once one of them kills the target,
    /// HealthModule ignores the rest.
    /// </summary>
    public void DealDamage(IEnumerable<Damage> damages, SwipeDirection direction)
    {
        foreach (var damage in damages)
            DealDamage(damage, HitType.Default, direction);
    }

    /// <summary>Interrupts the monster's attack with a wounded animation, after a sign or a bomb.</summary>
    public void InterruptEnemy()
    {
        var interrupt = new InterruptData();
        Enemy?.AttackModule.Interrupt(interrupt);
        Enemy?.AnimationModule.ForceWoundedAnimation(interrupt.Direction);
    }

    /// <summary>
    /// The shield lasts for one hit: the first end point in PlayerSetup clears IsShielded when it
    /// absorbs damage.
    /// </summary>
    public void EnableShield()
    {
        signalBus.SafeFire(new ShieldToggledSignal(IsEnabled: true));
        IsShielded = true;
    }

    public override void Cleanup()
    {
        base.Cleanup();
        model.Destroy(ModelDestroyDelay);
    }

    protected override void NotifyTargetSet(ICharacter newTarget)
    {
        // Modules learn of the target first, and the OnTargetSet event is raised here, before the
        // new brain exists.
        base.NotifyTargetSet(newTarget);
        var body = newTarget.GetGameObject();
        TaggedLookTarget = LookAtHelper.GetTaggedLookAt(body) ?? body.Transform;
        // Falls back to the tagged point, so TaggedLookTarget has to be set first.
        LookTarget = LookAtHelper.GetModelBoneToLookAt(body) ?? TaggedLookTarget;

        Brain = new StateController(container.Create<PlayerBrain>(this));
        Brain.ApplyPatch(conditions.Patches);

        if (newTarget is Enemy enemy)
        {
            // One matching oil is enough, but experience needs an oil that both fits the family
            // and has XPMatching. A target that is not an Enemy leaves both flags as they were.
            var properOils = consumables.Oils.Where(oil => oil.IsForFamily(enemy.GetFamily())).ToList();
            hasUsedProperOil = properOils.Count > 0;
            grantOilXP = properOils.Exists(oil => oil.XPMatching);
        }

        EffectModule.Apply(ApplyTime.OnTargetSet);
    }

    protected override void OnUpdateInternal(float deltaTime)
    {
        // Swipes are checked before the brains run, so that both can react in the same frame.
        Input.SwipeChecker.Update();
        SwordModule.UpdateBrain();
        Brain?.Update();
        // Effects use scaled time and modules unscaled time, so slow motion slows the first but
        // not the second.
        EffectModule.ApplyMultiplied(ApplyTime.OnUpdate, deltaTime);
        UpdateModules(Host.Current.Clock.UnscaledFrameTime);
        Input.Forward();
    }

    /// <summary>
    /// Collects the equipment's effects. Effects that improve potions are applied first, so that potions use the improved factor.
    /// </summary>
    private List<CombatEffect> PrepareEffects()
    {
        List<CombatEffect> effects =
        [
            .. FightEquipment.CombatEffects,
            .. FightEquipment.Skills.SelectMany(skill => skill.SkillEffects),
            .. FightEquipment.Bomb?.Effects ?? [],
            .. FightEquipment.Armor?.Effects ?? [],
            .. FightEquipment.Sword?.Effects ?? [],
        ];
        var early = effects.Where(effect => effect.Time == ApplyTime.OnPreStart)
            .ToLookup(effect => effect.Kind == EffectBehaviourType.ImprovePotionEffects);
        foreach (var effect in early[true])
            effect.Apply(this);

        // A modifier of 0.25 gives potion effects a factor of 1.25 and sets the others to 1. This
        // must run before the remaining early effects, which would otherwise apply with the old
        // factor.
        consumables.ImprovePotions(effects, PotionEffectModifier.Value);
        foreach (var effect in early[false])
            effect.Apply(this);
        return effects;
    }

    private void OnUnblocked(Damage damage)
    {
        // A hit of zero damage costs no adrenaline but still triggers the effects. With 80 points
        // and a loss reduction of 0.25, 80 - 80 * 0.75 = 20 remain, or the guaranteed minimum if
        // that is higher.
        if (damage.Value > 0)
            GetModule<AdrenalineModule>()?.LossAdrenaline(1);
        EffectModule.Apply(ApplyTime.OnReceivingUnblockedDamage, damage);
    }
}
