/*
 * Hosts fights in a service container of its own. The constructor binds and installs the services
 * and starts Load, which initializes the modules and waits for assets. Begin clears the last fight
 * and runs Start, which waits for loading, sets up the player, creates the fight, gives it its
 * conditions and finally starts it through the mechanic slot. Both run as routines over several
 * frames, so callers watch IsLoaded and Fight for progress.
 */
using System.Collections;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Audio;
using MorvaneWorld.Content.Encounter;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Options;
using MorvaneWorld.Content.World;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Combat;

/// <summary>
/// Runs real fights without map, graph or server, for the gallery, tests and the balance table. Updated by the host's frames.
/// </summary>
public sealed class FightArena : IARState
{
    private readonly EnviroMechanicModule slot;
    private readonly TestSceneCameraModule cameras;
    /// <summary>
    /// The effects applied for the last fight. All fights share the same container, so these must
    /// be removed before the next player's are applied.
    /// </summary>
    private List<UtilityEffect> unlocks = [];
    /// <summary>
    /// Kept so that Clear can stop a start that is still waiting for assets.
    /// </summary>
    private Routine? starting;

    public FightArena()
    {
        GameTexts.Load();
        Services.Bind<TouchController>().AndInterfaces();
        Services.Bind<GameScreenTimeProvider>().AndInterfaces();
        Services.Bind<IPersistentDataController, MemoryDataController>();
        Services.Bind<MyCustomNative>();
        Services.Bind<EnviroMechanicModule>().As<ITickable>();
        Services.Bind<TestSceneCameraModule>().With(WorldFeature.CameraSettings).AndInterfaces();
        // The arena itself answers questions about AR, always with no.
        Services.BindInstance<IARState>(this);
        Installer[] installers =
        [
            OptionsFeature.Settings, AudioFeature.Audio, new ScreenSpaceFXInstaller(),
            new FightInstaller(CombatFeature.Settings), HudTemplate.Installer,
        ];
        foreach (var installer in installers)
            Services.Install(installer);
        ItemsPage.InstallPlayer(Services, Feature.AllAssets());
        // Bindings and installers come before this call, and services are resolved after it.
        Services.Complete();

        slot = Services.Resolve<EnviroMechanicModule>();
        cameras = Services.Resolve<TestSceneCameraModule>();
        // Loading continues after the constructor has returned. Begin may be called right away,
        // because Start waits for it.
        RoutineRunner.PlayRoutine(Load());
    }

    /// <summary>
    /// Subscribers are not stored, because the AR state is constant and the event is never raised.
    /// </summary>
    event Action? IARState.ArModeChanged
    {
        add { }
        remove { }
    }

    public Container Services { get; } = new(name: "arena");

    /// <summary>When true, <see cref="Catalogues"/> are filled and a fight can be started.</summary>
    public bool IsLoaded { get; private set; }

    public Catalogues Catalogues => Services.Resolve<Catalogues>();

    /// <summary>Null until the fight has started, some frames after <see cref="Begin"/>.</summary>
    public Fight? Fight { get; private set; }

    bool IARState.InAR => false;

    bool IARState.ForcedAr => false;

    bool IARState.ArModeSwitchInProgress => false;

    bool IARState.IsArAvailable => false;

    /// <summary>Ends the last fight, if there is one, and starts the next.</summary>
    public void Begin(FightSetup setup)
    {
        // Also cancels a start that is still under way, so two setups cannot compete for the slot.
        Clear();
        starting = RoutineRunner.PlayRoutine(Start(setup));
    }

    public void Clear()
    {
        // Comes first, so that a half-finished start cannot queue or start its fight after the
        // slot has been cleaned up.
        starting?.Stop();
        slot.CleanUpMechanic();
        Fight = null;
    }

    private IEnumerator Load()
    {
        IModule[] modules =
        [
            Services.Resolve<SettingsModule>(), Services.Resolve<DataManager>(), Services.Resolve<TimeScaleController>(),
            Services.Resolve<ScreenSpaceFXController>(), Services.Resolve<PlayerModifiersModule>(),
        ];
        // One after the other: each module is ready before the next begins, so the order of the
        // list is the order of initialization.
        foreach (var module in modules)
        {
            // A module may have been initialized already, and is then only passed over.
            if (!module.Initialized)
                module.InitializeModule();
            yield return Wait.Until(() => module.Initialized);
        }

        yield return AssetsArrive();
        IsLoaded = true;
    }

