/*
 * Holds the profile, starts the other parts of the player's state and handles gains of experience.
 * InitializeModule initialises the parts and then asks the synchronizer for each section;
 * TakeSection ticks off what arrives in a shared set. If anything is still missing at the end, a
 * popup offers to reset the game, and the module stays uninitialised. AddXp is the way to raise
 * the level later: it informs the other parts in a fixed order and grants the rewards of each
 * level gained.
 */
using System.Globalization;
using MorvaneWorld.Analytics;
using MorvaneWorld.Character;

namespace MorvaneWorld.Player;

/// <summary>
/// The player's profile. At the start it initialises all parts of the player's state, and reports the player as ready when the server's
/// data for each part has arrived. Later it fires signals about level changes.
/// </summary>
public sealed class PlayerData : IModule, IPlayerData
{
    public const int PathPassId = 1;

    /// <summary>
    /// Sections that have not arrived yet. TakeSection removes them one by one, and the player
    /// counts as synchronised when the set is empty.
    /// </summary>
    private readonly HashSet<Method> missing =
    [
        Method.GetPlayerInfo, Method.GetKilledMonsters, Method.GetSkills, Method.GetInventory, Method.GetEquipment, Method.GetAchievements,
    ];

    /// <summary>
    /// Subscriptions that are only needed until the game starts, when they are disposed. After
    /// that, a repeated response no longer overwrites the profile through them.
    /// </summary>
    private readonly List<IDisposable> startUpSubscriptions = [];
    private readonly IPlayerStats stats;
    private readonly IPlayerSkills skills;
    private readonly IPlayerInventory inventory;
    private readonly IPassesManager passesManager;
    private readonly IPlayerWallet wallet;
    private readonly IFeaturesSink features;
    private readonly ICharacterProgression progression;
    private readonly IWorldProgress worldProgress;
    private readonly LevelUpEventsManager levelUpEvents;
    private readonly BestiaryKnowledge bestiary;
    private readonly ISynchronizer synchronizer;
    private readonly SynchronizationStatus status;
    private readonly SignalBus signalBus;
    private readonly IPreGamePopup popup;
    /// <summary>
    /// Set by TakeProfile and copied to the status after each section. It stays false until the
    /// profile has arrived.
    /// </summary>
    private bool shouldEnableTutorial;

    public PlayerData(
        IPlayerStats stats,
        IPlayerSkills skills,
        IPlayerInventory inventory,
        IPassesManager passesManager,
        IPlayerWallet wallet,
        IFeaturesSink features,
        ICharacterProgression progression,
        IWorldProgress worldProgress,
        LevelUpEventsManager levelUpEvents,
        BestiaryKnowledge bestiary,
        ISynchronizer synchronizer,
        SynchronizationStatus status,
        SignalBus signalBus,
        IPreGamePopup popup)
    {
        this.stats = stats;
        this.skills = skills;
        this.inventory = inventory;
        this.passesManager = passesManager;
        this.wallet = wallet;
        this.features = features;
        this.progression = progression;
        this.worldProgress = worldProgress;
        this.levelUpEvents = levelUpEvents;
        this.bestiary = bestiary;
        this.synchronizer = synchronizer;
        this.status = status;
        this.signalBus = signalBus;
        this.popup = popup;
        signalBus.Subscribe<MethodMessage<SetGenderResponse>>(answer =>
        {
            // The new gender is taken from the server's answer, and only if the server accepted
            // it.
            if (answer.Data.Result)
                Gender = (Gender)answer.Data.Param;
        });
        signalBus.Subscribe<OnGameStarted>(() =>
        {
            foreach (var subscription in startUpSubscriptions)
                subscription.Dispose();
        });
    }

    public event Action<int>? PlayerLevelUp;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.PlayerData;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/PLAYER_DATA";

    public int LevelCap => 40;

    public int MorvanePathPassId => PathPassId;

    public Gender Gender { get; private set; }

    public string PlayerName { get; private set; } = "";

