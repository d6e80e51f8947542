namespace MorvaneWorld.Platform;

/// <summary>Tells what it would take to have some assets at hand, before anybody asks for them.</summary>
public sealed class PackAddressables(PackDelivery delivery)
{
    /// <summary>The packs that hold any of them. Fails with a <see cref="DeliveryException"/>.</summary>
    public async Task<IReadOnlyList<PackOffer>> GetPacksOf(IEnumerable<string> addresses, CancellationToken cancellation = default)
    {
        var wanted = addresses.ToHashSet(StringComparer.OrdinalIgnoreCase);
        return [.. (await delivery.GetOffers(cancellation)).Where(pack => wanted.Overlaps(pack.Addresses))];
    }

    /// <summary>Bytes of those among these packs that are not on the device.</summary>
    public async Task<long> GetDownloadSizeAsync(IEnumerable<string> addresses, CancellationToken cancellation = default) =>
        (await GetPacksOf(addresses, cancellation)).Where(pack => !delivery.IsOnDevice(pack.Name)).Sum(pack => pack.Size);
}
