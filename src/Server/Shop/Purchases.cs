namespace MorvaneWorld.Server.Shop;

internal sealed class Purchases
{
    /// <summary>One-time offers that this player has bought.</summary>
    public SortedSet<int> OneTime { get; set; } = [];

    /// <summary>The result of each purchase, by offer and the time at which the client started it.</summary>
    public List<Purchase> Done { get; set; } = [];

    /// <summary>Store receipts that have been redeemed.</summary>
    public List<string> Receipts { get; set; } = [];

    public Purchase? Find(int bundle, long timestamp) => Done.Find(purchase => purchase.Bundle == bundle && purchase.Timestamp == timestamp);
}

internal sealed record Purchase(int Bundle, long Timestamp, bool Succeeded);
