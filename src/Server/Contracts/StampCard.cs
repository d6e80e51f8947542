using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Contracts;

/// <summary>A stamp for the first won fight of a day; a full card pays a reward.</summary>
internal static class StampCard
{
    public static void AddTo(MethodTable methods)
    {
        methods.Tell<GetWeeklyContractProgressRequest>((turn, _) => Show(turn));
        methods.Do<ClaimWeeklyContractRequest>((turn, _) => Claim(turn));
    }

    public static GetWeeklyContractProgressResponse Show(Turn turn)
    {
        var book = turn.Player.Contracts;
        return new() { Success = true, LastStampAcquiredDate = book.LastStamp, RewardId = RewardOf(turn, book.Cards), Stamps = book.Stamps };
    }

    public static void Stamp(Turn turn)
    {
        var book = turn.Player.Contracts;
        if (book.LastStamp == turn.Today || book.Stamps.Count >= Size(turn))
            return;
        book.Stamps.Add(turn.Today);
        book.LastStamp = turn.Today;
    }

    private static ClaimWeeklyContractResponse? Claim(Turn turn)
    {
        var book = turn.Player.Contracts;
        if (book.Stamps.Count < Size(turn)
            || turn.Data.Static.WeeklyQuestRewards.Find(row => row.Id == RewardOf(turn, book.Cards)) is not { } reward)
            return null;
        var kind = (ItemTypeIds)reward.ItemTypeId;
        if (kind is ItemTypeIds.Armors or ItemTypeIds.Swords && Gifts.Count(turn.Player, kind, reward.ItemId) > 0)
            turn.Player.Wallet.Add(CurrencyType.SoftCurrency, reward.Gold);
        else
            Gifts.Give(turn, kind, reward.ItemId, reward.Amount);
        book.Stamps.Clear();
        book.Cards++;
        return new(true, reward.Id, RewardOf(turn, book.Cards));
    }

    private static int Size(Turn turn) => turn.Data.Config("weeklyStampsMaxCount", 5);

    private static int RewardOf(Turn turn, int card) =>
        turn.Data.Static.WeeklyQuestRewards is { Count: > 0 } rewards ? rewards[card % rewards.Count].Id : 0;
}
