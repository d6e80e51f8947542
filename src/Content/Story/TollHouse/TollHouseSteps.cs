using MorvaneWorld.Content.Comics;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.People;
using MorvaneWorld.Graphs;
using static MorvaneWorld.Content.Story.TollHouse;
using static MorvaneWorld.Content.Story.TollHouseTalks;
using static MorvaneWorld.Graphs.FightGoals;
using static MorvaneWorld.Graphs.GraphQueries;
using static MorvaneWorld.Graphs.TransitionEffects;
using static MorvaneWorld.Story.FactDatabaseKeys;

namespace MorvaneWorld.Content.Story;

/// <summary>The graphs of the toll house, in order.</summary>
public static class TollHouseSteps
{
    private const string Keeper = "toll_keeper";
    private const int PenniesOwed = 3;

    /// <summary>Within reach of a player who comes straight from the prologue.</summary>
    private static readonly FightOptions KeeperFight = new() { IsEpic = true, EnemyMaxHp = 4200, EnemyDamage = 50, EnemyDefense = 5 };

    public static StoryText PennyFound { get; } = new("toll_penny", "Road pennies: <<fact=415>> of 3", "Wegpfennige: <<fact=415>> von 3");

    public static StoryText LetterChanged { get; } =
        new("toll_letter_changed", "There is writing on the back of the letter", "Auf der Rückseite des Briefs steht etwas");

    public static StoryScript Notice { get; } = new("s01_toll_house_notice", QuestFigures.Person(Cast.Hedda), (g, _) =>
    {
        g.Enter(Widow).Scene(Widow);
        g.If(Fact(HasLetter) < 1, () => g.ToMap().End("Declined"));
        g.SetFact(MetHedda, 1).SetFact(Objective, Deliver).SetFact(CURSE_WORD, g.RandomInt(0, 4)).SetTrackedQuest(QuestId);
        g.ShowGlossaryUnreadNotification(Cast.Hedda.Slug).ShowQuestItemSelfNotification(Page.Slug, LetterId);
        g.ShowJournalNotification(Page.Slug, LetterId, TollHouseLetter.OpenSlug).Finish("Success");
    });

    /// <summary>The fight is broken off either way: he only wants to stamp the player.</summary>
    public static StoryScript Stamp { get; } = new("s01_toll_house_barrier", QuestFigures.Monster(Keeper), (g, _) =>
    {
        g.Enter(WhiteLine).Scene(WhiteLine);
        var fight = g.Fight(g.Monster(Keeper), win: EnemyHealth(70), lose: PlayerHealth(40), options: KeeperFight);
        fight.Won();
        fight.Lost();
        g.Stage(Play(fight.Enemy, "heavy_attack"), Knockout(), CloseEyes(), Pause(1), FadeOut()).ClearMechanic();
        g.Scene(Arrears).SetFact(IS_CURSED, 1).SetFact(Objective, Collect).EndQuestStep("Success").ToMap();
        g.ShowJournalNotification(Page.Slug, LetterId, TollHouseLetter.TurnSlug).Notify(LetterChanged, Page).End("Success");
    });

    public static StoryScript Penny { get; } = new("s01_toll_house_penny", QuestFigures.Penny, (g, _) => g
        .ModifyFact(Pennies, pennies => pennies + 1)
        .If(Fact(Pennies) < PenniesOwed, () => g.EndQuestStep("More"), () => g.SetFact(Objective, Return).EndQuestStep("Enough"))
        .Notify(PennyFound, Page)
        .End("Collected"));

    public static StoryScript Decision { get; } = new("s01_toll_house_confession", QuestFigures.Person(Cast.Hedda), (g, _) =>
        g.Enter(Confession).Scene(Confession).SetFact(Objective, Relieve).Finish("Success"));

    public static StoryScript Collector { get; } = new("s01_toll_house_collector", QuestFigures.Monster(Keeper), (g, given) =>
    {
        var keeper = g.Monster(Keeper);
        var gear = g.Prepare(keeper, given.LookAt);
        g.Enter(keeper, Farewell.Background);
        g.WinOrLeave(g.Fight(keeper, gear, options: KeeperFight)).Comic(TollHouseComic.ClosingTime);
        g.Scene(Farewell).SetFact(IS_CURSED, 0).SetFact(HasLetter, 0).SetFact(Outcome, Fact(Choice)).SetFact(Objective, Done);
        g.If(Fact(Choice) >= LetterBurnt, () => g.Finish("Burnt"), () => g.Finish("Served"));
    });
}
