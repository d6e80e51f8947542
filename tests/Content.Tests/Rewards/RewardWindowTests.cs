/*
 * Drives the pack and level-up windows by showing them from plain data, pressing their buttons and
 * reading back texts, plates and screen rectangles. The field windows is the fixture: it shows a
 * window, advances frames, counts open windows and carries the signals. xUnit constructs the class
 * anew for each test, so no window outlives its test, and Dispose releases the fixture. Closing
 * and layout take frames, so Frames runs between a press or a resize and the check that depends on
 * it. The layout tests also change the screen of Host.Current.
 */
using MorvaneWorld.Content.Rewards;
using MorvaneWorld.Items;
using MorvaneWorld.Rewards;
using MorvaneWorld.Tests.Content.Ui;

namespace MorvaneWorld.Tests.Content.Rewards;

public sealed class RewardWindowTests : IDisposable
{
    private readonly AuthoredWindows windows = new(RewardWindows.All);

    public void Dispose() => windows.Dispose();

    /// <summary>
    /// The slug doubles as the name, so the text in a view can be compared with the same literal.
    /// </summary>
    private Item Thing(string slug) => new(windows.Icons) { Slug = slug, Name = slug };

    [Fact]
    public void Pack_shows_one_item_per_click()
    {
        var pack = new Pack(windows.Icons) { Slug = "pack_travellers_sack", PrefabPath = "ui/packs/lost" };
        var gold = new CurrencyItem(windows.Icons) { Slug = "currency_soft", Name = "gold" };
        var view = windows.Show<PackClaimView>(
            new ItemClaimWindowData(pack, [(Thing("potion_a"), 1), (gold, 12_000), (Thing("potion_c"), 2)], BigOpenSfx: false));
        var seen = new List<string>();
        var presses = 0;
        // Subscribed after Show, so sounds played while the window is being shown are not counted.
        // The null event below works only as long as the listener does not read it.
        windows.Signals.Subscribe<PlayGuiSfxSignal>(_ => presses++);
        view.ContinueButton.Object.Require<GuiSfxListener>().OnPointerClick(null!);
        Assert.Equal(1, presses);
        // A click beside the button while the pack is opening only hurries it.
        view.Object.Require<MainButtons>().Anywhere.Press();
        // Each pass reads the item on display and then presses once. The first pass still expects
        // potion_a, which proves that the press on Anywhere did not skip an item; the third press
        // finds no further item and closes the window.
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal(1, windows.OpenCount);
            seen.Add($"{view.ItemName.Text} {view.Quantity.Text.Text}");
            view.ContinueButton.Press();
            windows.Frames(40);
        }