    /// <summary>In metres, as counted by the server.</summary>
    public int WalkedDistanceStat { get; set; }

    public int GetLevel() => progression.GetLevel();

    public void InitializeModule()
    {
        // The parts come first, because the handlers below already use them, for example the stats
        // when the profile arrives.
        stats.Initialize();
        skills.Initialize();
        inventory.Initialize();
        passesManager.Initialize();
        wallet.Initialize();
        features.Initialize();

        TakeSection<GetPlayerInfoResponse>(Method.GetPlayerInfo, TakeProfile);
        TakeSection<GetKilledMonstersResponse>(Method.GetKilledMonsters, bestiary.FillInitialData);
        // This and the next three have no handler here. They are only ticked off.
        TakeSection<GetSkillsResponse>(Method.GetSkills);
        TakeSection<GetInventoryResponse>(Method.GetInventory);
        TakeSection<GetEquipmentResponse>(Method.GetEquipment);
        TakeSection<GetAchievementsResponse>(Method.GetAchievements);
        // The distance is not among the required sections, so the game also starts without it.
        // This subscription lasts beyond the start, as the distance keeps changing.
        signalBus.Subscribe<MethodMessage<DistanceTraveledResponse>>(TakeDistance);
        synchronizer.Synchronize<DistanceTraveledResponse>(Method.DistanceTraveled, answer =>
        {
            if (answer is not null)
                TakeDistance(answer);
        });

        // The level depends on the level path, so the game cannot start without it.
        var unknown = passesManager.GetPassData(PathPassId, PassConditionType.Experience) is null
            ? missing.Append(Method.GetPassProgress).ToArray()
            : [.. missing];
        // The check follows directly, so a section counts only if its answer has been handled by
        // now. If just the skills are absent, the list holds GetSkills; if the level path is
        // absent too, GetPassProgress is added at the end.
        if (unknown.Length > 0)
        {
            ReportMissing(unknown);
            return;
        }

        // Only now is the level reliable, since it rests on the path that was checked above.
        levelUpEvents.Initialize(GetLevel());
        worldProgress.Initialize(GetLevel());
        Initialized = true;
    }

    public void Hide()
    {
    }

    public void Resume()
    {
    }

    public void SetPlayerName(string newName)
    {
        PlayerName = newName;
        signalBus.SafeFire(new PlayerNameUpdatedSignal(newName));
    }

    public void SetGender(Gender gender)
    {
        Gender = gender;
        signalBus.SafeFire(new PlayerGenderChangedSignal(gender));
    }

    /// <summary>Adds experience that the server has granted. It may be worth several levels.</summary>
    public void AddXp(int amount)
    {
        // Read before the experience is added, because afterwards the old level could no longer be
        // told.
        var oldLevel = GetLevel();
        progression.AddXp(amount);
        var newLevel = GetLevel();
        MWLogger.Log(MWLoggerGroup.Player, $"{amount} experience, level {newLevel}");
        // Without a new level, none of the steps below apply.
        if (newLevel <= oldLevel)
            return;
        PlayerLevelUp?.Invoke(newLevel);
        levelUpEvents.OnLevelUp(newLevel);
        // The experience left over within the new level is passed on as well, so this has to
        // follow the call that added the amount.
        passesManager.OnLevelUp(newLevel, progression.GetCurrentLeveLExperience());
        worldProgress.OnLevelUp(newLevel);
        signalBus.SafeFire(new PlayerLevelUpAnalyticsEvent(newLevel));
        // Without the path there are no rewards to look up, but the level-up itself has already
        // been announced.
        if (passesManager.TryGetMorvanePathPass(out var path))
        {
            // Starts after the old level and includes the new one: a rise from 4 to 6 grants the
            // rewards of 5 and 6.
            for (var level = oldLevel + 1; level <= newLevel; level++)
                GrantRewards(path, level);
            // Requested once, after the rewards of all the levels and not for each of them.
            inventory.RequestAlchemySynchronization();
        }

        for (var level = oldLevel + 1; level <= newLevel; level++)
            ReportLevel();
    }

