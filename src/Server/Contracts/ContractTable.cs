using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Server.Contracts;

/// <param name="Linked">Additional conditions for what counts.</param>
internal sealed record Contract(int Id, Goal Goal, IReadOnlyList<Goal> Linked);

/// <summary>The contracts of the catalogue: daily ones, and those behind trophies.</summary>
internal sealed class ContractTable
{
    private const int MonsterEvent = 2;
    private const int RepeatableTasksOfAnEvent = 4;
    private const int DailyTask = 1;
    private const int SeasonTask = 2;
    private const int FirstTask = 3;

    private readonly Container data;
    private readonly Dictionary<int, Contract> daily = [];

    public ContractTable(Container data)
    {
        this.data = data;
        foreach (var row in data.DailyQuests)
            if (Goal.Of(data, row.ContractId) is { } goal)
                daily.TryAdd(row.Id, new(row.Id, goal,
                    [.. data.DailyQuestContracts.Where(link => link.DailyQuestId == row.Id).Select(link => Goal.Of(data, link.ContractId))
                        .OfType<Goal>()]));
        Trophies =
        [
            .. data.Achievements.Select(row => Goal.Of(data, row.ContractId) is { } goal ? new Contract(row.Id, goal, []) : null)
                .OfType<Contract>(),
        ];
    }

    public IReadOnlyList<Contract> Trophies { get; }

    public IEnumerable<int> DailyIds => IdsOfType(DailyTask);

    /// <summary>Easy contracts for players who have not completed any yet.</summary>
    public IEnumerable<int> FirstIds => IdsOfType(FirstTask);

    public Contract? Find(int id) => daily.GetValueOrDefault(id);

    public Container.Event? MonsterEventAt(long now) => data.Events.Find(row => row.EventTypeId == MonsterEvent
        && row.AvailableSinceTimestamp <= now && (row.AvailableToTimestamp == -1 || now <= row.AvailableToTimestamp));

    /// <summary>
    /// The contracts of an event: a selection of the repeatable season tasks that differs from the previous event, and all career tasks.
    /// </summary>
    /// <param name="canBeDone">By the player. Others would block the final reward.</param>
    public IEnumerable<Contract> OfEvent(int eventId, Predicate<Goal> canBeDone)
    {
        var tasks = IdsOfType(SeasonTask).Select(id => daily[id]).ToList();
        var repeatable = tasks.FindAll(task =>
            task.Goal.Kind is not (GoalKind.LevelUp or GoalKind.SkillAcquiring or GoalKind.QuestCompleting));
        return Enumerable.Range(eventId * RepeatableTasksOfAnEvent, repeatable.Count).Select(index => repeatable[index % repeatable.Count])
            .Where(task => canBeDone(task.Goal)).Take(RepeatableTasksOfAnEvent)
            .Concat(tasks.Except(repeatable).Where(task => canBeDone(task.Goal)));
    }

    /// <summary>Rewards differ by the player's rank.</summary>
    public Container.DailyQuestReward? RewardOf(int contract, int rank) =>
        data.DailyQuestRewards.Find(row => row.DailyQuestId == contract && row.MorvaneRankId == rank);

    public IEnumerable<Container.EventReward> RewardsOfEvent(int eventId, int rank) =>
        data.EventRewards.Where(row => row.EventId == eventId && row.MorvaneRankId == rank);

    private IEnumerable<int> IdsOfType(int type) =>
        data.DailyQuests.Where(row => row.DailyQuestTypeId == type).Select(row => row.Id).Where(daily.ContainsKey);
}
