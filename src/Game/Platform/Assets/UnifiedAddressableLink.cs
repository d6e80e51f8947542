namespace MorvaneWorld.Platform;

/// <summary>The usual link: the asset, or silence.</summary>
public sealed class UnifiedAddressableLink<T>(IAddressablesManager addressablesManager, object owner, string address)
    : AddressablesLink<T>(addressablesManager, owner, address)
    where T : class;
