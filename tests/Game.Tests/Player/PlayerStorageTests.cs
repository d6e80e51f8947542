/*
 * Checks how PlayerStorage stacks items and how InventorySpace counts them. The constructor
 * subscribes before a test adds anything, so heard keeps the order of events over the whole test.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Tests.Game.Player;

public sealed class PlayerStorageTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly PlayerStorage<Lure> storage = new();
    private readonly List<string> heard = [];

    public PlayerStorageTests()
    {
        storage.ItemAdded += stack => heard.Add($"added {stack.Item.Id}");
        storage.Updated += () => heard.Add("updated");
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Equal_items_share_a_stack_and_empty_stacks_are_removed()
    {
        Assert.True(storage.Add(new Lure { Id = 1 }, 2));
        Assert.True(storage.Add(new Lure { Id = 1 }, 3));
        // Both lures are separate objects with the same id. Only the first creates a stack and
        // fires ItemAdded.
        Assert.Equal(["added 1", "updated", "updated"], heard);
        Assert.Equal(5, storage.ItemsCount());

        // Removing more than the five held empties the stack instead of failing.
        storage.Remove(1, 9);

        Assert.Empty(storage.GetAll());
        Assert.False(storage.TryGetQuantity(new Lure { Id = 1 }, out _));
        Assert.Equal("updated", heard[^1]);
    }

    [Fact]
    public void Invalid_additions_and_removals_are_ignored()
    {
        Assert.False(storage.Add(null, 5));
        Assert.False(storage.Add(new Lure(), 0));
        Assert.False(storage.TryAdd(new SensesPotion(), 1));
        storage.Remove(new Lure { Id = 4 }, 1);
        storage.Remove(4, 1);

        Assert.Empty(heard);
        // Five calls are ignored, but the log gets three entries.
        Assert.Equal(3, game.Log.Count);
    }

    [Fact]
    public void Every_single_item_occupies_space()
    {
        var space = new InventorySpace();
        space.Watch(storage);
        // Without a total set, even an empty storage has no space.
        Assert.False(space.HasSpace);

        space.SetTotalSpace(3);
        storage.Add(new Lure { Id = 1 }, 2);
        Assert.True(space.HasSpace);
        storage.Add(new Lure { Id = 2 }, 1);

        // Two stacks hold three items, and items are what count.
        Assert.Equal((3, false), (space.OccupiedSpace, space.HasSpace));
    }
}
