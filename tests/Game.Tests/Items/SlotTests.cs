/*
 * Covers item slots with their count badges, the search for combat slots and the seeker that
 * reports newly gained items. Slots are built by Shown, which runs a template on a test page, and
 * are then given stacks whose changes they must follow. The seeker tests need no page: they add to
 * and remove from a player storage and count the reports.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Items;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Game.Items;

public sealed class SlotTests : IDisposable
{
    private readonly UiPage page = new();
    private readonly Container scope = new();

    public SlotTests() => scope.BindInstance(Stub.Of<ITutorialState>());

    public void Dispose() => page.Dispose();

    /// <summary>
    /// Hands out the same badge twice: as the result, to become a child of the slot, and as the out
    /// value, for the slot's own field.
    /// </summary>
    private CountBadge Badge(out CountBadge badge)
    {
        var plate = Element<Image>("Plate", Label("", new TextStyle()).Out(out var text));
        plate.With(badge = new CountBadge { Root = plate.Rect, Text = text });
        return badge;
    }

    /// <summary>
    /// The slot is null until Copy runs the template, since make is called inside it. The badge is
    /// created first, as an argument of Element, and is therefore ready when make needs it.
    /// </summary>
    private T Shown<T>(Func<CountBadge, T> make)
        where T : Component
    {
        T slot = null!;
        Template template = () => Element<Image>("Slot", Badge(out var badge)).With(slot = make(badge)).Object;
        template.Copy(page.Canvas.Transform, scope);
        return slot;
    }

    private static Ingredient Herb(int id) => new() { Id = id, Name = $"Herb {id}" };

    [Fact]
    public void Slot_shows_its_stack_until_it_is_empty()
    {
        var slot = Shown(badge => new ItemSlot { Icon = Image(null), Badge = badge });
        var told = new List<string>();
        var stack = new Countable(5);
        var other = new Countable(1500);

        slot.Assign(stack, () => told.Add("removed"), left => told.Add($"{left} left"));
        Assert.Equal("5", slot.Badge!.Text.Text);
        stack.Remove(4);
        // One item is left, and the badge is hidden for a single item.
        Assert.False(slot.Badge.Root.Object.ActiveSelf);
        stack.Remove(1);
        // The callback for the remaining count runs first, also for zero, and the one for removal
        // follows.
        Assert.Equal(["1 left", "0 left", "removed"], told);

        slot.Assign(other, null, null);
        Assert.Equal("999+", slot.Badge.Text.Text);
        slot.Object.DestroyNow();
        // There is no assertion after this: the test passes if a stack can still change after its
        // slot was destroyed without causing an exception.
        other.Remove(1);
    }

    [Fact]
    public void Badge_fits_a_number_that_was_set_before_it_was_visible()
    {
        var slot = Shown(badge => new ItemSlot { Icon = Image(null), Badge = badge });
        slot.Assign(new Countable(118), null, null);
        // Reference width, taken while the slot is active. Going through a shorter number and back
        // while inactive would keep the narrow width if the badge did not adjust when it is shown
        // again.
        var width = slot.Badge!.Root.Width;
        slot.Assign(new Countable(2), null, null);
        slot.Object.ActiveSelf = false;
        slot.Assign(new Countable(118), null, null);
        slot.Object.ActiveSelf = true;
        Assert.Equal(width, slot.Badge.Root.Width);
    }

    /// <summary>
    /// The recipe view shows owned/needed with 5 needed, even for 0 owned, and 5 of 5 already
    /// counts as enough. The cap applies to the owned part alone: 1000 becomes 999+/5. Outside the
    /// recipe view the default colour is used, and 0 hides the badge.
    /// </summary>
    [Theory]
    [InlineData(3, true, "3/5", true, "blood")]
    [InlineData(0, true, "0/5", true, "blood")]
    [InlineData(5, true, "5/5", true, "moss")]
    [InlineData(1000, true, "999+/5", true, "moss")]
    [InlineData(0, false, "", false, "bone")]
    [InlineData(7, false, "7", true, "bone")]
    public void Ingredient_shows_whether_the_player_has_enough(int owned, bool recipeView, string text, bool isShown, string color)
    {
        // Attribute arguments must be constants, so the rows name a colour and this table turns
        // the name into the value.
        var colors = new Dictionary<string, Color> { ["moss"] = new(0, 1, 0, 1), ["blood"] = new(1, 0, 0, 1), ["bone"] = new(1, 1, 1, 1) };
        var slot = Shown(badge => new SmallItemSlot
        {
            Icon = Image(null),
            Badge = badge,
            EnoughColor = colors["moss"],
            NotEnoughColor = colors["blood"],
            DefaultColor = colors["bone"],
        });
        // The needed amount and the view have to be known before the stack is assigned, because
        // text and colour depend on both.
        slot.OnSpawned(new SmallItemSlotData(Herb(1), 5, recipeView), null!);
        slot.Assign(new Countable(owned), null, null);
        Assert.Equal((text, isShown, colors[color]), (slot.Badge!.Text.Text, slot.Badge.Root.Object.ActiveSelf, slot.Badge.Text.Color));
    }

    [Fact]
    public void Slot_search_returns_the_first_suitable_slot()
    {
        CombatSlot Slot(Item? item, bool force = false, bool isLocked = false)
        {
            var slot = Shown(_ => new CombatSlot { Icon = Image(null), TypeIcon = Image(null), SlotType = CombatSlotType.Bomb });
            slot.AssignType(null, null, isLocked);
            if (item is not null)
                slot.AssignItem(item, force);
            return slot;
        }

        var hidden = Slot(Herb(7));
        hidden.Object.ActiveSelf = false;
        CombatSlot[] slots = [hidden, Slot(Herb(7), force: true), Slot(Herb(7), isLocked: true), Slot(Herb(7)), Slot(null, isLocked: true)];
        // The search for item 7 passes over the inactive, the forced and the locked slot and takes
        // index 3. For an empty slot nothing is left, as the last one is locked.
        Assert.Same(slots[3], SlotSearch.FindExistingCombatSlot(7, slots));
        Assert.Null(SlotSearch.FindEmptyCombatSlot(slots));

        // Assigning null keeps the item, but allows replacing it.
        slots[1].AssignItem(null, force: false);
        Assert.Same(slots[1], SlotSearch.FindExistingCombatSlot(7, slots));
    }

    [Fact]
    public void Seeker_reports_only_new_items()
    {
        var storage = new PlayerStorage<Ingredient>();
        var told = new List<int>();
        var seeker = new CountableItemSeeker<Ingredient>(storage, stack => told.Add(stack.Item.Id));
        // Item 5 is bound twice, once for good and once for a single report, but a new stack of it
        // is still reported once.
        seeker.AddBinding(5, isPersistent: true);
        seeker.AddBinding(5, isPersistent: false);
        seeker.AddBinding(6, isPersistent: false);

        foreach (var id in (int[])[5, 5, 6, 7])
            storage.Add(Herb(id), 2);
        // The second addition of 5 enlarges a stack that already exists and is no news; 7 was
        // never bound.
        Assert.Equal([5, 6], told);

        foreach (var id in (int[])[5, 6])
        {
            // Nine is more than the 4 and 2 owned, so the stacks vanish and the next addition is
            // new again. The persistent binding reports 5 once more, while the binding of 6 is
            // used up.
            storage.Remove(id, 9);
            storage.Add(Herb(id), 1);
        }

        Assert.Equal([5, 6, 5], told);

        seeker.Clear();
        seeker.AddBinding(8, isPersistent: true);
        storage.Add(Herb(8), 1);
        // After Clear even a new persistent binding stays silent, so the count remains at 3.
        Assert.Equal(3, told.Count);
    }

    [Fact]
    public void Seeker_can_be_used_again_after_all_reports()
    {
        var storage = new PlayerStorage<Ingredient>();
        var told = 0;
        var seeker = new CountableItemSeeker<Ingredient>(storage, _ => told++);
        // Each id is new twice but bound for one report, which gives 2 in all. The second round
        // checks that the seeker still works after its sole binding was used up.
        foreach (var id in (int[])[1, 2])
        {
            seeker.AddBinding(id, isPersistent: false);
            storage.Add(Herb(id), 1);
            storage.Remove(id, 1);
            storage.Add(Herb(id), 1);
        }

        Assert.Equal(2, told);
    }
}
