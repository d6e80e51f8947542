namespace MorvaneWorld.Platform;

/// <summary>Makes links to anything.</summary>
public sealed class UnifiedLinkFactory(IAddressablesManager addressablesManager)
{
    public UnifiedAddressableLink<T> Create<T>(object owner, string address)
        where T : class => new(addressablesManager, owner, address);
}

/// <summary>Makes links to pictures with an address of their own.</summary>
public sealed class SpriteLinkFactory(IAddressablesManager addressablesManager)
{
    public AddressablesSpriteLink Create(object owner, string address) => new(addressablesManager, owner, address);
}

/// <summary>Makes links to pictures of the atlases, by name.</summary>
public sealed class AtlasedSpriteLinkFactory(IAddressablesManager addressablesManager)
{
    public AddressablesAtlasedSpriteLink Create(object owner, string spriteName) => new(addressablesManager, owner, spriteName);
}

/// <summary>Lets several requesters share a link.</summary>
public sealed class MultiLinkFactory
{
    public AddressablesMultiLink<T> Create<T>(AddressablesLink<T> link)
        where T : class => new(link);
}

/// <summary>Makes links to what will be wanted again.</summary>
public sealed class CacheableAddressablesLinkFactory(UnifiedLinkFactory links)
{
    public CacheableAddressablesLink<T> Create<T>(object owner, string address)
        where T : class => new(links.Create<T>(owner, address));
}
