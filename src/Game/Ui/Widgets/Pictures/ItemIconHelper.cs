/*
 * Shows one item icon at a time by switching between three image slots, and turns an optional
 * background on or off with it. The public setters and Hide all end in Show, which sets the state
 * of every slot on each call, so no earlier icon has to be cleared first.
 */
namespace MorvaneWorld.Ui;

/// <summary>Shows the icon of an item. Swords and armours have a larger icon and another background.</summary>
public sealed class ItemIconHelper : Component
{
    public required Image ItemIconImage { get; init; }

    public required Image SwordIconImage { get; init; }

    public required Image ArmorIconImage { get; init; }

    public SceneObject? GradientsParent { get; init; }

    public void SetItemIcon(Sprite? icon, ItemTypeIds itemTypeId)
    {
        if (itemTypeId == ItemTypeIds.Swords)
            SetSwordIcon(icon);
        else if (itemTypeId == ItemTypeIds.Armors)
            SetArmorIcon(icon);
        else
            SetDefaultIcon(icon);
    }

    public void SetDefaultIcon(Sprite? icon) => Show(ItemIconImage, icon, hasGround: false);

    public void SetSwordIcon(Sprite? icon) => Show(SwordIconImage, icon, hasGround: true);

    public void SetArmorIcon(Sprite? icon) => Show(ArmorIconImage, icon, hasGround: true);

    public void Hide() => Show(null, null, hasGround: false);

    private void Show(Image? shown, Sprite? icon, bool hasGround)
    {
        // A null icon matches no slot here, so all three go dark. With Hide, shown is null as well
        // and the slots keep their last sprite while inactive.
        foreach (var image in new[] { ItemIconImage, SwordIconImage, ArmorIconImage })
            image.Object.ActiveSelf = image == shown && icon is not null;
        if (shown is not null)
        {
            shown.Sprite = icon;
            shown.KeepsAspect = true;
        }

        if (GradientsParent is { } ground)
            ground.ActiveSelf = hasGround;
    }
}
