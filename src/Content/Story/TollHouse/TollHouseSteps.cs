using MorvaneWorld.Content.Comics;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Content.People;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using static MorvaneWorld.Content.Story.TollHouse;
using static MorvaneWorld.Content.Story.TollHouseTalks;
using static MorvaneWorld.Graphs.FightGoals;
using static MorvaneWorld.Graphs.GraphQueries;
using static MorvaneWorld.Graphs.TransitionEffects;
using static MorvaneWorld.Story.FactDatabaseKeys;

namespace MorvaneWorld.Content.Story;

/// <summary>The graphs of the quest's steps, in order.</summary>
public static class TollHouseSteps
{
    private const string Keeper = "toll_keeper";
    private const int PenniesOwed = 3;

    /// <summary>Hedda's basket.</summary>
    private const int SaltedRegret = 3004, SecondWind = 2001, OxGruel = 2002, TarPot = 1001;

    private static readonly Color Nightfall = Color.FromHex("0A0814");

    /// <summary>Balanced so that a player can win it by parrying right after the prologue.</summary>
    public static readonly FightOptions KeeperFight = new()
    {
        IsEpic = true,
        Danger = "hard",
        EnemyMaxHp = 3000,
        EnemyDamage = 44,
        EnemyDefense = 5,
        EnemyMinCooldown = 3,
        EnemyMaxCooldown = 4.2f,
    };

    public static StoryText PennyFound { get; } = new("toll_penny", "Road pennies: <<fact=415>> of 3", "Wegpfennige: <<fact=415>> von 3");

    public static StoryText CountsCoins { get; } = new("toll_counts", "He is counting. It does not add up.", "Er zählt. Es geht nicht auf.");

    public static StoryText LetterChanged { get; } =
        new("toll_letter_changed", "There is writing on the back of the letter", "Auf der Rückseite des Briefs steht etwas");

    public static StoryScript Notice { get; } = new("s01_toll_house_notice", QuestFigures.Person(Cast.Hedda), (g, _) =>
    {
        g.Enter(Widow).PlayAmbientMusicByCategories(TrackCategory.Enviro, TrackCategory.Dialogue).Scene(Widow)
            .StopAmbientMusicByCategories(TrackCategory.Enviro, TrackCategory.Dialogue);
        g.If(Fact(HasLetter) < 1, () => g.ToMap().End("Declined"));
        g.SetFact(MetHedda, 1).SetFact(Objective, Deliver).SetFact(CURSE_WORD, g.RandomInt(0, 4)).SetTrackedQuest(QuestId)
            .SetQuestObjective(Page.TermOf(Deliver));
        g.EndQuestStep("Success").ToMap();
        g.ShowGlossaryUnreadNotification(Cast.Hedda.Slug).ShowQuestItemSelfNotification(Page.Slug, LetterId);
        g.ShowJournalNotification(Page.Slug, LetterId, TollHouseLetter.OpenSlug).End("Success");
    });

    public static StoryScript Stamp { get; } = new("s01_toll_house_barrier", QuestFigures.Monster(Keeper), (g, _) =>
    {
        g.If(Fact(IsStamped) < 1, () => FightForLetter(g), () => g.Enter(Arrears));
        g.Scene(Arrears).SetFact(IS_CURSED, 1).SetFact(Objective, Collect).EndQuestStep("Success").ToMap();
        g.ShowJournalNotification(Page.Slug, LetterId, TollHouseLetter.TurnSlug).Notify(LetterChanged, Page).End("Success");
    });

    /// <summary>The fight is interrupted in any case, because the toll keeper only wants to stamp the player.</summary>
    private static void FightForLetter(GraphBuilder g)
    {
        g.Enter(WhiteLine).Scene(WhiteLine);
        var fight = g.Fight(g.Monster(Keeper), win: EnemyHP(70), lose: PlayerHP(40), options: KeeperFight);
        fight.Won();
        fight.Lost();
        // Hides the UI and the light until he has put the stamp away.
        g.SetFactImmediately(IsStamped, 1).ToggleEnviroUI(false)
            .Stage(SetEnemyAnimatorTrigger(fight.Enemy, "heavy_attack"), CameraKnockoutEffect(), EyesClosedEffect())
            .ToggleEnviroLight(false).Stage(DelayEffect(1), FadeOutEffect()).CleanUpEnviroMechanic().ToggleEnviroLight(true).ToggleEnviroUI(true);
    }

