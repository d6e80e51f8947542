using System.Text.Json;

namespace MorvaneWorld.Shop;

/// <summary>What the client reads of a receipt. Only the server can tell whether it is genuine.</summary>
/// <param name="Payload">The purchase data that <paramref name="Signature"/> signs, or the whole payload if it has no signature.</param>
public sealed record StoreReceipt(string TransactionID, string Payload, string Signature, bool IsPending)
{
    private const int PendingState = 4;

    /// <summary>Null for a text that is not a receipt.</summary>
    public static StoreReceipt? Read(string receipt)
    {
        try
        {
            if (JsonSerializer.Deserialize<Envelope>(receipt) is not { TransactionID: { } id, Payload: { } payload })
                return null;
            if (!payload.StartsWith('{'))
                return new(id, payload, "", IsPending: false);
            if (JsonSerializer.Deserialize<PayloadAndroid>(payload, JsonSerializerOptions.Web) is not { Json: { } json } signed)
                return null;
            var state = JsonSerializer.Deserialize<PurchaseData>(json, JsonSerializerOptions.Web)?.PurchaseState;
            return new(id, json, signed.Signature ?? "", state == PendingState);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public override string ToString() => TransactionID;

    private sealed record Envelope(string? TransactionID, string? Payload);

    private sealed record PayloadAndroid(string? Json, string? Signature);

    private sealed record PurchaseData(int PurchaseState);
}
