namespace MorvaneWorld.Data;

/// <summary>Something that is no record but is shown like one, such as the bag or an offer of the shop.</summary>
public sealed class FakeItem : Item
{
    /// <param name="iconName">The picture's name behind "icon_".</param>
    public FakeItem(ItemIcons? icons, string iconName)
        : base(icons) => OverrideIcon(iconName);
}
