using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Fight;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Story;

/// <summary>Quests: where they begin, how one step leads to the next, and what they pay.</summary>
internal static class StoryRules
{
    private const int MostFacts = 5000;
    private const int LongestObjective = 200;

    public static void AddTo(MethodTable methods)
    {
        methods.Tell<GetAllFactsRequest>((turn, _) => Facts(turn));
        methods.Tell<GetFactsRequest>((turn, request) =>
            new GetFactsResponse { Facts = turn.Player.Journal.Facts.IntersectBy(request.RequestedFacts, fact => fact.Key).ToDictionary() });
        methods.Tell<GetCurrentObjectiveRequest>((turn, _) =>
            new GetCurrentObjectiveResponse { Success = true, CurrentObjective = turn.Player.Journal.Objective });
        methods.Tell<GetActiveQuestNodeInstancesRequest>((turn, _) => Points(turn));
        methods.Tell<GetFinishedSeasonQuestsRequest>((turn, _) => Quests(turn));
        methods.Do<SetFactsRequest>((turn, request) => Store(turn, request.Facts) ? new SetFactsResponse(true) : null);
        methods.Do<TrackQuestRequest>(Track);
        methods.Do<SetCurrentObjectiveRequest>(SetObjective);
        methods.Do<EndBGRequest>(End);
        methods.Do<RelocateQuestRequest>(Relocate);
    }

    public static GetAllFactsResponse Facts(Turn turn) => new() { Facts = turn.Player.Journal.Facts };

    public static GetActiveQuestNodeInstancesResponse Points(Turn turn) => new()
    {
        Locations = QuestPoints.Places(turn),
        QuestNodeInstances = QuestPoints.Active(turn),
        ExpiringQuestNodeInstances = QuestPoints.StartTimes(turn),
    };

    public static GetFinishedSeasonQuestsResponse Quests(Turn turn)
    {
        var journal = turn.Player.Journal;
        return new() { CurrentSeason = journal.Season, FinishedQuests = journal.Finished, TrackedQuestId = journal.Tracked, ActiveQuestIdList = journal.Active };
    }

    public static void Finish(Turn turn, int questId)
    {
        var journal = turn.Player.Journal;
        journal.Points.RemoveAll(point => turn.Data.Story.Node(point.Node)?.QuestId == questId);
        journal.Active.Remove(questId);
        journal.Finished.Add(questId);
        if (journal.Tracked == questId)
            journal.Tracked = TrackQuestRequest.NONE;
    }

    private static bool Store(Turn turn, IReadOnlyDictionary<int, int> facts)
    {
        var known = turn.Player.Journal.Facts;
        foreach (var (id, value) in facts)
            if (id >= 0)
                known[id] = value;
        return known.Count <= MostFacts;
    }

    private static TrackQuestResponse? Track(Turn turn, TrackQuestRequest request)
    {
        if (request.Param != TrackQuestRequest.NONE && turn.Data.Story.Quest(request.Param) is null)
            return null;
        turn.Player.Journal.Tracked = request.Param;
        return new(true, request.Param);
    }

    private static SetCurrentObjectiveResponse? SetObjective(Turn turn, SetCurrentObjectiveRequest request)
    {
        if (request.CurrentObjective.Length > LongestObjective)
            return null;
        turn.Player.Journal.Objective = request.CurrentObjective;
        return new() { Success = true, CurrentObjective = request.CurrentObjective };
    }

    /// <summary>
    /// The player leaves a graph by one of its exits. A graph without a quest point only stores its facts; any other is refused,
    /// facts and all, unless the point is open to the player and has that exit.
    /// </summary>
    private static EndBehaviourGraphResponse? End(Turn turn, EndBGRequest request)
    {
        var answer = new EndBehaviourGraphResponse { Success = true };
        // Judged before the facts are stored: they must neither open nor close the quest that they come from.
        var point = FindOpenPoint(turn, request.QuestNodeInstanceId);
        if (!Store(turn, request.Facts))
            return null;
        if (request.QuestNodeInstanceId is not (0 or -1))
        {
            if (point is not { } id
                || turn.Data.Story.Node(id.Detail) is not { } node
                || turn.Data.Story.Output(node.Id, request.OutputName) is not { } exit)
                return null;
            Leave(turn, id, node, exit, answer);
        }

        answer.Locations = QuestPoints.Places(turn);
        answer.QuestNodeInstances = QuestPoints.Active(turn);
        answer.ExpiringQuestNodeInstances = QuestPoints.StartTimes(turn);
        return answer;
    }

    /// <summary>A step that the player was given counts wherever they are by its end. A giver has to be in sight.</summary>
    private static InstanceId? FindOpenPoint(Turn turn, long instance)
    {
        var (journal, story) = (turn.Player.Journal, turn.Data.Story);
        if (journal.Points.Exists(point => point.Instance == instance))
            return InstanceId.From(instance);
        return turn.Resolve(instance, PlaceUse.Quest) is { } id
            && story.Node(id.Detail) is { } node && story.Beginnings.Contains(node) && story.CanBegin(node, journal) ? id : null;
    }

