namespace MorvaneWorld.Alchemy;

/// <summary>An entry of an item list: an item and the player's stack of it.</summary>
public sealed class CountableItemProxy(Item item, ICountable countable)
{
    public Item Item { get; } = item;

    public ICountable Countable { get; } = countable;

    public bool IsUnread { get; set; }
}

public sealed class CountableItemScroll : ExtendedScrollRect<CountableItemProxy>;
