namespace MorvaneWorld.Data;

/// <summary>Provides the icons of catalogue records.</summary>
public sealed class ItemIcons(AtlasedSpriteLinkFactory atlasedSpriteLinkFactory, MultiLinkFactory multiLinkFactory)
{
    /// <summary>Creates a shared icon without loading it.</summary>
    public SharedIcon Share(object record, string spriteName) =>
        new(multiLinkFactory.Create(atlasedSpriteLinkFactory.Create(record, spriteName)));
}

/// <summary>An icon that stays loaded while it has at least one user.</summary>
public sealed class SharedIcon(AddressablesMultiLink<Sprite> link)
{
    public string Address => link.Address;

    public void Load(object owner, Action<Sprite> onLoaded) => link.LoadAsset(owner, onLoaded);

    public void Release(object owner) => link.ReleaseAsset(owner);

    public void ReleaseAll() => link.ReleaseAllLinks();
}
