using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Server.Contracts;

/// <param name="Linked">Further goals that narrow down what counts.</param>
internal sealed record Contract(int Id, Goal Goal, IReadOnlyList<Goal> Linked);

/// <summary>The contracts of the catalogue, those of the day and those behind trophies.</summary>
internal sealed class ContractTable
{
    private const int MonsterEvent = 2;
    private const int ContractsOfAnEvent = 5;

    private readonly Container data;
    private readonly Dictionary<int, Contract> daily = [];

    public ContractTable(Container data)
    {
        this.data = data;
        foreach (var row in data.DailyQuests)
            if (Goal.Of(data, row.ContractId) is { } goal)
                daily.TryAdd(row.Id, new(row.Id, goal,
                    [.. data.DailyQuestContracts.Where(link => link.DailyQuestId == row.Id).Select(link => Goal.Of(data, link.ContractId)).OfType<Goal>()]));
        Trophies =
        [
            .. data.Achievements.Select(row => Goal.Of(data, row.ContractId) is { } goal ? new Contract(row.Id, goal, []) : null).OfType<Contract>(),
        ];
    }

    public IReadOnlyList<Contract> Trophies { get; }

    public IEnumerable<int> Ids => daily.Keys;

    public Contract? Find(int id) => daily.GetValueOrDefault(id);

    public Container.Event? MonsterEventAt(long now) => data.Events.Find(row => row.EventTypeId == MonsterEvent
        && row.AvailableSinceTimestamp <= now && (row.AvailableToTimestamp == -1 || now <= row.AvailableToTimestamp));

    /// <summary>Each event takes some of the contracts for itself, others than the event before.</summary>
    public IReadOnlyList<int> OfEvent(int eventId)
    {
        var ids = daily.Keys.Order().ToList();
        return [.. Enumerable.Range(0, Math.Min(ContractsOfAnEvent, ids.Count / 2)).Select(i => ids[(eventId * ContractsOfAnEvent + i * 3) % ids.Count]).Distinct()];
    }

    /// <summary>Rewards differ by the player's rank.</summary>
    public Container.DailyQuestReward? RewardOf(int contract, int rank) =>
        data.DailyQuestRewards.Find(row => row.DailyQuestId == contract && row.MorvaneRankId == rank);

    public IEnumerable<Container.EventReward> RewardsOfEvent(int eventId, int rank) =>
        data.EventRewards.Where(row => row.EventId == eventId && row.MorvaneRankId == rank);
}
