/*
 * Drives the running game by keys, pointer and signals, and checks its panels, windows, bottom
 * menu and banners. RunningGame starts the one game; the constructor of the tests runs before each
 * of them and leads back to the map. It does not restore the size of the screen, locked panels, a
 * blocked back key or an encounter, so a test that changes these has to undo it before it ends.
 * Scene objects are looked up at each access, since windows come and go.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Analytics;
using MorvaneWorld.Character;
using MorvaneWorld.Content.Hud;
using MorvaneWorld.Enviro;
using MorvaneWorld.Hud;
using MorvaneWorld.Journal;
using MorvaneWorld.News;
using MorvaneWorld.Options;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;
using SkiaSharp;

namespace MorvaneWorld.Tests.Play;

/// <summary>Menus and keys of the running game. All tests share one game and start on the map.</summary>
public sealed class ScreenTests : IClassFixture<ScreenTests.RunningGame>
{
    private readonly WholeGame game;
    /// <summary>
    /// Each test has its own instance and thus starts with an empty list, although the game is
    /// shared. The signals stand in the order in which they were fired.
    /// </summary>
    private readonly List<object> fired = [];

    public ScreenTests(RunningGame running)
    {
        game = running.Game;
        // Each test has its own synchronization context, but pictures must be loaded into this game.
        game.Host.MakeCurrent();
        game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Map));
        game.Until(() => !game.Get<GuiModule>().IsWindowManagerBusy() && game.Get<GuiModule>().CanProcessBack);
        // A button that has just appeared where the last test clicked ignores clicks for a moment.
        game.Frames(20);
        game.Signals.Subscribe<SurrenderClickSignal>(fired.Add);
        game.Signals.Subscribe<UserInputGrantPermission>(fired.Add);
        game.Signals.Subscribe<ArTutorialClosed>(fired.Add);
    }

    private GUIPanelIdentifier Panel => game.Get<GuiModule>().GetCurrentPanel();

    private BottomMenu Menu => game.Host.Scenes.Find<BottomMenu>()!;

    private SettingsWindow? Settings => game.Host.Scenes.Find<SettingsWindow>();

    private int Windows => game.Get<GuiModule>().OpenedPopUpCount();

    private void PressEscape() => Press(Key.Escape);

    /// <summary>
    /// Key down and key up come without a frame between them. The 30 frames afterwards let the
    /// panel or window react before the caller checks it.
    /// </summary>
    private void Press(Key key)
    {
        game.Host.Input.PressKey(key);
        game.Host.Input.ReleaseKey(key);
        game.Frames(30);
    }

    /// <summary>
    /// Holds the pointer for 40 frames before it moves in three steps. From x = 0 to x = 200 it
    /// visits 60, 120 and 200 and is released at the last one.
    /// </summary>
    private void Drag(Vector2 from, Vector2 to)
    {
        game.Host.Input.PressPointer(from);
        game.Frames(40);
        foreach (var part in (float[])[0.3f, 0.6f, 1f])
        {
            game.Host.Input.MovePointer(Vector2.Lerp(from, to, part));
            game.Frames(2);
        }

        game.Host.Input.ReleasePointer(to);
        game.Frames(5);
    }

    /// <summary>
    /// Single fails if the menu has no button for the panel, or more than one.
    /// </summary>
    private UpDownButton ButtonOf(GUIPanelIdentifier panel) => Menu.Buttons.Single(button => button.PanelIdentifier == panel).Button;

    [Fact]
    public void Key_of_a_locked_panel_opens_the_menu_which_explains_the_lock()
    {
        game.Signals.Fire(new ToggleTutorialModeSignal(InTutorial: true));
        Press(BottomMenuTemplate.KeyOf(GUIPanelIdentifier.Journal));
        Assert.Equal((GUIPanelIdentifier.Map, true, true), (Panel, Menu.IsMenuOpen, Menu.PadHintButton.Object.ActiveInHierarchy));

        // Ends tutorial mode before the menu is closed, because the next test plays in the same
        // game.
        game.Signals.Fire(new ToggleTutorialModeSignal(InTutorial: false));
        Press(BottomMenu.MenuKey);
        Assert.False(Menu.IsMenuOpen);
    }

    [Fact]
    public void Menu_opens_every_panel_and_escape_returns_to_the_map()
    {
        game.Get<IPersistentDataController>().SaveKey(AlchemyBrewingPanel.FtuxSeenKey, 1);
        foreach (var button in Menu.Buttons)
        {
            game.Click(Menu.TogglerButton);
            game.Frames(40);
            game.Click(button.Button);
            game.Frames(20);
            // Waits until the GUI accepts a step back, as an escape that comes earlier could be
            // ignored and leave the panel open.
            game.Until(() => game.Get<GuiModule>().CanProcessBack);
            Assert.Equal((button.PanelIdentifier, false), (Panel, Menu.IsMenuOpen));
            PressEscape();
            Assert.Equal(GUIPanelIdentifier.Map, Panel);
        }

        // Pressed on the menu's button and released on another one.
        Drag(MiddleOf(Menu.TogglerButton), MiddleOf(ButtonOf(GUIPanelIdentifier.Shop)));
        Assert.Equal(GUIPanelIdentifier.Shop, Panel);
    }

    /// <summary>In the widest one, every button has its full width; in the narrowest one there is barely room for them.</summary>
    [Theory]
    [InlineData(2436, 3.85f)]
    [InlineData(2000, 2.32f)]
    public void Menu_of_a_wide_window_is_one_row_that_turns_into_a_card_and_back(int height, float widening)
    {
        // Switches between the wide size of this test case and the default one, and gives the menu
        // 40 frames to arrange itself anew.
        void Resize(bool isWide)
        {
            game.Host.Screen.Resize(Screen.DefaultWidth, isWide ? height : Screen.DefaultHeight, isWide ? widening : 1);
            game.Frames(40);
        }

        // Listed from left to right as they stand in the row, because the check of neighbours
        // below relies on this order. The last two, for settings and closing, are left out when
        // the positions in the card are compared.
        Button[] entries =
        [
            .. Menu.Buttons.Select(entry => entry.Button), Menu.NewsHubButton, Menu.TrainingButton, Menu.StartingHintsButton,
            Menu.SettingsButton, Menu.CloseButton,
        ];
        game.Click(Menu.TogglerButton);
        game.Frames(40);
        var card = entries.SkipLast(2).Select(MiddleOf).ToArray();
        Resize(isWide: true);
        Assert.All(entries, entry => Assert.True(game.IsReachable(entry)));
        // One distinct Y for all buttons means one row.
        Assert.Single(entries.Select(entry => entry.Rect.ScreenRect.Y).Distinct());
        // Pairs each button with the one to its right: their edges may touch but not overlap.
        Assert.All(entries.Zip(entries.Skip(1)), pair => Assert.True(pair.First.Rect.ScreenRect.Right <= pair.Second.Rect.ScreenRect.X));
        // X runs from 0 to the default width in the middle part, and a wide window reaches beyond
        // it by the same amount on both sides. With a default width of 1000 and a widening of 3,
        // side is 1000, so X runs from -1000 to 2000.
        var side = Screen.DefaultWidth * (widening - 1) / 2;
        Assert.InRange(entries[0].Rect.ScreenRect.X, -side, Screen.DefaultWidth);
        Assert.InRange(entries[^1].Rect.ScreenRect.Right, 0, Screen.DefaultWidth + side);
        Resize(isWide: false);
        // Compares the exact positions, so the way through the row and back may not shift any
        // button.
        Assert.Equal(card, entries.SkipLast(2).Select(MiddleOf));
        Assert.True(game.IsReachable(Menu.TogglerButton));

        Resize(isWide: true);
        game.Click(Menu.CloseButton);
        game.Frames(40);
        Assert.False(Menu.IsMenuOpen);
        // A hand that is not quite still only opens the menu, although one of its pages is now below the pointer.
        var toggler = MiddleOf(Menu.TogglerButton);
        Drag(toggler, toggler + new Vector2(40, 0));
        Assert.Equal((GUIPanelIdentifier.Map, true), (Panel, Menu.IsMenuOpen));
        game.Click(Menu.SettingsButton);
        game.Until(() => Settings is { } window && window.IsShown());
        game.Signals.Fire(new CloseAllWindows());
        game.Frames(40);
        Assert.False(Menu.IsMenuOpen);
        // The bar covers the menu's button with this one.
        Drag(toggler, MiddleOf(ButtonOf(GUIPanelIdentifier.Social)));
        Assert.Equal(GUIPanelIdentifier.Social, Panel);
        Resize(isWide: false);
    }

    [Fact]
    public void Letters_open_and_close_what_a_click_on_the_menu_would_open()
    {
        Press(Key.M);
        Assert.True(Menu.IsMenuOpen);
        // Tab closes what M has opened: both keys act on the same menu.
        Press(Key.Tab);
        Assert.False(Menu.IsMenuOpen);

        // The first list locks panels and the second one unlocks them; either may be null.
        game.Signals.Fire(new TogglePanelsLockSignal([GUIPanelIdentifier.Journal], null));
        Press(Key.J);
        Assert.Equal(GUIPanelIdentifier.Map, Panel);
        game.Signals.Fire(new TogglePanelsLockSignal(null, [GUIPanelIdentifier.Journal]));
        game.Signals.Fire(new ShowWindow(new MessageBoxContent("A question", "", "Yes", null)));
        game.Frames(30);
        Press(Key.J);
        // The question keeps the key from the journal, and the key does not close the question
        // either.
        Assert.Equal((GUIPanelIdentifier.Map, 1), (Panel, Windows));
        PressEscape();
        game.Signals.Fire(new ToggleGUISignal(false));
        game.Frames(30);
        game.Signals.Fire(new ToggleGUISignal(true));
        // No frame passes between the return of the GUI and this key, so it comes too early and
        // has no effect. The same key works after the 30 frames that Press waits.
        Press(Key.J);
        Assert.Equal(GUIPanelIdentifier.Map, Panel);

        Press(Key.J);
        Assert.Equal(GUIPanelIdentifier.Journal, Panel);
        var field = game.Host.Scenes.Find<JournalGlossaryPanel>()!.Object.GetComponentInChildren<TextField>()!;
        // While the field has the focus, J is a letter to type and must not close the journal.
        // Without the focus it does.
        game.Host.Ui.Focus.Select(field.Object);
        Press(Key.J);
        Assert.Equal(GUIPanelIdentifier.Journal, Panel);
        game.Host.Ui.Focus.Select(null);
        Press(Key.J);
        Assert.Equal(GUIPanelIdentifier.Map, Panel);

        Press(Key.J);
        Press(Key.M);
        // M does not merely cover the journal with the menu: it leads back to the map and opens
        // the menu there.
        Assert.Equal((GUIPanelIdentifier.Map, true), (Panel, Menu.IsMenuOpen));
        Press(Key.M);
        Assert.False(Menu.IsMenuOpen);
    }

    [Fact]
    public void Letters_lead_from_one_page_to_another_but_not_past_a_question()
    {
        Press(Key.J);
        game.Signals.Fire(new TogglePanelsLockSignal([GUIPanelIdentifier.Bestiary], null));
        Press(Key.B);
        // The key of a locked panel leaves the current page as it is.
        Assert.Equal(GUIPanelIdentifier.Journal, Panel);
        game.Signals.Fire(new TogglePanelsLockSignal(null, [GUIPanelIdentifier.Bestiary]));
        Press(Key.B);
        Assert.Equal(GUIPanelIdentifier.Bestiary, Panel);

        Press(Key.N);
        // The news are a window above the page and not a panel: Panel stays the same and the count
        // of windows rises to 1.
        Assert.Equal((GUIPanelIdentifier.Bestiary, 1), (Panel, Windows));
        Press(Key.N);
        Assert.Equal((GUIPanelIdentifier.Bestiary, 0), (Panel, Windows));
        Press(Key.N);
        // From the news, the key of a page leads straight to that page and takes the news away.
        // The question below blocks the same keys.
        Press(Key.J);
        Assert.Equal((GUIPanelIdentifier.Journal, 0), (Panel, Windows));

        game.Signals.Fire(new ShowWindow(new MessageBoxContent("A question", "", "Yes", null)));
        game.Frames(30);
        Press(Key.B);
        Press(Key.J);
        Assert.Equal((GUIPanelIdentifier.Journal, 1), (Panel, Windows));
        PressEscape();
        Press(Key.J);
        Assert.Equal(GUIPanelIdentifier.Map, Panel);
        Press(Key.N);
        Press(Key.N);
        Assert.Equal((GUIPanelIdentifier.Map, 0), (Panel, Windows));
    }

    [Fact]
    public void Key_of_the_settings_opens_and_closes_them_on_every_panel()
    {
        game.Get<IPersistentDataController>().SaveKey(AlchemyBrewingPanel.FtuxSeenKey, 1);
        foreach (var panel in Menu.Buttons.Select(button => button.PanelIdentifier))
        {
            // Leads here from the settings on the panel before.
            Press(BottomMenuTemplate.KeyOf(panel));
            Assert.Equal((panel, 0), (Panel, Windows));
            Press(BottomMenu.SettingsKey);
            Assert.Equal((panel, 1, true), (Panel, Windows, Settings?.IsShown()));
            Press(BottomMenu.SettingsKey);
            Assert.Equal((panel, 0), (Panel, Windows));
            // Leaves the settings open on purpose, so that the next page has to replace them.
            // After the last page nothing does, which is why they are closed behind the loop.
            Press(BottomMenu.SettingsKey);
        }

        game.Signals.Fire(new CloseAllWindows());
    }

    [Fact]
    public void Escape_applies_to_the_topmost_element()
    {
        game.Click(Menu.TogglerButton);
        PressEscape();
        Assert.Equal((false, 0), (Menu.IsMenuOpen, Windows));
        // Either key closes the question that escape has opened, and neither of them may quit the
        // game.
        foreach (var key in (ReadOnlySpan<Key>)[Key.Escape, Key.Return])
        {
            PressEscape();
            Assert.Equal((1, false), (Windows, game.Host.QuitRequested));
            game.Frames(90);
            Press(key);
            Assert.Equal((0, false), (Windows, game.Host.QuitRequested));
        }

        // Popups over everything handle the key themselves.
        game.Get<IPreGamePopup>().Show(new PreGamePopupContent("", "", "", () => { }) { DismissText = "-" });
        game.Frames(5);
        PressEscape();
        Assert.Equal((false, 0), (game.Get<IPreGamePopup>().IsShowing, Windows));

        // Blocks the step back of the GUI, so escape no longer opens the question. The block
        // belongs to the object that is passed, and the last line of the test lifts it with the
        // same one.
        game.Signals.Fire(new PreventGUIBack(this));
        PressEscape();
        Assert.Equal(0, Windows);

        game.Signals.Fire(new EnviroEnteredSignal());
        game.Signals.Fire(new CutsceneStarted());
        PressEscape();
        // Escape has no effect during a cutscene, even inside an encounter.
        Assert.Empty(fired);
        game.Signals.Fire(new CutsceneEnded());
        game.Signals.Fire(new AskUserForPermission(Permission.Camera));
        PressEscape();
        game.Signals.Fire(new ArTutorialShow());
        PressEscape();
        PressEscape();
        // The order shows the priority: the first escape refuses the permission, the second closes
        // the tutorial, and only the third, with nothing left above the encounter, means
        // surrender.
        Assert.Equal([new UserInputGrantPermission(Permission.Camera, false), new ArTutorialClosed(), new SurrenderClickSignal()], fired);

        // The surrender question may be open, depending on which tests ran before.
        game.Signals.Fire(new CloseAllWindows());
        game.Signals.Fire(new ShowWindow(new MessageBoxContent("", "", "", null)));
        game.Frames(5);
        PressEscape();
        // The message takes this escape, so no fourth signal joins the three from above.
        Assert.Equal((0, 3), (Windows, fired.Count));

        // An unanswered permission request must not be answered during a fight.
        game.Signals.Fire(new AskUserForPermission(Permission.Camera));
        game.Signals.Fire(new EnviroMechanicStarted(EnviroMechanicType.Fight, false, false));
        PressEscape();
        Assert.IsType<SurrenderClickSignal>(fired[^1]);
        // Leaves the encounter and lifts the block, since the constructor of the next test does
        // neither.
        game.Signals.Fire(new EnviroUnloaded());
        game.Signals.Fire(new AllowGUIBack(this));
    }

    [Fact]
    public void Second_of_two_quick_escapes_neither_asks_to_quit_nor_to_surrender()
    {
        Press(Key.J);
        // Uses the key press of the game, because the one of this class waits 30 frames and the
        // second escape would no longer be quick. The first one leaves the journal and the second
        // has no effect. The next one, after the wait, opens the question.
        game.Press(Key.Escape);
        PressEscape();
        Assert.Equal((GUIPanelIdentifier.Map, 0), (Panel, Windows));
        PressEscape();
        Assert.Equal(1, Windows);
        PressEscape();

        game.Signals.Fire(new PreventGUIBack(this));
        game.Signals.Fire(new EnviroEnteredSignal());
        // With the step back blocked inside an encounter, escape means surrender as soon as no
        // window is open. The first of the two closes this window, and the second must not pass
        // through to the encounter.
        game.Signals.Fire(new ShowWindow(new MessageBoxContent("", "", "", null)));
        game.Frames(30);
        game.Press(Key.Escape);
        PressEscape();
        Assert.Equal((0, 0), (Windows, fired.Count));
        PressEscape();
        Assert.IsType<SurrenderClickSignal>(fired.Single());
        game.Signals.Fire(new CloseAllWindows());
        game.Signals.Fire(new EnviroUnloaded());
        game.Signals.Fire(new AllowGUIBack(this));
    }

    [Fact]
    public void Second_click_of_a_double_click_does_not_reach_a_panel_that_fades_out()
    {
        Press(BottomMenuTemplate.KeyOf(GUIPanelIdentifier.Character));
        game.Until(() => game.Get<GuiModule>().CanProcessBack);
        var panel = game.Host.Scenes.Find<CharacterPanelController>()!;
        Assert.True(game.IsReachable(panel.BackButton));
        game.Click(panel.BackButton);
        game.Frames(2);
        // Two frames after the click the panel can still be seen, but its button must already be
        // out of reach.
        Assert.Equal((true, false), (panel.IsVisible, game.IsReachable(panel.BackButton)));
    }

    [Fact]
    public void Encounter_returns_to_the_map_or_to_a_requested_panel()
    {
        game.Signals.Fire(new HideMap());
        game.Frames(30);
        Assert.False(Menu.Canvas.Enabled);
        game.Signals.Fire(new ShowMap());
        game.Frames(30);
        Assert.Equal((GUIPanelIdentifier.Map, true), (Panel, Menu.Canvas.Enabled));

        game.Signals.Fire(new HideMap());
        // Registered while the map is hidden and run when it is shown again, so the journal takes
        // the place of the map.
        game.Signals.Fire(new OnNextMapShowSignal(() => game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Journal))));
        game.Signals.Fire(new ShowMap());
        game.Frames(30);
        Assert.Equal(GUIPanelIdentifier.Journal, Panel);
    }

    [Fact]
    public void Presentation_has_a_screenshot_button()
    {
        // Replaces the picture that is read back by one of 4 by 8 pixels, whose size is recognised
        // in the saved file below.
        game.Host.RenderScene.ReadBack = () => SKImage.Create(new SKImageInfo(4, 8));
        var shutter = game.Get<ScreenCaptureCanvas>();
        game.Signals.Fire(new EnviroMechanicStarted(EnviroMechanicType.Presentation, false, false));
        game.Frames(2);
        // Kept in a variable, because its destruction is checked after the presentation has ended.
        var helper = game.Get<CameraModule>().ActiveScreenshotHelper!;

        game.Click(shutter.TakeScreenshotButton);
        Assert.False(helper.IsInactive);
        // The helper is active while the picture is taken. The file is looked for only after it
        // has become inactive again.
        game.Until(() => helper.IsInactive);

        var folder = Path.Combine(game.Folder, "DuskbaneScreenshots");
        // Single also proves that one click saves exactly one file.
        using var saved = SKBitmap.Decode(Assert.Single(Directory.GetFiles(folder)));
        Assert.Equal((1, folder), (shutter.Notice.Alpha, shutter.SavedIn.Text));
        Assert.Equal((4, 8), (saved.Width, saved.Height));
        game.Signals.Fire(new EnviroMechanicEnded(EnviroMechanicType.Presentation));
        game.Frames(2);
        Assert.Equal((true, false), (helper.IsDestroyed, shutter.Object.ActiveSelf));
    }

    [Fact]
    public void Banners_can_be_clicked_and_dismissed_and_make_room_for_others()
    {
        var tapped = 0;
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("One") { ClickedAction = () => tapped++ }));
        // Its condition is already false, so it is skipped and does not take up a place. That is
        // why "Two" stands next to "One", while "Three" waits until the click removes "One".
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("Outdated") { IsStillTrue = () => false }));
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("Two")));
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("Three")));
        game.Frames(40);
        Assert.Equal(["One", "Two"], game.Banners.Select(banner => banner.Message.Text));
        game.Click(game.Banners[0].Button);
        game.Frames(40);
        Assert.Equal(1, tapped);
        Assert.Equal(["Two", "Three"], game.Banners.Select(banner => banner.Message.Text));

        var place = MiddleOf(game.Banners[0].Button);
        game.Host.Input.PressPointer(place);
        game.Frames(2);
        // Dragging the banner by 90 in three steps dismisses it, which leaves only "Three". That
        // one disappears by itself within the 400 frames below.
        foreach (var way in (float[])[30, 60, 90])
        {
            game.Host.Input.MovePointer(place + new Vector2(0, way));
            game.Frames(2);
        }

        game.Host.Input.ReleasePointer(place + new Vector2(0, 90));
        game.Frames(40);
        Assert.Equal("Three", Assert.Single(game.Banners).Message.Text);
        game.Frames(400);
        Assert.Empty(game.Banners);
    }

    [Fact]
    public void Banner_waits_for_a_player_who_is_in_another_program()
    {
        // Without the focus, the time of a banner does not run out: it is still there after 600
        // frames, although 400 are enough in other tests. Once the focus is back, it has to stay
        // for 120 frames and be gone after 360.
        game.Host.SetWindowFocus(false);
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("Ready")));
        game.Frames(600);
        var banner = Assert.Single(game.Banners);
        Assert.True(banner.Canvas.Enabled);
        game.Host.SetWindowFocus(true);
        game.Frames(120);
        Assert.True(banner.Canvas.Enabled);
        game.Frames(240);
        Assert.False(banner.Canvas.Enabled);
    }

    [Fact]
    public void Banner_gives_way_to_a_window_and_returns_after_it()
    {
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("Unread")));
        game.Frames(30);
        Assert.Single(game.Banners);
        game.Signals.Fire(new ShowWindow(new MessageBoxContent("A question", "", "Yes", null)));
        game.Until(() => game.Banners.Length == 0);
        // A wait this long shows that the banner stays away as long as the question is open, and
        // not just while it appears.
        game.Frames(300);
        Assert.Empty(game.Banners);
        game.Signals.Fire(new CloseAllWindows());
        game.Until(() => game.Banners.Length == 1);
        Assert.Equal("Unread", game.Banners[0].Message.Text);
        game.Frames(400);
        Assert.Empty(game.Banners);
    }

    [Fact]
    public void Banner_waits_while_a_quest_hides_the_ui()
    {
        game.Get<GuiModule>().Hide();
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("Unread")));
        game.Frames(40);
        Assert.Empty(game.Banners);
        game.Get<GuiModule>().Resume();
        game.Until(() => game.Banners.Length == 1);
        // Lets the banner run out, so that the next test does not begin with it.
        game.Frames(400);
    }

    [Fact]
    public void Banner_that_gives_way_again_and_again_is_read_in_the_end()
    {
        var seen = 0;
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("Unread")));
        for (var window = 0; window < 10; window++)
        {
            for (var frame = 0; frame < 45; frame++)
            {
                game.Frames(1);
                // Adds up the frames in which the banner is there, at most 45 in each of the ten
                // rounds.
                seen += game.Banners.Length;
            }

            game.Signals.Fire(new ShowWindow(new MessageBoxContent("A question", "", "Yes", null)));
            game.Until(() => game.Banners.Length == 0);
            game.Signals.Fire(new CloseAllWindows());
        }

        // Allows 60 to 210 frames in all. If the banner began anew after each window, the ten
        // rounds could add up to 450.
        Assert.InRange(seen / 60f, 1, 3.5f);
    }

    [Fact]
    public void Answer_to_a_click_appears_at_once_before_queued_banners_also_in_the_tutorial()
    {
        game.Signals.Fire(new ToggleBottomMenuButtons(false));
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("News")));
        game.Signals.Fire(new ShowWindow(new SettingsData()));
        game.Until(() => Settings is { } window && window.IsShown());
        game.Frames(20);
        game.Click(Settings!.CopyCode);
        game.Until(() => game.Banners.Length > 0);
        // Only the answer to the click is there; "News" was queued earlier but is still held back.
        // It appears once the windows are closed and the buttons of the menu are back.
        Assert.Equal(Texts.Translate("NOTIFICATIONS/MORVANE_ID_COPIED"), Assert.Single(game.Banners).Message.Text);
        game.Frames(600);
        Assert.Empty(game.Banners);

        game.Signals.Fire(new CloseAllWindows());
        game.Signals.Fire(new ToggleBottomMenuButtons(true));
        game.Frames(40);
        Assert.Equal("News", Assert.Single(game.Banners).Message.Text);
        // Uses up the last banner, since the following tests count the banners of the same game.
        game.Frames(600);
    }

    [Theory]
    [InlineData(2436, 3.8f)]
    [InlineData(2000, 3.16f)]
    [InlineData(2000, 2.37f)]
    public void Settings_in_a_wide_window_stay_usable_below_banners_and_close_by_a_click_beside_them(int height, float widening)
    {
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("One")));
        game.Signals.Fire(new ShowNotification(new HeadsUpNotificationData("Two")));
        game.Signals.Fire(new ShowWindow(new SettingsData()));
        game.Until(() => Settings is { CopyCode.Interactable: true } window && window.IsShown());
        game.Host.Screen.Resize(Screen.DefaultWidth, height, widening);
        game.Frames(40);
        // Emptied first, so that a code which was copied earlier cannot satisfy the comparison.
        game.Host.Input.Clipboard.Text = "";
        game.Click(Settings!.CopyCode, at: 0.95f);
        game.Frames(40);
        Assert.Equal(Settings.PlayerCode.Text, game.Host.Input.Clipboard.Text);

        // A negative X exists only because the window is wide: it reaches (widening - 1) / 2
        // default widths beyond the left edge, which is 0.685 of them for 2.37.
        game.ClickAt(new Vector2(-600, height / 2f));
        game.Frames(30);
        Assert.Equal(0, Windows);
        game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        // Lets both banners and the answer to the copied code run out at the default size.
        game.Frames(1200);
        Assert.Empty(game.Banners);
    }

    [Theory]
    [InlineData(60, 3.85f)]
    [InlineData(6, 3.85f)]
    [InlineData(60, 1)]
    public void Pages_that_follow_each_other_neither_let_the_map_flash_nor_appear_again(int pause, float widening)
    {
        // The opacity of each page in the frame before. A page that is not in it yet counts as 1,
        // so its first check passes.
        var before = new Dictionary<GuiPanel, float>();
        game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight, widening);
        // The first time a page takes longer.
        foreach (var key in (Key[])[Key.C, Key.J, Key.N, Key.N])
            Press(key);
        game.Frames(60);

        // Starts as a key other than N, so the first step is not judged as a change from the news.
        var last = Key.C;
        foreach (var key in (Key[])[Key.C, Key.N, Key.J, Key.C, Key.J, Key.N, Key.N, Key.N, Key.C])
        {
            game.Host.Input.PressKey(key);
            game.Host.Input.ReleaseKey(key);
            // The pause is also the number of frames that are checked. With 6, the next key comes
            // well before the 30 frames in which page and news may overlap.
            for (var frame = 0; frame < pause; frame++)
            {
                game.Frames(1);
                var news = game.Host.Scenes.Find<NewsHubWindow>() is { } window && window.IsShown() ? AlphaOf(window.Canvas) : 0;
                var pages = game.Host.Scenes.AllObjects().Select(thing => thing.GetComponent<GuiPanel>()).OfType<GuiPanel>().ToList();
                // Concerns only the steps to and from the news, where a page and a window replace
                // each other.
                if (key == Key.N || last == Key.N)
                {
                    var covered = pages.Max(page => AlphaOf(page.Canvas));
                    // While one fades out and the other fades in, both together must hide the map:
                    // 0.3 and 0.7 give 1 and pass, but 0.4 and 0.4 give 0.8 and fail.
                    Assert.True(covered + news > 0.9f, $"The map flashes {frame} frames after {key}.");
                    // Otherwise it would appear for a moment between the news and the next page.
                    Assert.True(covered == 0 || news == 0 || frame < 30, "The page is still visible behind the news.");
                }

                // Only the current page may become more opaque. Any other one may stay as it is or
                // fade: going from 0.6 to 0.4 passes, but 0.5 in the next frame would mean that it
                // appears again.
                foreach (var page in pages)
                {
                    var alpha = AlphaOf(page.Canvas);
                    Assert.True(page.PanelIdentifier == Panel || alpha <= before.GetValueOrDefault(page, 1), $"{page} appears after {key}.");
                    before[page] = alpha;
                }
            }

            last = key;
        }

        game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
    }

    [Fact]
    public void Page_behind_the_news_returns_at_once_if_another_window_follows()
    {
        Press(Key.C);
        Press(Key.N);
        game.Frames(60);
        // Requested before escape closes the news, so the question is already waiting when they
        // go.
        game.Signals.Fire(new ShowWindow(new MessageBoxContent("A question", "", "Yes", null)));
        game.Host.Input.PressKey(Key.Escape);
        game.Host.Input.ReleaseKey(Key.Escape);
        game.Frames(1);
        // After a single frame the page must have its full opacity, so it may not fade in.
        Assert.Equal(1, AlphaOf(game.Host.Scenes.Find<CharacterPanelController>()!.Canvas));
        game.Signals.Fire(new CloseAllWindows());
    }

    /// <summary>
    /// A disabled canvas draws nothing, so it counts as 0 whatever its group says.
    /// </summary>
    private static float AlphaOf(UiCanvas canvas) => canvas.Enabled ? canvas.Object.Require<CanvasGroup>().Alpha : 0;

    /// <summary>
    /// Works only for elements of the UI, as the cast fails for any other transform. An area with X
    /// 100 and a width of 40 gives 120.
    /// </summary>
    private static Vector2 MiddleOf(Component element)
    {
        var area = ((RectTransform)element.Transform).ScreenRect;
        return new Vector2(area.X + area.Width / 2, area.Y + area.Height / 2);
    }

    public sealed class RunningGame : IDisposable
    {
        public RunningGame()
        {
            Game.Play();
            // A new player has invitations, whose banner must disappear first.
            Game.Frames(600);
        }

        /// <summary>
        /// The initializer runs before the body of the constructor, which can therefore already
        /// play this game.
        /// </summary>
        public WholeGame Game { get; } = new();

        public void Dispose() => Game.Dispose();
    }
}
