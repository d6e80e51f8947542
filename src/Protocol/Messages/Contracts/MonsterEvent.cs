/*
 * Defines the messages for reading the progress of the monster event, claiming its final reward,
 * managing a seasonal quest and synchronizing events. The progress and claim responses describe
 * their own fields and stop after a false flag, while the remaining messages use the layout of
 * their base classes. Quests in progress reuse the DailyContract record, so a change to that
 * record also changes this layout.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetMonsterEventProgressRequest() : MethodMessageRequestBase(Method.GetMonsterEventProgress);

/// <summary>If it failed, only the flag is sent.</summary>
public sealed class GetMonsterEventProgressResponse() : MethodMessageResponseBase(Method.GetMonsterEventProgress)
{
    public bool Success { get; set; }
    public int EventId { get; set; }
    public IReadOnlyList<DailyContract> QuestsInProgress { get; set; } = [];
    public IReadOnlyList<int> CompletedQuests { get; set; } = [];

    /// <summary>Whether the final reward of the event has been claimed.</summary>
    public bool IsEventClaimed { get; set; }

    public override void Describe(Wire wire)
    {
        // Stores the flag and tests it in one step. Both directions must stop at the same point,
        // or a reader would look for fields that were not written. After a failed read the other
        // properties keep their earlier values.
        if (!(Success = wire.Bool(Success)))
            return;
        wire.Int(0, "Unused");
        EventId = wire.Int(EventId);
        QuestsInProgress = wire.List(QuestsInProgress);
        CompletedQuests = wire.List(CompletedQuests);
        // Sent as an int, of which only 1 reads as true.
        IsEventClaimed = wire.Int(IsEventClaimed ? 1 : 0, nameof(IsEventClaimed)) == 1;
    }
}

public sealed class ClaimMonsterEventRequest() : MethodMessageRequestBase(Method.ClaimMonsterEvent);

/// <summary>If it failed, only the flag is sent.</summary>
public sealed class ClaimMonsterEventResponse() : MethodMessageResponseBase(Method.ClaimMonsterEvent)
{
    public bool Success { get; set; }
    public int EventId { get; set; }

    public override void Describe(Wire wire)
    {
        if (!(Success = wire.Bool(Success)))
            return;
        EventId = wire.Int(EventId);
    }
}

public sealed class ManageSeasonalQuestRequest(int dailyQuestId = 0, int action = 0)
    : IntIntRequest(Method.ManageSeasonalQuest, dailyQuestId, action);

public sealed class ManageSeasonalQuestResponse(bool result = false) : BooleanResponse(Method.ManageSeasonalQuest, result);

/// <summary>Requests the current monster event.</summary>
public sealed class SynchronizeEventsRequest() : MethodMessageRequestBase(Method.SynchronizeEvents);

public sealed class SynchronizeEventsResponse(bool result = false) : BooleanResponse(Method.SynchronizeEvents, result);
