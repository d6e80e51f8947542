namespace MorvaneWorld.Platform;

/// <summary>A pack as the delivery service offers it.</summary>
/// <param name="Size">In bytes.</param>
/// <param name="Hash">SHA-256, in hexadecimal digits. A pack without one is never taken.</param>
public sealed record PackOffer(string Name, long Size, string? Hash)
{
    /// <summary>Of the assets in it.</summary>
    public IReadOnlyList<string> Addresses { get; init; } = [];
}
