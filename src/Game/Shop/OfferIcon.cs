/*
 * Shows the sprite of an offer or an item and remembers the item whose sprite it has to unload.
 * Both Load methods unload the previous item first and then capture the current value of loads,
 * which Show compares before it touches the image.
 */
namespace MorvaneWorld.Shop;

/// <summary>The icon of an offer or an item. Releases what it has loaded, and ignores outdated loads.</summary>
public sealed class OfferIcon : Component
{
    [Inject] private IShopItemDataSource dataSource = null!;
    private Item? item;
    private int loads;

    public required Image Image { get; init; }

    public void Load(Purchasable offer)
    {
        Unload();
        var load = loads;
        item = dataSource.LoadItemSprite(this, offer, sprite => Show(load, sprite));
    }

    public void Load(Item shown)
    {
        Unload();
        var load = loads;
        item = shown;
        shown.LoadSprite(this, () => Show(load, shown.Image));
    }

    public void Unload()
    {
        Release();
        Image.Enabled = false;
    }

    protected override void OnDestroyed() => Release();

    private void Release()
    {
        // Raising the number makes callbacks of earlier loads fail the check in Show, also after
        // the component is destroyed.
        loads++;
        item?.UnloadSprite(this);
        item = null;
    }

    private void Show(int load, Sprite? sprite)
    {
        if (load == loads)
        {
            Image.Sprite = sprite;
            Image.Enabled = sprite is not null;
        }
    }
}