    private static void Leave(
        Turn turn, InstanceId id, Container.QuestNode node, Container.QuestNodeOutput exit, EndBehaviourGraphResponse answer)
    {
        var journal = turn.Player.Journal;
        var here = PositionAt(turn, id);
        journal.Points.RemoveAll(point => point.Node == node.Id);
        foreach (var next in turn.Data.Story.After(exit))
            QuestPoints.Place(turn, next.Id, here);
        if (exit.Endpoint > 0)
            Finish(turn, node.QuestId);
        else if (!journal.Active.Contains(node.QuestId))
            journal.Active.Add(node.QuestId);

        Reward(turn, exit, answer);
        CreditKills(turn, exit, answer);
        if (exit.Endpoint > 0)
            Deeds.Count(turn, new QuestCompleted(node.QuestId));
    }

    /// <summary>Where the player stands when they end the step with this id.</summary>
    private static S2LatLng PositionAt(Turn turn, InstanceId id)
    {
        if (!turn.Data.Tables.Quests.StepOf(id.Detail).IsFixed || !turn.Player.Whereabouts.IsInSight(id.Cell))
            return turn.Player.Whereabouts.Position ?? id.Cell.Centre;
        return turn.Player.Journal.Points.Find(point => point.Instance == id.ToNumber()) is { } step
            ? S2LatLng.FromDegrees(step.Latitude, step.Longitude)
            : turn.World.Find(id)?.Position ?? id.Cell.Centre;
    }

    private static void CreditKills(Turn turn, Container.QuestNodeOutput exit, EndBehaviourGraphResponse answer)
    {
        var kills = turn.Data.Tables.Quests.Kills.Where(row => row.QuestNodeOutputId == exit.Id)
            .SelectMany(row => Enumerable.Repeat(row.MonsterId, row.Amount)).ToList();
        kills.ForEach(monster => FightRules.Kill(turn, monster));
        answer.BestiaryEntries = kills.CountBy(monster => monster).ToDictionary();
    }

    private static void Reward(Turn turn, Container.QuestNodeOutput exit, EndBehaviourGraphResponse answer)
    {
        var gained = new Dictionary<ItemTypeIds, Dictionary<int, int>>();
        foreach (var reward in turn.Data.Tables.Quests.Rewards.Where(row => row.QuestNodeOutputId == exit.Id))
        {
            answer.Exp += reward.Experience;
            Gifts.Give(turn, reward.ItemTypeId, reward.ItemId, reward.Amount);
            var kind = gained.TryGetValue(reward.ItemTypeId, out var known) ? known : gained[reward.ItemTypeId] = [];
            kind[reward.ItemId] = kind.GetValueOrDefault(reward.ItemId) + reward.Amount;
        }

        answer.SoftCurrency = Of(ItemTypeIds.Currencies).GetValueOrDefault((int)CurrencyType.SoftCurrency);
        answer.Potions = Of(ItemTypeIds.Potions);
        answer.Bombs = Of(ItemTypeIds.Bombs);
        answer.Oils = Of(ItemTypeIds.Oils);
        answer.Lures = Of(ItemTypeIds.Lures);
        answer.SensesPotions = Of(ItemTypeIds.SensesPotions);
        answer.Ingredients = Of(ItemTypeIds.Ingredients);
        answer.Armors = [.. Of(ItemTypeIds.Armors).Keys];
        answer.Swords = [.. Of(ItemTypeIds.Swords).Keys];
        Levels.Gain(turn, answer.Exp);

        Dictionary<int, int> Of(ItemTypeIds kind) => gained.GetValueOrDefault(kind) ?? [];
    }

    /// <summary>Brings the steps of a quest to the giver that the game names, the one nearest to the player.</summary>
    private static RelocateQuestResponse? Relocate(Turn turn, RelocateQuestRequest request)
    {
        var story = turn.Data.Story;
        if (turn.Sight(request.Param, PlaceUse.Quest) is not { } id || story.Node(id.Detail) is not { } asked)
            return null;
        var giver = turn.World.Find(id)!.Position;
        var moved = turn.Player.Journal.Points.FindAll(point =>
            story.Node(point.Node)?.QuestId == asked.QuestId && turn.Data.Tables.Quests.StepOf(point.Node).IsFixed);
        moved.ForEach(point => QuestPoints.Place(turn, point.Node, giver, isNear: true));
        return new()
        {
            Success = true,
            Locations = QuestPoints.Places(turn),
            QuestNodeInstances = QuestPoints.Active(turn),
            ExpiringQuestNodeInstances = QuestPoints.StartTimes(turn),
        };
    }
}
