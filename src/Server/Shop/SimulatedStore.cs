using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace MorvaneWorld.Server.Shop;

/// <summary>
/// Simulates payments with real money. No money is charged, but each receipt is signed for one player and one product, and the server
/// accepts no others.
/// </summary>
internal sealed class SimulatedStore(byte[] key)
{
    private const int Purchased = 0, Pending = 4;

    public string Sell(long player, string product, bool isPending)
    {
        var order = new Order(Guid.NewGuid().ToString("N"), product, isPending ? Pending : Purchased);
        var json = JsonSerializer.Serialize(order, JsonSerializerOptions.Web);
        var payload = JsonSerializer.Serialize(new SignedOrder(json, Sign(player, json)), JsonSerializerOptions.Web);
        return JsonSerializer.Serialize(new Envelope("Fake", order.OrderId, payload));
    }

    /// <summary>Verifies a receipt. Returns null unless this server signed it for this player.</summary>
    public Order? Check(byte[] receipt, long player)
    {
        try
        {
            if (JsonSerializer.Deserialize<Envelope>(receipt) is not { Payload: { } payload }
                || JsonSerializer.Deserialize<SignedOrder>(payload, JsonSerializerOptions.Web)
                    is not { Json: { } json, Signature: { } signature })
                return null;

            var isOurs = CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(signature), Encoding.UTF8.GetBytes(Sign(player, json)));
            return isOurs ? JsonSerializer.Deserialize<Order>(json, JsonSerializerOptions.Web) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private string Sign(long player, string json) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes($"{player}\n{json}")));

    public sealed record Order(string OrderId, string ProductId, int PurchaseState)
    {
        internal bool IsPaid => PurchaseState == Purchased;
    }

    private sealed record SignedOrder(string? Json, string? Signature);

    private sealed record Envelope(string? Store, string? TransactionID, string? Payload);
}
