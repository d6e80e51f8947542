namespace MorvaneWorld.Platform;

/// <summary>Loads a sprite by address. If it does not exist, an empty sprite is delivered, so that callers do not wait forever.</summary>
public class AddressablesSpriteLink(IAddressablesManager addressablesManager, object owner, string address)
    : AddressablesLink<Sprite>(addressablesManager, owner, address)
{
    private static readonly Sprite Empty = new VectorSprite("", Vector2.One, static _ => { });

    protected override Sprite Fallback => Empty;
}

/// <summary>Loads a sprite from an atlas by name.</summary>
public sealed class AddressablesAtlasedSpriteLink : AddressablesSpriteLink
{
    public AddressablesAtlasedSpriteLink(IAddressablesManager addressablesManager, object owner, string spriteName)
        : base(addressablesManager, owner, spriteName) => Address = $"{AtlasesLookUpTable.GetAtlasAssetAddress(Address)}[{Address}]";
}
