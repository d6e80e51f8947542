namespace MorvaneWorld.Platform;

/// <summary>Creates links to assets of any type.</summary>
public sealed class UnifiedLinkFactory(IAddressablesManager addressablesManager)
{
    public UnifiedAddressableLink<T> Create<T>(object owner, string address)
        where T : class => new(addressablesManager, owner, address);
}

/// <summary>Creates links to sprites with their own address.</summary>
public sealed class SpriteLinkFactory(IAddressablesManager addressablesManager)
{
    public AddressablesSpriteLink Create(object owner, string address) => new(addressablesManager, owner, address);
}

/// <summary>Creates links to sprites in atlases, by name.</summary>
public sealed class AtlasedSpriteLinkFactory(IAddressablesManager addressablesManager)
{
    public AddressablesAtlasedSpriteLink Create(object owner, string spriteName) => new(addressablesManager, owner, spriteName);
}

/// <summary>Creates links that several requesters share.</summary>
public sealed class MultiLinkFactory
{
    public AddressablesMultiLink<T> Create<T>(AddressablesLink<T> link)
        where T : class => new(link);
}

/// <summary>Creates links to assets that will be needed again.</summary>
public sealed class CacheableAddressablesLinkFactory(UnifiedLinkFactory links)
{
    public CacheableAddressablesLink<T> Create<T>(object owner, string address)
        where T : class => new(links.Create<T>(owner, address));
}
