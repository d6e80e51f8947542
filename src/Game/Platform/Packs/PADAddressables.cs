namespace MorvaneWorld.Platform;

/// <summary>Determines which packs are needed for some assets, and their download size.</summary>
public sealed class PADAddressables(PackDelivery delivery)
{
    /// <summary>
    /// The packs that contain any of the assets. If the service does not respond, its last list is used. Throws a
    /// <see cref="DeliveryException"/> if there is none.
    /// </summary>
    public async Task<IReadOnlyList<PackOffer>> GetPacksOf(IEnumerable<string> addresses, CancellationToken cancellation = default)
    {
        var wanted = addresses.ToHashSet(StringComparer.OrdinalIgnoreCase);
        return [.. (await GetOffers(cancellation)).Where(pack => wanted.Overlaps(pack.Addresses))];
    }

    /// <summary>Size in bytes of those packs that are not on the device.</summary>
    public async Task<long> GetDownloadSizeAsync(IEnumerable<string> addresses, CancellationToken cancellation = default) =>
        (await GetPacksOf(addresses, cancellation)).Where(pack => !delivery.IsOnDevice(pack.Name)).Sum(pack => pack.Size);

    private async Task<IReadOnlyList<PackOffer>> GetOffers(CancellationToken cancellation)
    {
        try
        {
            return await delivery.GetOffers(cancellation);
        }
        catch (DeliveryException)
        {
            if (await Task.Run(delivery.GetLastOffers, cancellation) is { Count: > 0 } last)
                return last;
            throw;
        }
    }
}