    public static StoryScript Penny { get; } = new("s01_toll_house_penny", QuestFigures.Penny, (g, _) => g
        .ModifyFact(Pennies, pennies => pennies + 1)
        .If(
            Fact(Pennies) < PenniesOwed,
            () => g.EndQuestStep("More"),
            () => g.SetFact(Objective, Return).EndQuestStep("Enough"))
        .Notify(PennyFound, Page)
        .End("Collected"));

    /// <summary>The cursed see her husband everywhere, and so also here.</summary>
    private static readonly QuestNodeSettings HauntedWidow = QuestFigures.Person(Cast.Hedda) with { ChangeMyAppearanceOnCursed = true };

    public static StoryScript Decision { get; } = new("s01_toll_house_confession", HauntedWidow, (g, _) =>
    {
        g.Enter(Confession).Scene(Confession).SetFact(Objective, Relieve);
        g.If(Fact(HasLetter) < 1, () => ForgetLetter(g));
        g.Finish("Success");
    });

    /// <summary>
    /// The player is still cursed. He keeps his own shape and his icon, so that he stands out from the other monsters. Hedda waits in his place
    /// for a player who has left after the fight.
    /// </summary>
    private static readonly QuestNodeSettings HauntedKeeper = QuestFigures.Monster(Keeper) with
    {
        CustomMorvaneSensesIconPath = "icon_monster_toll_keeper",
        CustomMorvaneSensesSubtitle = CountsCoins.Term,
        Later = (When.Is(IsKeeperBeaten), QuestFigures.Person(Cast.Hedda)),
    };

    /// <summary>A player who leaves after the fight does not fight again. The curse lasts until they have seen the comic.</summary>
    public static StoryScript Collector { get; } = new("s01_toll_house_collector", HauntedKeeper, (g, given) =>
    {
        g.If(Fact(IsKeeperBeaten) < 1, () => FightCollector(g, given));
        g.If(Fact(IS_CURSED) >= 1, () => g.HideGUI().Comic(TollHouseComic.ClosingTime).SetFactImmediately(IS_CURSED, 0));
        g.Enter(Farewell).Scene(Farewell).SetFact(HasLetter, 0).SetFact(Outcome, Fact(Choice)).SetFact(Objective, Done);
        ForgetLetter(g);
        g.SetFact(PRE_NEST_GRAPHS, Bystanders.HeddaWaits).ContinueWith(Hill.QuestId, Hill.Accepted, Hill.Outcome);
        g.If(Fact(Choice) >= LetterBurnt, () => g.Finish("Burnt"), () => g.Finish("Served"));
    });

    private static void ForgetLetter(GraphBuilder g) =>
        g.ClearQuestItemNotifications(Page.Slug, LetterId, TollHouseLetter.OpenSlug, TollHouseLetter.TurnSlug);

    private static void FightCollector(GraphBuilder g, QuestInputs given)
    {
        var keeper = g.Monster(Keeper);
        var gear = g.Prepare(keeper, given.LookAt, options: new()
        {
            AvailableOils = g.Items<Oil>(SaltedRegret),
            AvailablePotions = g.Items<Potion>(SecondWind, OxGruel),
            AvailableBombs = g.Items<Bomb>(TarPot, TarPot),
            RequireOil = true,
            Danger = KeeperFight.Danger,
        });
        g.Enter(keeper, Farewell.Background).AddProp(QuestProps.BarrierAddress);
        var fight = g.Fight(keeper, gear, options: KeeperFight);
        g.LeaveIfLost(fight);
        fight.Won().SetFactImmediately(IsKeeperBeaten, 1);
        // The place goes dark around him while he falls.
        g.PlaySimpleTransition(ConcurrentEffectsRunner(
            TimescaleChangeEffect(0.35f, 1), FadeFightBackgroundEffect(Nightfall, Color.Clear, 1)));
        // A place that was loaded under the curse keeps its look, so it is loaded again after the comic.
        g.Victory(fight).CleanUpEnviroMechanic().Leave();
    }
}
