/*
 * Checks two parts of the interface that lie over the map: the buttons that lead to panels, and
 * the icons of active player effects. The tests set the scene by firing signals, let frames pass
 * until the layout has settled, and then point or press at screen positions. That waiting is
 * needed before each look at slots or buttons, because a signal changes the screen only in later
 * frames.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Hud;
using MorvaneWorld.Player;
using MorvaneWorld.Tests.Play.Encounter;

namespace MorvaneWorld.Tests.Play.Journal;

public sealed class MapHudTests : EncounterGame
{
    [Fact]
    public void Shop_contracts_and_friends_are_one_click_from_the_map()
    {
        var buttons = Game.Host.Scenes.Find<MapButtons>()!;
        Game.Frames(Settle);
        foreach (var (button, panel) in new[]
        {
            (buttons.ContractsButton, GUIPanelIdentifier.Tasks),
            (buttons.FriendsButton, GUIPanelIdentifier.Social),
            (buttons.ShopButton, GUIPanelIdentifier.Shop),
        })
        {
            // Each panel is closed again before the next turn, since the next button is pressed on
            // the map and not from inside a panel.
            Press(button);
            Game.Until(() => Game.IsListening);
            Assert.Equal(panel, Game.Get<GuiModule>().GetCurrentPanel());
            Game.Signals.Fire(new CloseGuiPanelSignal(panel));
            Game.Frames(Settle);
        }

        Assert.All(buttons.TasksArrows, arrow => Assert.False(arrow.Object.ActiveSelf));
    }

    [Fact]
    public void Modifier_icon_opens_its_item_and_its_hidden_name_is_not_clickable()
    {
        var potion = new ExpiringPlayerModifier
        {
            Id = 104,
            ExpireTimestamp = -1,
            UsedItemTypeId = ItemTypeIds.Potions,
            UsedItemId = All.Potions.Records.First().Id,
        };
        Game.Signals.Fire(new PlayerModifiersUpdated([potion]));
        Game.Frames(Settle);
        var slot = Game.Host.Scenes.Find<PlayerModifierGUISlot>()!;
        // Recording starts only here, so the list holds just the windows requested by the steps
        // below.
        var windows = Record<ShowWindow>();

        PointAt(slot.IconImage.Rect.ScreenRect.Center);
        var tooltip = Game.Host.Scenes.Find<TooltipView>()!;
        Assert.True(tooltip.IsShown);
        Assert.EndsWith(All.Potions.Records.First().Description, tooltip.Label.Text, StringComparison.Ordinal);
        PointAt(Game.Host.Screen.Size / 2);
        Assert.False(tooltip.IsShown);

        // The name is pressed before the icon: once the icon has opened the item, its window stays
        // in the list and the check for absence could not pass.
        Press(slot.EffectName);
        Assert.DoesNotContain(windows, window => window.Content is InventoryItemData);
        Press(slot.IconImage);
        Assert.Contains(windows, window => window.Content is InventoryItemData);
    }

    [Fact]
    public void Effects_in_several_columns_have_their_names_only_under_the_mouse()
    {
        // Several presets may share one modifier, so duplicates go before 14 are taken. Otherwise
        // fewer than 14 slots could appear.
        var ids = Game.Get<IPlayerModifiers>().ModifiersSettings!.ModifierGUIPresets.Select(preset => preset.ModifierId).Distinct().Take(14);
        Game.Signals.Fire(new PlayerModifiersUpdated([.. ids.Select(id => new ExpiringPlayerModifier { Id = id, ExpireTimestamp = -1 })]));
        Game.Signals.Fire(new MenuToggledSignal(Opening: true, Manually: true));
        Game.Frames(Settle);
        var slots = Game.Host.Scenes.Find<PlayerModifiersGUI>()!.Object.GetComponentsInChildren<PlayerModifierGUISlot>();
        Assert.Equal(14, slots.Count);
        Assert.All(slots, slot => Assert.Equal(0, slot.SideTextCanvasGroup.Alpha));

        PointAt(slots[^1].IconImage.Rect.ScreenRect.Center);
        Assert.Equal($"<b>{slots[^1].EffectName.Text}</b>", Game.Host.Scenes.Find<TooltipView>()!.Label.Text);
    }
}
