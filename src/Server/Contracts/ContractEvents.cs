/*
 * Advances a player's open contracts by one action and rewards the trophies it completes. Count
 * goes through the daily contracts, then those of the event, stamps the card for a won fight, and
 * turns to trophies last; its local functions share the book and the level read at the start.
 * Daily and event contracts only gain progress here and stay in the book, whereas a trophy pays
 * its rewards at once.
 */
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Server.Contracts;

/// <summary>Counts a player's action towards all contracts, events and trophies.</summary>
internal static class ContractEvents
{
    public static void Count(RequestContext context, ContractEvent contractEvent)
    {
        // Nothing counts before the tutorial is finished; the client applies the same rule.
        if (!context.Player.Journal.IsTutorialFinished)
            return;
        var book = context.Player.Contracts;
        // Read once, so that one action is judged by the same level throughout.
        var level = context.Player.Progress.Level;
        foreach (var open in book.Daily)
            if (Advance(context.Data.Contracts.Find(open.Id), open))
                context.Notifications.Add(new DailyContractCompletedResponse { Contract = open.Id });
        foreach (var open in book.EventContracts)
            Advance(context.Data.Contracts.Find(open.Id), open);
        if (contractEvent is FightFinished { Won: true })
            StampCard.Stamp(context);
        CountTrophies();

        bool Advance(Contract? contract, OpenContract open)
        {
            // A contract that was complete before returns false, so the daily notification goes
            // out only for the action that completes it.
            if (contract is null || open.IsComplete(contract.Goal, level))
                return false;
            Counting.Count(contract.Goal, contract.Linked, open.Progress, contractEvent, context.Now);
            // GoalChanges reads this flag to keep a contract complete when its goal has been
            // raised.
            open.IsDone = Counting.IsDone(contract.Goal, open.Progress, level);
            return open.IsDone;
        }

        void CountTrophies()
        {
            foreach (var trophy in context.Data.Contracts.Trophies)
            {
                if (context.Player.Bestiary.Trophies.ContainsKey(trophy.Id))
                    continue;
                var open = book.Trophies.Find(other => other.Id == trophy.Id);
                if (open is null)
                {
                    // Begun on first need, so a trophy that is new in the catalogue starts with
                    // the player's next action.
                    open = OpenContract.Begin(trophy);
                    book.Trophies.Add(open);
                }

                // The level has been raised before its action is counted, so check whether the goal is complete, not whether it has just
                // become complete.
                Advance(trophy, open);
                if (Counting.IsDone(trophy.Goal, open.Progress, level))
                    Award(trophy.Id, open);
            }
        }

        void Award(int trophy, OpenContract open)
        {
            // The loop in CountTrophies runs over the catalogue, so removing from the book's list
            // does not disturb it.
            book.Trophies.Remove(open);
            context.Player.Bestiary.Trophies[trophy] = context.Now;
            context.Notifications.Add(new AchievementReceivedResponse { Achievement = trophy });
            foreach (var reward in context.Data.Static.AchievementRewards.Where(row => row.AchievementId == trophy))
                ItemGrants.Give(context, (ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount);
        }
    }
}
