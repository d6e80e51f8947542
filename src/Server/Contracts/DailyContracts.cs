using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Contracts;

/// <summary>Up to three contracts at a time and three new ones a day; one a day may be exchanged, any thrown away.</summary>
internal static class DailyContracts
{
    private const int Most = 3;

    public static void AddTo(MethodTable methods)
    {
        methods.Tell<GetDailyContractsRequest>((turn, _) => Show(turn));
        methods.Do<AddDailyContractRequest>((turn, _) => FillUp(turn));
        methods.Do<ReshuffleDailyContractRequest>(Reshuffle);
        methods.Do<RemoveDailyContractRequest>(Remove);
        methods.Do<AddSpecifiedContractRequest>(AddOne);
        methods.Do<ClaimDailyContractRequest>(Claim);
    }

    public static GetDailyContractsResponse Show(Turn turn)
    {
        var book = Today(turn);
        return new()
        {
            Success = true,
            CanAdd = CanAdd(turn),
            CanReshuffle = !book.Reshuffled,
            Contracts = [.. book.Daily.Select(open => new DailyContract(open.Id, open.Progress))],
        };
    }

    private static bool CanAdd(Turn turn) =>
        turn.Player.Journal.IsTutorialFinished && turn.Player.Contracts is { Daily.Count: < Most, HandedOut: < Most };

    private static AddDailyContractResponse FillUp(Turn turn)
    {
        var book = Today(turn);
        var added = new List<int>();
        while (CanAdd(turn) && Draw(turn) is { } contract)
        {
            book.Daily.Add(Open(contract));
            book.HandedOut++;
            added.Add(contract.Id);
        }

        return new() { Success = true, Contract = added };
    }

    private static ReshuffleDailyContractResponse? Reshuffle(Turn turn, ReshuffleDailyContractRequest request)
    {
        var book = Today(turn);
        var index = book.Daily.FindIndex(open => open.Id == request.Contract);
        if (index < 0 || book.Reshuffled || Draw(turn) is not { } contract)
            return null;
        book.Daily[index] = Open(contract);
        book.Reshuffled = true;
        return new(true, contract.Id);
    }

    /// <summary>Only the first removal of a day frees a place that may be filled the same day.</summary>
    private static RemoveDailyContractResponse? Remove(Turn turn, RemoveDailyContractRequest request)
    {
        var book = Today(turn);
        if (book.Daily.RemoveAll(open => open.Id == request.Param) == 0)
            return null;
        if (!book.Removed)
            book.HandedOut = Math.Max(0, book.HandedOut - 1);
        book.Removed = true;
        return new(true, request.Param);
    }

    private static AddSpecifiedDailyContractResponse? AddOne(Turn turn, AddSpecifiedContractRequest request)
    {
        var book = Today(turn);
        if (!CanAdd(turn) || !Free(turn).Contains(request.Param) || turn.Data.Contracts.Find(request.Param) is not { } contract)
            return null;
        book.Daily.Add(Open(contract));
        book.HandedOut++;
        return new() { Success = true, Contract = contract.Id };
    }

    /// <summary>Pays a contract of the day or of the monster event.</summary>
    private static ClaimDailyContractResponse Claim(Turn turn, ClaimDailyContractRequest request)
    {
        var book = turn.Player.Contracts;
        var open = book.Daily.Find(other => other.Id == request.Param) ?? book.EventContracts.Find(other => other.Id == request.Param);
        if (open is null || turn.Data.Contracts.Find(open.Id) is not { } contract)
            return turn.Refuse(
                new ClaimDailyContractResponse { ResultCode = (int)ErrorCode.PLAYER_RESOURCE_NOT_FOUND, DailyQuestId = request.Param });
        if (!Counting.IsDone(contract.Goal, open.Progress, turn.Player.Progress.Level))
            return turn.Refuse(
                new ClaimDailyContractResponse { ResultCode = (int)ErrorCode.DAILY_QUEST_NOT_COMPLETED, DailyQuestId = request.Param });

        if (!book.Daily.Remove(open))
        {
            book.EventContracts.Remove(open);
            book.EventClaimed.Add(open.Id);
        }

        var rank = turn.Data.RankAt(turn.Player.Progress.Level);
        if (turn.Data.Contracts.RewardOf(contract.Id, rank) is { } reward)
            Gifts.Give(turn, (ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount);
        return new() { ResultCode = (int)ErrorCode.NO_ERROR, DailyQuestId = contract.Id };
    }

    private static ContractBook Today(Turn turn)
    {
        var book = turn.Player.Contracts;
        if (book.Day != turn.Today)
            (book.Day, book.HandedOut, book.Reshuffled, book.Removed) = (turn.Today, 0, false, false);
        return book;
    }

    private static OpenContract Open(Contract contract) => new() { Id = contract.Id, Progress = new int[contract.Goal.Slots] };

    private static Contract? Draw(Turn turn)
    {
        var free = Free(turn).ToList();
        return free.Count > 0 ? turn.Data.Contracts.Find(free[turn.Random.Next(free.Count)]) : null;
    }

    /// <summary>Never one that the player holds, also for an event: a claim names a contract by its id alone.</summary>
    private static IEnumerable<int> Free(Turn turn)
    {
        var book = turn.Player.Contracts;
        return turn.Data.Contracts.DailyIds.Except(book.Daily.Concat(book.EventContracts).Select(open => open.Id)).Except(book.EventClaimed);
    }
}
