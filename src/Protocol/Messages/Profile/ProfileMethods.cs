/*
 * Lists the profile messages together with the factories that create them. Each factory builds an
 * empty message, which its Describe method can then fill from the wire, so the constructors used
 * here must be callable without arguments. Fetch is used for the messages that get data, Of for
 * the other pairs, and Response for a message that has no request of its own.
 */
namespace MorvaneWorld.Protocol;

internal static class ProfileMethods
{
    /// <summary>
    /// The entries hold lambdas rather than finished objects, so that a call creates a new message.
    /// Messages are changed while they are read, and a shared instance would carry values from one
    /// to the next.
    /// </summary>
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Fetch(() => new GetInitialPlayerDataRequest(), () => new GetInitialPlayerDataResponse()),
        MethodEntry.Fetch(() => new GetPlayerInfoRequest(), () => new GetPlayerInfoResponse()),
        MethodEntry.Of(() => new SetCustomizationHeadRequest(), () => new SetCustomizationHeadResponse()),
        MethodEntry.Of(() => new SetGenderRequest(), () => new SetGenderResponse()),
        MethodEntry.Of(() => new SetNameRequest(), () => new SetNameResponse()),
        MethodEntry.Of(() => new SetTutorialFinishedRequest(), () => new SetTutorialFinishedResponse()),
        MethodEntry.Of(() => new AddGoldRequest(), () => new AddGoldResponse()),
        MethodEntry.Of(() => new AddExpRequest(), () => new AddExpResponse()),
        MethodEntry.Fetch(() => new GetSkillsRequest(), () => new GetSkillsResponse()),
        MethodEntry.Of(() => new AcquireSkillRequest(), () => new AcquireSkillResponse()),
        MethodEntry.Of(() => new AddSkillPointsRequest(), () => new AddSkillPointsResponse()),
        MethodEntry.Fetch(() => new GetKilledMonstersRequest(), () => new GetKilledMonstersResponse()),
        MethodEntry.Of(() => new ClaimMonsterKnowledgeRewardRequest(), () => new ClaimMonsterKnowledgeRewardResponse()),
        MethodEntry.Fetch(() => new GetAchievementsRequest(), () => new GetAchievementsResponse()),
        MethodEntry.Response(() => new AchievementReceivedResponse()),
        MethodEntry.Fetch(() => new GetPassProgressRequest(), () => new GetPassProgressResponse()),
        MethodEntry.Of(() => new ClaimPassSlotRewardsRequest(), () => new ClaimPassSlotRewardsResponse()),
        MethodEntry.Of(() => new ResolveRewardsRequest(), () => new ResolveRewardsResponse()),
    ];
}
