/*
 * Tells which quest steps are active, how far the player is in the story, and which quest is
 * tracked. The two queries answer with plain values in a fixed order and no flag, while tracking
 * sends one quest id and gets a result with an id back.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetActiveQuestNodeInstancesRequest() : MethodMessageRequestBase(Method.GetActiveQuestNodeInstances);

/// <summary>Has no success flag.</summary>
public sealed class GetActiveQuestNodeInstancesResponse() : MethodMessageResponseBase(Method.GetActiveQuestNodeInstances)
{
    public IReadOnlyList<Location> Locations { get; set; } = [];
    public IReadOnlyList<QuestNodeInstance> QuestNodeInstances { get; set; } = [];

    /// <summary>Remaining lifetime in seconds by instance id.</summary>
    public IReadOnlyDictionary<long, int> ExpiringQuestNodeInstances { get; set; } = new Dictionary<long, int>();

    public override void Describe(Wire wire)
    {
        Locations = wire.List(Locations);
        QuestNodeInstances = wire.List(QuestNodeInstances);
        // Long keys match the instance ids; the values are ints.
        ExpiringQuestNodeInstances = wire.Map(ExpiringQuestNodeInstances, WireType.Long, WireType.Int);
    }
}

public sealed class GetFinishedSeasonQuestsRequest() : MethodMessageRequestBase(Method.GetFinishedSeasonQuests);

/// <summary>The player's progress in the story. Has no success flag.</summary>
public sealed class GetFinishedSeasonQuestsResponse() : MethodMessageResponseBase(Method.GetFinishedSeasonQuests)
{
    public int CurrentSeason { get; set; }
    public IReadOnlySet<int> FinishedQuests { get; set; } = new HashSet<int>();

    /// <summary><see cref="TrackQuestRequest.NONE"/> if no quest is tracked.</summary>
    public int TrackedQuestId { get; set; }

    public IReadOnlyList<int> ActiveQuestIdList { get; set; } = [];

    public override void Describe(Wire wire)
    {
        CurrentSeason = wire.Int(CurrentSeason);
        FinishedQuests = wire.Set(FinishedQuests, WireType.Int);
        // The property starts at 0, which is not NONE (-1), so whoever fills the response must set
        // -1 explicitly when nothing is tracked.
        TrackedQuestId = wire.Int(TrackedQuestId);
        ActiveQuestIdList = wire.List(ActiveQuestIdList);
    }
}

/// <summary>
/// Stopping uses the same message with -1 as the id. The default of 0 is not that value, so pass
/// NONE explicitly.
/// </summary>
public sealed class TrackQuestRequest(int questId = 0) : IntRequest(Method.TrackQuest, questId)
{
    /// <summary>Stops tracking.</summary>
    public const int NONE = -1;
}

public sealed class TrackQuestResponse(bool result = false, int questId = 0) : IntResponse(Method.TrackQuest, result, questId);
