namespace MorvaneWorld.Data;

/// <summary>A displayed item without a catalogue record, such as the bag or a shop offer.</summary>
public sealed class FakeItem : Item
{
    /// <param name="iconName">Name of the icon without the prefix "icon_".</param>
    public FakeItem(ItemIcons? icons, string iconName)
        : base(icons) => OverrideIcon(iconName);
}
