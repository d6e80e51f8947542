/*
 * Checks that a page which lives through several window sizes ends up looking like one opened
 * afresh in each of them. Open yields a settled game, Visible turns it into a list of parts with
 * name, text and place, and Part.Matches compares two of them with some tolerance. Two further
 * tests use Open for single questions: whether the wallet can be hit, and whether key labels stay
 * on their page. Whoever calls Open disposes of the game.
 */
using System.Text.RegularExpressions;
using MorvaneWorld.Content;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Tests.Content.Gallery;

public sealed class ResizeTests
{
    /// <summary>Each follows another one that differs in height, in columns, or in both.</summary>
    private static readonly (int Height, float Widening)[] Windows =
        [(2000, 3.16f), (2000, 2.37f), (2436, 1), (2436, 2.5f), (2436, 3.85f), (2000, 3.16f)];

    [Theory]
    [InlineData("character")]
    [InlineData("character-armors")]
    [InlineData("character-trophies-empty")]
    [InlineData("friends-add")]
    [InlineData("friends-manage")]
    [InlineData("full-bag")]
    [InlineData("glossary")]
    [InlineData("item-claim")]
    [InlineData("item-sale")]
    [InlineData("journal")]
    [InlineData("letter")]
    [InlineData("level-up")]
    [InlineData("menu")]
    [InlineData("message-warning")]
    [InlineData("nest-preparation")]
    [InlineData("onboarding")]
    [InlineData("path")]
    [InlineData("path-full")]
    [InlineData("popup-long")]
    [InlineData("preparation")]
    [InlineData("preparation-no-bombs")]
    [InlineData("preparation-sword")]
    [InlineData("preparation-swords")]
    [InlineData("quest-completed")]
    [InlineData("quest-short")]
    [InlineData("recipes-book")]
    [InlineData("season-none")]
    [InlineData("settings")]
    [InlineData("shop")]
    [InlineData("shop-empty")]
    [InlineData("skills-full")]
    [InlineData("season")]
    [InlineData("weather")]
    [InlineData("win-loot")]
    [InlineData("win-trophy-loot")]
    public void A_resized_page_looks_like_one_that_is_opened_in_the_new_window(string name)
    {
        // The first and last windows are equal, and ToDictionary throws on a repeated key, hence
        // Distinct. Parts hold plain values, so they stay usable after their game is disposed.
        var opened = Windows.Distinct().ToDictionary(window => window, window =>
        {
            using var game = Open(name, window);
            return Visible(game);
        });
        // One game goes through all sizes and finally returns to the first, so anything left
        // behind by an earlier size shows up as a difference.
        using var resized = Open(name, Windows[0]);
        foreach (var window in Windows[1..])
        {
            resized.Host.Screen.Resize(Screen.DefaultWidth, window.Height, window.Widening);
            // As many frames as Open waits at its end, so both sides have had the same time to
            // settle.
            resized.Frames(60);
            var (found, wanted) = (Visible(resized), opened[window]);
            // Two empty lists would agree with each other and prove nothing.
            Assert.NotEmpty(wanted);
            // Searches in both directions: the first half finds parts that the resized page lacks,
            // the second those that it should not have. Order and number are not compared.
            var faults = wanted.Where(part => !found.Exists(part.Matches)).Select(part => $"missing: {part}")
                .Concat(found.Where(part => !wanted.Exists(part.Matches)).Select(part => $"instead: {part}")).ToList();
            Assert.True(faults.Count == 0, $"{name}, {window}:\n{string.Join('\n', faults)}");
        }
    }

    [Fact]
    public void Hidden_display_of_the_bag_does_not_cover_the_wallet()
    {
        using var game = Open("alchemy", (Screen.DefaultHeight, 1));
        var gold = game.Host.Scenes.Find<WalletDisplayer>()!.SoftCurrencyLabel.Rect;
        var hits = new List<RectTransform>();
        game.Host.Ui.HitTest(gold.ScreenRect.Center, hits);
        // The first hit is the one in front, so a display that is hidden but still takes hits
        // would stand here instead of the label.
        Assert.Equal(gold, hits[0]);
    }

    [Theory]
    [InlineData(2436, 1)]
    [InlineData(2000, 2.37f)]
    [InlineData(2000, 3.16f)]
    public void All_keys_fit_on_their_page(int height, float widening)
    {
        using var game = Open("onboarding", (height, widening));
        var pages = game.Host.Scenes.Active.Roots.SelectMany(root => root.GetComponentsInChildren<CanvasGroup>())
            .Where(group => group.Object.Name == "Window").ToList();
        var labels = pages.SelectMany(page => page.Object.GetComponentsInChildren<Label>().Select(label => (label, page)));
        Assert.NotEmpty(labels);
        // Y is the lower edge, so this fails for a label that runs out at the bottom of its page.
        Assert.All(labels, found => Assert.True(found.label.Rect.ScreenRect.Y >= found.page.Rect.ScreenRect.Y, found.label.PlainText));
    }

    /// <summary>
    /// Size and texts come before the page, as the page is compared with one that was resized
    /// later. A warning on opening already fails the test here.
    /// </summary>
    private static TestGame Open(string name, (int Height, float Widening) window)
    {
        var game = new TestGame();
        game.Host.Screen.Resize(Screen.DefaultWidth, window.Height, window.Widening);
        GameTexts.Load();
        Assert.Empty(PageTests.Open(game, name));
        game.Frames(60);
        return game;
    }

    /// <summary>
    /// Lists what a player could see, in screen coordinates. Both the alpha inherited from above
    /// and the graphic's own count, so either being 0 hides it. The space beside the screen is
    /// included: with a Beside of 100, a part whose right edge is at -50 is still listed. Digits in
    /// texts become 0, so "12:05" is kept as "00:00".
    /// </summary>
    private static List<Part> Visible(TestGame game)
    {
        var screen = game.Host.Screen;
        return
        [
            .. game.Host.Scenes.Active.Roots.SelectMany(root => root.GetComponentsInChildren<Graphic>())
                // Without what turns all the time.
                .Where(graphic => graphic.Transform.LocalRotation.IsIdentity)
                .Where(graphic => graphic.Enabled && UserInterface.IsShown(graphic.Rect, out var alpha) && alpha * graphic.Alpha > 0)
                .Select(graphic => new Part(graphic.Object.Name, WithoutTime(graphic as Label), graphic.Rect.ScreenRect))
                .Where(part => part.Place.X < screen.Width + screen.Beside && part.Place.Right > -screen.Beside
                    && part.Place.Y < screen.Height && part.Place.Top > 0),
        ];
    }

    /// <summary>Countdowns go on between two openings.</summary>
    private static string? WithoutTime(Label? label) => label?.PlainText is { } text ? Regex.Replace(text, @"\d", "0") : null;

    private sealed record Part(string Name, string? Text, Rect Place)
    {
        /// <summary>Some buttons pulse, which moves the edges of their labels by up to 6.</summary>
        private const float Tolerance = 7;

        /// <summary>
        /// Name and text have to be equal, while two opposite corners may each move by less than 7.
        /// A corner that is off by 5 and 4 passes with 6.4; one off by 5 and 5 fails with 7.07.
        /// </summary>
        public bool Matches(Part other) =>
            (Name, Text) == (other.Name, other.Text) && Vector2.Distance(Place.Min, other.Place.Min) < Tolerance
            && Vector2.Distance(Place.Max, other.Place.Max) < Tolerance;

        public override string ToString() => $"{Name} {Text} at {Place.X:0}, {Place.Y:0}, {Place.Width:0} × {Place.Height:0}";
    }
}
