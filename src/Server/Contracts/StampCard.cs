/*
 * Keeps a card of the days on which the player won a fight, and pays a reward from a rotating list
 * once it is full. Stamp fills the card, Claim pays and empties it, and CatchUp adapts it to a
 * changed size. They share the stamps, the last stamp's day and the number of claimed cards in the
 * player's contract book.
 */
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Server.Contracts;

/// <summary>One stamp for the first won fight of each day. A full card gives a reward.</summary>
internal static class StampCard
{
    public static void AddTo(MethodTable methods)
    {
        methods.Query<GetWeeklyContractProgressRequest>((context, _) => Show(context));
        methods.Command<ClaimWeeklyContractRequest>((context, _) => Claim(context));
    }

    public static GetWeeklyContractProgressResponse Show(RequestContext context)
    {
        var book = context.Player.Contracts;
        return new() { Success = true, LastStampAcquiredDate = book.LastStamp, RewardId = RewardOf(context, book.Cards), Stamps = book.Stamps };
    }

    public static void Stamp(RequestContext context)
    {
        var book = context.Player.Contracts;
        // The day is kept apart from the list because Claim empties the list: a card claimed on
        // the day of its last stamp gets no further stamp that day.
        if (book.LastStamp == context.Today || book.Stamps.Count >= context.Data.StampsPerCard)
            return;
        book.Stamps.Add(context.Today);
        book.LastStamp = context.Today;
        book.IsCardFull = book.Stamps.Count >= context.Data.StampsPerCard;
    }

    /// <summary>A card that was full stays full if an update has raised the number of stamps.</summary>
    public static void CatchUp(RequestContext context)
    {
        var book = context.Player.Contracts;
        book.IsCardFull |= book.Stamps.Count >= context.Data.StampsPerCard;
        // A card that was full with 5 stamps gets 2 copies of the last day if 7 are needed now.
        while (book.IsCardFull && book.Stamps.Count < context.Data.StampsPerCard)
            book.Stamps.Add(book.LastStamp);
    }

    private static ClaimWeeklyContractResponse? Claim(RequestContext context)
    {
        var book = context.Player.Contracts;
        if (book.Stamps.Count < context.Data.StampsPerCard
            || context.Data.Static.WeeklyQuestRewards.Find(row => row.Id == RewardOf(context, book.Cards)) is not { } reward)
            return null;
        var kind = (ItemTypeIds)reward.ItemTypeId;
        // A sword or armor the player already owns is replaced by gold.
        if (kind is ItemTypeIds.Armors or ItemTypeIds.Swords && ItemGrants.Count(context.Player, kind, reward.ItemId) > 0)
            context.Player.Wallet.Add(CurrencyType.SoftCurrency, reward.Gold);
        else
            ItemGrants.Give(context, kind, reward.ItemId, reward.Amount);
        book.Stamps.Clear();
        book.IsCardFull = false;
        // Raised before the answer is built, which names the next card's reward.
        book.Cards++;
        return new(true, reward.Id, RewardOf(context, book.Cards));
    }

    private static int RewardOf(RequestContext context, int card)
    {
        var rewards = context.Data.Static.WeeklyQuestRewards.FindAll(reward => context.Player.Progress.Level < context.Data.Path.Cap
            || !context.Data.IsOnlyForExperience((ItemTypeIds)reward.ItemTypeId, reward.ItemId));
        // Starts over after the last reward: with 4 rewards, card number 5 gets the one at index
        // 1.
        return rewards.Count > 0 ? rewards[card % rewards.Count].Id : 0;
    }
}
