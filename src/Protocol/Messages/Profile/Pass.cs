/*
 * Reads the progress in a pass, claims the rewards of one slot and announces that a slot was
 * reached. Each message lists its fields once in Describe, for reading and writing alike. Progress
 * is kept in maps by condition type, and a claim names its slot by pass, condition type and order
 * number.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetPassProgressRequest(int passId = 0) : MethodMessageRequestBase(Method.GetPassProgress)
{
    public int PassId { get; private set; } = passId;

    public override void Describe(Wire wire) => PassId = wire.Int(PassId);
}

/// <summary>The progress in all passes. If it failed, only the flag is sent. Values of 0 are treated as missing.</summary>
public sealed class GetPassProgressResponse() : MethodMessageResponseBase(Method.GetPassProgress)
{
    /// <summary>
    /// Describes a map value that is itself a set of ints, since the unclaimed slots need several
    /// order numbers for each condition type. The delegate passes the set on to wire.Set in both
    /// directions.
    /// </summary>
    private static readonly WireType<IReadOnlySet<int>> Orders = new(ByteBuffer.INT_SIZE, (wire, orders) => wire.Set(orders, WireType.Int));

    public bool Result { get; set; }
    /// <summary>
    /// Stays at -1 when a newly created response reads a false flag, because Describe then returns
    /// before the id.
    /// </summary>
    public int PassId { get; set; } = -1;

    /// <summary>The order number of the last slot reached.</summary>
    public IReadOnlyDictionary<PassConditionType, int> AchievedSlots { get; set; } = new Dictionary<PassConditionType, int>();

    /// <summary>The progress towards the next slot.</summary>
    public IReadOnlyDictionary<PassConditionType, int> ConditionTypeCurrentProgress { get; set; } = new Dictionary<PassConditionType, int>();

    /// <summary>The order numbers of reached slots whose rewards have not been claimed.</summary>
    public IReadOnlyDictionary<PassConditionType, IReadOnlySet<int>> ConditionTypeNotAcquiredConsumables { get; set; } =
        new Dictionary<PassConditionType, IReadOnlySet<int>>();

    public override void Describe(Wire wire)
    {
        // The assignment inside the condition reads or writes the flag and then tests it, so both
        // directions stop at the same place. Reading past a false flag would take bytes that the
        // writer did not send for this message.
        if (!(Result = wire.Bool(Result)))
            return;
        PassId = wire.Int(PassId);
        // This map and the next pass through Positive, which removes empty progress after reading.
        // The map of unclaimed slots is kept as received.
        AchievedSlots = Positive(wire, wire.Map(AchievedSlots, WireType.IntEnum<PassConditionType>(), WireType.Int));
        ConditionTypeCurrentProgress = Positive(wire, wire.Map(ConditionTypeCurrentProgress, WireType.IntEnum<PassConditionType>(), WireType.Int));
        ConditionTypeNotAcquiredConsumables = wire.Map(ConditionTypeNotAcquiredConsumables, WireType.IntEnum<PassConditionType>(), Orders);
    }

    /// <summary>
    /// Drops values of 0 or less, but only when reading; a map being written is returned unchanged,
    /// so its zeros are sent. For example, a received map with the values 3 and 0 keeps just the
    /// entry with 3, and a lookup of the other condition type finds nothing.
    /// </summary>
    private static IReadOnlyDictionary<PassConditionType, int> Positive(Wire wire, IReadOnlyDictionary<PassConditionType, int> map) =>
        wire.IsReading ? map.Where(pair => pair.Value > 0).ToDictionary() : map;
}

public sealed class ClaimPassSlotRewardsRequest(int passId = 0, int passTypeId = 0, int passSlotOrder = 0)
    : MethodMessageRequestBase(Method.ClaimPassSlotRewards)
{
    public int PassId { get; private set; } = passId;

    /// <summary>A <see cref="PassConditionType"/>.</summary>
    public int PassTypeId { get; private set; } = passTypeId;

    public int PassSlotOrder { get; private set; } = passSlotOrder;

    public override void Describe(Wire wire)
    {
        PassId = wire.Int(PassId);
        PassTypeId = wire.Int(PassTypeId);
        PassSlotOrder = wire.Int(PassSlotOrder);
    }
}

/// <summary>If it failed, only the flag is sent.</summary>
public sealed class ClaimPassSlotRewardsResponse() : MethodMessageResponseBase(Method.ClaimPassSlotRewards)
{
    public bool Result { get; set; }
    public int PassId { get; set; } = -1;
    public int PassConditionTypeId { get; set; } = -1;
    public int PassOrder { get; set; } = -1;
    public IReadOnlyList<DailyQuestReward> Rewards { get; set; } = [];

    public override void Describe(Wire wire)
    {
        // A refused claim ends here. In a newly created response the three ids then remain -1 and
        // Rewards remains empty.
        if (!(Result = wire.Bool(Result)))
            return;
        PassId = wire.Int(PassId);
        PassConditionTypeId = wire.Int(PassConditionTypeId);
        PassOrder = wire.Int(PassOrder);
        Rewards = wire.List(Rewards);
    }
}

/// <summary>A slot was reached. It has no entry in the method table, because the client determines this itself.</summary>
public sealed class PassSlotAcquiredResponse() : MethodMessageResponseBase(Method.PassSlotAcquired)
{
    public bool Success { get; set; }
    public int PassId { get; set; }
    public int PassConditionTypeId { get; set; }
    public int SlotNumber { get; set; }
    public int CurrentProgress { get; set; }

    /// <summary>
    /// There is no early return here, so the four numbers follow the flag even if it is false.
    /// </summary>
    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        PassId = wire.Int(PassId);
        PassConditionTypeId = wire.Int(PassConditionTypeId);
        SlotNumber = wire.Int(SlotNumber);
        CurrentProgress = wire.Int(CurrentProgress);
    }
}
