using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Server.Contracts;

/// <summary>
/// Adapts the contracts of a player who returns after an update. What was completed stays complete if its goal was raised, and a contract
/// that no longer exists is removed, because it would occupy a place forever.
/// </summary>
internal static class GoalChanges
{
    /// <summary>
    /// The first targets of daily contracts, which were raised before completions were recorded. Never change them: contracts raised later
    /// need no entry. Those to kill monsters need none either, because they have as many counters as their target was.
    /// </summary>
    private static readonly Dictionary<int, int> UnrecordedTargets = new()
    {
        [7] = 2000,
        [9] = 3,
        [10] = 2,
        [11] = 2,
        [12] = 5,
        [13] = 2,
        [14] = 4,
        [15] = 12,
        [16] = 5,
        [22] = 2,
        [23] = 2,
        [24] = 25,
        [25] = 3,
    };

    public static void CatchUp(RequestContext context)
    {
        var contracts = context.Data.Contracts;
        var book = context.Player.Contracts;
        book.Daily.RemoveAll(open => contracts.Find(open.Id) is null);
        book.EventContracts.RemoveAll(open => contracts.Find(open.Id) is null);
        if (!book.RecordsCompletion)
            foreach (var open in book.Daily)
                open.IsDone |= WasDone(contracts.Find(open.Id)!.Goal, open);
        book.RecordsCompletion = true;

        foreach (var open in book.Daily.Concat(book.EventContracts))
            Adapt(contracts.Find(open.Id)?.Goal, open);
        foreach (var open in book.Trophies)
            Adapt(contracts.Trophies.FirstOrDefault(trophy => trophy.Id == open.Id)?.Goal, open);
        StampCard.CatchUp(context);

        void Adapt(Goal? goal, OpenContract open)
        {
            if (goal is null)
                return;
            if (Counting.IsDone(goal, open.Progress, context.Player.Progress.Level))
            {
                // Also if this update has lowered the goal, because a later one may raise it again.
                open.IsDone = true;
                return;
            }

            var missing = goal.GetContractProgressArraySize() - open.Progress.Length;
            if (open.IsDone)
                open.Progress = Counting.Complete(goal, context.Now);
            else if (missing > 0)
                open.Progress = [.. new int[missing], .. open.Progress];
        }
    }

    private static bool WasDone(Goal goal, OpenContract open) => goal.Kind == GoalKind.MonsterSlayingType
        ? open.Progress.Length > 0 && Counting.IsDone(goal with { Value1 = open.Progress.Length }, open.Progress, level: 0)
        : UnrecordedTargets.TryGetValue(open.Id, out var target) && open.Progress.Sum() >= target;
}
