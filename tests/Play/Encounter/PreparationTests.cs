/*
 * Plays the window that prepares a fight: what it selects by itself, how the player changes the
 * choice, and how its panel and list fit different screens. Tests set up the inventory and then
 * call Prepare, which turns monster slugs into a CombatPreparationStartedSignal, shows the window
 * and returns its controller. They act through the slots and the ItemsList and read the result
 * from slots, signals or rectangles. The controller is reused when the window opens again, so
 * variables from an earlier opening stay valid.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Encounter;
using MorvaneWorld.Hud;
using MorvaneWorld.Items;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Shop;
using ItemState = MorvaneWorld.Encounter.RecommendedConsumableSlot.ItemState;

namespace MorvaneWorld.Tests.Play.Encounter;

public sealed class PreparationTests : EncounterGame
{
    /// <summary>
    /// Ids of catalogue records: two bombs, a sword, a potion and three oils. The expected
    /// selections depend on the properties of these records.
    /// </summary>
    private const int TarPot = 1001;
    private const int TinkersGoodbye = 1003;
    private const int SilverSword = 2;
    private const int SecondWind = 2001;
    private const int UndertakersGrease = 3001;
    private const int SaltedRegret = 3004;
    private const int LeashOil = 3006;

    [Fact]
    public void Modifier_icons_move_from_the_map_to_the_window_and_back()
    {
        Game.Signals.Fire(new PlayerModifiersUpdated([new() { Id = 104, ExpireTimestamp = -1 }]));
        var signs = Game.Host.Scenes.Find<MapPanel>()!.Modifiers;
        // The place is read before the window opens, because the icons move with it. After Escape
        // they must be back at the same X.
        var onMap = signs.Rect.ScreenRect;

        var screen = Prepare("gravegnaw");
        Assert.NotNull(screen.Object.GetComponentInChildren<PlayerModifierGUISlot>());
        Assert.Equal(1, signs.Group.Alpha);

        Escape();
        Assert.Equal((1, onMap.X), (signs.Group.Alpha, signs.Rect.ScreenRect.X));
        Assert.NotNull(Game.Host.Scenes.Find<MapPanel>()!.Object.GetComponentInChildren<PlayerModifierGUISlot>());
    }

    [Fact]
    public void Preparation_selects_equipment_automatically_and_passes_it_to_the_fight()
    {
        var completed = Record<CombatPreparationCompletedSignal>();
        var ended = Record<CombatPreparationEndedSignal>();
        // Removing all but one leaves exactly one piece, however many a new player starts with.
        // Other tests use the same step to get a known amount.
        Inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, Inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot) - 1);
        var screen = Prepare("gravegnaw");
        Assert.Equal("1", screen.View.MonsterInfo.LevelText.Text);
        var steelSword = Inventory.EquippedSword!;
        // The steel sword is equipped in the inventory, but the window has chosen the silver one,
        // so Silver glows beside Fire. Choosing steel in the list takes Silver away.
        Assert.Equal([Vulnerability.Type.Fire, Vulnerability.Type.Silver], Glowing(screen));

        Press(screen.SwordSlot);
        Press(screen.ItemsList.Entries.Find(steelSword)!);
        Assert.Equal([Vulnerability.Type.Fire], Glowing(screen));
        Press(screen.ItemsList.Entries.Find(All.Swords.Get(SilverSword))!);
        Press(screen.ItemsList.CloseButtons[0]);

        Press(screen.FightButton);
        var choice = Assert.Single(completed);
        Assert.Equal((SilverSword, TarPot), (choice.Sword!.Id, choice.Bomb!.Id));
        // The window reports its choice at once, while the inventory changes the equipped sword
        // some time later.
        Game.Until(() => Inventory.EquippedSword!.Id == SilverSword);

        // The window is hidden at this point, and must be closed after a refusal.
        Assert.False(IsOnMap);
        Game.Signals.Fire(new CombatPreparationEndedSignal(IsInterrupted: true));
        Assert.True(IsOnMap);
        // The only signal is the one fired by the test itself, so completing the preparation does
        // not announce its end.
        Assert.Single(ended);
    }

    [Fact]
    public void Escape_closes_the_open_drawer_and_then_interrupts_the_preparation()
    {
        var ended = Record<CombatPreparationEndedSignal>();
        var screen = Prepare("gravegnaw");
        Press(screen.BombSlots[0]);
        Assert.True(screen.ItemsList.IsVisible);
        Escape();
        Assert.Equal((false, false), (screen.ItemsList.IsVisible, IsOnMap));
        Escape();
        Assert.True(IsOnMap && Assert.Single(ended).IsInterrupted);

        Assert.Same(screen, Prepare("gravegnaw"));
        // A change of the inventory while the list is closed must neither open it nor fill it with
        // entries.
        Inventory.AddItem(All.Bombs.Get(1002), 1);
        Assert.Equal((false, 0), (screen.ItemsList.IsVisible, screen.ItemsList.Entries.Shown.Count));
        Press(screen.SwordSlot);
        Assert.True(screen.ItemsList.IsVisible);
    }

    [Fact]
    public void Open_list_of_swords_does_not_cover_the_long_name_of_a_monster()
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, 2000, widening: 2.4f);
        var screen = Prepare("grandfather_hill");
        Press(screen.SwordSlot);
        var card = screen.ItemsList.Card!.Sheet.Rect.ScreenRect;
        var name = screen.View.MonsterInfo.NameText.Rect;
        // Converts layout units to screen units. If the name is 600 wide in the layout and 300 on
        // the screen, the unit is 0.5, and a text of 400 reaches 100 to the left of the centre.
        // The card must end before that point.
        var unit = name.ScreenRect.Width / name.Size.X;
        Assert.InRange(card.Right, card.X + 1, name.ScreenRect.Center.X - name.PreferredWidth / 2 * unit);
    }

    [Fact]
    public void List_of_swords_opens_with_the_keyboard()
    {
        var screen = Prepare("gravegnaw");
        // The number of Tab presses before the slot depends on the layout, so the focus itself is
        // checked. After nine presses the loop gives up and the assertion below fails.
        for (var presses = 0; presses < 9 && Game.Host.Ui.Focus.Selected != screen.SwordSlot.Object; presses++)
            Game.Press(Key.Tab);
        Game.Press(Key.Return);
        Game.Frames(Settle);
        Assert.True(screen.ItemsList.IsFor(screen.SwordSlot));

        // The panel behind the list is skipped.
        Game.Press(Key.Tab);
        // The focus must have gone to a control inside the list, although the panel behind it has
        // controls as well.
        Assert.NotNull(Game.Host.Ui.Focus.Selected?.GetComponentInParents<CombatPrepItemsList>());

        // Afterwards, Return acts on the slot again instead of starting the fight.
        Escape();
        Game.Press(Key.Return);
        Game.Frames(Settle);
        Assert.True(screen.ItemsList.IsFor(screen.SwordSlot));
    }

    [Fact]
    public void List_of_a_wide_window_opens_above_the_panel_at_its_full_height()
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, 2000, widening: 3.16f);
        var screen = Prepare("gravegnaw");
        // Click is used instead of Press, which would wait until the opening animation is over and
        // leave nothing to observe.
        Game.Click(screen.BombSlots[0]);
        var card = screen.ItemsList.Card!.Sheet.Rect;
        // Collects the rounded heights of the card from the moment it becomes visible. A card that
        // grows while it opens would add a second value to the set.
        var sizes = new HashSet<int>();
        Game.Until(() =>
        {
            if (screen.ItemsList.Group.Alpha > 0)
                sizes.Add((int)MathF.Round(card.Size.Y));
            return screen.ItemsList.IsVisible;
        });
        Game.Frames(2);
        Assert.Equal([(int)MathF.Round(card.Size.Y)], sizes);
    }

    [Fact]
    public void Selected_bombs_replace_the_oldest_one_and_used_up_bombs_are_removed()
    {
        var screen = Prepare("gravegnaw");
        Press(screen.BombSlots[0]);
        // Both slots hold pieces that no longer exist afterwards, so they must become empty while
        // the list is open.
        Inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, Inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot));
        Assert.Equal([null, null], Held());

        int[] bombs = [1002, 1003, 1004, 1005];
        foreach (var id in bombs)
            Inventory.AddItem(All.Bombs.Get(id), 1);
        Game.Frames(2);
        // The first two bombs fill the slots as 1002 and 1003. Then 1004 takes the place of 1002,
        // the older one.
        foreach (var id in bombs[..3])
            Press(screen.ItemsList.Entries.Find(All.Bombs.Get(id))!);
        Assert.Equal([1004, 1003], Held());
        // Now 1003 is the oldest and gives way to 1005. Pressing 1004, which is already selected,
        // takes it out and leaves its slot empty.
        Press(screen.ItemsList.Entries.Find(All.Bombs.Get(1005))!);
        Press(screen.ItemsList.Entries.Find(All.Bombs.Get(1004))!);
        Assert.Equal([null, 1005], Held());

        int?[] Held() => [.. screen.BombSlots.Select(slot => slot.HeldItem?.Id)];
    }

    /// <summary>
    /// With five Tar Pots against one Tinker's Goodbye the Tar Pot is thrown. With one of each it
    /// is Tinker's Goodbye.
    /// </summary>
    [Theory]
    [InlineData(5, TarPot)]
    [InlineData(1, TinkersGoodbye)]
    public void Next_best_bomb_fills_the_second_slot_and_the_fight_uses_the_one_with_more_pieces(int tarPots, int used)
    {
        Inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, Inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot));
        Inventory.AddItem(All.Bombs.Get(TarPot), tarPots);
        Inventory.AddItem(All.Bombs.Get(TinkersGoodbye), 1);

        var screen = Prepare("cellar_clicker");
        var slots = screen.BombSlots.Select(slot => slot.HeldItem!.Id).ToList();

        // Sorting the ids checks that both kinds are selected wherever they are. The one to be
        // thrown is in the last slot, and only that slot has the mark.
        Assert.Equal([TarPot, TinkersGoodbye], slots.Order());
        Assert.Equal(used, slots[^1]);
        Assert.Equal([false, true], Marked());

        Press(screen.BombSlots[1]);
        // The thrown bomb is selected already, so pressing its entry removes it. With a single
        // bomb left there is nothing to tell apart, and the mark disappears.
        Press(screen.ItemsList.Entries.Find(All.Bombs.Get(used))!);
        Assert.Equal([false, false], Marked());

        bool[] Marked() => [.. screen.BombSlots.Select(slot => slot.ThrownMark!.ActiveSelf)];
    }

    [Fact]
    public void Same_bomb_is_in_as_many_slots_as_the_player_owns_pieces()
    {
        var tarPot = All.Bombs.Get(TarPot);
        Inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, Inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot) - 1);
        var screen = Prepare("gravegnaw");
        Assert.Equal([tarPot, null], Held());

        // The only piece is in the first slot. Choosing it again for the empty second slot does
        // not double it but takes it out, and the next press puts it back into the first.
        Press(screen.BombSlots[1]);
        Press(screen.ItemsList.Entries.Find(tarPot)!);
        Assert.Equal([null, null], Held());
        Press(screen.ItemsList.Entries.Find(tarPot)!);
        Assert.Equal([tarPot, null], Held());

        // The first Escape closes the list and the second the window, so the new piece arrives
        // while the window is closed and is selected on the next opening.
        Escape();
        Escape();
        Inventory.AddItem(tarPot, 1);
        Prepare("gravegnaw");
        Assert.Equal([tarPot, tarPot], Held());

        Item?[] Held() => [.. screen.BombSlots.Select(slot => slot.HeldItem)];
    }

    [Fact]
    public void Slot_in_the_drawer_selects_where_the_next_bomb_is_placed()
    {
        var (tarPot, other) = (All.Bombs.Get(TarPot), All.Bombs.Get(TinkersGoodbye));
        // Two Tar Pots and one piece of the other kind are enough to fill both slots with the same
        // bomb or with different ones.
        Inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, Inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot) - 2);
        Inventory.AddItem(other, 1);
        var screen = Prepare("gravegnaw");
        var list = screen.ItemsList;
        Press(screen.BombSlots[0]);
        Assert.Equal([tarPot, tarPot], Held());

        // Pressing the entry takes out one of the two pieces. It stays marked as selected because
        // the other piece is still in a slot.
        Press(list.Entries.Find(tarPot)!);
        Assert.Equal([tarPot, null], Held());
        Assert.True(list.Entries.Find(tarPot)!.IsSelected);
        Press(list.Entries.Find(other)!);
        Assert.Equal([tarPot, other], Held());

        // With the second slot chosen, the Tar Pot replaces the other bomb there instead of being
        // taken out of the first slot.
        Press(list.BombSlots[1]);
        Press(list.Entries.Find(tarPot)!);
        Assert.Equal([tarPot, tarPot], Held());
        Assert.False(list.Entries.Find(other)!.IsSelected);

        // The chosen slot already holds this kind of bomb, so pressing its entry empties that very
        // slot and leaves the second one alone.
        Press(list.BombSlots[0]);
        Press(list.Entries.Find(tarPot)!);
        Assert.Equal([null, tarPot], Held());

        // There is only one piece of the other kind, so it moves.
        Press(list.BombSlots[0]);
        Press(list.Entries.Find(other)!);
        Press(list.BombSlots[1]);
        Press(list.Entries.Find(other)!);
        Assert.Equal([null, other], Held());

        Item?[] Held() => [.. screen.BombSlots.Select(slot => slot.HeldItem)];
    }

    [Theory]
    [InlineData(2000, 3.16f)]
    [InlineData(2436, 3.85f)]
    [InlineData(2000, 2.37f)]
    public void List_opens_above_the_bar_in_a_wide_window(int height, float widening)
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, height, widening);
        // Owning all swords makes their list longer than that of the bombs, which the comparison
        // of heights below relies on.
        foreach (var sword in All.Swords.Records)
            Inventory.AddItem(sword, 1);
        var screen = Prepare("gravegnaw");
        var list = screen.ItemsList;
        Press(screen.BombSlots[0]);
        var bombs = CheckPlace();

        // A click on another slot switches to its list, one on the own slot or elsewhere beside it closes it.
        Press(screen.SwordSlot);
        Assert.Same(screen.SwordSlot.HeldItem, list.Entries.Shown.Single(entry => entry.IsSelected).HeldItem);
        Assert.True(list.SwordSlot.Object.ActiveInHierarchy);
        Assert.True(CheckPlace().Height > bombs.Height);
        Press(screen.SwordSlot);
        Assert.False(list.IsOpen);
        Press(screen.SwordSlot);
        // The list stays open while the window changes its shape. In the narrow shape the card
        // takes up the full width, and in the wide one it returns to its place above the bar.
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        Game.Frames(Settle);
        Assert.Equal(Screen.DefaultWidth, list.Card!.Sheet.Rect.ScreenRect.Width);
        Game.Host.Screen.Resize(Screen.DefaultWidth, height, widening);
        Game.Frames(Settle);
        CheckPlace();
        Press(list.Card.Close);
        Assert.Equal((false, false), (list.IsOpen, IsOnMap));

        // Checks that the card lies above the panel, within the window and over the slot it
        // belongs to, and returns its rectangle for comparison. Y grows upwards, so the lower edge
        // of the card must be greater than the top of the panel. The window reaches from -beside
        // to DefaultWidth + beside.
        Rect CheckPlace()
        {
            var (card, panel) = (list.Card!.Sheet.Rect.ScreenRect, screen.View.Panel.ScreenRect);
            var beside = Game.Host.Screen.Beside;
            var slot = (list.SwordSlot.Object.ActiveInHierarchy ? screen.SwordSlot : screen.BombSlots[0]).Rect.ScreenRect;
            Assert.True(list.IsVisible && card.Y > panel.Top && card.Top < height);
            Assert.InRange(slot.Center.X, card.X, card.Right);
            Assert.True(card.X > -beside && card.Right < Screen.DefaultWidth + beside);
            return card;
        }
    }

    [Fact]
    public void Panel_is_a_bar_in_wide_windows_that_contains_all_of_its_parts()
    {
        var screen = Prepare("grandfather_hill");
        var narrow = Places();
        // The sizes follow each other without a return to the narrow shape, so the bar must also
        // adapt from one wide window to the next.
        foreach (var (height, widening) in ((int, float)[])[(2000, 3.16f), (2000, 2.37f), (2436, 3.85f), (2000, 2.7f)])
        {
            Game.Host.Screen.Resize(Screen.DefaultWidth, height, widening);
            Game.Frames(Settle);
            var bar = screen.View.Panel.ScreenRect;
            var beside = Game.Host.Screen.Beside;
            // The bar may take up less than a quarter of the height, so its top must be below 500
            // in a window that is 2000 high.
            Assert.True(bar.X > -beside && bar.Right < Screen.DefaultWidth + beside && bar.Top < height / 4f, $"{widening}: {bar}");
            var parts = Places();
            Assert.All(parts, part => Assert.True(part.X > bar.X && part.Right < bar.Right && part.Y > bar.Y && part.Top < bar.Top));
            // Pairs each part with its right neighbour. The parts must not overlap, and Places
            // must list them from left to right for this to hold.
            Assert.All(parts.Zip(parts[1..]), pair => Assert.True(pair.First.Right <= pair.Second.X));
        }

        // Back at the default size, the parts must be exactly where they were before, so nothing
        // of the wide layouts may remain.
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        Game.Frames(Settle);
        Assert.Equal(narrow, Places());

        Rect[] Places() => [.. ((Component[])[screen.SwordSlot, .. screen.BombSlots,
            .. screen.RecommendedSlots.Where(slot => slot.Object.ActiveSelf), screen.FightButton]).Select(part => part.Rect.ScreenRect)];
    }

    [Fact]
    public void Recommended_oil_can_be_used_from_its_details()
    {
        var screen = Prepare("bellwretch");
        Assert.IsType<Potion>(screen.RecommendedSlots[0].Item);
        var oil = screen.RecommendedSlots[1];
        Assert.Equal((3001, ItemState.UseFromInventory), (oil.Item!.Id, oil.State));

        Press(oil);
        Press(Shown<InventoryItemWindow>().ActionButton);
        // The state changes only some time after the button is pressed, so it is awaited before
        // the window and its countdown are read.
        Game.Until(() => oil.State == ItemState.BeingUsed);
        Shown<CombatPreparationWindow>();
        var before = oil.Description.Text;
        Game.Frames(120);
        Assert.Matches(@"^\d\d:\d\d$", oil.Description.Text);
        // Both texts have the form of two digits, a colon and two digits, so comparing them as
        // text also compares the times: "04:58" comes before "05:00". A smaller value means that
        // the time runs down.
        Assert.True(string.CompareOrdinal(oil.Description.Text, before) < 0);
    }

    [Fact]
    public void Active_oil_is_recommended_while_it_is_for_more_of_the_opponents()
    {
        Game.Get<IPlayerModifiers>().UseConsumable(All.Oils.Get(SaltedRegret), localItemEffect: true);
        // Two of the three opponents are pale tenants, so the active oil stays and no replacement
        // is announced. With one opponent of each kind, as below, the other oil is recommended.
        var screen = Prepare(["pale_tenant", "pale_tenant", "bellwretch"]);
        var oil = screen.RecommendedSlots[1];
        Assert.Equal((SaltedRegret, ItemState.BeingUsed, false), (oil.Item!.Id, oil.State, screen.View.ReplacedOil.Object.ActiveSelf));
        Escape();

        // The result is not needed, since oil still refers to a slot of the same reused
        // controller.
        Prepare(["pale_tenant", "bellwretch"]);
        Assert.Equal((UndertakersGrease, "The oil replaces Salted Regret."), (oil.Item!.Id, screen.View.ReplacedOil.Text));
        Press(oil);
        var details = Shown<InventoryItemWindow>();
        Assert.Equal("Replaces Salted Regret.", details.EffectText.Text);
        Press(details.ActionButton);
        Game.Until(() => oil.State == ItemState.BeingUsed);
        Assert.False(screen.View.ReplacedOil.Object.ActiveSelf);
    }

    [Fact]
    public void Oil_keeps_its_place_when_free_potions_need_more_slots_than_there_are()
    {
        const int mournersVelvet = 5, itsPotion = 2006, scholarsRuin = 2008;
        Inventory.AddItem(All.Armors.Get(mournersVelvet), 1);
        // Fires the answer to an equip request directly, so the armour is worn without asking the
        // server.
        Game.Signals.Fire(new MethodMessage<EquipArmorResponse>(0, 0, new(true, mournersVelvet)));

        var screen = Prepare("toll_keeper", CombatSlotType.Oil);
        // The potion that comes with the armour takes the first slot, but the last one is kept for
        // the required oil.
        Assert.Equal((itsPotion, true), (screen.RecommendedSlots[0].Item!.Id, screen.RecommendedSlots[^1].Item is Oil));

        // A forced potion is placed behind the one of the armour and must not push out the oil
        // either.
        screen.ForceEquip([All.Potions.Get(scholarsRuin)]);
        Assert.Equal((scholarsRuin, true), (screen.RecommendedSlots[1].Item!.Id, screen.RecommendedSlots[^1].Item is Oil));
    }

    [Fact]
    public void Required_oil_is_outlined_until_it_is_used()
    {
        var screen = Prepare("bellwretch", CombatSlotType.Oil);
        Assert.Equal([false, true], Outlined());

        Press(screen.RecommendedSlots[1]);
        Press(Shown<InventoryItemWindow>().ActionButton);
        Game.Until(() => screen.RecommendedSlots[1].State == ItemState.BeingUsed);
        Escape();
        // The window is opened anew with the same requirement. The oil is still active, so it
        // counts as fulfilled.
        Prepare("bellwretch", CombatSlotType.Oil);
        Assert.Equal([false, false], Outlined());

        // Watches the first two slots for 60 frames and notes whether their outline was ever more
        // than half visible. The outline fades in and out, so a single look could meet it at a
        // faint moment.
        bool[] Outlined()
        {
            var groups = screen.RecommendedSlots.Take(2).Select(slot => slot.RequiredOutline.Object.Require<CanvasGroup>()).ToArray();
            var seen = new bool[groups.Length];
            for (var frame = 0; frame < 60; frame++)
            {
                Game.Frames(1);
                foreach (var (index, group) in groups.Index())
                    seen[index] |= group.Alpha > 0.5f;
            }

            return seen;
        }
    }

    [Fact]
    public void Empty_bomb_slot_is_outlined_if_the_fight_requires_a_bomb()
    {
        // Without any Tar Pots the slot stays empty when the window opens, and an outline is only
        // due for an empty slot.
        Inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, Inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot));
        var outline = Prepare("grandfather_hill", CombatSlotType.Bomb).View.RequiredOutline.Object.Require<CanvasGroup>();
        // The outline must first become clearly visible and then vanish again, which proves a
        // pulse and not a constant frame.
        Game.Until(() => outline.Alpha > 0.5f);
        Game.Until(() => outline.Alpha == 0);
    }

    [Fact]
    public void Outline_of_a_required_bomb_ends_when_its_slot_is_filled()
    {
        Inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, Inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot));
        var screen = Prepare("grandfather_hill", CombatSlotType.Bomb);
        var outline = screen.View.RequiredOutline.Object.Require<CanvasGroup>();
        // Seeing the outline first makes sure that it was running, so that its absence at the end
        // is the effect of the filled slot.
        Game.Until(() => outline.Alpha > 0.5f);
        Inventory.AddItem(All.Bombs.Get(TarPot), 1);
        Press(screen.BombSlots[0]);

        Press(screen.ItemsList.Entries.Find(All.Bombs.Get(TarPot))!);

        Assert.Equal(0, outline.Alpha);
    }

    [Fact]
    public void Outline_of_a_required_bomb_is_gone_when_the_window_opens_again()
    {
        Inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, Inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot));
        var outline = Prepare("grandfather_hill", CombatSlotType.Bomb).View.RequiredOutline.Object.Require<CanvasGroup>();
        Game.Until(() => outline.Alpha > 0.5f);
        Escape();
        // The bomb is added while the window is closed, so the requirement is already met when it
        // opens again.
        Inventory.AddItem(All.Bombs.Get(TarPot), 1);

        var again = Prepare("grandfather_hill", CombatSlotType.Bomb).View.RequiredOutline.Object.Require<CanvasGroup>();

        // The window uses the same outline object again, so a visible alpha from the first opening
        // would show here if it were not reset.
        Assert.Equal((outline, 0), (again, again.Alpha));
    }

    [Fact]
    public void Forced_bomb_cannot_be_replaced_and_is_not_requested_from_the_server()
    {
        var completed = Record<CombatPreparationCompletedSignal>();
        var forced = All.Bombs.Get(1002);
        var potion = All.Potions.Records.Last();
        var screen = Prepare("gravegnaw");
        // The forced bomb goes into the first slot and the forced potion to the front of the
        // recommended items.
        screen.ForceEquip([forced, potion]);
        Assert.Equal((potion, ItemState.UseFromInventory), (screen.RecommendedSlots[0].Item, screen.RecommendedSlots[0].State));

        Inventory.AddItem(All.Bombs.Get(1003), 1);
        Game.Frames(Settle);
        // Choosing another bomb for the second slot must leave the forced one in the first.
        Press(screen.BombSlots[1]);
        Press(screen.ItemsList.Entries.Find(All.Bombs.Get(1003))!);
        Press(screen.ItemsList.CloseButtons[0]);
        Assert.Same(forced, screen.BombSlots[0].HeldItem);

        Press(screen.FightButton);
        // Only the bomb the player chose is listed for the server. The forced one takes part in
        // the fight but is left out here.
        Assert.Equal([1003], Assert.Single(completed).ServerIdBombs);
    }

    [Fact]
    public void Every_monster_has_an_effective_oil_and_all_recommended_items_are_sold()
    {
        // The list is sorted by priority, so the first oil is the one that would be recommended,
        // and it must suit the family of the monster.
        foreach (var monster in All.Monsters.Records)
            Assert.True(Game.Get<AutoEquipController>().CalculatePriority(All.Oils.Records, monster)[0].IsForFamily(monster.Family), monster.Slug);
        // Offers with several elements are left out, so an item that is only sold as part of a
        // bundle does not count as sold.
        var sold = Game.Get<IShopItemsSource>().ShopItems
            .Where(offer => offer.PurchasableElements.Count == 1).Select(offer => offer.PurchasableElements[0].Id).ToList();
        Assert.All(All.Potions.Records.Concat<Item>(All.Oils.Records), item => Assert.Contains(item.Id, sold));
    }

    [Fact]
    public void Owned_potions_are_recommended_first_and_only_unused_ones_are_named_after_a_defeat()
    {
        var services = Game.Get<PreparationServices>();
        Assert.Equal([SecondWind], Unused("pale_tenant"));
        Assert.Equal([SecondWind, UndertakersGrease], Unused("bellwretch"));
        Assert.Equal([SecondWind, LeashOil], Unused("ditch_hound"));
        // One piece is left, enough to be used once. The slot must go on showing the potion while
        // it is in effect.
        Inventory.RemoveItem(ItemTypeIds.Potions, SecondWind, Inventory.GetItemAmount(ItemTypeIds.Potions, SecondWind) - 1);

        var slot = Prepare("pale_tenant").RecommendedSlots[0];
        Press(slot);
        Press(Shown<InventoryItemWindow>().ActionButton);
        Game.Until(() => slot.State == ItemState.BeingUsed);
        Assert.Equal(SecondWind, slot.Item!.Id);
        // An item that is in effect is no longer unused, so nothing remains to be named for this
        // monster.
        Assert.Empty(Unused("pale_tenant"));

        int[] Unused(string slug) => [.. services.FindUnused([Monster(slug)]).Select(item => item.Id)];
    }

    [Fact]
    public void Danger_depends_on_the_level_of_the_player()
    {
        Assert.Equal("Dangerous", DangerOf("pale_tenant"));
        Game.Get<CommandRunner>().Run("AddXp(1000)");
        Game.Until(() => Game.Get<IPlayerData>().GetLevel() >= 3);
        // Gaining levels can open windows of its own, and these have to be gone before the next
        // preparation is shown.
        Game.CloseWindows();
        Assert.Equal("Unfriendly", DangerOf("pale_tenant"));

        string DangerOf(string slug)
        {
            var screen = Prepare(slug);
            Game.Frames(Settle);
            var danger = screen.View.DifficultyBar.MarkerText.Text;
            // Closes the window so that the next call starts from the map.
            Escape();
            return danger;
        }
    }

    [Fact]
    public void Danger_is_right_from_the_first_frame_of_the_opening_animation()
    {
        // Opens the window for another monster first, so that it still holds the old danger when
        // it is opened again.
        var screen = Prepare("ditch_hound");
        Escape();
        var shown = new HashSet<string>();
        // The signal is fired directly because Prepare returns only after the animation, when the
        // first frames are already over.
        Game.Signals.Fire(new ShowWindow(new CombatPreparationStartedSignal(
            [new MonsterInstance { Type = Monster("kilnback").Id }], null, ApplyCombatPrepEffects: true)));
        // Looks at each of 80 frames and collects the texts that were visible. A leftover from the
        // first monster, even for one frame, would add a second text.
        for (var frame = 0; frame < 2 * Settle; frame++)
        {
            Game.Frames(1);
            if (screen.IsVisible)
                shown.Add(screen.View.DifficultyBar.MarkerText.Text);
        }

        Assert.Equal(["Write a will"], shown);
        Assert.Equal(1, screen.View.DifficultyBar.Position);
    }

    [Fact]
    public void Weakness_under_the_pointer_says_which_bombs_exploit_it_and_how_many_are_owned()
    {
        var weaknesses = Prepare("pale_tenant").View.Vulnerabilities;
        // Slots without a vulnerability are null here and are passed over. Single also fails if
        // the same weakness is shown twice.
        var nullsteel = weaknesses.Slots.Single(slot => slot.Vulnerability?.DamageType == Vulnerability.Type.Nullsteel);
        PointAt(nullsteel.Icon.Rect.ScreenRect.Center);
        var tooltip = Game.Host.Scenes.Find<TooltipView>()!;
        Assert.True(tooltip.IsShown);
        Assert.EndsWith("Nothing in Particular (none in your bag).", tooltip.Label.Text, StringComparison.Ordinal);
    }

    /// <summary>
    /// The result is sorted by the order of the enum, so the expected lists do not depend on the
    /// places of the slots.
    /// </summary>
    private static Vulnerability.Type[] Glowing(CombatPreparationController screen) =>
        [.. screen.View.Vulnerabilities.Slots.Where(slot => slot.IsGlowing).Select(slot => slot.Vulnerability!.DamageType).Order()];

    private CombatPreparationController Prepare(string slug, params CombatSlotType[] required) => Prepare([slug], required);

    /// <summary>
    /// Each slug becomes a monster of its own, so naming one twice gives two opponents. The
    /// required slots are those the window outlines until they are filled or used.
    /// </summary>
    private CombatPreparationController Prepare(string[] slugs, params CombatSlotType[] required)
    {
        MonsterInstance[] instances = [.. slugs.Select(slug => new MonsterInstance { Type = Monster(slug).Id })];
        return Show<CombatPreparationWindow>(new CombatPreparationStartedSignal(instances, null, ApplyCombatPrepEffects: true, required)).Controller;
    }
}
