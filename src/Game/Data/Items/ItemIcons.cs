using MorvaneWorld.Platform;

namespace MorvaneWorld.Data;

/// <summary>Gives the records of the catalogue their pictures.</summary>
public sealed class ItemIcons(AtlasedSpriteLinkFactory atlasedSpriteLinkFactory, MultiLinkFactory multiLinkFactory)
{
    /// <summary>A picture that several owners may show. Nothing is loaded yet.</summary>
    public SharedIcon Share(object record, string spriteName) =>
        new(multiLinkFactory.Create(atlasedSpriteLinkFactory.Create(record, spriteName)));
}

/// <summary>One picture of a record, held as long as anybody shows it.</summary>
public sealed class SharedIcon(AddressablesMultiLink<Sprite> link)
{
    public string Address => link.Address;

    public void Load(object owner, Action<Sprite> onLoaded) => link.LoadAsset(owner, onLoaded);

    public void Release(object owner) => link.ReleaseAsset(owner);

    public void ReleaseAll() => link.ReleaseAllLinks();
}
