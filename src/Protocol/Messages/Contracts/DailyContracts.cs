/*
 * Defines the messages for listing, adding, reshuffling, removing and claiming daily contracts,
 * plus the completion notice and the settings reset. Each class passes its Method to the base
 * constructor. A single Describe serves both directions: it hands each value to the wire and
 * stores what comes back, so reading replaces the property and writing sends it. The order of
 * calls in Describe is therefore the layout of the message. Classes without a Describe here take
 * their layout from the base class.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetDailyContractsRequest() : MethodMessageRequestBase(Method.GetDailyContracts);

public sealed class GetDailyContractsResponse() : MethodMessageResponseBase(Method.GetDailyContracts)
{
    public bool Success { get; set; }
    public bool CanAdd { get; set; }
    public bool CanReshuffle { get; set; }
    public IReadOnlyList<DailyContract> Contracts { get; set; } = [];

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        // Holds the place of an int between the flag and CanAdd: zero is written, and a value read
        // is dropped. Without this call the fields after it would be read from the wrong position.
        wire.Int(0, "Unused");
        // Travels as an int although the property is a bool. When read, 1 gives true and any other
        // number, such as 0 or 2, gives false.
        CanAdd = wire.Int(CanAdd ? 1 : 0, nameof(CanAdd)) == 1;
        CanReshuffle = wire.Int(CanReshuffle ? 1 : 0, nameof(CanReshuffle)) == 1;
        Contracts = wire.List(Contracts);
    }
}

/// <summary>Adds contracts until the player has the maximum number.</summary>
public sealed class AddDailyContractRequest() : MethodMessageRequestBase(Method.AddDailyContract);

public sealed class AddDailyContractResponse() : MethodMessageResponseBase(Method.AddDailyContract)
{
    public bool Success { get; set; }

    /// <summary>The ids of the contracts added.</summary>
    public IReadOnlyList<int> Contract { get; set; } = [];

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        // A list despite the singular name, and it follows the flag even when Success is false.
        Contract = wire.List(Contract);
    }
}

/// <summary>Exchanges a contract for another one.</summary>
public sealed class ReshuffleDailyContractRequest(int contract = 0) : MethodMessageRequestBase(Method.ReshuffleDailyContract)
{
    public int Contract { get; private set; } = contract;

    public override void Describe(Wire wire) => Contract = wire.Int(Contract);
}

/// <summary><see cref="IntResponse.Param"/> is the new contract.</summary>
public sealed class ReshuffleDailyContractResponse(bool result = false, int newContract = 0)
    : IntResponse(Method.ReshuffleDailyContract, result, newContract);

public sealed class RemoveDailyContractRequest(int contract = 0) : IntRequest(Method.RemoveDailyContract, contract);

public sealed class RemoveDailyContractResponse(bool result = false, int contract = 0)
    : IntResponse(Method.RemoveDailyContract, result, contract);

public sealed class AddSpecifiedContractRequest(int contract = 0) : IntRequest(Method.AddSpecifiedContract, contract);

/// <summary>
/// Belongs to AddSpecifiedContractRequest through the shared Method value; the class names differ.
/// </summary>
public sealed class AddSpecifiedDailyContractResponse() : MethodMessageResponseBase(Method.AddSpecifiedContract)
{
    public bool Success { get; set; }
    public int Contract { get; set; }

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        Contract = wire.Int(Contract);
    }
}

/// <summary>Claims the reward of a daily contract, or of a contract of the monster event.</summary>
public sealed class ClaimDailyContractRequest(int contract = 0) : IntRequest(Method.ClaimDailyQuest, contract);

public sealed class ClaimDailyContractResponse() : MethodMessageResponseBase(Method.ClaimDailyQuest)
{
    /// <summary>Unlike in other responses, 0 means success.</summary>
    public int ResultCode { get; set; } = 1;

    public int DailyQuestId { get; set; }

    /// <summary>
    /// Computed from ResultCode and not sent itself. As the code starts at 1, a new response counts
    /// as failed until 0 is set or read.
    /// </summary>
    public bool Success => ResultCode == 0;

    public override void Describe(Wire wire)
    {
        ResultCode = wire.Int(ResultCode);
        DailyQuestId = wire.Int(DailyQuestId);
    }
}

/// <summary>Notifies the client that a contract was completed.</summary>
public sealed class DailyContractCompletedResponse() : MethodMessageResponseBase(Method.DailyContractCompleted)
{
    public int Contract { get; set; }

    public override void Describe(Wire wire) => Contract = wire.Int(Contract);
}

public sealed class ResetDailyQuestsSettingsRequest() : MethodMessageRequestBase(Method.ResetDailyQuestsSettings);

public sealed class ResetDailyQuestsSettingsResponse(bool result = false) : BooleanResponse(Method.ResetDailyQuestsSettings, result);
