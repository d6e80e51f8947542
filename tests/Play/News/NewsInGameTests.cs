/*
 * Plays the news as a player meets them, from the bottom menu and at the start of the game, in the
 * running game that the base class holds. One test reads an article, restarts and looks for its
 * marker; the other forgets which news were seen last and records the windows that come up.
 * Entries reads the rows from the hub window, so that window has to be on its way when it is
 * called.
 */
using MorvaneWorld.Hud;
using MorvaneWorld.News;
using MorvaneWorld.Tests.Play.Encounter;

namespace MorvaneWorld.Tests.Play.News;

public sealed class NewsInGameTests : EncounterGame
{
    [Fact]
    public void Menu_opens_news_articles_and_read_ones_stay_read()
    {
        Uri? page = null;
        // The assignment inside the comparison keeps the address and yields true, so the link
        // counts as opened without a browser.
        Game.Host.OpenPage = address => (page = address) is not null;
        var menu = Game.Host.Scenes.Find<BottomMenu>()!;
        Game.Frames(Settle);
        Press(menu.TogglerButton);
        Press(menu.NewsHubButton);
        var entries = Entries();
        Assert.All(entries, entry => Assert.True(entry.UnreadMarker.ActiveSelf));
        Game.Until(() => entries.TrueForAll(entry => entry.Cover.Image.Sprite is TextureSprite));

        Press(entries[0].Button);
        Shown<NewsWindow>().ReadMore.OpenLink();
        var download = Game.Get<IHttpService>().GetResponseStream(page!.AbsoluteUri);
        Game.Until(() => download.IsCompleted);
        Assert.True(download.IsCompletedSuccessfully);

        Game.StartAgain();
        Game.Play();
        Game.Until(() => IsOnMap);
        ReceivedLinks.Of(Game.Host).Add("qvrn://x?panel=10");
        Shown<NewsWindow>();
        Escape();
        // Entry 0 was read before the restart, so it alone has lost its marker.
        Assert.Equal([false, true, true, true, true], Entries().Select(entry => entry.UnreadMarker.ActiveSelf));

        // The menu's key for the news closes them, and opens them again.
        var hub = Shown<NewsHubWindow>();
        Game.Press(BottomMenu.NewsKey);
        Game.Until(() => !hub.IsShown());
        Game.Frames(Settle);
        Game.Press(BottomMenu.NewsKey);
        Shown<NewsHubWindow>();
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void New_article_is_shown_at_the_start_followed_by_the_hub()
    {
        Game.Get<IPersistentDataController>().ClearKey("PREV_NEWS");
        Game.OpensNews = true;
        Game.StartAgain();
        Game.Until(() => Game.Boot.IsPlaying);
        var shown = Record<WindowShownSignal>();

        // The safety reminder comes too.
        Game.Until(() =>
        {
            if (Game.Host.Scenes.Find<NewsHubWindow>()?.IsShown() == true)
                return true;
            Escape();
            return false;
        });
        // The filter by namespace drops windows such as the reminder, and Distinct counts a window
        // that was shown twice once, at its first place.
        Assert.Equal(
            [typeof(NewsWindow), typeof(NewsHubWindow)],
            shown.Select(signal => signal.Window.GetType()).Where(type => type.Namespace == typeof(NewsWindow).Namespace).Distinct());
    }

    private List<NewsHubEntry> Entries() => Shown<NewsHubWindow>().Object.GetComponentsInChildren<NewsHubEntry>();
}
