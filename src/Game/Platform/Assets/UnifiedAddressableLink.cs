namespace MorvaneWorld.Platform;

/// <summary>The default link. If the load fails, its callback is not called.</summary>
public sealed class UnifiedAddressableLink<T>(IAddressablesManager addressablesManager, object owner, string address)
    : AddressablesLink<T>(addressablesManager, owner, address)
    where T : class;
