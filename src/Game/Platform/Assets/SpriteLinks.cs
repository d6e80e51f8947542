namespace MorvaneWorld.Platform;

/// <summary>A picture by its own address. A missing one is delivered as an empty picture, so that nobody waits for it.</summary>
public class AddressablesSpriteLink(IAddressablesManager addressablesManager, object owner, string address)
    : AddressablesLink<Sprite>(addressablesManager, owner, address)
{
    private static readonly Sprite Empty = new VectorSprite("", Vector2.One, static _ => { });

    protected override Sprite Fallback => Empty;
}

/// <summary>A picture of an atlas, by its name alone.</summary>
public sealed class AddressablesAtlasedSpriteLink : AddressablesSpriteLink
{
    public AddressablesAtlasedSpriteLink(IAddressablesManager addressablesManager, object owner, string spriteName)
        : base(addressablesManager, owner, spriteName) => Address = $"{AtlasesLookUpTable.Find(Address)}[{Address}]";
}
