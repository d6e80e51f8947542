/*
 * Defines the numbers, the quest page and the glossary pages of the hill quest. The graphs in
 * HillSteps write the facts, and the pages here choose their texts by them. Objective moves from 1
 * to 7, one step per required graph: Giver sets the first value and Awake the last. The player's
 * decision is kept in Choice during the last fight and reaches the pages only as Outcome, so that
 * they do not tell the ending too early.
 */
using MorvaneWorld.Content.People;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Story;

/// <summary>Quest 111: a hill walks towards the village, because the flautist always breaks off its lullaby before the end.</summary>
public static class Hill
{
    /// <summary>
    /// Ties the quest page to the quest that the Giver graph makes the tracked one.
    /// </summary>
    public const int QuestId = 111;

    // Facts
    public const int Objective = FactDatabaseKeys.ACTIVE_OBJECTIVE_QUEST_S_01MQ_02;
    /// <summary>
    /// Numbers of facts, which must differ from those of other quests and scenes; the bystanders,
    /// for example, use 430 and 431. Two of them are gates: the graphs Giver and Bread end with
    /// "Declined" while Accepted or ShowsYard is below 1. SawBaker goes with the attention that
    /// KnownHunter draws to the baker.
    /// </summary>
    public const int Accepted = 420, MetFlautist = 421, KnowsOfCoach = 422, Choice = 423, Outcome = 424, ShowsYard = 425, SawBaker = 426;
    public const int IsNestCleared = 427, IsHillBeaten = 428;

    // Values of Objective, and of Choice, which is copied to Outcome after the last fight
    public const int AskFlautist = 1, SearchHollow = 2, ClearNest = 3, Listen = 4, HearHimOut = 5, FaceHill = 6, Done = 7;
    /// <summary>
    /// The order matters, because HillSteps tests for Choice &gt;= Dead. With 2 the player fights
    /// the hill to the end and sees the scene Quiet. With 1 the fight stops at the health goal and
    /// Lullaby follows. Every value below 2 takes the gentle path, and a new value above 2 would
    /// count as Dead.
    /// </summary>
    public const int Asleep = 1, Dead = 2;

    /// <summary>A modifier without an effect. It shows how long the flautist still practises.</summary>
    public const int Practising = 401;

    /// <summary>The effect of the baker's loaf.</summary>
    public const int StonebarkLoaf = 402;

    /// <summary>
    /// Texts come in pairs, English before German. The restated objectives cover a player who wins
    /// a fight and leaves before the talk that follows it. After the nest, for example,
    /// IsNestCleared is set but Objective is still 3, because Lodgers moves it to 4 only after the
    /// scene; the page then sends the player to the flautist instead of the nest. FaceHill and
    /// IsHillBeaten work in the same way. Done has no objective, and its last two entries exclude
    /// each other, because Outcome holds a single value.
    /// </summary>
    public static QuestPage Page { get; } =
        new QuestPage(QuestId, "s01_hill", new("A Hill with Opinions", "Ein Hügel mit Ansichten"), IconBook.Get("grandfather_hill"))
            .Entry(
                "The baker has a complaint about the landscape.",
                "Die Bäckerin hat eine Beschwerde über die Landschaft.")
            .Objective(AskFlautist, "Talk to the flautist", "Sprich mit dem Flötenspieler")
            .Entry(
                "Grandfather Hill has got up. He comes forty paces nearer every night, and the bakery is in the way. It began when the "
                + "flautist started practising. Nobody in the village thinks that this is a coincidence, or blames the hill.",
                "Großvater Hügel ist aufgestanden. Jede Nacht kommt er vierzig Schritte näher, und die Bäckerei steht im Weg. Es fing an, "
                + "als der Flötenspieler zu üben begann. Niemand im Dorf hält das für Zufall oder verübelt es dem Hügel.")
            .Objective(SearchHollow, "Search the hill’s old hollow", "Untersuche die Mulde des Hügels")
            .Entry(
                "He plays a tune of his late grandmother’s, as far as he knows it. She went out every evening and never said where.",
                "Er spielt ein Lied seiner verstorbenen Großmutter, soweit er es kennt. Sie ging jeden Abend aus und sagte nie, wohin.")
            .Entry(
                When.Is(KnowsOfCoach),
                "He has a place in the city orchestra and a seat on Friday’s coach. He has been packed for a month.",
                "Er hat eine Stelle im Stadtorchester und einen Platz in der Freitagskutsche. Gepackt hat er seit einem Monat.")
            .Objective(ClearNest, "Deal with what lived under the hill", "Kümmere dich um das, was unter dem Hügel wohnte")
            .Restated(When.Is(IsNestCleared), "Talk to the flautist", "Sprich mit dem Flötenspieler")
            .Entry(
                "It is a lullaby. Seven generations sat by the hill’s ear and played it. He is not angry. He is very tired, and somebody keeps "
                + "stopping before the last line.",
                "Es ist ein Schlaflied. Sieben Generationen saßen am Ohr des Hügels und spielten es. Er ist nicht zornig. Er ist sehr müde, "
                + "und jemand hört dauernd vor der letzten Zeile auf.")
            .Objective(Listen, "Give the flautist a minute. Meanwhile, hunt something", "Gib dem Flötenspieler eine Minute. Jag so lange etwas")
            .Objective(HearHimOut, "Ask the flautist why he stopped", "Frag den Flötenspieler, warum er aufgehört hat")
            .Objective(FaceHill, "Stand in Grandfather Hill’s way", "Stell dich Großvater Hügel in den Weg")
            .Restated(When.Is(IsHillBeaten), "Talk to the flautist", "Sprich mit dem Flötenspieler")
            .Entry(
                "The last line ends in a repeat sign. It holds for one night.",
                "Die letzte Zeile endet mit einem Wiederholungszeichen. Es hält eine Nacht.")
            .From(Done)
            .Entry(
                When.Is(Outcome, Asleep),
                "The hill sleeps, somewhat nearer the bakery. The coach left on Friday with an empty seat. The flautist plays better "
                + "every evening, and nobody will ever know how good he is but a hill.",
                "Der Hügel schläft, etwas näher an der Bäckerei. Die Kutsche fuhr am Freitag mit einem leeren Platz. Der Flötenspieler "
                + "wird jeden Abend besser, und wie gut er ist, wird nie jemand wissen außer einem Hügel.")
            .Entry(
                When.Is(Outcome, Dead),
                "I killed something older than the village because it could not sleep. The spring has stopped, and the wind comes straight "
                + "down the street. I hear that the flautist is doing well. He does not play lullabies.",
                "Ich habe etwas getötet, das älter war als das Dorf, weil es nicht schlafen konnte. Die Quelle ist versiegt, und der Wind "
                + "fegt die Straße herab. Dem Flötenspieler soll es gut gehen. Schlaflieder spielt er nicht.");

