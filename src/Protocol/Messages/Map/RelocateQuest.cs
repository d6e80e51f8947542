namespace MorvaneWorld.Protocol;

/// <summary>Requests a nearer place for a quest step.</summary>
public sealed class RelocateQuestRequest(long questNodeInstanceId = 0) : LongRequest(Method.RelocateQuest, questNodeInstanceId);

public sealed class RelocateQuestResponse() : MethodMessageResponseBase(Method.RelocateQuest)
{
    public bool Success { get; set; }
    public IReadOnlyList<Location> Locations { get; set; } = [];

    /// <summary>All active quest steps.</summary>
    public IReadOnlyList<QuestNodeInstance> QuestNodeInstances { get; set; } = [];

    /// <summary>Remaining lifetime of quest steps in seconds, by instance id.</summary>
    public IReadOnlyDictionary<long, int> ExpiringQuestNodeInstances { get; set; } = new Dictionary<long, int>();

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        Locations = wire.List(Locations);
        QuestNodeInstances = wire.List(QuestNodeInstances);
        ExpiringQuestNodeInstances = wire.Map(ExpiringQuestNodeInstances, WireType.Long, WireType.Int);
    }
}
