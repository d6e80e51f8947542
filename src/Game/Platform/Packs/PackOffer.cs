namespace MorvaneWorld.Platform;

/// <summary>A pack as the delivery service offers it.</summary>
/// <param name="Size">In bytes.</param>
/// <param name="Hash">SHA-256 in hexadecimal. A pack without a hash is rejected.</param>
public sealed record PackOffer(string Name, long Size, string? Hash)
{
    /// <summary>The addresses of the assets in the pack.</summary>
    public IReadOnlyList<string> Addresses { get; init; } = [];
}
