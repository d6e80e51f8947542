/*
 * Passes one deed of the player to everything that counts it: daily contracts, event contracts,
 * the stamp card if a fight was won, and finally trophies. Whether a contract is done is worked
 * out afresh from its goal, its progress and the player's level, and Counting.Count changes the
 * progress in place. Completed daily contracts and trophies are reported through the turn's news.
 */
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Contracts;

/// <summary>Tells everything that counts what the player has just done.</summary>
internal static class Deeds
{
    public static void Count(Turn turn, Deed deed)
    {
        // Nothing counts before the tutorial is over, in the game neither.
        if (!turn.Player.Journal.IsTutorialFinished)
            return;
        var book = turn.Player.Contracts;
        var level = turn.Player.Progress.Level;
        foreach (var open in book.Daily)
            if (Advance(turn.Data.Contracts.Find(open.Id), open))
                turn.News.Add(new DailyContractCompletedResponse { Contract = open.Id });
        foreach (var open in book.EventContracts)
            Advance(turn.Data.Contracts.Find(open.Id), open);
        if (deed is FightFinished { Won: true })
            StampCard.Stamp(turn);
        CountTrophies();

        bool Advance(Contract? contract, OpenContract open)
        {
            // Without this check a finished daily contract would return true for every later deed
            // and be announced each time.
            if (contract is null || Counting.IsDone(contract.Goal, open.Progress, level))
                return false;
            Counting.Count(contract.Goal, contract.Linked, open.Progress, deed, turn.Now);
            return Counting.IsDone(contract.Goal, open.Progress, level);
        }

        void CountTrophies()
        {
            foreach (var trophy in turn.Data.Contracts.Trophies)
            {
                // The date set by Award is what ends a trophy: without it, a new entry would be
                // opened in the book with the next deed.
                if (turn.Player.Bestiary.Trophies.ContainsKey(trophy.Id))
                    continue;
                var open = book.Trophies.Find(other => other.Id == trophy.Id);
                // Progress needs one number for each slot of the goal, all starting at zero.
                if (open is null)
                    book.Trophies.Add(open = new OpenContract { Id = trophy.Id, Progress = new int[trophy.Goal.Slots] });
                // A level is reached before its deed is counted, so ask whether the goal is done, not whether it became so.
                Advance(trophy, open);
                if (Counting.IsDone(trophy.Goal, open.Progress, level))
                    Award(trophy.Id, open);
            }
        }

        void Award(int trophy, OpenContract open)
        {
            // Safe for the loop that calls this, because it enumerates the catalogue and not the
            // book.
            book.Trophies.Remove(open);
            turn.Player.Bestiary.Trophies[trophy] = turn.Now;
            turn.News.Add(new AchievementReceivedResponse { Achievement = trophy });
            foreach (var reward in turn.Data.Static.AchievementRewards.Where(row => row.AchievementId == trophy))
                Gifts.Give(turn, (ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount);
        }
    }
}