    private IEnumerator Start(FightSetup setup)
    {
        yield return Wait.Until(() => IsLoaded);
        // Throws unless exactly one monster has this slug.
        var monster = Catalogues.Monsters.Records.Single(known => known.Slug == setup.Monster);
        var build = PlayerBuild.Until(setup.Level, Catalogues);
        var skills = setup.Skills ?? build.Skills;
        // Must precede Equip, which reads the stats, signs, patches and active effects that depend
        // on it.
        SetPlayer(build, skills, setup.Consumed);

        cameras.Restart(EnviroMechanicType.Fight);
        var fight = Services.Create<Fight>(
            new MonsterInstance { Type = monster.Id, Slug = monster.Slug }, setup.IsEpic, setup.ShouldPlayMusic);
        slot.QueueMechanicForStart(fight);
        fight.Load();
        // The fight's assets have to be there before its actors are prepared below.
        yield return AssetsArrive();

        monster.TryGetMonsterDifficulty(build.Rank, out var strength);
        var player = Equip(setup, monster, skills);
        var enemy = EnemyConditions.Of(monster, strength!);
        // The adjustments come last and receive complete conditions, so they can override anything
        // derived from level and equipment. Without one, the conditions stay as they are.
        var conditions = new FightConditions(setup.AdjustEnemy?.Invoke(enemy) ?? enemy, setup.Adjust?.Invoke(player) ?? player);
        fight.SetConditions(conditions);
        fight.SetFinishConditions(FinishConditions.ToTheDeath(fight));
        fight.Prepare(Vector3.Zero);
        fight.NotifyActorsCreated(conditions);
        yield return AssetsArrive();

        slot.StartQueuedMechanic();
        // Set only after the start, so a fight found here has all its conditions and actors. Until
        // then, the property stays null.
        Fight = fight;
    }

    /// <summary>Sets the state that the player would get from the server and their skills.</summary>
    private void SetPlayer(PlayerBuild build, IReadOnlyList<Skill> skills, IReadOnlyList<TimedItem> consumed)
    {
        Services.Resolve<IPlayerStats>().UpdateStats(build.Stats);
        unlocks.ForEach(effect => effect.Remove(Services));
        // Only unlocked signs and patches are applied to the services. The skills themselves reach
        // the fight through its equipment.
        unlocks = [.. skills.SelectMany(skill => skill.UtilityEffects).Where(effect => effect is UnlockSign or UnlockBrainPatch)];
        unlocks.ForEach(effect => effect.Apply(Services));

        var active = consumed.Select(item =>
            new ExpiringPlayerModifier { Id = item.PlayerModifier.Id, UsedItemTypeId = item.GetItemType(), UsedItemId = item.Id });
        // Fires the message that an answer from the server would cause, with an empty list if
        // nothing was consumed.
        Services.Signals.Fire(
            new MethodMessage<GetPlayerModifiersResponse>(0, (int)Method.GetPlayerModifiers, new() { Result = 0, Modifiers = [.. active] }));
    }

    private PlayerConditions Equip(FightSetup setup, Monster monster, IReadOnlyList<Skill> skills)
    {
        var inventory = Services.Resolve<IPlayerInventory>();
        // The configured cooldowns serve as both start and maximum values below.
        var config = Services.Resolve<ICombatConfigData>();
        // Decides the default sword. The comparison below picks the first steel sword if this is
        // false, and the first that is not steel if it is true. A sword given in the setup is used
        // regardless of the weakness.
        var needsSilver = monster.IsVulnerableTo(Vulnerability.Type.Silver);
        // Read after the level's stats have been set. It is used as maximum and as start, so the
        // player begins unhurt.
        var health = Services.Resolve<IPlayerStats>().GetStat(PlayerStatType.Health)!.GetTrueValue();
        return new PlayerConditions
        {
            MaxHP = health,
            StartHP = health,
            FightEquipment = new FightEquipment
            {
                Sword = setup.Sword is { } sword
                    ? Catalogues.Swords.Get(sword)
                    : Catalogues.Swords.Records.First(known => known.SwordType == SwordType.Steel != needsSilver),
                Armor = setup.Armor is { } armor ? Catalogues.Armors.Get(armor) : null,
                Bomb = setup.Bomb is { } bomb ? Catalogues.Bombs.Get(bomb) : null,
                BombQuantity = setup.Bombs,
                Signs = [.. inventory.OwnedSigns],
                Skills = [.. skills],
                CombatEffects = Services.Resolve<PlayerModifiersModule>().GetActiveEffects(),
            },
            Patches = Services.Resolve<FightSettings>().Patches,
            SwordPatches = [.. inventory.SwordBrainPatches],
            SignsStartCooldown = config.SignCastCooldown,
            SignsMaxCooldown = config.SignCastCooldown,
            BombsStartCooldown = config.BombCooldown,
            BombsMaxCooldown = config.BombCooldown,
        };
    }

    /// <summary>
    /// Checks in each frame whether the asset manager is idle. Call it after the step that requests
    /// assets, or it may finish before they are requested.
    /// </summary>
    private IEnumerator AssetsArrive()
    {
        var assets = Services.Resolve<IAddressablesManager>();
        yield return Wait.Until(() => !assets.IsBusy);
    }
}
