/*
 * Lists the calls for daily and weekly contracts, the monster event, the seasonal quest and event
 * synchronization. Most entries pair a request factory with a response factory, the Get calls
 * through Fetch and the others through Of. DailyContractCompletedResponse is entered through
 * Response with no request beside it.
 */
namespace MorvaneWorld.Protocol;

internal static class ContractMethods
{
    /// <summary>
    /// The pairing is made by hand and the names do not always match: AddSpecifiedContractRequest
    /// is answered by AddSpecifiedDailyContractResponse. Compare the Method values of both classes
    /// when adding or changing a pair, not just their names.
    /// </summary>
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Fetch(() => new GetDailyContractsRequest(), () => new GetDailyContractsResponse()),
        MethodEntry.Of(() => new AddDailyContractRequest(), () => new AddDailyContractResponse()),
        MethodEntry.Of(() => new ReshuffleDailyContractRequest(), () => new ReshuffleDailyContractResponse()),
        MethodEntry.Of(() => new RemoveDailyContractRequest(), () => new RemoveDailyContractResponse()),
        MethodEntry.Of(() => new AddSpecifiedContractRequest(), () => new AddSpecifiedDailyContractResponse()),
        MethodEntry.Of(() => new ClaimDailyContractRequest(), () => new ClaimDailyContractResponse()),
        MethodEntry.Response(() => new DailyContractCompletedResponse()),
        MethodEntry.Of(() => new ResetDailyQuestsSettingsRequest(), () => new ResetDailyQuestsSettingsResponse()),
        MethodEntry.Fetch(() => new GetWeeklyContractProgressRequest(), () => new GetWeeklyContractProgressResponse()),
        MethodEntry.Of(() => new ClaimWeeklyContractRequest(), () => new ClaimWeeklyContractResponse()),
        MethodEntry.Of(() => new AddWeeklyStampsRequest(), () => new AddWeeklyStampsResponse()),
        MethodEntry.Of(() => new MoveBackStampsRequest(), () => new MoveBackStampsResponse()),
        MethodEntry.Fetch(() => new GetMonsterEventProgressRequest(), () => new GetMonsterEventProgressResponse()),
        MethodEntry.Of(() => new ClaimMonsterEventRequest(), () => new ClaimMonsterEventResponse()),
        MethodEntry.Of(() => new ManageSeasonalQuestRequest(), () => new ManageSeasonalQuestResponse()),
        MethodEntry.Of(() => new SynchronizeEventsRequest(), () => new SynchronizeEventsResponse()),
    ];
}