    private void GrantRewards(Pass path, int level)
    {
        // A level without passive rewards is normal and grants nothing.
        if (!path.TryGetRewardsList(PassConditionType.Experience, level, PassRewardType.Passive, out var rewards))
            return;
        foreach (var reward in rewards)
        {
            // Only skills and stat bundles are added here. Rewards of other types are passed over.
            if (reward.ItemTypeId == ItemTypeIds.Skill)
                skills.TryAddSkill(reward.ItemId);
            else if (reward.ItemTypeId == ItemTypeIds.StatBundle)
                stats.AddStatsFromBundle(reward.ItemId);
        }
    }

    /// <summary>Handles a section of the initial batch. Until the game has started, separate responses are accepted too.</summary>
    private void TakeSection<T>(Method section, Action<T>? take = null)
        where T : IMethodMessageResponse
    {
        // The same local function serves both ways, the separate response and the initial batch,
        // so each ends with the same bookkeeping.
        startUpSubscriptions.Add(signalBus.Subscribe<MethodMessage<T>>(Take));
        synchronizer.Synchronize<T>(section, answer =>
        {
            // Null means that the batch lacks this section. It then stays in the missing set and
            // is reported.
            if (answer is not null)
                Take(answer);
        });

        void Take(MethodMessage<T> answer)
        {
            // A failed profile is treated as if it had not arrived, so the section remains
            // missing.
            if (answer.Data is GetPlayerInfoResponse { Success: false })
                return;
            // Runs before the status is written, because the handler for the profile decides
            // whether the tutorial is needed.
            take?.Invoke(answer.Data);
            // Removing a section that is already gone does nothing, so a repeated response does no
            // harm to the count.
            missing.Remove(section);
            status.ShouldEnableTutorial = shouldEnableTutorial;
            // Set after the tutorial flag, so that the flag is already right when the player is
            // reported as synchronised.
            status.PlayerSynced = missing.Count == 0;
        }
    }

    private void TakeProfile(GetPlayerInfoResponse profile)
    {
        SetPlayerName(profile.Name);
        SetGender(profile.Gender);
        shouldEnableTutorial = !profile.TutorialFinished;
        stats.UpdateStats(profile.PlayerStats);
        // Sends the level once at the start, so that it is known to analytics before the first
        // level-up.
        ReportLevel();
    }

    private void TakeDistance(MethodMessage<DistanceTraveledResponse> answer)
    {
        // The answer holds the total and not an increase, so it replaces the old value.
        if (answer.Data.Result)
            WalkedDistanceStat = answer.Data.Param;
    }

    /// <summary>
    /// The culture is fixed, so that the number is written the same way on every device.
    /// </summary>
    private void ReportLevel() =>
        signalBus.SafeFire(new UserPropertyEvent("level", GetLevel().ToString(CultureInfo.InvariantCulture)));

    /// <summary>Some parts cannot be requested separately, so the whole initialisation is repeated.</summary>
    private void ReportMissing(IReadOnlyList<Method> sections)
    {
        Log.Error($"The response of the server lacks {string.Join(", ", sections)}.");
        popup.Show(new PreGamePopupContent(
            Texts.Translate("UI/POPUP/PLAYER_DATA_INCOMPLETE/TITLE"),
            LocalizationHelper.ReplaceTag(
                Texts.Translate("UI/POPUP/PLAYER_DATA_INCOMPLETE/MESSAGE"),
                0,
                string.Join(", ", sections.Select(section => Texts.Translate($"UI/POPUP/PLAYER_DATA_INCOMPLETE/{section}")))),
            Texts.Translate("COMMON/RETRY"),
            () =>
            {
                // The popup is closed before the reset is fired, so that it does not stay open
                // while the game starts again.
                popup.Close();
                signalBus.Fire(new ResetGame());
            }));
    }
}
