/*
 * Plays one long story from the prologue to a finished contract, then restarts and compares the
 * progress. PlayQuest alternates between ReachNextStep, which rides to a point and taps it, and
 * PlayStep, which plays the encounter. Hunt is the remedy wherever the player is too weak, and is
 * called after lost quest fights and nests. The methods share Ends, the outcomes of finished
 * encounters: those that play outside a quest clear it, because a leftover entry would look like a
 * step that has already begun. The order of the calls matters, as later parts build on the level
 * and items gained before.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Contracts;
using MorvaneWorld.Encounter;
using MorvaneWorld.Friends;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Shop;
using MorvaneWorld.Story;
using MorvaneWorld.Tests.Play.Alchemy;
using MorvaneWorld.Tests.Play.Friends;
using MorvaneWorld.Tests.Play.Shop;
using MorvaneWorld.Tests.Server;

namespace MorvaneWorld.Tests.Play;

/// <summary>Plays all quests as a new player, using only pointer and keys. Must not log any warning.</summary>
public sealed class NewPlayerTests(NewPlayerTests.Content content)
    : StoryGame(playsPrologue: true, contentFolder: content.Folder), IClassFixture<NewPlayerTests.Content>
{
    private const int Kettle = 1;
    /// <summary>
    /// These limits turn an endless loop into a failure.
    /// </summary>
    private const int MaxSteps = 60;
    private const int MaxFights = 40;

    private int Level => Game.Get<IPlayerData>().GetLevel();

    [Fact]
    public void New_player_can_complete_the_game_and_keeps_everything_after_a_restart()
    {
        PlayQuest(Prologue.QuestId, () => Game.Get<Tutorial>().IsTutorialFinished);

        // An idle player loses.
        Assert.Equal("Lose", FightMonster(() => Game.Until(() => Game.RunningFight is null)));
        Hunt();
        GatherHerb();
        Brew();
        BuyPotion();

        PlayQuest(TollHouse.QuestId, () => Story.FinishedJournalLogs.ContainsKey(TollHouse.QuestId));
        PlayQuest(Hill.QuestId, () => Story.FinishedJournalLogs.ContainsKey(Hill.QuestId));
        Assert.True(Level >= 3, $"Level {Level} after both quests.");

        ClearNest();
        OpenPackOfFriend();
        FinishContract();

        // The problems are checked on both sides of the restart, so a failure tells whether
        // playing or restarting caused it.
        Game.ReturnToMap();
        Assert.Empty(Game.Problems);
        var before = Progress();
        AssertSameAfterRestart();
        Assert.Equal(before, Progress());
        Assert.Empty(Game.Problems);
    }

    /// <summary>
    /// One text makes a difference readable in the report. The quests are sorted, because the order
    /// of keys may change when they are loaded again. The contracts are not, so their order must
    /// stay the same too.
    /// </summary>
    private string Progress() => string.Join('\n',
    [
        $"Quests {string.Join(' ', Story.FinishedJournalLogs.Keys.Order())}",
        .. Game.Get<DailyContractsModule>().DailyContractProgresses.Select(task => $"{task.ContractSlug} {task.GetCurrentTrackedValue()} {task.IsDone}"),
    ]);

    /// <summary>Rides to each point of the quest, and plays the encounter there.</summary>
    private void PlayQuest(int quest, Func<bool> isFinished)
    {
        // Counts rounds of riding and playing, not points, and names the tracked objective if the
        // quest gets stuck.
        for (var step = 0; !isFinished(); step++)
        {
            Assert.True(step < MaxSteps, $"Quest {quest} does not end: {Story.TrackedObjective}");
            Game.ReturnToMap();
            ReachNextStep(quest);
            // Overwritten by each encounter that follows directly, so only the outcome of the last
            // one decides whether to hunt.
            var end = PlayStep();
            Game.Frames(60);
            // The next step may have started immediately.
            for (; Graphs.IsBusy; Game.Frames(60))
                end = PlayStep(stopsAt: () => !Graphs.IsBusy);
            Game.UntilBackOnMap();
            // The monster is too strong. Other fights give experience first.
            if (end == "Lose")
                Hunt();
        }
    }

    /// <summary>Waits for the next point. Some steps start automatically, and some points appear only after a time or distance.</summary>
    private void ReachNextStep(int quest)
    {
        // An entry in Ends counts as well as a busy graph, because a short step can begin and end
        // during the ride. In both cases no tap is needed.
        for (var tries = 0; !Graphs.IsBusy && Ends.Count == 0; tries++)
        {
            var next = RideToNextPoint(quest);
            Assert.True(tries < 10, $"A tap on {next?.Instance} begins nothing.");
            Game.CloseWindows();
            // Checked again, since a step may have started or the point moved out of reach while
            // the windows closed.
            if (!Graphs.IsBusy && Game.IsTappable(next))
                Game.Tap(next!);
            Game.Frames(30);
        }
    }

    private QuestPoiOnMapController? RideToNextPoint(int quest)
    {
        // Shared by the two callbacks below: the second sets it on the way, and its last value is
        // the result. It stays null if a step begins before any point was seen.
        QuestPoiOnMapController? next = null;
        // The centre for walking to and fro when no point is farther than 12 away. The side
        // changes every ten seconds of server time: second 7 gives +40, and second 34 gives -40,
        // because 34 % 20 is 14.
        var home = Game.AvatarPosition;
        // A hunt starts only after some steps, so a player who stands at its point has to walk on.
        Game.RideTowards(() => NextPoint(quest)?.Position is { } place && Vector3.Distance(place, Game.AvatarPosition) > 12
            ? place
            : home + new Vector3(Game.ServerTime.Second % 20 < 10 ? 40 : -40, 0, 0), () =>
        {
            if (Graphs.IsBusy || Ends.Count > 0)
                return true;
            // An achievement can be announced on the way.
            if (Game.Get<GuiModule>().OpenedPopUpCount() > 0)
                Game.CloseWindows();
            // Null while the point has no view of this type on the map, and then the ride goes on.
            next = NextPoint(quest)?.Controller as QuestPoiOnMapController;
            return Game.IsTappable(next);
        });
        return next;
    }

    /// <summary>
    /// The nearest point that is active, visible and owned by this quest, or null if there is none.
    /// Points of other quests must be left out, because a tap on one would start the wrong story.
    /// </summary>
    private QuestPoiInstance? NextPoint(int quest) => Game.Pois<QuestPoiInstance>()
        .Where(point => point.Activated && point.DisplayMode != PoiDisplayMode.Hidden && point is not CollectingQuestPoiInstance { IsVisible: false }
            && Story.TryGetQuestIdByQuestNodeId(point.QuestNodeId, out var owner) && owner == quest)
        .MinBy(point => Vector3.Distance(point.Position, Game.AvatarPosition));

    /// <summary>
    /// Used for fights within story encounters, and by ClearNest for each fight of a nest.
    /// </summary>
    protected override void Fight(FightNode fight) => Game.FightToTheEnd();

    /// <returns>How the fight ended.</returns>
    private string FightMonster(Action fight)
    {
        Game.ReturnToMap();
        Game.Tap(Game.RideToNearest<MonsterOnMapController>(view => view.MonsterData.IsCommon()));
        AnswerBystander();
        Game.StartPreparedFight();
        fight();
        Game.UntilBackOnMap();
        // An entry such as "standard_x:Lose" gives "Lose". Single demands exactly one such entry,
        // so Ends has to be cleared after each fight.
        var end = Ends.Single(graph => graph.StartsWith("standard_", StringComparison.Ordinal)).Split(':')[1];
        Ends.Clear();
        return end;
    }

    /// <summary>After the last quest, somebody waits beside a monster and talks before the fight.</summary>
    private void AnswerBystander()
    {
        // Takes turns in the talk only until the preparation window is shown. If nobody waits
        // there, the window appears by itself and the answers stay unused.
        var player = new StepPlayer(Game, _ => { }) { Answers = ["Stand back.", "It also eats"] };
        Game.Until(() =>
        {
            if (Game.Host.Scenes.Find<CombatPreparationWindow>()?.IsShown() == true)
                return true;
            player.TakeTurn();
            return false;
        });
    }

    /// <summary>
    /// The condition plays the fight, so the body runs only after one that was not won. Rewards are
    /// collected once, after the win.
    /// </summary>
    private void Hunt()
    {
        for (var fights = 0; FightMonster(Game.FightToTheEnd) != "Win"; fights++)
            Assert.True(fights < MaxFights);
        Game.CollectRewards();
    }

    private void GatherHerb()
    {
        Game.ReturnToMap();
        var owned = Game.Get<IPlayerInventory>().OwnedIngredients;
        // Counted before the tap, because the herb has arrived only when the number has risen.
        var before = owned.ItemsCount();
        Game.Tap(Game.RideToNearest<HerbOnMapController>());
        Game.Until(() => owned.ItemsCount() > before && !Graphs.IsBusy);
        Ends.Clear();
    }

    private void Brew()
    {
        Game.OpenFromMenu<AlchemyController>(GUIPanelIdentifier.Alchemy);
        Game.BrewFirstRecipe(Kettle);
        Game.SkipTime(TimeSpan.FromMinutes(2));
        Game.CollectBrew(Kettle);
    }

    private void BuyPotion()
    {
        Game.OpenFromMenu<ShopPanelView>(GUIPanelIdentifier.Shop);
        // Read before the purchase, which is complete when the gold has dropped and no buying is
        // in progress.
        var gold = Game.Gold;
        Game.Click(Game.FindOnShelf(ShopGame.ThreePotions));
        Game.ClickWhenShown(Game.UntilWindow<ShopPurchaseWindow>().PurchaseButton);
        Game.Until(() => Game.Gold < gold && !Game.IsBuying);
    }

    /// <summary>Plays a nest until all three fights are won.</summary>
    private void ClearNest()
    {
        for (var attempt = 0; !Windows.OfType<NestWinData>().Any(); attempt++)
        {
            Assert.True(attempt < MaxFights);
            Game.ReturnToMap();
            // Chosen anew for each attempt, as hunting may have led the player elsewhere.
            var nest = Game.Pois<NestInstance>().MinBy(each => Vector3.Distance(each.Position, Game.AvatarPosition))!;
            Game.RideTowards(() => nest.Position, () => Game.IsTappable(nest.Controller));
            Game.Tap(nest.Controller!);
            var window = Game.UntilWindow<NestWindow>();
            Game.ClickWhenShown(window.PrepareButton);
            Game.UseRecommendedItems(window.Controller);
            Game.ClickWhenShown(window.Controller.FightButton);
            Game.UntilFight();
            // The graph stays busy between the fights of a nest while no fight is running, so this
            // plays one when it appears and otherwise waits.
            while (Game.Get<IBehaviourGraphModule>().IsBusy)
            {
                if (Game.RunningFight is { } fight)
                    Fight(fight);
                Game.Frames(10);
            }

            Game.UntilBackOnMap();
            Ends.Clear();
            // The monsters are too strong.
            if (!Windows.OfType<NestWinData>().Any())
                Hunt();
        }
    }

    private void OpenPackOfFriend()
    {
        // New players receive invitations after an hour.
        Game.SkipTime(TimeSpan.FromHours(1));
        Game.OpenFromMenu<SocialPanel>(GUIPanelIdentifier.Social);
        Game.AcceptFirstInvitation();
        Game.OpenPackOfFirstFriend();
    }

    private void FinishContract()
    {
        // Any finished contract ends the hunting. This works because Content offers one that
        // winning fights can fulfil.
        for (var fights = 0; !Game.Get<DailyContractsModule>().DailyContractProgresses.Any(task => task.IsDone); fights++)
        {
            Assert.True(fights < MaxFights);
            Hunt();
        }

        Game.OpenFromMenu<DailyContractsMainPanel>(GUIPanelIdentifier.Tasks);
        var card = Game.Host.Scenes.Find<DailyContractsSubPanel>()!.Cards.First(task => task.HeldQuest!.IsDone);
        // Kept before claiming, because the card may hold the next contract afterwards. The wait
        // below needs the old one for comparison.
        var contract = card.HeldQuest!;
        Game.ClickWhenShown(card.View.ClaimButton);
        // The server replaces the claimed contract at once, but its response may be late.
        Game.Until(() => Game.Get<DailyContractsModule>().DailyContractProgresses is [var next] && next != contract);
    }

    /// <summary>Offers a contract that a player can finish in every place, instead of random ones.</summary>
    public sealed class Content : IDisposable
    {
        private const int SlayMany = 1;

        /// <summary>
        /// Owned by this fixture. The test framework creates it before the test class, whose
        /// constructor needs the folder, and disposes of it after the tests, so the folder lasts
        /// through the restart.
        /// </summary>
        private readonly EditedContent content = new EditedContent().OfferContracts([SlayMany]);

        public string Folder => content.Folder;

        public void Dispose() => content.Dispose();
    }
}
