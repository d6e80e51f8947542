/*
 * Plays won fights through their result windows and checks what the player sees until the map is
 * back. Several tests build a CombatWinData, directly or with Win, show it, then pass frames and
 * press buttons while reading the window's Parts. The window goes from trophy to experience to
 * loot: while narrow it waits for a press, while widened it moves on by itself, and HasLoot tells
 * when the last step is reached. The two full-bag tests start earlier, at FightRewards, and press
 * on until FullInventoryWindow appears.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Encounter;
using MorvaneWorld.Graphs;
using MorvaneWorld.Items;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Tests.Play.Encounter;

public sealed class ResultTests : EncounterGame
{
    [Fact]
    public void Result_pages_follow_each_other_and_are_reset_for_the_next_win()
    {
        var a = All.Ingredients.Records.First();
        var b = All.Ingredients.Records.Last();
        // The repeated ingredient is deliberate input: a, b, a must become two slots, the first
        // with a badge of 2. The three experience values add up to the 357 expected below.
        var rewards = new SummaryRewardInfo { SlainEnemiesExp = 100, FirstTimeExp = 250, BoostsExp = 7, Loot = [a, b, a] };
        var first = new CombatWinData(new("Gravegnaw", "icon_lost"), rewards, showTrophy: true, playSfx: true, priority: 0);
        var window = Show<RegularWinWindow>(first);
        var parts = window.Parts;
        // The data was built with playSfx true, so a false value here means that showing the
        // window cleared the flag on this very object. The continue button must stay hidden while
        // the trophy is up.
        Assert.False(first.PlaySfx || parts.ContinueButton.Object.ActiveInHierarchy);

        Press(parts.TrophyBackgroundButton);
        Game.Frames(Settle);
        Assert.Equal([100, 250, 7], parts.Rows.Where(row => row.Row.Object.ActiveInHierarchy).Select(row => row.Row.Experience));
        Assert.Equal("357 XP", parts.Total.Value.Text);

        Press(parts.ContinueButton);
        var loot = window.Object.GetComponentsInChildren<NamedItemSlot>();
        Assert.Equal([a.Name, b.Name], loot.Select(slot => slot.NameText!.Text));
        // The badge has a no-break space before the multiplication sign, so a comparison with an
        // ordinary space would fail.
        Assert.Equal("2\u00A0×", loot[0].Badge!.Text.Text);
        Press(window.BackButton!);
        Assert.True(IsOnMap);

        // Empty rewards after a win that had both experience and loot: a total of 0 and the text
        // for no items prove that nothing was carried over. Without a trophy the continue button
        // can be pressed straight away.
        parts = Show<RegularWinWindow>(new CombatWinData(SummaryMonsterInfo.Of(Monster("kilnback")), new(), false, true, 0)).Parts;
        Assert.Equal(0, parts.Total.Experience);
        Press(parts.ContinueButton);
        Assert.True(parts.NoItemsText.Object.ActiveInHierarchy);
    }

    [Fact]
    public void Wide_window_fills_by_itself_on_one_card_that_does_not_move()
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        Game.Signals.Fire(new ShowWindow(Win(showTrophy: true)));
        Game.Until(() => Game.Host.Scenes.Find<RegularWinWindow>()?.IsShown() == true);
        var window = Game.Host.Scenes.Find<RegularWinWindow>()!;
        // The card moves while it appears.
        Game.Frames(14);
        var places = new HashSet<Rect>();
        var steps = new List<(bool HasExperience, bool HasLoot)>();
        for (var frame = 0; frame < 4 * Settle; frame++)
        {
            var step = (window.Parts.Rows[0].Row.Object.ActiveInHierarchy, HasLoot(window));
            // A state is recorded when it differs from the last one, so many equal frames shrink
            // to one entry and a step that flickered back would add another.
            if (steps.Count == 0 || steps[^1] != step)
                steps.Add(step);
            // The set keeps equal rectangles once. A single entry at the end therefore means that
            // the button had exactly the same place in every sampled frame, across all three
            // steps.
            places.Add(MainButton(window).Rect.ScreenRect);
            Game.Frames(1);
        }

        Assert.Equal([(false, false), (true, false), (true, true)], steps);
        Assert.Single(places);
        Press(window.BackButton!);
        Assert.True(IsOnMap);
    }

    [Fact]
    public void Trophy_is_new_only_after_the_first_win()
    {
        foreach (var isFirst in (bool[])[true, false])
        {
            var window = ShowWide(showTrophy: isFirst);
            Game.Until(() => HasLoot(window));
            var texts = window.Object.GetComponentsInChildren<Label>().Select(label => label.Text);
            // The query over the labels runs here, not where it is declared, so this check has to
            // come before the press that closes the window. Comparing with isFirst also makes the
            // second round fail if the text is still there.
            Assert.Equal(isFirst, texts.Contains(Texts.Translate("UI/PANELS/COMBAT_END/NEW_TROPHY")));
            Press(window.BackButton!);
        }
    }

    [Fact]
    public void Main_key_shows_the_next_step_of_a_wide_window_at_once()
    {
        var window = ShowWide(showTrophy: true);
        Game.Press(Key.Return);
        Assert.True(window.Parts.ContinueButton.Object.ActiveInHierarchy);
        Game.Frames(25);
        Game.Press(Key.Return);
        Assert.True(HasLoot(window));
        Game.Frames(25);
        // The loot was brought up by a key press, and 25 frames later the next press may close the
        // window. When the loot appears by itself, the same 25 frames are too short, as the next
        // test shows.
        Game.Press(Key.Return);
        Game.Frames(Settle);
        Assert.True(IsOnMap);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Press_that_comes_just_after_the_loot_has_appeared_does_not_close_it_unread(bool isKey)
    {
        var window = ShowWide(showTrophy: false);
        Game.Until(() => HasLoot(window));
        // Somebody who was about to press the button for the step before may need so long to notice.
        Game.Frames(25);
        PressMainButton();
        Game.Frames(Settle);
        // The first press is swallowed although the button is there. The second one, a further
        // Settle frames later, has to work, so the protection must run out by itself.
        Assert.True(window.IsShown() && !IsOnMap);

        PressMainButton();
        Game.Frames(Settle);
        Assert.True(IsOnMap);

        void PressMainButton()
        {
            if (isKey)
                Game.Press(Key.Return);
            else
                Game.ClickAt(WholeGame.MiddleOf(window.BackButton!));
        }
    }

    [Fact]
    public void Steps_wait_for_the_player_while_the_window_is_narrow()
    {
        var window = Show<RegularWinWindow>(Win(showTrophy: true));
        // This is longer than the 4 * Settle frames in which the wide window gets through all its
        // steps, so a narrow window that advanced by itself would be caught.
        Game.Frames(5 * Settle);
        Assert.True(window.Parts.TrophyBackgroundButton.Object.ActiveInHierarchy);

        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        Game.Until(() => HasLoot(window));
        // Narrowing again after the loot has come must leave the back button usable, although the
        // steps were not pressed through by hand.
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        Game.Frames(Settle);
        Press(window.BackButton!);
        Assert.True(IsOnMap);
    }

    [Fact]
    public void Widened_window_does_not_reveal_the_loot_early()
    {
        var rewards = new SummaryRewardInfo { SlainEnemiesExp = 100, Loot = [.. All.Ingredients.Records.Take(3)] };
        var window = Show<RegularWinWindow>(new CombatWinData(SummaryMonsterInfo.Of(Monster("kilnback")), rewards, showTrophy: false, true, 0));
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        Game.Frames(3);
        var plates = window.Object.GetComponentsInChildren<PlateSlot>();
        // The count of 3 guards against an empty success: the plates must already exist three
        // frames after widening, yet none may be filled or have visible contents.
        Assert.Equal((3, 0), (plates.Count, plates.Count(plate => plate.IsFilled || plate.Contents.Alpha > 0)));
    }

    [Fact]
    public void Loot_scrolls_only_where_the_window_has_no_room_for_it()
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        var rewards = new SummaryRewardInfo { Loot = [.. All.Ingredients.Records.Take(7)] };
        var parts = Show<RegularWinWindow>(new CombatWinData(SummaryMonsterInfo.Of(Monster("kilnback")), rewards, false, true, 0)).Parts;
        Press(parts.ContinueButton);
        Game.Frames(2);
        // A visible part of 1 means that all seven plates fit. At the default width the same open
        // page must shrink to between 0.5 and 0.8 of its content, without being shown anew.
        Assert.Equal(1, parts.LootScroll.VisiblePart.Y);

        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        Game.Frames(2);
        Assert.InRange(parts.LootScroll.VisiblePart.Y, 0.5f, 0.8f);
    }

    [Fact]
    public void A_full_bag_is_reported_after_the_win_that_lost_its_loot()
    {
        var potion = All.Potions.Records.First();
        while (Inventory.HasInventorySpace())
            Inventory.AddItem(potion, 1);
        Game.Get<FightRewards>().GiveForFight(Monster("gravegnaw"), new CombatEndResponse { BaseExp = 10 }, showsWindow: true);
        var win = Shown<RegularWinWindow>();
        // The number of steps is left open: the continue button is pressed while it is active,
        // then the back button, until the report about the bag is up.
        while (Game.Host.Scenes.Find<FullInventoryWindow>()?.IsShown() != true)
            Press(win.Parts.ContinueButton.Object.ActiveInHierarchy ? win.Parts.ContinueButton : win.BackButton!);
        Assert.Equal(Texts.Translate("UI/PANELS/COMBAT_END/LOST_ITEMS"), win.Parts.NoItemsText.Text);

        // The text has the form count/limit. With a limit of 20 it would have to read 21/20, since
        // the count must be one above the limit.
        var space = Game.Host.Scenes.Find<FullInventoryWindow>()!.ItemsText.Text.Split('/').Select(int.Parse).ToArray();
        Assert.Equal(space[1] + 1, space[0]);
    }

    [Fact]
    public void A_bag_that_is_full_after_the_first_guardian_of_a_nest_is_reported()
    {
        var potion = All.Potions.Records.First();
        while (Inventory.HasInventorySpace())
            Inventory.AddItem(potion, 1);
        // Removing one potion leaves a single free place for two ingredients, so the bag has room
        // when the reward is given and is full afterwards.
        Inventory.OwnedPotions.Remove(potion.Id, 1);
        var ingredient = All.Ingredients.Records.First().Id;
        var boss = new MonsterInstance { Type = Monster("gravegnaw").Id };

        Game.Get<FightRewards>().GiveForNest([boss], new EndNestCombatResponse { Success = true, Loot = [ingredient, ingredient] });

        var win = Shown<NestWinWindow>();
        while (Game.Host.Scenes.Find<FullInventoryWindow>()?.IsShown() != true)
            Press(win.Parts.ContinueButton.Object.ActiveInHierarchy ? win.Parts.ContinueButton : win.BackButton!);
    }

    /// <summary>
    /// TrueForAll is true for an empty list, hence the check of the count. Plates exist before they
    /// are filled, so their presence alone does not mean that the loot is shown.
    /// </summary>
    private static bool HasLoot(RegularWinWindow window) =>
        window.Object.GetComponentsInChildren<PlateSlot>() is { Count: > 0 } plates && plates.TrueForAll(plate => plate.IsFilled);

    /// <summary>
    /// Single throws unless exactly one button reacts to the main key, so each call also checks
    /// that rule.
    /// </summary>
    private static Button MainButton(RegularWinWindow window) =>
        window.Object.GetComponentsInChildren<Button>().Single(button => button.Object.GetComponent<PressedByMainKey>() is not null);

    private RegularWinWindow ShowWide(bool showTrophy)
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening: 3.8f);
        return Show<RegularWinWindow>(Win(showTrophy));
    }

    private CombatWinData Win(bool showTrophy)
    {
        var rewards = new SummaryRewardInfo { SlainEnemiesExp = 100, Loot = [.. All.Ingredients.Records.Take(3)] };
        return new CombatWinData(SummaryMonsterInfo.Of(Monster("kilnback")), rewards, showTrophy, true, 0);
    }
}
