namespace MorvaneWorld.Protocol;

/// <summary>An active contract, with its counters in the order of its goals.</summary>
public sealed class DailyContract(int dailyContractId, IReadOnlyList<int> progress) : WireRecord
{
    public DailyContract() : this(0, [])
    {
    }

    public int DailyContractId { get; private set; } = dailyContractId;
    public IReadOnlyList<int> Progress { get; private set; } = progress;

    public override void Describe(Wire wire)
    {
        DailyContractId = wire.Int(DailyContractId);
        Progress = wire.List(Progress);
    }
}
