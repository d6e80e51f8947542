/*
 * Plays the character panel in a running game: the drawer with swords and armour, the skills, and
 * the path of levels with its rewards. Tests reach the panel through Open and then find their part
 * among its SubPanels. Several widen the window by 3.8, where the pages stand side by side,
 * because focus, scrolling and the drawer behave differently there. Tests that need the path
 * undisturbed save FtuxSeenKey before they open the panel, so that its help window stays away.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Tests.Play;

public sealed class CharacterPanelTests() : GraphGame(isDeveloper: true)
{
    [Fact]
    public void A_sword_is_previewed_and_equipped_and_escape_closes_drawer_and_panel()
    {
        var panel = Open();
        var drawer = panel.ItemsPanel;
        Game.Click(panel.ArmorsButton);
        Game.Frames(30);
        Game.Click(drawer.Swords.Tab);
        Game.Frames(30);
        Assert.True(drawer.IsVisible);
        // The player starts with three unlocked swords. The fourth slot must fail the pattern,
        // which asks for both an unlocked slot and a sword in it.
        Assert.Equal([true, true, true, false], drawer.Slots.Take(4).Select(slot => slot is { IsUnlocked: true, HeldItem: Sword }));

        var spare = drawer.Slots.First(slot => slot is { IsUnlocked: true, IsSelected: false });
        Game.Click(spare);
        var preview = Game.UntilWindow<ItemPreviewWindow>();
        Game.Until(() => preview.Preview.HasModel);
        Game.Click(preview.EquipButton);
        Game.Until(() => preview.EquippedText.ActiveSelf);
        // Nothing closes the preview here: it must go away by itself after the sword is equipped.
        Game.Until(() => !preview.IsShown());
        Assert.Same(spare, drawer.Slots.Single(slot => slot.IsSelected));
        Assert.Equal(spare.HeldItem!.Name, panel.SwordsButton.NameText!.Text);

        // The first Escape closes the drawer and leaves the panel, giving (false, true), and the
        // second closes the panel, giving (false, false). ToList makes the key presses happen
        // exactly once, however often the assertion reads the sequence.
        Assert.Equal([(false, true), (false, false)], Enumerable.Range(0, 2).Select(_ =>
        {
            Game.Press(Key.Escape);
            Game.Frames(40);
            return (drawer.IsOpen, panel.IsVisible);
        }).ToList());
        Assert.Empty(Game.Problems);
        AssertSameAfterRestart();
    }

    [Fact]
    public void A_level_that_is_reached_while_the_panel_is_open_is_shown()
    {
        var panel = Open().Object;
        var details = panel.GetComponentInChildren<CharacterDetailsPanel>()!;
        // The space before the digit matters: without it, level 11 or 21 would also pass as level
        // 1.
        Assert.EndsWith(" 1", details.LevelText.Text, StringComparison.Ordinal);
        Game.Get<PlayerData>().AddXp(20_000);
        Game.Frames(2);
        Assert.EndsWith($" {Game.Get<IPlayerData>().GetLevel()}", details.LevelText.Text, StringComparison.Ordinal);
        Assert.False(details.LevelText.Text.EndsWith(" 1", StringComparison.Ordinal));
        Assert.True(panel.GetComponentInChildren<MorvanePathSubPanel>()!.CurrentMorvanePathElement?.PlayerEmblem.Object.ActiveSelf);
    }

    [Fact]
    public void The_portrait_walks_from_level_to_level_in_a_wide_window()
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        var path = Open(CharacterTab.MorvanePath).SubPanels.OfType<MorvanePathSubPanel>().Single();
        var start = Portrait();
        Game.Get<PlayerData>().AddXp(200);
        Game.Frames(2);
        // From left to right the order must be level 1, the portrait at the start, the portrait
        // after 200 points, then level 2. The margins of one pixel make sure that the portrait
        // really moved.
        Assert.InRange(start, Milestone(1) + 1, Portrait() - 1);
        Assert.True(Portrait() < Milestone(2));

        Game.Get<PlayerData>().AddXp(1_000_000);
        Game.Frames(5);
        // With this much experience the portrait stands on the number of level 40 itself, no
        // longer between two levels.
        Assert.Equal(Milestone(40), Portrait(), 0.5f);

        // Two sections show it, one above the other.
        float Portrait() => path.Scroll.ActiveElementViews.Values.Where(view => view.PlayerEmblem.Object.ActiveSelf)
            .Select(view => MathF.Round(view.PlayerEmblem.Rect.ScreenRect.Center.X)).Distinct().Single();

        // Works just for levels whose view is active in the scroll area, because Single throws
        // when the level is not found.
        float Milestone(int level) =>
            path.Scroll.ActiveElementViews.Values.Single(view => view.Data!.Level == level).LevelText.Rect.ScreenRect.Center.X;
    }

    [Fact]
    public void An_open_drawer_stays_with_the_figure_when_the_window_becomes_narrow()
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        var panel = Open(CharacterTab.MorvanePath);
        Assert.True(panel.Slides!.ShowsAll);
        // A window with help about the path is in front of the button.
        Game.Signals.Fire(new ShowCharacterItemsPanelSignal<Armor>());
        Game.Frames(30);

        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        Game.Frames(5);
        // The panel was opened on the path, yet the narrow window must turn to the page of the
        // figure, because the open drawer belongs to it.
        Assert.Equal((true, (int)CharacterTab.Character), (panel.ItemsPanel.IsOpen, panel.Slides.CurrentPanel));
    }

    [Fact]
    public void In_a_wide_window_the_path_leads_to_the_right_and_follows_the_arrow_keys()
    {
        // Marks the help about the path as seen. Otherwise its window would open in front and keep
        // the keys from the path.
        Game.Get<IPersistentDataController>().SaveKey(MorvanePathSubPanel.FtuxSeenKey, 1);
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        var path = Open().SubPanels.OfType<MorvanePathSubPanel>().Single();
        // The views are sorted by their place on screen, as the order of the dictionary's values
        // says nothing about it.
        Assert.Equal(["1", "2", "3"], path.Scroll.ActiveElementViews.Values.OrderBy(view => view.RectTransform.ScreenRect.X).Take(3)
            .Select(view => view.LevelText.Text));

        Game.Host.Input.PressKey(Key.Right);
        Game.Frames(60);
        Game.Host.Input.ReleaseKey(Key.Right);
        // The path must have moved, but 60 frames of holding the key must not carry it past the
        // middle.
        Assert.InRange(path.Scroll.ScrollRect.HorizontalPosition, 0.01f, 0.5f);

        // A window with a description is in front.
        Game.Signals.Fire(new ShowWindow(new SkillDetailsWindowData(Game.Get<Catalogues>().Skills.Records.First())));
        Game.UntilWindow<SkillDetailsWindow>();
        // The path gets time to come to rest under the window before its place is noted. Later
        // movement could then come just from the key.
        Game.Frames(120);
        var place = path.Scroll.ScrollRect.HorizontalPosition;
        Game.Host.Input.PressKey(Key.Right);
        Game.Frames(30);
        Assert.Equal(place, path.Scroll.ScrollRect.HorizontalPosition, 0.005f);
    }

    [Fact]
    public void In_a_wide_window_a_click_on_the_number_of_rewards_scrolls_to_them()
    {
        Game.Get<IPersistentDataController>().SaveKey(MorvanePathSubPanel.FtuxSeenKey, 1);
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        Run("AddXp(1000)");
        Game.UntilWindow<LevelUpWindow>();
        Game.CloseWindows();
        var panel = Open();
        var path = panel.SubPanels.OfType<MorvanePathSubPanel>().Single();
        // Scrolls far away from the rewards of the first levels, so that a claimable level in view
        // afterwards is the work of the click.
        path.GoToLevelPosition(40);
        Game.Frames(5);
        // The button is found by the name of its object, so renaming that object breaks this test.
        Game.Click(panel.Object.GetComponentsInChildren<Button>().Single(button => button.Object.Name == "Waiting"));
        Game.Frames(5);
        Assert.Contains(path.Scroll.ActiveElementViews.Values, view => view.Data!.IsClaimable);
    }

    [Fact]
    public void Beside_the_figure_a_double_click_opens_the_drawer_and_a_later_click_closes_it()
    {
        Game.Get<IPersistentDataController>().SaveKey(MorvanePathSubPanel.FtuxSeenKey, 1);
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        var panel = Open();
        Game.Click(panel.SwordsButton, at: 0.4f);
        // There is no wait after the first click, so the two count as a double click and must not
        // open and close the drawer again. The third comes 30 frames later and counts on its own.
        Game.Click(panel.SwordsButton);
        Game.Frames(30);
        Assert.True(panel.ItemsPanel.IsVisible);
        Game.Click(panel.SwordsButton);
        Game.Frames(30);
        Assert.False(panel.ItemsPanel.IsOpen);
    }

    [Fact]
    public void The_keyboard_focus_stays_beside_the_drawer_when_it_closes()
    {
        Game.Get<IPersistentDataController>().SaveKey(MorvanePathSubPanel.FtuxSeenKey, 1);
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        var panel = Open();
        var focus = Game.Host.Ui.Focus;
        focus.Select(panel.SwordsButton.SlotButton!.Object, byKey: true);
        Game.Press(Key.Return);
        Game.Frames(30);
        Assert.True(panel.ItemsPanel.IsVisible);

        // Tab moves the focus on while the drawer is open. After Escape it must be on the button
        // for armour, not back on the one for swords that opened the drawer.
        Game.Press(Key.Tab);
        Game.Press(Key.Escape);
        Game.Frames(30);
        Assert.Equal((false, panel.ArmorsButton.SlotButton!.Object), (panel.ItemsPanel.IsOpen, focus.Selected));
    }

    [Fact]
    public void Swords_are_filtered_by_their_metal()
    {
        var panel = Open();
        var drawer = panel.ItemsPanel;
        Game.Click(panel.SwordsButton);
        Game.Frames(30);
        var all = drawer.Slots.Count;
        var filters = drawer.Filters.Object.GetComponentsInChildren<Button>();

        // The first button shows all items.
        Game.Click(filters[2]);
        // Distinct leaves one entry per metal, so the check fails both when a steel sword remains
        // and when the filter leaves no sword at all.
        Assert.Equal([SwordType.Silver], drawer.Slots.Select(slot => ((Sword)slot.HeldItem!).SwordType).Distinct());
        Game.Click(filters[0]);
        Assert.Equal(all, drawer.Slots.Count);
    }

    [Fact]
    public void A_click_on_the_current_tab_scrolls_its_page_to_the_top()
    {
        var panel = Open(CharacterTab.Skills);
        var list = panel.SubPanels.OfType<SkillsSubPanel>().Single().Object.GetComponentInChildren<ScrollView>()!;
        var tabs = panel.Object.GetComponentsInChildren<ComplexToggle>();
        // A position of 1 is the top, so 0.2 is far down the list and the click has a long way to
        // scroll.
        list.VerticalPosition = 0.2f;
        Game.Frames(2);

        Game.Click(tabs[(int)CharacterTab.Skills]);
        Game.Frames(40);
        Assert.Equal(1, list.VerticalPosition, 2);
    }

    [Fact]
    public void An_item_without_a_model_shows_its_icon()
    {
        // The trophy is put straight into the inventory. It is not equipped, and still the preview
        // must offer no button to equip it.
        var trophy = Game.Get<IPlayerInventory>().UnlockTrophy(1, Game.ServerTime)!;
        Game.Signals.Fire(new ShowWindow(new ItemPreviewWindowData(trophy, IsEquipped: false)));
        var preview = Game.UntilWindow<ItemPreviewWindow>();
        Game.Until(() => preview.IconImage.Sprite is not null);
        Assert.False(preview.EquipButton.Object.ActiveSelf);
    }

    [Fact]
    public void Skills_are_filtered_by_category_and_open_their_description()
    {
        var panel = Open(CharacterTab.Skills);
        var skills = panel.SubPanels.OfType<SkillsSubPanel>().Single();
        // Without a filter both categories are listed. Box 2 then leaves just the signs.
        Assert.Equal([SkillType.Combat, SkillType.Signs], Shown().Select(slot => slot.Data!.Category).Distinct().Order());

        Game.Click(skills.Selector.Boxes[2].Button);
        Game.Frames(30);
        Assert.Equal(SkillType.Signs, Assert.Single(Shown().Select(slot => slot.Data!.Category).Distinct()));
        Game.Click(Shown()[0]);
        Assert.Equal(Shown()[0].Data!.Name, Game.UntilWindow<SkillDetailsWindow>().NameText.Text);

        // Looks the slots up again on each call, because the filter changes which ones are there.
        List<SkillLongSlot> Shown() => skills.Object.GetComponentsInChildren<SkillLongSlot>();
    }

    [Fact]
    public void New_rank_opens_the_path_and_a_loot_box_is_claimed_once()
    {
        // Range(2, 9) gives the levels 2 to 10, so the sum is the experience that takes a new
        // player exactly to level 10, where the rank changes.
        Run($"AddXp({Enumerable.Range(2, 9).Sum(Game.Get<ICharacterProgression>().GetSpecificLevelRequiredExperience)})");
        // A trophy may be shown before the level, depending on which message arrives first.
        Game.Until(() =>
        {
            // Each check runs 45 frames and closes one open pop-up at most, until the window of
            // the new rank has come. This works for either order of the messages.
            Game.Frames(45);
            if (Windows.OfType<MorvanePathNewRankWindowData>().Any())
                return true;
            if (Game.Get<Hud.GuiModule>().OpenedPopUpCount() > 0)
                Game.Press(Key.Escape);
            return false;
        });
        Assert.Single(Windows.OfType<LevelUpWindowData>());
        Assert.Single(Windows.OfType<FtuxOnboardingWindowData>(), data => data.FtuxType == FtuxType.MorvanePath);
        var rank = Game.UntilWindow<MorvanePathNewRankWindow>();
        Assert.Equal((MorvaneRankType.Novice, MorvaneRankType.Seasoned), (rank.Data!.OldRank, rank.Data.NewRank));
        var level = Game.Host.Scenes.Find<MorvanePathSubPanel>()!.CurrentMorvanePathElement!;
        Assert.Equal(10, level.Data!.Level);
        Game.Click(rank.BackButton!);
        Game.Until(() => !rank.IsShown());

        var responses = 0;
        Game.Signals.Subscribe<MethodMessage<ClaimPassSlotRewardsResponse>>(() => responses++);
        // Both buttons are pressed without a frame in between. They claim the same box, so just
        // one response may arrive.
        level.LootBox.ClaimButton.Press();
        level.LootBox.BoxButton.Press();
        // The icon must first drop below full alpha and later return to it. Waiting for the end
        // alone could succeed before the animation has begun.
        Game.Until(() => level.LootBox.ClaimedIcon.Alpha < 1);
        Game.UntilWindow<ItemClaimWindow>();
        Game.Until(() => level.LootBox.ClaimedIcon.Alpha == 1);
        Assert.Equal(1, responses);
        Assert.True(level.LootBox.ClaimedIcon.Object.ActiveSelf);
        Assert.False(level.LootBox.ClaimButton.Object.ActiveSelf);

        // The path then shows the next loot box.
        Game.CloseWindows();
        // Several levels are still claimable, and the box of the highest one in view is taken. The
        // earlier subscription goes on counting, so the second claim brings the number to 2.
        Game.Click(Game.Host.Scenes.Find<MorvanePathSubPanel>()!.Scroll.ActiveElementViews.Values.Where(view => view.Data!.IsClaimable)
            .MaxBy(view => view.Data!.Level)!.LootBox.ClaimButton);
        Game.Until(() => responses == 2);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3.8f)]
    public void Rewards_of_a_level_are_animated_one_after_the_other(float widening)
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening);
        Game.Get<IPersistentDataController>().SaveKey(MorvanePathSubPanel.FtuxSeenKey, 1);
        var slots = Open(CharacterTab.MorvanePath).SubPanels.OfType<MorvanePathSubPanel>().Single().CurrentMorvanePathElement!.UnlockSlots;
        var rank = Game.UntilWindow<MorvanePathNewRankWindow>();
        // While the window of the rank is in front no reward may be lit, so that the player does
        // not miss the animation behind it.
        Assert.Equal(0, Lit());
        Game.Click(rank.BackButton!);

        Game.Until(() => Lit() > 0);
        // Until stops at the first frame with a lit reward. If they all lit up together, the count
        // here would be that of all slots instead of 1.
        Assert.Equal(1, Lit());
        Game.Until(() => Lit() == slots.Count);
        Assert.Empty(Windows.OfType<FtuxOnboardingWindowData>());

        int Lit() => slots.Count(slot => slot.Claimed.Alpha == 1);
    }

    [Fact]
    public void A_level_lists_the_statistics_that_it_raises()
    {
        var path = Open().SubPanels.OfType<MorvanePathSubPanel>().Single();
        path.GoToLevelPosition(40);
        Game.Frames(5);
        var slots = path.Scroll.ActiveElementViews.Values.Single(view => view.Data!.Level == 40).UnlockSlots;
        // Each label ends with the amount, so the last word after splitting at the spaces is the
        // raise, such as +40.
        Assert.Equal(["+40", "+10", "+8"], slots.Select(slot => slot.NameLabel!.Text.Split(' ')[^1]));
    }

    /// <summary>
    /// Shows the given tab and returns when the panel is visible and the game listens. The 30
    /// frames let the opening movement end, so that clicks and measured places are reliable.
    /// </summary>
    private CharacterPanelController Open(CharacterTab tab = CharacterTab.Character)
    {
        Game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Character, new CharacterPanelData(tab)));
        Game.Until(() => Game.Host.Scenes.Find<CharacterPanelController>() is { IsVisible: true } && Game.IsListening);
        Game.Frames(30);
        return Game.Host.Scenes.Find<CharacterPanelController>()!;
    }
}
