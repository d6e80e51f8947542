/*
 * Plays the bestiary in a running game: the order and claiming of cards, tabs, card sizes,
 * notifications and unread marks. Tests first set up what the player knows through
 * BestiaryKnowledge, then call Open, which fires the panel signal and waits until the panel can be
 * used. The tabs follow rarity, with common at index 0, rare at 1 and legendary at 2.
 */
using MorvaneWorld.Bestiary;
using MorvaneWorld.Character;
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;

namespace MorvaneWorld.Tests.Play;

public sealed class BestiaryTests : GraphGame
{
    private List<Monster> Monsters => [.. Game.Get<Catalogues>().Monsters.Records];

    private BestiaryKnowledge Knowledge => Game.Get<BestiaryKnowledge>();

    [Fact]
    public void Claimable_cards_come_first_and_a_click_claims_their_tier()
    {
        // The claimable monster is the last by name and the merely met one is the first, so cards
        // that were only sorted by name would fail the check of the first two.
        var common = Monsters.Where(monster => monster.IsCommon()).OrderBy(monster => monster.Name, StringComparer.Ordinal).ToList();
        Knowledge.AddKnowledge(common[0], 0, sendHeadUpNotifications: false);
        Knowledge.AddKnowledge(common[^1], common[^1].KnowledgeLevels[1].Threshold, sendHeadUpNotifications: false);
        var panel = Open(null);
        var cards = panel.Lists[0].Object.GetComponentsInChildren<BestiaryCard>().OrderBy(card => card.DataIndex).ToList();
        Assert.Equal([common[^1], common[0]], cards.Take(2).Select(card => card.Data!.Monster));
        Assert.All(cards.Skip(2), card => Assert.True(card.Locked.ActiveSelf && !card.ActivateButton.Interactable));
        Assert.Equal(Monsters.Count, panel.Lists.Sum(list => list.BestiaryScrollRect.Count));
        // Two monsters are known but the total is 1, so a monster that was met with a knowledge of
        // 0 adds nothing to it.
        Assert.Equal($"1/{Monsters.Count}", panel.TotalProgress.Text);

        // The server refuses the claim, because it does not know these kills. The tier must remain claimable.
        ClaimMonsterKnowledgeRewardSignal? claim = null;
        Game.Signals.Subscribe<ClaimMonsterKnowledgeRewardSignal>(signal => claim = signal);
        Game.Click(cards[0]);
        Game.Until(() => Game.IsListening);
        Assert.Equal(new(common[^1].Id, 1), claim);
        Assert.True(cards[0].ClaimView.ActiveSelf);

        // Claiming on the knowledge itself, without the server, must hide the claim view at once,
        // as no frame is run in between.
        Knowledge.GetKnowledge(common[^1])!.ClaimTier(1);
        Assert.False(cards[0].ClaimView.ActiveSelf);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Opened_on_a_monster_it_shows_its_tab_and_the_details_of_a_met_one(bool isMet)
    {
        var monster = Monsters.First(monster => monster.IsLegendary());
        if (isMet)
            Knowledge.AddKnowledge(monster, 0, sendHeadUpNotifications: false);
        Assert.Equal(2, Open(new BestiaryPanelData(monster)).Slides!.CurrentPanel);
        // The tab changes in both cases, but the window with the details may open just for a
        // monster the player has met.
        Assert.Equal(isMet, Windows.OfType<MonsterKnowledge>().Any());
    }

    [Fact]
    public void Only_the_cards_of_the_page_on_screen_are_enabled()
    {
        var panel = Open(new BestiaryPanelData(Monsters.First(monster => monster.IsLegendary())));
        Assert.All(panel.Cards, card => Assert.Equal(card.Data!.Monster.IsLegendary(), card.IsEnabled));
        // Index 1 is the page of the rare ones. After the 30 frames of the slide the legendary
        // cards must be disabled again, since the check goes through the cards of all pages.
        panel.Slides!.TransitionToByIndex(1);
        Game.Frames(30);
        Assert.All(panel.Cards, card => Assert.Equal(card.Data!.Monster.IsRare(), card.IsEnabled));
    }

    [Fact]
    public void Low_cards_of_a_wide_window_are_high_again_on_every_page_of_a_narrow_one()
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, 2000, widening: 3.8f);
        // The same list objects are kept across the resize, so the last check also covers the
        // pages that are not on screen.
        var lists = Open(null).Lists.Select(list => list.BestiaryScrollRect).ToList();
        Assert.All(lists, list => Assert.True(list.ItemSize.Y < list.CardHeight));
        Game.Host.Screen.Resize(Screen.DefaultWidth, Screen.DefaultHeight);
        Game.Frames(3);
        Assert.All(lists, list => Assert.Equal(list.CardHeight, list.ItemSize.Y));
    }

    [Fact]
    public void Notification_opens_the_details_of_its_monster()
    {
        var monster = Monsters.First(monster => monster.IsRare());
        Knowledge.AddKnowledge(monster, 0, sendHeadUpNotifications: true);
        HeadsUpNotification? banner = null;
        // The banner is recognised by the name of the monster in its text, because other banners
        // may be on screen too.
        Game.Until(() => (banner = Game.Banners.FirstOrDefault(shown => shown.Message.Text.Contains(monster.Name))) is not null);
        Game.Frames(40);
        Game.Click(banner!.Button);
        Game.UntilWindow<MonsterDetailsWindow>();
        Assert.Same(monster, Windows.OfType<MonsterKnowledge>().Single().Monster);
        // The details lie over the bestiary, which must have turned to the page of the rare
        // monster, index 1.
        Assert.Equal(1, Game.Host.Scenes.Find<BestiaryPanel>()!.Slides!.CurrentPanel);
    }

    [Fact]
    public void Leaving_clears_the_unread_marks_of_visited_tabs_only()
    {
        var common = Monsters.First(monster => monster.IsCommon());
        var rare = Monsters.First(monster => monster.IsRare());
        Knowledge.AddKnowledge(common, 0, sendHeadUpNotifications: false);
        Knowledge.AddKnowledge(rare, 0, sendHeadUpNotifications: false);
        // Without a monster the panel opens on the common page, and the rare page is not visited
        // before Escape. That is why just the rare mark is left on the second opening.
        Assert.Equal([common, rare], Unread(Open(null)));
        Game.Press(Key.Escape);
        Game.Frames(30);
        Assert.Equal([rare], Unread(Open(null)));

        static IEnumerable<Monster> Unread(BestiaryPanel panel) =>
            panel.Cards.Where(card => card.UnreadIcon.ActiveSelf).Select(card => card.Data!.Monster);
    }

    /// <summary>
    /// Null opens the panel without choosing a monster. The wait covers both the panel being
    /// visible and the game listening, and the 30 frames let movement end before a test clicks or
    /// measures.
    /// </summary>
    private BestiaryPanel Open(BestiaryPanelData? data)
    {
        Game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Bestiary, data));
        Game.Until(() => Game.Host.Scenes.Find<BestiaryPanel>() is { IsVisible: true } && Game.IsListening);
        Game.Frames(30);
        return Game.Host.Scenes.Find<BestiaryPanel>()!;
    }
}
