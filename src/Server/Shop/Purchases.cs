namespace MorvaneWorld.Server.Shop;

internal sealed class Purchases
{
    /// <summary>Offers that can be had once, and that this player has.</summary>
    public SortedSet<int> OneTime { get; set; } = [];

    /// <summary>What became of each purchase, by offer and the moment at which the game began it.</summary>
    public List<Purchase> Done { get; set; } = [];

    /// <summary>Receipts of the store that were paid out.</summary>
    public HashSet<string> Receipts { get; set; } = [];

    public Purchase? Find(int bundle, long timestamp) => Done.Find(purchase => purchase.Bundle == bundle && purchase.Timestamp == timestamp);
}

internal sealed record Purchase(int Bundle, long Timestamp, bool Succeeded);
