/*
 * Defines the messages for the weekly stamp card: reading its progress, claiming its reward,
 * adding stamps and moving them back. Only the progress response lists its own fields; the others
 * hand their values to shared base classes, which fix the layout.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetWeeklyContractProgressRequest() : MethodMessageRequestBase(Method.GetWeeklyContractProgress);

/// <summary>The stamp card. Days are counted since 1970-01-01 UTC.</summary>
public sealed class GetWeeklyContractProgressResponse() : MethodMessageResponseBase(Method.GetWeeklyContractProgress)
{
    public bool Success { get; set; }

    /// <summary>0 if there is none yet.</summary>
    public int LastStampAcquiredDate { get; set; }

    public int RewardId { get; set; }

    /// <summary>The day of each stamp on the card.</summary>
    public IReadOnlyList<int> Stamps { get; set; } = [];

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        // Read and written whatever the flag says, so a failed response still has to carry the
        // date, the reward id and the list.
        LastStampAcquiredDate = wire.Int(LastStampAcquiredDate);
        RewardId = wire.Int(RewardId);
        Stamps = wire.List(Stamps);
    }
}

public sealed class ClaimWeeklyContractRequest() : MethodMessageRequestBase(Method.ClaimWeeklyQuest);

public sealed class ClaimWeeklyContractResponse(bool result = false, int claimedRewardId = 0, int newRewardId = 0)
    : IntIntResponse(Method.ClaimWeeklyQuest, result, claimedRewardId, newRewardId)
{
    /// <summary>
    /// Names for the base class's positional values. They depend on the argument order in the
    /// constructor call above: claimed reward first, new reward second.
    /// </summary>
    public int ClaimedRewardId => First;

    /// <summary>The reward of the next card.</summary>
    public int NewRewardId => Second;
}

public sealed class AddWeeklyStampsRequest(int stamps = 0) : IntRequest(Method.AddWeeklyStamps, stamps);

public sealed class AddWeeklyStampsResponse(bool result = false, int stamps = 0) : IntResponse(Method.AddWeeklyStamps, result, stamps);

public sealed class MoveBackStampsRequest() : MethodMessageRequestBase(Method.MoveBackStamps);

public sealed class MoveBackStampsResponse(bool result = false) : BooleanResponse(Method.MoveBackStamps, result);
