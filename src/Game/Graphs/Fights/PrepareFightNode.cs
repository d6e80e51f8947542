/*
 * Builds a fight from the script's options, the state of the previous fight or player, and the
 * catalogue. Initialize starts the asset loads; because they run on Lasting, the graph enters its
 * first node only after they end, so PrepareMechanic can read the loaded fields. PrepareMechanic
 * works out the conditions of both sides, sets how the fight is won or lost, and OnMechanicReady
 * then moves the graph on.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Graphs;

/// <summary>Creates a fight and its characters. The fight stays queued in the slot until <see cref="FightNode"/> starts it.</summary>
/// <param name="equipment">Null uses the player's current equipment and skills.</param>
public sealed class PrepareFightNode(
    Out<MonsterInstance> monster, Out<IFightEquipment>? equipment, FightGoal win, FightGoal lose, FightOptions options)
    : BehaviourGraphEnviroMechanicNode, IInitializableNode
{
    /// <summary>
    /// Null when the script names no patches, which selects the defaults. An empty list gives an
    /// empty array, which replaces the defaults with nothing.
    /// </summary>
    private BrainPatch[]? swordPatches;
    private BrainPatch[]? playerPatches;
    private MonsterSettings? monsterSettings;

    /// <summary>
    /// The cast holds because BuildMechanic creates a Fight.
    /// </summary>
    public Fight Fight => (Fight)EnviroMechanic;

    public MonsterInstance EnemyMonsterInstance => monster.Value;

    /// <summary>Null for monsters that are not in the catalogue.</summary>
    public Monster? Record => Graph.Resolve<IIntStorage<Monster>>().Find(monster.Value);

    public void Initialize()
    {
        swordPatches = LoadPatches(options.SwordBrainPatches);
        playerPatches = LoadPatches(options.PlayerBrainPatches);
        if (options.MonsterSettings is { } address)
            Lasting.Load<MonsterSettings>(address, settings => monsterSettings = settings);
    }

    protected override IEnviroMechanic BuildMechanic() =>
        Graph.Container.Create<Fight>(monster.Value, options.IsEpic, options.ShouldPlayMusic);

    protected override void PrepareMechanic()
    {
        // Computed before the fight is configured, so an unlisted monster without settings throws
        // first.
        var conditions = new FightConditions(CreateEnemyConditions(), CreatePlayerConditions());
        Fight.ShowTutorial(options.ShowFightTutorialOnStart, options.TutorialEnabled, options.TutorialMode);

        var finish = new FinishConditions();
        Fight.SetFinishConditions(finish);
        finish.LoseConditions.AddRange(CreateConditions(lose));
        finish.WinConditions.AddRange(CreateConditions(win));
        Fight.SetConditions(conditions);
        base.PrepareMechanic();
        Fight.NotifyActorsCreated(conditions);
    }

    protected override void OnMechanicReady() => MoveOn();

    private BrainPatch[]? LoadPatches(IReadOnlyList<string>? names)
    {
        if (names is null)
            return null;
        var patches = new BrainPatch[names.Count];
        // Loads may finish in any order, so each patch is stored at the index of its name: if the
        // third name loads first, it still lands in slot 2. The array is returned at once and
        // filled later.
        foreach (var (index, name) in names.Index())
            Lasting.Load<BrainPatch>(AssetsPaths.GetBehaviourAssetPath(name), patch => patches[index] = patch);
        return patches;
    }

    private IEnumerable<Condition> CreateConditions(FightGoal goal) =>
        goal.Conditions.Select(node => node.GetCondition(Fight, Graph.Signals).ToCondition(node.Optional, node.Interrupt));

    private PlayerConditions CreatePlayerConditions()
    {
        var config = Graph.Resolve<ICombatConfigData>();
        var previous = options.Previous;
        // An option wins over the previous fight, which wins over the player's own stat. After a
        // fight that ended with 45 of 120 health, the next starts with 45 of 120; with
        // PlayerStartHp set to 80 it starts with 80 of 120. With neither, it starts at full
        // health.
        var maxHp = (options.PlayerMaxHp ?? previous?.PlayerMaxHp)?.Value
            ?? Graph.Resolve<IPlayerStats>().GetStat(PlayerStatType.Health)!.GetTrueValue();
        return new()
        {
            MaxHP = maxHp,
            StartHP = (options.PlayerStartHp ?? previous?.PlayerHpLeft)?.Value ?? maxHp,
            SignsMaxCooldown = (options.PlayerSignsMaxCooldown ?? previous?.SignsMaxCooldown)?.Value ?? config.SignCastCooldown,
            SignsStartCooldown = (options.PlayerSignsStartCooldown ?? previous?.SignsCurrentCooldown)?.Value ?? config.SignCastCooldown,
            BombsMaxCooldown = (options.PlayerBombsMaxCooldown ?? previous?.BombMaxCooldown)?.Value ?? config.BombCooldown,
            BombsStartCooldown = (options.PlayerBombsStartCooldown ?? previous?.BombCurrentCooldown)?.Value ?? 0,
            FightEquipment = equipment?.Value ?? Graph.Resolve<FightEquipmentFactory>().CurrentEquipment(),
            Patches = playerPatches ?? Graph.Resolve<FightSettings>().Patches,
            SwordPatches = swordPatches ?? [.. Graph.Resolve<IPlayerInventory>().SwordBrainPatches],
            ApplyStartOptionalEffects = options.ApplyStartOptionalEffects ?? previous is null,
        };
    }

    private EnemyConditions CreateEnemyConditions()
    {
        var record = Record ?? CreateUnlistedMonster();
        var preparation = Graph.Resolve<PreparationServices>();
        var usual = EnemyConditions.Of(record, preparation.DifficultyOf(record));
        // StrengthOf replaces the numbers first; with a usual damage of 20, a factor of 1.5 and no
        // EnemyDamage, the result is 30. Vulnerabilities fall back to the usual ones, but effects
        // fall back to none. Changed numbers do not alter the displayed danger, which needs its
        // own option.
        return options.StrengthOf(usual) with
        {
            Settings = monsterSettings ?? usual.Settings,
            Danger = options.Danger is { } slug ? preparation.DangerOf(slug) : preparation.DangerOf(record),
            Vulnerabilities = options.EnemyVulnerabilities?.Value ?? usual.Vulnerabilities,
            Effects = options.EnemyEffects?.Value ?? [],
        };
    }

    /// <summary>
    /// The record is not stored, so Record stays null and FightNode counts no kills for this
    /// monster. It only supplies what the usual conditions and danger are derived from.
    /// </summary>
    private Monster CreateUnlistedMonster()
    {
        var slug = monster.Value.Slug;
        var catalogues = Graph.Resolve<Catalogues>();
        if (monsterSettings is null)
        {
            throw new InvalidOperationException(
                $"Monster {slug} is not listed as map monster. Attach monster settings manually to the PrepareFightNode!");
        }

        return new(slug, catalogues.MonsterDifficulties)
        {
            Id = -1,
            Family = catalogues.Families.Get(Family.ID.Unspecified),
            Rarity = 1,
            RaritySettings = catalogues.Rarities.Get(MonsterRaritySettings.GetAddress(1)),
            DifficultySettings = catalogues.Difficulties.Get(1),
        };
    }
}
