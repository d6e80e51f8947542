/*
 * Opens gallery entries in fresh games and fails on logged warnings, on pages that never become
 * ready, and on the faults that PageCheck finds. Pages and Scenes split the gallery: the former
 * get the layout checks, the latter only have to open cleanly. Open is the shared way in, for
 * ResizeTests as well. Screen size and texts have to be set before it, so that the page is built
 * with them. Further tests cover screen notches and the visibility of the keyboard focus.
 */
using System.Diagnostics;
using MorvaneWorld.Content;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Notifications;
using MorvaneWorld.Notifications;

namespace MorvaneWorld.Tests.Content.Gallery;

public sealed class PageTests
{
    /// <summary>Scenes with texts and controls of the game, which are checked as pages are.</summary>
    private static readonly string[] ScenesWithControls =
    [
        "ar-tutorial", "dialogue", "fight-hud", "fight-lessons", "fight-lessons-parry", "investigation", "map-reading", "presentation", "senses",
        "senses-revealed",
    ];

    /// <summary>
    /// A name added to ScenesWithControls moves here from Scenes, which excludes it, so it is not
    /// opened by both tests.
    /// </summary>
    public static TheoryData<string> Pages =>
        [.. GalleryEntry.All.OfType<InterfacePage>().Select(page => page.Name), .. ScenesWithControls];

    public static TheoryData<string> Scenes =>
        [.. GalleryEntry.All.Where(entry => entry is not InterfacePage).Select(entry => entry.Name).Except(ScenesWithControls)];

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Every_scene_opens_without_a_warning(string name)
    {
        using var game = new TestGame();
        Assert.Empty(Open(game, name));
    }

