/*
 * Lists the story methods, each as a pair of factories for an empty request and an empty response,
 * whose Describe can then fill them.
 */
namespace MorvaneWorld.Protocol;

internal static class StoryMethods
{
    /// <summary>
    /// The five queries use Fetch, the four methods that report or change something use Of.
    /// Factories give each call its own objects, which matters because messages are mutable.
    /// </summary>
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new EndBGRequest(), () => new EndBehaviourGraphResponse()),
        MethodEntry.Fetch(() => new GetFactsRequest(), () => new GetFactsResponse()),
        MethodEntry.Fetch(() => new GetAllFactsRequest(), () => new GetAllFactsResponse()),
        MethodEntry.Of(() => new SetFactsRequest(), () => new SetFactsResponse()),
        MethodEntry.Fetch(() => new GetActiveQuestNodeInstancesRequest(), () => new GetActiveQuestNodeInstancesResponse()),
        MethodEntry.Fetch(() => new GetFinishedSeasonQuestsRequest(), () => new GetFinishedSeasonQuestsResponse()),
        MethodEntry.Of(() => new TrackQuestRequest(), () => new TrackQuestResponse()),
        MethodEntry.Fetch(() => new GetCurrentObjectiveRequest(), () => new GetCurrentObjectiveResponse()),
        MethodEntry.Of(() => new SetCurrentObjectiveRequest(), () => new SetCurrentObjectiveResponse()),
    ];
}
