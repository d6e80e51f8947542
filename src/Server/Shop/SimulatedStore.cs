using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace MorvaneWorld.Server.Shop;

/// <summary>
/// Stands in for a store that takes real money: it takes none, but its receipts are signed all the same, each for one
/// player and one product, and the server pays out no other.
/// </summary>
internal sealed class SimulatedStore(byte[] key)
{
    private sealed record Slip(string Store, string TransactionID, string Payload);

    public string Sell(long player, string product)
    {
        var transaction = Guid.NewGuid().ToString("N");
        return JsonSerializer.Serialize(new Slip("Fake", transaction, $"{product}:{Sign(player, transaction, product)}"));
    }

    /// <summary>What a receipt is for; nothing for one that was not signed here for this player.</summary>
    public (string Transaction, string Product)? Check(byte[] receipt, long player)
    {
        try
        {
            if (JsonSerializer.Deserialize<Slip>(receipt) is not { TransactionID: { } transaction, Payload: { } payload })
                return null;
            var colon = payload.LastIndexOf(':');
            if (colon < 0)
                return null;
            var product = payload[..colon];
            var isOurs = CryptographicOperations.FixedTimeEquals(
                Encoding.UTF8.GetBytes(payload[(colon + 1)..]), Encoding.UTF8.GetBytes(Sign(player, transaction, product)));
            return isOurs ? (transaction, product) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private string Sign(long player, string transaction, string product) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes($"{player}\n{transaction}\n{product}")));
}
