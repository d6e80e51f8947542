using MorvaneWorld.Alchemy;
using MorvaneWorld.Data;
using MorvaneWorld.Encounter;
using MorvaneWorld.Engine.Ui;
using MorvaneWorld.Hud;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Protocol;
using MorvaneWorld.Shop;
using ItemState = MorvaneWorld.Encounter.RecommendedConsumableSlot.ItemState;

namespace MorvaneWorld.Tests.Play.Encounter;

public sealed class PreparationTests : EncounterGame
{
    private const int TarPot = 1001;
    private const int SilverSword = 2;

    [Fact]
    public void The_maps_modifier_signs_move_into_the_window_and_back()
    {
        Game.Signals.Fire(new PlayerModifiersUpdated([new() { Id = 104, ExpireTimestamp = -1 }]));
        var signs = Game.Host.Scenes.Find<MapPanel>()!.Modifiers;
        var onMap = signs.Rect.ScreenRect;

        var screen = Prepare("gravegnaw");
        Assert.NotNull(screen.Object.GetComponentInChildren<PlayerModifierGUISlot>());
        Assert.Equal(1, signs.Group.Alpha);

        Escape();
        Assert.Equal((1, onMap.X), (signs.Group.Alpha, signs.Rect.ScreenRect.X));
        Assert.NotNull(Game.Host.Scenes.Find<MapPanel>()!.Object.GetComponentInChildren<PlayerModifierGUISlot>());
    }

    [Fact]
    public void The_screen_fills_itself_and_hands_the_chosen_sword_and_the_last_bomb_to_the_fight()
    {
        var (completed, ended) = (Record<CombatPreparationCompletedSignal>(), Record<CombatPreparationEndedSignal>());
        Inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, Inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot) - 1);
        var screen = Prepare("gravegnaw");
        Assert.Equal("1", screen.View.MonsterInfo.LevelText.Text);
        Assert.Equal([Vulnerability.Type.Fire], Glowing(screen));

        Press(screen.SwordSlot);
        Press(screen.ItemsList.Entries.Find(All.Swords.Get(SilverSword))!);
        Press(screen.ItemsList.CloseButtons[0]);
        Assert.Equal([Vulnerability.Type.Fire, Vulnerability.Type.Silver], Glowing(screen));

        Press(screen.FightButton);
        var choice = Assert.Single(completed);
        Assert.Equal((SilverSword, TarPot), (choice.Sword!.Id, choice.Bomb!.Id));
        Game.Until(() => Inventory.EquippedSword!.Id == SilverSword);

        // The window has hidden itself; a refusal must not leave it on the stack.
        Assert.False(IsOnMap);
        Game.Signals.Fire(new CombatPreparationEndedSignal(IsInterrupted: true));
        Assert.True(IsOnMap);
        Assert.Single(ended);
    }

    [Fact]
    public void Escape_with_the_drawer_open_interrupts_and_the_next_opening_has_it_down()
    {
        var ended = Record<CombatPreparationEndedSignal>();
        var screen = Prepare("gravegnaw");
        Press(screen.BombSlots[0]);
        Assert.True(screen.ItemsList.IsVisible);
        Escape();
        Assert.True(IsOnMap && Assert.Single(ended).IsInterrupted);

        Assert.Same(screen, Prepare("gravegnaw"));
        Inventory.AddItem(All.Bombs.Get(1002), 1);
        Assert.Equal((false, 0), (screen.ItemsList.IsVisible, screen.ItemsList.Entries.Shown.Count));
        Press(screen.SwordSlot);
        Assert.True(screen.ItemsList.IsVisible);
    }

    [Fact]
    public void Bombs_replace_each_other_in_turn_and_one_that_runs_out_leaves_every_slot()
    {
        var screen = Prepare("gravegnaw");
        Press(screen.BombSlots[0]);
        Inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, Inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot));
        Assert.Equal([null, null], Held());

        int[] bombs = [1002, 1003, 1004, 1005];
        foreach (var id in bombs)
            Inventory.AddItem(All.Bombs.Get(id), 1);
        Game.Frames(2);
        foreach (var id in bombs[..3])
            Press(screen.ItemsList.Entries.Find(All.Bombs.Get(id))!);
        Assert.Equal([1004, 1003], Held());
        Press(screen.ItemsList.Entries.Find(All.Bombs.Get(1005))!);
        Press(screen.ItemsList.Entries.Find(All.Bombs.Get(1004))!);
        Assert.Equal([null, 1005], Held());

        int?[] Held() => [.. screen.BombSlots.Select(slot => slot.HeldItem?.Id)];
    }

    [Fact]
    public void A_recommended_oil_is_used_from_its_details_and_then_counts_down()
    {
        var screen = Prepare("bellwretch");
        Assert.IsType<Potion>(screen.RecommendedSlots[0].Item);
        var oil = screen.RecommendedSlots[1];
        Assert.Equal((3001, ItemState.UseFromInventory), (oil.Item!.Id, oil.State));

        Press(oil);
        Press(Shown<InventoryItemWindow>().ActionButton);
        Game.Until(() => oil.State == ItemState.BeingUsed);
        Shown<CombatPreparationWindow>();
        var before = oil.Description.Text;
        Game.Frames(120);
        Assert.Matches(@"^\d\d:\d\d$", oil.Description.Text);
        Assert.True(string.CompareOrdinal(oil.Description.Text, before) < 0);
    }

    [Fact]
    public void A_forced_bomb_stays_in_its_slot_and_the_server_is_not_asked_for_it()
    {
        var completed = Record<CombatPreparationCompletedSignal>();
        var (forced, potion) = (All.Bombs.Get(1002), All.Potions.Records.Last());
        var screen = Prepare("gravegnaw");
        screen.ForceEquip([forced, potion]);
        Assert.Equal((potion, ItemState.UseFromInventory), (screen.RecommendedSlots[0].Item, screen.RecommendedSlots[0].State));

        Inventory.AddItem(All.Bombs.Get(1003), 1);
        Game.Frames(Settle);
        Press(screen.BombSlots[1]);
        Press(screen.ItemsList.Entries.Find(All.Bombs.Get(1003))!);
        Press(screen.ItemsList.CloseButtons[0]);
        Assert.Same(forced, screen.BombSlots[0].HeldItem);

        Press(screen.FightButton);
        Assert.Equal([1003], Assert.Single(completed).ServerIdBombs);
    }

    [Fact]
    public void Every_monster_has_an_oil_that_suits_it_and_the_shop_sells_whatever_can_be_recommended()
    {
        foreach (var monster in All.Monsters.Records)
            Assert.True(Game.Get<AutoEquipController>().CalculatePriority(All.Oils.Records, monster)[0].IsForFamily(monster.Family), monster.Slug);
        var sold = Game.Get<IShopItemsSource>().ShopItems
            .Where(offer => offer.PurchasableElements.Count == 1).Select(offer => offer.PurchasableElements[0].Id).ToList();
        Assert.All(All.Potions.Records.Concat<Item>(All.Oils.Records), item => Assert.Contains(item.Id, sold));
    }

    private static Vulnerability.Type[] Glowing(CombatPreparationController screen) =>
        [.. screen.View.Vulnerabilities.Slots.Where(slot => slot.IsGlowing).Select(slot => slot.Vulnerability!.DamageType).Order()];

    private CombatPreparationController Prepare(string slug) => Show<CombatPreparationWindow>(
        new CombatPreparationStartedSignal([new MonsterInstance { Type = Monster(slug).Id }], null, ApplyCombatPrepEffects: true)).Controller;
}
