/*
 * Answers quest requests from the player's journal and moves that journal along the story graph.
 * AddTo registers the handlers, and a handler refuses a request by returning null. The longest
 * path is End: it finds the open step, stores the facts, and lets CompleteStep remove the step,
 * place its successors, start or finish the quest, and write rewards and kills into the answer.
 * OfferNextQuest and OfferNextQuestAt bring a quest giver to a player without an active quest. The
 * class keeps no state of its own; everything it changes hangs on the RequestContext.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Inventory;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Profile;

namespace MorvaneWorld.Server.Story;

/// <summary>Requests about quests: start, transitions between steps, and rewards.</summary>
internal static class StoryRules
{
    /// <summary>
    /// Compared with the size of the whole journal after merging, not with the size of one request,
    /// so overwriting known facts costs nothing.
    /// </summary>
    private const int MaxFacts = 5000;
    /// <summary>
    /// Counted in UTF-16 units: a text of 200 is accepted, one of 201 refused.
    /// </summary>
    private const int MaxObjectiveLength = 200;

    /// <summary>Distance in metres beyond which a player might not find a quest giver.</summary>
    private const double LongWayToGiver = 120;

    public static void AddTo(MethodTable methods)
    {
        methods.Query<GetAllFactsRequest>((context, _) => Facts(context));
        // Requested ids that the journal lacks are simply left out of the answer. IntersectBy
        // yields a key once, so an id requested twice cannot make ToDictionary fail.
        methods.Query<GetFactsRequest>((context, request) =>
            new GetFactsResponse { Facts = context.Player.Journal.Facts.IntersectBy(request.RequestedFacts, fact => fact.Key).ToDictionary() });
        methods.Query<GetCurrentObjectiveRequest>((context, _) =>
            new GetCurrentObjectiveResponse { Success = true, CurrentObjective = context.Player.Journal.Objective });
        methods.Query<GetActiveQuestNodeInstancesRequest>((context, _) => Points(context));
        methods.Query<GetFinishedSeasonQuestsRequest>((context, _) => Quests(context));
        methods.Command<SetFactsRequest>((context, request) => Store(context, request.Facts) ? new SetFactsResponse(true) : null);
        methods.Command<TrackQuestRequest>(Track);
        methods.Command<SetCurrentObjectiveRequest>(SetObjective);
        methods.Command<EndBGRequest>(End);
        methods.Command<RelocateQuestRequest>(Relocate);
    }

    public static GetAllFactsResponse Facts(RequestContext context) => new() { Facts = context.Player.Journal.Facts };

    public static GetActiveQuestNodeInstancesResponse Points(RequestContext context) => new()
    {
        Locations = QuestPoints.Places(context),
        QuestNodeInstances = QuestPoints.Active(context),
        ExpiringQuestNodeInstances = QuestPoints.StartTimes(context),
    };

    public static GetFinishedSeasonQuestsResponse Quests(RequestContext context)
    {
        var journal = context.Player.Journal;
        return new()
        {
            CurrentSeason = journal.Season,
            FinishedQuests = journal.Finished,
            TrackedQuestId = journal.Tracked,
            ActiveQuestIdList = journal.Active,
        };
    }

    /// <summary>Brings the person who gives the next quest to a player who has none and stands far from all of them.</summary>
    /// <param name="longestWay">In metres.</param>
    public static void OfferNextQuest(RequestContext context, S2LatLng position, double longestWay = LongWayToGiver)
    {
        // The conditions run from left to right, so PlaceNextGiver, which changes the map, is
        // reached only with a valid position and no active quest. The client is notified only if
        // it reports success.
        if (position.IsValid && context.Player.Journal.Active.Count == 0 && QuestPoints.PlaceNextGiver(context, position, longestWay))
            context.Notifications.Add(Points(context));
    }

    /// <summary>Offers the next quest to a player whose position has become known.</summary>
    public static void OfferNextQuestAt(RequestContext context, S2LatLng position)
    {
        // Returning here leaves LastGiverSearch untouched, so time spent on a quest does not count
        // as a search.
        if (context.Player.Journal.Active.Count > 0 || QuestPoints.NextBeginning(context) is not { } next)
            return;
        // A search is described by the quest looked for, the place and the time. IsDueAfter
        // compares it with the last one, which keeps frequent position reports from repeating the
        // same search.
        var search = new GiverSearch(next.Id, position, context.Now);
        if (context.Player.LastGiverSearch is { } last && !search.IsDueAfter(last))
            return;
        OfferNextQuest(context, position);
        // Recorded even if no giver was placed; otherwise a fruitless search would be repeated at
        // the next position report.
        context.Player.LastGiverSearch = search;
    }

    /// <summary>
    /// Closes a quest in the journal: its open steps go, including those on branches the player did
    /// not take, and it moves from active to finished.
    /// </summary>
    public static void Finish(RequestContext context, int questId)
    {
        var journal = context.Player.Journal;
        // A point whose node is not in the story compares as null and therefore stays.
        journal.Points.RemoveAll(point => context.Data.Story.Node(point.Node)?.QuestId == questId);
        journal.Active.Remove(questId);
        journal.Finished.Add(questId);
        // Tracking of another quest is left alone.
        if (journal.Tracked == questId)
            journal.Tracked = TrackQuestRequest.NONE;
    }

    /// <summary>
    /// Merges facts into the journal and tells whether it is still within the limit. Negative ids
    /// are skipped without refusing the rest, and a known id gets the new value. With 4,999 facts,
    /// two new ids make 5,001 and the result is false.
    /// </summary>
    private static bool Store(RequestContext context, IReadOnlyDictionary<int, int> facts)
    {
        var known = context.Player.Journal.Facts;
        foreach (var (id, value) in facts)
            if (id >= 0)
                known[id] = value;
        return known.Count <= MaxFacts;
    }

    private static TrackQuestResponse? Track(RequestContext context, TrackQuestRequest request)
    {
        // NONE passes without a lookup, because it is how the client stops tracking. Any other id
        // must be a quest of the story.
        if (request.Param != TrackQuestRequest.NONE && context.Data.Story.Quest(request.Param) is null)
            return null;
        context.Player.Journal.Tracked = request.Param;
        return new(true, request.Param);
    }

    private static SetCurrentObjectiveResponse? SetObjective(RequestContext context, SetCurrentObjectiveRequest request)
    {
        if (request.CurrentObjective.Length > MaxObjectiveLength)
            return null;
        context.Player.Journal.Objective = request.CurrentObjective;
        return new() { Success = true, CurrentObjective = request.CurrentObjective };
    }

    /// <summary>
    /// The player leaves a behaviour graph through one of its outputs. A graph without a quest step only stores its facts. Otherwise the
    /// request is refused, including its facts, unless the step is open to the player and has that output.
    /// </summary>
    private static EndBehaviourGraphResponse? End(RequestContext context, EndBGRequest request)
    {
        var answer = new EndBehaviourGraphResponse { Success = true };
        // Checked before the facts are stored, because they may affect whether the quest is open.
        var point = FindOpenPoint(context, request.QuestNodeInstanceId);
        if (!Store(context, request.Facts))
            return null;
        // The instances 0 and -1 stand for a graph without a quest step, so nothing is completed
        // and the answer carries only the current points.
        if (request.QuestNodeInstanceId is not (0 or -1))
        {
            // The output is looked up by name within this node, so a name that belongs to another
            // step does not count.
            if (point is not { } id
                || context.Data.Story.Node(id.Detail) is not { } node
                || context.Data.Story.Output(node.Id, request.OutputName) is not { } exit)
                return null;
            CompleteStep(context, id, node, exit, answer);
        }

        // Read after CompleteStep, so that the answer already shows the new steps and no longer
        // the completed one.
        answer.Locations = QuestPoints.Places(context);
        answer.QuestNodeInstances = QuestPoints.Active(context);
        answer.ExpiringQuestNodeInstances = QuestPoints.StartTimes(context);
        return answer;
    }

    /// <summary>
    /// Finds an open quest step. A step in progress can be completed anywhere, once the player can have walked to it; a quest giver must be in
    /// sight.
    /// </summary>
    private static InstanceId? FindOpenPoint(RequestContext context, long instance)
    {
        var journal = context.Player.Journal;
        var story = context.Data.Story;
        // Points in the journal take precedence. One that is still out of reach ends the search
        // with null instead of being tried as a quest giver; developers skip the reach check.
        if (journal.Points.Find(point => point.Instance == instance) is { } step)
            return step.IsOutOfReach(context.Now) && !context.Data.IsDeveloper ? null : InstanceId.From(instance);
        // A giver is not in the journal yet, so its node must be a beginning in the story, and the
        // journal must allow that beginning now.
        return context.Resolve(instance, PlaceUse.Quest) is { } id
            && story.Node(id.Detail) is { } node && story.Beginnings.Contains(node) && story.CanBegin(node, journal) ? id : null;
    }

    private static void CompleteStep(
        RequestContext context, InstanceId id, Container.QuestNode node, Container.QuestNodeOutput exit, EndBehaviourGraphResponse answer)
    {
        var journal = context.Player.Journal;
        // Must come before the removal below, because PositionAt may read the position from the
        // very point that is removed.
        var here = PositionAt(context, id);
        // Goes by node rather than instance, so further points of the same step disappear too.
        journal.Points.RemoveAll(point => point.Node == node.Id);
        foreach (var next in context.Data.Story.After(exit))
            QuestPoints.Place(context, next.Id, here);
        // An endpoint above 0 ends the quest. Finish runs after the successors are placed, so it
        // also clears any that belong to this quest. Otherwise the quest becomes active, once
        // only: the first step adds it and later steps find it there.
        if (exit.Endpoint > 0)
            Finish(context, node.QuestId);
        else if (!journal.Active.Contains(node.QuestId))
            journal.Active.Add(node.QuestId);

        // Waits for Finish, so that the choice of the next giver sees this quest as finished.
        if (exit.Endpoint > 0)
            QuestPoints.PlaceNextGiver(context, here);
        Reward(context, exit, answer);
        CreditKills(context, exit, answer);
        if (exit.Endpoint > 0)
            ContractEvents.Count(context, new QuestCompleted(node.QuestId));
    }

    /// <summary>The position of the player when they complete a step.</summary>
    private static S2LatLng PositionAt(RequestContext context, InstanceId id)
    {
        // A step that starts at the player's position, or a cell out of sight, gives no useful
        // place of its own. The player's position is used then, or the centre of the cell if that
        // is unknown.
        if (!context.Data.Tables.Quests.StepOf(id.Detail).IsFixed || !context.Player.Whereabouts.IsInSight(id.Cell))
            return context.Player.Position ?? id.Cell.Centre;
        // Steps in progress have their position in the journal, while a quest giver is found in
        // the world. The cell centre is the last resort.
        return context.Player.Journal.Points.Find(point => point.Instance == id.ToNumber()) is { } step
            ? step.Position
            : context.World.Find(id)?.Position ?? id.Cell.Centre;
    }

    private static void CreditKills(RequestContext context, Container.QuestNodeOutput exit, EndBehaviourGraphResponse answer)
    {
        // Holds what this step adds, not the player's totals. Two rows for one monster with
        // amounts 1 and 2 are reported as 3.
        var entries = new Dictionary<int, int>();
        foreach (var row in context.Data.Tables.Quests.Kills.Where(row => row.QuestNodeOutputId == exit.Id))
        {
            context.Player.Bestiary.Add(row.MonsterId, row.Amount);
            entries[row.MonsterId] = entries.GetValueOrDefault(row.MonsterId) + row.Amount;
        }

        answer.BestiaryEntries = entries;
    }

    private static void Reward(RequestContext context, Container.QuestNodeOutput exit, EndBehaviourGraphResponse answer)
    {
        // Collects what was really given, by type and item. PayForOwned turns a table row into the
        // gifts to hand out, so the answer is built from those and not from the row.
        var gained = new Dictionary<ItemTypeIds, Dictionary<int, int>>();
        foreach (var reward in context.Data.Tables.Quests.Rewards.Where(row => row.QuestNodeOutputId == exit.Id))
        {
            // Counted per row, outside the inner loop, so experience does not depend on how many
            // gifts the row yields.
            answer.Exp += reward.Experience;
            foreach (var gift in ItemGrants.PayForOwned(context, new(reward.ItemTypeId, reward.ItemId, reward.Amount)))
            {
                ItemGrants.Give(context, gift.Type, gift.Id, gift.Amount);
                var kind = gained.TryGetValue(gift.Type, out var known) ? known : gained[gift.Type] = [];
                kind[gift.Id] = kind.GetValueOrDefault(gift.Id) + gift.Amount;
            }
        }

        answer.SoftCurrency = Of(ItemTypeIds.Currencies).GetValueOrDefault((int)CurrencyType.SoftCurrency);
        answer.Potions = Of(ItemTypeIds.Potions);
        answer.Bombs = Of(ItemTypeIds.Bombs);
        answer.Oils = Of(ItemTypeIds.Oils);
        answer.Lures = Of(ItemTypeIds.Lures);
        answer.SensesPotions = Of(ItemTypeIds.SensesPotions);
        answer.Ingredients = Of(ItemTypeIds.Ingredients);
        // Armours and swords are reported by id alone; their amounts are dropped.
        answer.Armors = [.. Of(ItemTypeIds.Armors).Keys];
        answer.Swords = [.. Of(ItemTypeIds.Swords).Keys];
        // Called once with the sum of the rows, after the loop has completed it.
        Levels.Gain(context, answer.Exp);

        Dictionary<int, int> Of(ItemTypeIds kind) => gained.GetValueOrDefault(kind) ?? [];
    }

    /// <summary>Moves the steps of a quest to the quest giver in the request, which is the one nearest to the player.</summary>
    private static RelocateQuestResponse? Relocate(RequestContext context, RelocateQuestRequest request)
    {
        var story = context.Data.Story;
        // The request names a giver, not a quest: the quest follows from the node of the visible
        // place.
        if (context.ResolveVisible(request.Param, PlaceUse.Quest) is not { } id || story.Node(id.Detail) is not { } asked)
            return null;
        var giver = context.World.Find(id)!.Position;
        // Only steps the player has to walk to are moved. FindAll returns a separate list, so
        // PlaceNear may change the journal's points during the loop. If nothing matches, the
        // request still succeeds.
        var moved = context.Player.Journal.Points.FindAll(point =>
            story.Node(point.Node)?.QuestId == asked.QuestId && context.Data.Tables.Quests.StepOf(point.Node).IsFixed);
        moved.ForEach(point => QuestPoints.PlaceNear(context, point.Node, giver));
        return new()
        {
            Success = true,
            Locations = QuestPoints.Places(context),
            QuestNodeInstances = QuestPoints.Active(context),
            ExpiringQuestNodeInstances = QuestPoints.StartTimes(context),
        };
    }
}
