using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Server.Inventory;

/// <summary>The player's equipment and active modifiers.</summary>
internal sealed class Gear
{
    public SortedSet<int> Swords { get; set; } = [];
    public SortedSet<int> Armors { get; set; } = [];
    public int Sword { get; set; }
    public int Armor { get; set; }

    /// <summary>Also those that have ended, until others replace them. Most rules need <see cref="Running"/>.</summary>
    public List<Modifier> Modifiers { get; set; } = [];

    /// <summary>Until when the player was connected while a modifier or summoned monsters ran. See <see cref="StoredTimes"/>.</summary>
    public int LastSeen { get; set; }

    /// <summary>Starts a modifier. It replaces one of the same kind; only one oil can be active at a time.</summary>
    public void Begin(Modifier modifier)
    {
        Modifiers.RemoveAll(other => other.Id == modifier.Id || modifier.ItemType == ItemTypeIds.Oils && other.ItemType == ItemTypeIds.Oils);
        Modifiers.Add(modifier);
    }

    public IEnumerable<Modifier> Running(int now) => Modifiers.Where(modifier => modifier.End == 0 || modifier.End >= now);
}

internal sealed class Modifier(int id, int start, int end, ItemTypeIds itemType, int itemId) : ITimedEffect
{
    public int Id => id;
    public int Start { get; set; } = start;
    public int End { get; set; } = end;
    public ItemTypeIds ItemType => itemType;
    public int ItemId => itemId;
    public int MovedBack { get; set; }
}