    /// <summary>
    /// Depends on Accepted, without which the Giver graph ends before the quest begins. The later
    /// entries wait for Outcome, which Awake writes just before the closing scene.
    /// </summary>
    public static GlossaryPage Baker { get; } =
        new GlossaryPage(Cast.Villager, new("The baker", "Die Bäckerin"), When.Is(Accepted))
            .Entry(
                "Bakes for the whole village, weddings included. Got engaged twice, both times on Grandfather Hill, and speaks better of "
                + "the hill.",
                "Backt für das ganze Dorf, Hochzeiten inbegriffen. War zweimal verlobt, beide Male auf Großvater Hügel, und spricht besser "
                + "von dem Hügel.")
            .Entry(
                When.Is(Outcome, Asleep),
                "The hill now ends at her back door. She has put a bench on him, in case of a third engagement.",
                "Der Hügel endet jetzt an ihrer Hintertür. Sie hat eine Bank daraufgestellt, falls sie sich ein drittes Mal verlobt.")
            .Entry(
                When.Is(Outcome, Dead),
                "Has her morning sun back. She keeps the shutters closed until noon.",
                "Hat ihre Morgensonne wieder. Die Läden lässt sie bis Mittag zu.");

    /// <summary>
    /// The Busker graph sets MetFlautist before it announces an unread glossary page. That order
    /// has to stay, or the notice would point to a page whose condition is not yet met.
    /// </summary>
    public static GlossaryPage Flautist { get; } =
        new GlossaryPage(Cast.Flautist, new("The flautist", "Der Flötenspieler"), When.Is(MetFlautist))
            .Entry(
                "Nineteen, gifted, and the first to say so. Follows anybody who has not yet asked him to stop.",
                "Neunzehn, begabt, und der Erste, der es sagt. Läuft jedem nach, der ihn noch nicht gebeten hat aufzuhören.")
            .Entry(When.Is(Outcome, Asleep), "The eighth on the stone seat. He has brought a cushion.",
                "Der Achte auf dem Steinsitz. Er hat ein Kissen mitgebracht.")
            .Entry(
                When.Is(Outcome, Dead),
                "Second flute in the city. He keeps an acorn in a pot on the windowsill, and is careful to practise in the other room.",
                "Zweite Flöte in der Stadt. Auf der Fensterbank zieht er eine Eichel im Topf und übt vorsichtshalber im anderen Zimmer.");
}
