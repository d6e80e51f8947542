using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Server.Contracts;

/// <summary>
/// Adapts the contracts of a player who returns after an update. What was completed stays complete if its goal was raised, and a contract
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
        foreach (var open in book.Contracts)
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
}
