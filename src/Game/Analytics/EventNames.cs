/*
 * Holds names for UniversalEvent, whose Name becomes the "name" of a line in the events file.
 * GameInitializingLoadingBarAnalyticsEventLogic takes its name from here. The list is not
 * complete: PerformanceReport and the analytics systems spell some names in place, such as
 * "screen", "fidelity" and "purchase", so search for those too before adding a name.
 */
namespace MorvaneWorld.Analytics;

/// <summary>The names under which events appear in the file. Readers of the file rely on their spelling.</summary>
public static class EventNames
{
    /// <summary>
    /// Constants are copied into the assemblies that use them, so after a change those must be
    /// rebuilt as well.
    /// </summary>
    public const string GameplaySessionStart = "gameplay_session_start";
    public const string GameplaySessionTime = "gameplay_session_time";
    public const string BoosterUsed = "booster_used";
    public const string TrophyUnlocked = "trophy_unlocked";
    public const string LureUsed = "lure_used";
    public const string EarnVirtualCurrency = "earn_virtual_currency";
    public const string SpendVirtualCurrency = "spend_virtual_currency";
    public const string ItemEarned = "item_earned";
    public const string ExperienceEarned = "experience_earned";
    public const string StoryStep = "story_step";
    public const string MonsterInInteractionRange = "monster_in_interaction_range";
    public const string MonsterSummoned = "monster_summoned";
    public const string CraftingStart = "crafting_start";
    public const string WeeklyStampReceived = "weekly_stamp_received";
    public const string WeeklyContractDone = "weekly_contract_done";
    public const string SeasonContractDone = "season_contract_done";
    /// <summary>
    /// Begins with the whole of SeasonContractDone, as the step and daily variants do with theirs.
    /// Readers must compare full names, since a search by prefix would count both kinds.
    /// </summary>
    public const string SeasonContractDoneNotClaimed = "season_contract_done_not_claimed";
    public const string SeasonContractStep = "season_contract_step";
    public const string SeasonContractStepNotClaimed = "season_contract_step_not_claimed";
    public const string DailyContractDone = "daily_contract_done";
    public const string DailyContractDoneNotClaimed = "daily_contract_done_not_claimed";
    public const string LevelUp = "level_up";
    public const string CraftingDone = "crafting_done";
    public const string HerbGathered = "herb_gathered";
    public const string FriendSentAddRequest = "friend_sent_add_request";
    public const string FriendAcceptedAddRequest = "friend_accepted_add_request";
    public const string FriendRejectedAddRequest = "friend_rejected_add_request";
    public const string FriendDeletedFriend = "friend_deleted_friend";
    public const string FriendOpenedPackage = "friend_opened_package";
    public const string FriendSentPackage = "friend_sent_package";
    public const string FalconUsed = "falcon_used";
    public const string RequestTime = "request_time";
    /// <summary>
    /// Also starts with another name, "request_time", although the two are separate events.
    /// </summary>
    public const string RequestTimeout = "request_timeout";
    public const string CharacterInfo = "character_info";
    public const string ItemUsed = "item_used";
    public const string AccountDeletion = "account_deletion";
    public const string CombatConcluded = "combat_concluded";
    public const string CombatInfoConcluded = "combat_info_concluded";
    public const string DistanceTraveled = "distance_traveled";
    public const string BenchmarkAnalytics = "benchmark_analytics";
    public const string StarterPack = "starter_pack";
    /// <summary>
    /// The value has no underscore between "loading" and "bar", so it cannot be derived from the
    /// constant's name.
    /// </summary>
    public const string GameInitializingLoadingBar = "game_initializing_loadingbar";
}
