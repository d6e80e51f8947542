/*
 * Drives the start-up load: InitializeModule starts the preloader, its StaticDataLoaded signal
 * starts the Load routine, and that fills the configurations and then the catalogues step by step.
 * Initialized becomes true only when all steps have succeeded. A failed download can be repeated
 * through the preloader, but a failed step leads to a reset of the game, because the catalogues
 * are partly filled by then. The catalogues are shared objects that the steps add to, so the build
 * must run once.
 */
using System.Collections;

namespace MorvaneWorld.Data;

/// <summary>Loads the static data at the start, and fills all catalogues.</summary>
public sealed class DataManager(
    IPreloader preloader,
    Catalogues catalogues,
    GameConfigData gameConfigData,
    CombatConfigData combatConfigData,
    ConnectionConfiguration connectionConfiguration,
    IEffectFactory effects,
    IReadOnlyList<CatalogueStep> stepsOfFeatures,
    ItemIcons icons,
    UnifiedLinkFactory links,
    IAddressablesManager addressablesManager,
    IReadOnlyList<BracketFormatter> formatters,
    SignalBus signalBus,
    IPreGamePopup? popup = null,
    ICataloguePlayer? cataloguePlayer = null) : IModule
{
    /// <summary>The order matters, because some records refer to others.</summary>
    private static readonly Action<CatalogueLoad>[] Steps =
    [
        ItemSteps.LoadItemHints,
        ItemSteps.LoadDamageTypes,
        MonsterSteps.LoadRarities,
        MonsterSteps.LoadDifficulties,
        MonsterSteps.LoadMonsters,
        ItemSteps.LoadCurrencyItems,
        ItemSteps.LoadCurrencies,
        ItemSteps.LoadPlayerModifiers,
        AlchemySteps.LoadAlchemy,
        EquipmentSteps.LoadEquipment,
        EquipmentSteps.LoadHerbs,
        EquipmentSteps.LoadCustomizations,
        ContractSteps.LoadContracts,
        ProgressionSteps.LoadSkills,
        ContractSteps.LoadWeeklyQuestsRewards,
        EquipmentSteps.LoadAutoEquip,
        EquipmentSteps.LoadAutoEquipItemPrices,
        ItemSteps.LoadMiscConsumables,
        ItemSteps.LoadSummoningScrolls,
        ItemSteps.LoadFriendPacks,
        ProgressionSteps.LoadBasicStats,
        ProgressionSteps.LoadStatBundles,
        ProgressionSteps.LoadPasses,
        MonsterSteps.LoadMonsterDifficulties,
        ProgressionSteps.LoadMorvaneRanks,
    ];

    /// <summary>
    /// Steps get the player through a delegate and never have to test for null, because NullPlayer
    /// stands in when none is injected.
    /// </summary>
    private readonly ICataloguePlayer player = cataloguePlayer ?? new NullPlayer();
    /// <summary>
    /// Set at the first StaticDataLoaded and not cleared again, so a second signal cannot add the
    /// same records twice.
    /// </summary>
    private bool loadHasBegun;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.DataManager;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/DATA_MANAGER";

    public void InitializeModule()
    {
        // Both subscriptions must precede Preload: a preloader that reads from a folder fires
        // StaticDataLoaded before Preload returns.
        signalBus.Subscribe<StaticDataLoaded>(OnStaticDataLoaded);
        signalBus.Subscribe<StaticDataFailed>(failure => ShowFailure(failure.Reason, preloader.Preload));
        preloader.Preload();
    }

    public void Hide()
    {
    }

    public void Resume()
    {
    }

    /// <summary>Asks the player before downloading. They cannot decline, because the game needs the data.</summary>
    public void AcquireDownloadPermission(Action onAcquireDownloadPermission)
    {
        // Without a popup there is nobody to ask, so permission counts as given at once.
        if (popup is null)
        {
            onAcquireDownloadPermission();
            return;
        }

        // Declared before it is assigned, because the button's action refers to the very popup
        // content that it is part of. The action runs after the assignment, hence the
        // null-forgiving operator.
        PreGamePopupContent? question = null;
        question = new PreGamePopupContent(
            Texts.Translate("UI/POPUP/ALLOW_DOWNLOADS/HEADER"),
            Texts.Translate("UI/POPUP/ALLOW_DOWNLOADS/MESSAGE"),
            Texts.Translate("COMMON/ACCEPT"),
            () =>
            {
                popup.Close(question!);
                onAcquireDownloadPermission();
            });
        popup.Show(question);
    }

    private void OnStaticDataLoaded(StaticDataLoaded signal)
    {
        if (loadHasBegun)
            return;
        loadHasBegun = true;
        Log.Info("Loaded static data, build game objects.");
        RoutineRunner.PlayRoutine(Load(signal.Database));
    }

    /// <summary>Each step waits for the assets that the previous one has requested.</summary>
    private IEnumerator Load(Protocol.StaticData.Container database)
    {
        yield return null;
        var load = new CatalogueLoad(database, catalogues, icons, links, formatters, effects, () => player);
        // The configurations are filled before the first step runs, so steps can rely on them.
        gameConfigData.Load(Values(database.GameConfigurations));
        combatConfigData.Load(Values(database.CombatConfigurations));
        connectionConfiguration.Load(database.ConnectionConfiguration);
        // Steps of features come after the shared ones and can therefore look up records in the
        // shared catalogues. They run in the order in which they were injected.
        foreach (var step in Steps.Concat(stepsOfFeatures.Select(step => step.Load)))
        {
            // Checked before each step, a frame at a time, so that requested assets have arrived
            // before the next step begins.
            while (addressablesManager.IsBusy)
                yield return null;
            // Reached only by exceptions that leave a step, since those of single rows are caught
            // in Each. Retrying resets the game instead of calling Preload, because loadHasBegun
            // would make a new download have no effect.
            if (!Guard.Run(() => step(load), "a step of building the catalogues"))
            {
                ShowFailure("The data do not fit this version of the game.", () => signalBus.Fire(new ResetGame()));
                yield break;
            }
        }

        MWLogger.Log(MWLoggerGroup.DataManager, "All catalogues are built");
        Initialized = true;
    }

    private void ShowFailure(string reason, Action retry)
    {
        // The reason goes to the log only; the player sees a general message. Without a popup, no
        // retry is offered.
        Log.Error($"The static data is not available: {reason}");
        popup?.Show(new PreGamePopupContent(
            Texts.Translate("UI/POPUP/STATIC_DATA_FAILED/TITLE"),
            Texts.Translate("UI/POPUP/STATIC_DATA_FAILED/MESSAGE"),
            Texts.Translate("COMMON/RETRY"),
            () =>
            {
                popup.Close();
                retry();
            }));
    }

    private static Dictionary<string, string> Values(IEnumerable<Protocol.StaticData.Container.Configuration> rows)
    {
        var values = new Dictionary<string, string>();
        // Assigning through the indexer lets the last row win when a parameter name occurs twice,
        // where Add would throw.
        foreach (var row in rows)
            values[row.ParamName] = row.ParamValue;
        return values;
    }

    /// <summary>Used when there is no player, such as in the gallery.</summary>
    private sealed class NullPlayer : ICataloguePlayer
    {
        /// <summary>
        /// Fixed answers for loading without a player: male armour pictures, level 0 and no skills.
        /// </summary>
        public Gender Gender => Gender.Male;

        public int GetLevel() => 0;

        public bool HasSkill(int id) => false;
    }
}
