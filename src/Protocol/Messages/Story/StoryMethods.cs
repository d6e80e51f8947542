namespace MorvaneWorld.Protocol;

internal static class StoryMethods
{
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new EndBGRequest(), () => new EndBehaviourGraphResponse()),
        MethodEntry.Of(() => new GetFactsRequest(), () => new GetFactsResponse()),
        MethodEntry.Of(() => new GetAllFactsRequest(), () => new GetAllFactsResponse()),
        MethodEntry.Of(() => new SetFactsRequest(), () => new SetFactsResponse()),
        MethodEntry.Of(() => new GetActiveQuestNodeInstancesRequest(), () => new GetActiveQuestNodeInstancesResponse()),
        MethodEntry.Of(() => new GetFinishedSeasonQuestsRequest(), () => new GetFinishedSeasonQuestsResponse()),
        MethodEntry.Of(() => new TrackQuestRequest(), () => new TrackQuestResponse()),
        MethodEntry.Of(() => new GetCurrentObjectiveRequest(), () => new GetCurrentObjectiveResponse()),
        MethodEntry.Of(() => new SetCurrentObjectiveRequest(), () => new SetCurrentObjectiveResponse()),
    ];
}
