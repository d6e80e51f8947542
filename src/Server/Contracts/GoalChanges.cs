using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Server.Contracts;

/// <summary>
/// Adapts the contracts of a player who returns after an update. A contract that was completed stays complete if its goal was raised, and one
/// that no longer exists is removed, because it would occupy a place forever.
/// </summary>
internal static class GoalChanges
{
    public static void CatchUp(RequestContext context)
    {
        var contracts = context.Data.Contracts;
        var book = context.Player.Contracts;
        book.Daily.RemoveAll(open => contracts.Find(open.Id) is null);
        book.EventContracts.RemoveAll(open => contracts.Find(open.Id) is null);
        foreach (var open in book.Daily.Concat(book.EventContracts))
            Adapt(contracts.Find(open.Id)?.Goal, open);
        foreach (var open in book.Trophies)
            Adapt(contracts.Trophies.FirstOrDefault(trophy => trophy.Id == open.Id)?.Goal, open);

        void Adapt(Goal? goal, OpenContract open)
        {
            if (goal is null || Counting.IsDone(goal, open.Progress, context.Player.Progress.Level))
                return;
            var missing = goal.GetContractProgressArraySize() - open.Progress.Length;
            if (open.IsDone || (missing > 0 && WereEnoughKills(goal, open.Progress)))
                open.Progress = Counting.Complete(goal, context.Now);
            else if (missing > 0)
                open.Progress = [.. new int[missing], .. open.Progress];
        }
    }

    /// <summary>There are as many counters as the goal was. Players saved by older versions have no other record of a completion.</summary>
    private static bool WereEnoughKills(Goal goal, int[] kills) => goal.Kind == GoalKind.MonsterSlayingType && kills.Length > 0
        && Counting.IsDone(goal with { Value1 = kills.Length }, kills, level: 0);
}