    /// <summary>Checks the default screen, a lower one, and that of a low and wide window, in both languages.</summary>
    [Theory]
    [MemberData(nameof(Pages))]
    public void Every_page_opens_without_layout_errors(string name)
    {
        // Gathers the faults of all six runs, two languages in three windows, so that one failure
        // shows the whole picture.
        var faults = new List<string>();
        foreach (var language in (string[])["en", "de"])
        {
            // The widening multiplies the width: 1125 * 3.16 gives a window 3555 wide and 2000
            // high.
            foreach (var (width, height, widening) in ((int, int, float)[])[(1125, 2436, 1), (1080, 1920, 1), (1125, 2000, 3.16f)])
            {
                using var game = new TestGame();
                game.Host.Screen.Resize(width, height, widening);
                var texts = GameTexts.Load();
                texts.Choose(texts.Languages.Single(known => known.Code == language));
                faults.AddRange(Open(game, name).Select(fault => $"{language}: {fault}"));
                var banners = ShowBanners(game);
                // The order matters, as the parts are lazy. Faults and CoveredTitles read the page
                // as it was opened, and only then does CutTextsFurtherDown start to scroll it.
                faults.AddRange(PageCheck.Faults(game.Host).Concat(PageCheck.CoveredTitles(game.Host, banners))
                    .Concat(CutTextsFurtherDown(game)).Select(fault => $"{language} {width * widening:0} × {height}: {fault}"));
            }
        }

        // The same fault can turn up at several scroll positions, hence Distinct.
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    [Theory]
    [InlineData("settings")]
    [InlineData("message")]
    [InlineData("item")]
    [InlineData("contracts")]
    public void Controls_are_outside_of_screen_notches(string name)
    {
        using var game = new TestGame();
        // Set before the page opens, so that it is laid out with the notch from the start.
        game.Host.Screen.Notch = 120;
        GameTexts.Load();
        Assert.Empty(Open(game, name));
        var controls = game.Host.Scenes.Active.Roots.SelectMany(root => root.GetComponentsInChildren<Control>()).ToList();
        // Assert.All passes on an empty list, so a page without controls has to be ruled out
        // first.
        Assert.NotEmpty(controls);
        // Y grows upwards, so the notch takes the highest 120. On a screen 2436 high a control may
        // reach up to 2316.5, including half a unit for rounding.
        Assert.All(controls, control => Assert.InRange(control.Rect.ScreenRect.Top, float.MinValue, game.Host.Screen.Height - 120 + 0.5f));
    }

    [Theory]
    [InlineData("journal")]
    [InlineData("bestiary")]
    [InlineData("contracts-question")]
    [InlineData("path")]
    [InlineData("alchemy")]
    public void Every_stop_of_Tab_shows_the_focus(string name)
    {
        foreach (var widening in (float[])[1, 3.16f])
        {
            using var game = new TestGame();
            game.Host.Screen.Resize(1125, 2000, widening);
            GameTexts.Load();
            Open(game, name);
            var focus = game.Host.Ui.Focus;
            HashSet<SceneObject> stops = [];
            // Presses Tab until nothing is selected or a stop comes round again, which HashSet.Add
            // tells by returning false.
            while (true)
            {
                game.Host.Input.PressKey(Key.Tab);
                game.Frames(12);
                game.Host.Input.ReleaseKey(Key.Tab);
                if (focus.Selected is not { } stop || !stops.Add(stop))
                    break;
                // Compares the same control with and without the focus. The frames after each
                // change give the game time to show it before the look is read.
                var withFocus = LookOf(stop);
                focus.Select(null);
                game.Frames(12);
                var isShown = !withFocus.SequenceEqual(LookOf(stop)) && !game.Host.Ui.IsCovered((RectTransform)stop.Transform);
                Assert.True(isShown, $"{stop} in {stop.Parent}");
                // Puts the focus back as a key would, so that the next Tab goes on from this stop
                // and not from the start.
                focus.Select(stop, byKey: true);
            }

            // Without this, a page on which Tab selects nothing would pass.
            Assert.NotEmpty(stops);
        }

        // Looks at scale, colour and the style of boxes. A focus that is shown by any other
        // property is not noticed here and would need to be added.
        static List<object?> LookOf(SceneObject control) => [.. control.GetComponentsInChildren<Graphic>()
            .SelectMany(part => (object?[])[part.Transform.LocalScale, part.Color, (part as Box)?.Style])];
    }

    /// <summary>The rows of a long list get their texts when they are scrolled into view.</summary>
    private static IEnumerable<string> CutTextsFurtherDown(TestGame game)
    {
        const int steps = 6;
        var lists = game.Host.Scenes.Active.Roots.SelectMany(root => root.GetComponentsInChildren<ScrollView>())
            .Where(list => list.Vertical).ToList();
        // Moves from 5/6 down to 0 in sixths. The starting position is left out, since the caller
        // has already checked it.
        for (var step = 1; step <= steps && lists.Count > 0; step++)
        {
            foreach (var list in lists)
                list.VerticalPosition = 1 - (float)step / steps;
            // Gives the rows that have come into view a few frames to fill before their texts are
            // measured.
            game.Frames(3);
            foreach (var fault in PageCheck.CutTexts(game.Host))
                yield return fault;
        }
    }

    /// <summary>Shows banners as the game does over this panel or window, so that the check finds buttons that they cover.</summary>
    private static IReadOnlyList<HeadsUpNotification> ShowBanners(TestGame game)
    {
        var roots = game.Host.Scenes.Active.Roots;
        // The last shown window takes precedence over a panel. Without either there is nothing to
        // place banners over, and the result is empty.
        var front = roots.SelectMany(root => root.GetComponentsInChildren<IWindow>()).LastOrDefault(window => window.IsShown())?.Canvas
            ?? roots.SelectMany(root => root.GetComponentsInChildren<GuiPanel>()).FirstOrDefault()?.Canvas;
        if (front is null)
            return [];
        Template template = () =>
        {
            var canvas = Elements.Canvas("Notifications", CanvasOrder.Notifications, Elements.Element<CanvasGroup>("Banners"));
            canvas.Area = CanvasArea.Landscape;
            return canvas.Object;
        };
        var canvas = template.Copy().Require<UiCanvas>();
        var root = (RectTransform)canvas.Transform.Children[0];
        var place = BannerPlace.Over(front, canvas.Rect.Width);
        place.Apply(root);
        var banners = new List<HeadsUpNotification>();
        // Beside the page there is room for the full number of banners; over it only one is shown.
        for (var i = 0; i < (place.IsBeside ? NotificationTemplates.Settings.MaxHeadsUpNotificationCount : 1); i++)
        {
            var banner = new Template(NotificationTemplates.Banner).Copy(root).Require<HeadsUpNotification>();
            banner.Set(NotificationTemplates.Settings);
            banner.SetCredentials(
                new HeadsUpNotificationData(Texts.Translate("NOTIFICATIONS/CLAIM_REFUSED")) { ClickedAction = () => { } }, single: true);
            banner.Fit(canGrow: place.IsBeside);
            // Stacks them downwards: with a height of 150 they stand at 0, -150 and -300. Height
            // is read after Fit, which adapts the banner to its text.
            banner.Rect.AnchoredPosition = new(0, -i * banner.Height);
            banner.Show();
            banners.Add(banner);
        }

        // Lets the banners arrive at their places, because the caller measures their rects next.
        game.Frames(30);
        return banners;
    }

    /// <returns>The errors.</returns>
    internal static List<string> Open(TestGame game, string name)
    {
        // The name has to be one that the gallery knows; an unknown one fails at the next line.
        var page = GalleryEntry.Find(name)!;
        page.Open();
        // Content may still be loading on other threads.
        for (var waited = Stopwatch.StartNew(); !page.IsReady && waited.Elapsed < TestWait.Limit; Thread.Sleep(1))
            game.Frame();
        // Runs on after the page is ready, so that warnings from its first frames are caught too.
        game.Frames(30);
        List<string> faults = [.. game.Log.Where(entry => entry.Level >= LogLevel.Warning).Select(entry => entry.ToString())];
        // Running out of time is reported as one more fault and not thrown, so the warnings that
        // may explain it are kept.
        if (!page.IsReady)
            faults.Add("It never becomes ready.");
        return faults;
    }
}
