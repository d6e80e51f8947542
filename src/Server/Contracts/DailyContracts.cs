using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Fight;
using MorvaneWorld.Server.Inventory;
using MorvaneWorld.Server.Map;

namespace MorvaneWorld.Server.Contracts;

/// <summary>Daily contracts: up to three at a time and three new ones a day. One a day can be exchanged, and any can be removed.</summary>
internal static class DailyContracts
{
    private const int MaxContracts = 3;

    public static void AddTo(MethodTable methods)
    {
        methods.Query<GetDailyContractsRequest>((context, _) => Show(context));
        methods.Command<AddDailyContractRequest>((context, _) => FillUp(context));
        methods.Command<ReshuffleDailyContractRequest>(Reshuffle);
        methods.Command<RemoveDailyContractRequest>(Remove);
        methods.Command<AddSpecifiedContractRequest>(AddOne);
        methods.Command<ClaimDailyContractRequest>(Claim);
    }

    public static GetDailyContractsResponse Show(RequestContext context)
    {
        var book = Today(context);
        return new()
        {
            Success = true,
            CanAdd = CanAdd(context),
            CanReshuffle = !book.Reshuffled,
            Contracts = [.. book.Daily.Select(open => new DailyContract(open.Id, open.Progress))],
        };
    }

    private static bool CanAdd(RequestContext context) =>
        context.Player.Journal.IsTutorialFinished && context.Player.Contracts is { Daily.Count: < MaxContracts, HandedOut: < MaxContracts };

    private static AddDailyContractResponse FillUp(RequestContext context)
    {
        var book = Today(context);
        var added = new List<int>();
        while (CanAdd(context) && Draw(context) is { } contract)
        {
            book.Daily.Add(OpenContract.Begin(contract));
            book.HandedOut++;
            added.Add(contract.Id);
        }

        return new() { Success = true, Contract = added };
    }

    private static ReshuffleDailyContractResponse? Reshuffle(RequestContext context, ReshuffleDailyContractRequest request)
    {
        var book = Today(context);
        var index = book.Daily.FindIndex(open => open.Id == request.Contract);
        if (index < 0 || book.Reshuffled || Draw(context) is not { } contract)
            return null;
        book.Daily[index] = OpenContract.Begin(contract);
        book.Declined.Add(request.Contract);
        book.Reshuffled = true;
        return new(true, contract.Id);
    }

    /// <summary>Only the first removal of a day makes room for a new contract on the same day.</summary>
    private static RemoveDailyContractResponse? Remove(RequestContext context, RemoveDailyContractRequest request)
    {
        var book = Today(context);
        if (book.Daily.RemoveAll(open => open.Id == request.Param) == 0)
            return null;
        book.Declined.Add(request.Param);
        if (!book.Removed)
            book.HandedOut = Math.Max(0, book.HandedOut - 1);
        book.Removed = true;
        return new(true, request.Param);
    }

    private static AddSpecifiedDailyContractResponse? AddOne(RequestContext context, AddSpecifiedContractRequest request)
    {
        var book = Today(context);
        if (!CanAdd(context) || !Free(context, context.Data.Contracts.DailyIds).Contains(request.Param)
            || context.Data.Contracts.Find(request.Param) is not { } contract)
            return null;
        book.Daily.Add(OpenContract.Begin(contract));
        book.HandedOut++;
        return new() { Success = true, Contract = contract.Id };
    }

    /// <summary>Claims the reward of a daily contract or of a contract of the monster event.</summary>
    private static ClaimDailyContractResponse Claim(RequestContext context, ClaimDailyContractRequest request)
    {
        var book = context.Player.Contracts;
        var open = book.Daily.Find(other => other.Id == request.Param) ?? book.EventContracts.Find(other => other.Id == request.Param);
        if (open is null || context.Data.Contracts.Find(open.Id) is not { } contract)
            return context.Refuse(
                new ClaimDailyContractResponse { ResultCode = (int)ErrorCode.PLAYER_RESOURCE_NOT_FOUND, DailyQuestId = request.Param });
        if (!open.IsComplete(contract.Goal, context.Player.Progress.Level))
            return context.Refuse(
                new ClaimDailyContractResponse { ResultCode = (int)ErrorCode.DAILY_QUEST_NOT_COMPLETED, DailyQuestId = request.Param });

        if (book.Daily.Remove(open))
            book.LastClaimed = open.Id;
        else
        {
            book.EventContracts.Remove(open);
            book.EventClaimed.Add(open.Id);
        }

        var rank = context.Data.RankAt(context.Player.Progress.Level);
        if (context.Data.Contracts.RewardOf(contract.Id, rank) is { } reward)
            ItemGrants.Give(context, (ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount);
        return new() { ResultCode = (int)ErrorCode.NO_ERROR, DailyQuestId = contract.Id };
    }

    private static ContractBook Today(RequestContext context)
    {
        var book = context.Player.Contracts;
        if (book.Day != context.Today)
        {
            book.Day = context.Today;
            book.HandedOut = 0;
            book.Reshuffled = false;
            book.Removed = false;
            book.Declined.Clear();
        }

        return book;
    }

    /// <summary>
    /// Prefers a contract that counts something else than the player's current ones. New players get easy ones until their first claim.
    /// What the player has declined today is only handed out if there is nothing else.
    /// </summary>
    private static Contract? Draw(RequestContext context)
    {
        var book = context.Player.Contracts;
        var free = Free(context, context.Data.Contracts.DailyIds);
        if (free.Except(book.Declined).ToList() is { Count: > 0 } wanted)
            free = wanted;
        if (book.LastClaimed == 0 && Free(context, context.Data.Contracts.FirstIds).Except(book.Declined).ToList() is { Count: > 0 } first)
            free = first;
        if (free.Count > 1)
            free.Remove(book.LastClaimed);
        var kinds = book.Daily.Select(open => KindOf(open.Id)).ToHashSet();
        if (free.FindAll(id => !kinds.Contains(KindOf(id))) is { Count: > 0 } others)
            free = others;
        return free.Count > 0 ? context.Data.Contracts.Find(free[context.Random.Next(free.Count)]) : null;

        GoalKind? KindOf(int id) => context.Data.Contracts.Find(id)?.Goal.Kind;
    }

    /// <summary>
    /// Contracts that the player can get. Excludes those they already have, also in an event, because a claim contains only the contract's
    /// id, and those that their level or the time of year does not allow.
    /// </summary>
    private static List<int> Free(RequestContext context, IEnumerable<int> ids)
    {
        var book = context.Player.Contracts;
        return
        [
            .. ids.Except(book.Daily.Concat(book.EventContracts).Select(open => open.Id)).Except(book.EventClaimed)
                .Where(id => context.Data.Contracts.Find(id)!.Goal is var goal
                    && (goal.Kind != GoalKind.NestClearingType || Nests.IsAllowed(context)) && Sky.HasTimeFor(context, goal, ifUnknown: true)),
        ];
    }
}