        // Item counts end with a non-breaking space and a multiplication sign. The currency has no
        // sign, and its 12,000 is shown as 9,999+.
        Assert.Equal(["potion_a 1\u00A0×", "gold 9,999+", "potion_c 2\u00A0×"], seen);
        Assert.Equal(0, windows.OpenCount);
        Assert.True(view.IsDestroyed);
    }

    [Fact]
    public void Wide_window_keeps_the_items_of_a_pack_in_view()
    {
        Host.Current.Screen.Resize(Screen.DefaultWidth, 2000, widening: 3.16f);
        var pack = new Pack(windows.Icons) { Slug = "pack_travellers_sack" };
        var view = windows.Show<PackClaimView>(
            new ItemClaimWindowData(pack, [(Thing("potion_a"), 1), (Thing("potion_b"), 4), (Thing("potion_c"), 2)], BigOpenSfx: false));
        var plates = view.Object.GetComponentsInChildren<PlateSlot>();
        // No plate is filled until frames have run. After 120 frames without a press only the
        // first one is, so time alone does not advance the pack.
        Assert.DoesNotContain(plates, plate => plate.IsFilled);
        windows.Frames(120);
        Assert.Equal([true, false, false], plates.Select(plate => plate.IsFilled));

        // The second press only hurries what the first one has started.
        view.ContinueButton.Press();
        windows.Frames(2);
        view.ContinueButton.Press();
        windows.Frames(2);
        // Two frames are too few for the first press to finish its step. If the second press
        // counted as a step of its own, the third plate would be filled and potion_c shown.
        Assert.Equal([true, true, false], plates.Select(plate => plate.IsFilled));
        Assert.Equal("potion_b", view.ItemName.Text);
    }

    [Fact]
    public void List_of_a_large_pack_shows_whole_plates_and_the_newest_item()
    {
        Host.Current.Screen.Resize(Screen.DefaultWidth, 2000, widening: 3.16f);
        // Quantities are the index plus one, so potion_8 comes last with 9, the number expected on
        // the last badge.
        var things = Enumerable.Range(0, 9).Select(i => (Thing("potion_" + i), i + 1)).ToArray();
        var view = windows.Show<PackClaimView>(new ItemClaimWindowData(new Pack(windows.Icons), things, BigOpenSfx: false));
        windows.Frames(60);
        var list = view.Shelf!.List;
        var plates = view.Object.GetComponentsInChildren<PlateSlot>();
        for (var count = 1; count <= things.Length; count++)
        {
            // Filling the shelf directly skips the button, so each count from 1 to 9 is checked in
            // turn. The two frames let the list scroll before its rectangles are read.
            view.Shelf.Fill(count);
            windows.Frames(2);
            var shown = list.Viewport.ScreenRect;
            Assert.True(IsWhole(plates[count - 1]));
            // A plate may be hidden or whole, but not cut: a visible share of 0.5 fails, while
            // shares up to 0.1 pass as hidden.
            Assert.DoesNotContain(plates, plate => Overlap(plate) > 0.1f && !IsWhole(plate));

            bool IsWhole(PlateSlot plate) => Overlap(plate) > 0.99f;
            // Visible share of the plate's height; only the vertical axis counts. A plate from 80
            // to 180 in a viewport from 100 to 400 gives (180 - 100) / 100 = 0.8, and one outside
            // gives a negative length, which becomes 0.
            float Overlap(PlateSlot plate)
            {
                var own = plate.Plate.Rect.ScreenRect;
                return Math.Max(0, MathF.Min(own.Top, shown.Top) - MathF.Max(own.Y, shown.Y)) / own.Height;
            }
        }

        Assert.Equal("9\u00A0×", plates[^1].Badge!.Text.Text);
    }

    [Fact]
    public void First_press_of_the_button_closes_a_pack_with_one_item()
    {
        var view = windows.Show<PackClaimView>(new ItemClaimWindowData(new Pack(windows.Icons), Thing("potion_a"), 1, bigOpenSfx: false));
        // Pressed before any frame has run. With a single item, this press must close the window
        // and not merely hurry the opening.
        view.ContinueButton.Press();
        windows.Frames(40);
        Assert.Equal(0, windows.OpenCount);
    }

    [Fact]
    public void Empty_pack_closes_immediately()
    {
        windows.Show<Component>(new ItemClaimWindowData(new Pack(windows.Icons), [], BigOpenSfx: false));
        Assert.Equal(0, windows.OpenCount);
        // A second window can still be shown, so the empty pack leaves nothing behind that blocks
        // the next one.
        Assert.NotNull(windows.Show<LetterWindow>(new LetterData("Anybody there?")));
    }

    [Fact]
    public void Level_up_lists_increased_statistics_in_order()
    {
        BasicStat Stat(string name, int priority) => new(windows.Icons) { Slug = "stat_" + name, Name = name, Priority = priority };
        var window =
            windows.Show<LevelUpWindow>(
                new LevelUpWindowData(7, [(Stat("b", 2), 1), (Stat("a", 2), 2), (Stat("B", 2), 3), (Stat("z", 1), 4)]));
        windows.Frames(60);
        var rows = window.ItemsRoot.Object.GetComponentsInChildren<RewardItemSlot>();
        // Priority decides first, so z with 1 leads although it was passed last. The three with
        // priority 2 come out as B, a, b, which is both the falling order of their increases 3, 2,
        // 1 and the ordinal order of their names.
        Assert.Equal(["z", "B", "a", "b"], rows.Select(row => row.HeldItem!.Name));
        Assert.StartsWith("+4", rows[0].ValueLabel!.Text, StringComparison.Ordinal);

        window.Close();
        windows.Frames(40);
        var sounds = new List<AudioEventTag>();
        // The first window is closed before this subscription, so the list holds only sounds of
        // the second. Two skills cause one SkillCollect sound, and without statistics the items
        // area is switched off.
        windows.Signals.Subscribe<PlayAudioFromTagSignal>(sound => sounds.Add(sound.AudioEventTag));
        window = windows.Show<LevelUpWindow>(new LevelUpWindowData(8, []) { Skills = [("Patience", "You wait."), ("Haste", "You do not.")] });
        Assert.Equal([AudioEventTag.LevelUp, AudioEventTag.SkillCollect], sounds);
        Assert.Equal(("8", false), (window.LevelText.Text, window.ItemsArea.ActiveSelf));
        Assert.Contains("You wait.", window.SkillsText.Text, StringComparison.Ordinal);
        Assert.Contains("You do not.", window.SkillsText.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void Rewards_are_beside_the_picture_where_the_window_is_wide()
    {
        var stat = new BasicStat(windows.Icons) { Slug = "stat_a", Name = "a" };
        var window = windows.Show<LevelUpWindow>(new LevelUpWindowData(7, [(stat, 1)]));
        var level = window.LevelText.Rect;
        var rewards = window.ItemsRoot;
        Assert.Equal(level.ScreenRect.Center.X, rewards.ScreenRect.Center.X, tolerance: 1f);

        Host.Current.Screen.Resize(Screen.DefaultWidth, 2000, widening: 3.16f);
        windows.Frames(2);
        // X is the left edge, so the rewards must start to the right of where the level text ends.
        // Going back to the default size must centre them again, which shows that an open window
        // follows the screen both ways.
        Assert.True(rewards.ScreenRect.X > level.ScreenRect.Right);

        Host.Current.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        windows.Frames(2);
        Assert.Equal(level.ScreenRect.Center.X, rewards.ScreenRect.Center.X, tolerance: 1f);
    }

    [Fact]
    public void Skills_of_many_levels_leave_room_for_the_button()
    {
        var window = windows.Show<LevelUpWindow>(new LevelUpWindowData(20, [])
        {
            Skills = [.. Enumerable.Range(1, 12).Select(skill => ($"Skill {skill}", "It does something, and that takes a while to explain."))],
        });
        windows.Frames(60);
        Assert.Contains("Skill 12", window.SkillsText.Text, StringComparison.Ordinal);
        // Screen Y grows upwards, so a positive minimum means that twelve skills have not pushed
        // the button below the lower edge.
        Assert.True(window.BackButton!.Rect.ScreenRect.Min.Y > 0);
    }
}
