/*
 * Defines the quest's journal page, the glossary pages of two of its people, and the fact numbers
 * and values on which their texts depend. The constants are the shared vocabulary: Objective holds
 * the current stage, while the other facts record what the player has done or learnt. Page follows
 * the stages from Deliver to Done and uses conditions on facts to add, restate or retitle text.
 * StoryScenes finds quest pages by reflection over static properties, and StoryFeature takes the
 * objectives from them, so Page must remain a static property.
 */
using MorvaneWorld.Content.People;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Story;

/// <summary>Quest 110: a dead toll keeper stays at his post, because nobody has given him the letter that closed his road.</summary>
public static class TollHouse
{
    public const int QuestId = 110;

    // Facts
    public const int Objective = FactDatabaseKeys.ACTIVE_OBJECTIVE_QUEST_S_01MQ_01;
    /// <summary>
    /// These are keys in the fact database, not values. Pennies is also written as a literal 415 in
    /// both languages of the Collect objective, which the compiler cannot check, so a new number
    /// must be entered there too.
    /// </summary>
    public const int IsStamped = 409, MetHedda = 410, SawLedger = 411, HasLetter = 412, OpenedLetter = 413, ReadBack = 414, Pennies = 415;
    /// <summary>
    /// The journal tests Outcome and not Choice, so a decision alone does not reveal the texts
    /// about its consequences.
    /// </summary>
    public const int ToldHedda = 416, Choice = 417, Outcome = 418, IsKeeperBeaten = 419;

    // Values of Objective, and of Choice, which is copied to Outcome at the end
    public const int Deliver = 1, Collect = 2, Return = 3, Relieve = 4, Done = 5;
    /// <summary>
    /// Both values differ from 0, so an Outcome of 0 matches neither ending.
    /// </summary>
    public const int RoadClosed = 1, LetterBurnt = 2;

    /// <summary>
    /// Identifies the letter as an item of the page. Whether the journal shows it depends on the
    /// separate fact HasLetter.
    /// </summary>
    public const int LetterId = 1;

    /// <summary>
    /// The order of the calls is the order of the story, with each text in English and then German.
    /// Entries with a condition depend on optional discoveries, such as SawLedger, or on the
    /// ending. Relieve covers two tasks: once IsKeeperBeaten is set, its text sends the player to
    /// Hedda although the objective's number stays the same. After Done, Outcome selects one of two
    /// entries. Only LetterBurnt changes the title, so with RoadClosed the page is still called The
    /// Empty Toll House.
    /// </summary>
    public static QuestPage Page { get; } =
        new QuestPage(QuestId, "s01_toll_house", new("The Empty Toll House", "Das leere Zollhaus"), IconBook.Get("toll_keeper"))
            .Entry(
                "Somebody still collects the toll on the old road. The keeper’s widow would know who.",
                "An der alten Straße kassiert noch jemand Zoll. Die Witwe des Zöllners wird wissen, wer.")
            .Comic(PrologueScenes.OldRoad)
            .Objective(Deliver, "Take the letter to the barrier", "Bring den Brief zum Schlagbaum")
            .Entry(
                "Hedda’s husband kept the barrier for forty years, died last winter, and has not missed a night since. The living "
                + "cannot pay in his coin, so he takes what else they have. She gave me a letter for him and did not look at it once.",
                "Heddas Mann stand vierzig Jahre am Schlagbaum, starb letzten Winter und hat seither keine Nacht gefehlt. Seine Münze "
                + "haben die Lebenden nicht, also nimmt er, was sie sonst haben. Sie gab mir einen Brief für ihn, ohne ihn anzusehen.")
            .Entry(
                When.Is(SawLedger),
                "She showed me his ledger. Those who could not pay are in it, and I do not mean their names. Varnel is on the last page.",
                "Sie zeigte mir sein Zollbuch. Wer nicht zahlen konnte, steht darin, und ich meine nicht den Namen. Varnel ist auf der "
                + "letzten Seite.")
            .Objective(Collect, "Walk any way you like. Road pennies found: <<fact=415>> of 3",
                "Geh, wohin du willst. Wegpfennige: <<fact=415>> von 3")
            .Entry(
                "He accepts no post from debtors. I am now three pennies in arrears, which feels like a cold thumb on the heart. "
                + "The coin has not been struck for a century, but people have always had holes in their pockets.",
                "Von Schuldnern nimmt er keine Post an. Ich bin nun drei Pfennige im Rückstand, was sich anfühlt wie ein kalter Daumen "
                + "auf dem Herzen. Die Münze wird seit hundert Jahren nicht geprägt, aber Löcher in den Taschen gab es immer.")
            .Entry(
                When.Is(ReadBack),
                "The cursed can read what the dead have rubbed out. He had seen the letter. He had even stamped it.",
                "Verfluchte können lesen, was Tote ausradiert haben. Er kannte den Brief. Er hat ihn sogar abgestempelt.")
            .Objective(Return,
                "Meet Hedda at the barrier. She looks like her husband now",
                "Triff Hedda am Schlagbaum. Sie sieht jetzt aus wie ihr Mann")
            .Objective(Relieve, "Relieve the Toll Keeper of his post", "Löse den Zöllner ab")
            .Restated(When.Is(IsKeeperBeaten), "Speak with Hedda at the barrier", "Sprich mit Hedda am Schlagbaum")
            .Entry(
                "The letter came on his first day. Hedda signed for it and put it in the flour. The house goes with the post, and so, "
                + "she thought, did he.",
                "Der Brief kam an seinem ersten Tag. Hedda quittierte ihn und steckte ihn ins Mehl. Das Haus hängt am Amt, und er, "
                + "dachte sie, auch.")
            .From(Done)
            .Comic(TollHouseComic.ClosingTime)
            .Entry(
                When.Is(Outcome, RoadClosed),
                "I served the letter. The road is closed, the ledger is blank, and Varnel has gone wherever one goes with no debts. "
                + "The house went with the post. Hedda took a chair and the hat.",
                "Ich habe den Brief zugestellt. Die Straße ist gesperrt, das Buch ist leer, und Varnel ist dort, wo man ohne Schulden "
                + "hinkommt. Das Haus gehörte zum Amt. Hedda nahm einen Stuhl mit und den Hut.")
            .Entry(
                When.Is(Outcome, LetterBurnt),
                "I burnt the letter. The keeper is gone, the post is not, and Hedda holds it now. She keeps her roof and lets everybody "
                + "through. The ledger stays as full as it was. She says she reads to them in the evenings.",
                "Ich habe den Brief verbrannt. Der Zöllner ist fort, das Amt nicht, und nun hat Hedda es inne. Sie behält ihr Dach und lässt "
                + "jeden durch. Das Buch bleibt so voll, wie es war. Sie sagt, sie liest ihnen abends vor.")
            .Retitled(When.Is(Outcome, LetterBurnt), "The Toll House", "Das Zollhaus")
            .Item(LetterId, When.Is(HasLetter), "A late letter", "Ein später Brief", StoryIcons.Letter, "s01_toll_house_letter");

    /// <summary>
    /// MetHedda unlocks the page together with its first entry, which has no condition of its own.
    /// The second depends on ToldHedda and not on Outcome, so it has to suit both endings.
    /// </summary>
    public static GlossaryPage Hedda { get; } = new GlossaryPage(Cast.Hedda, new("Hedda", "Hedda"), When.Is(MetHedda))
        .Entry(
            "The toll keeper’s widow. Wears black, and by all accounts did before. Has never been late, and has never forgiven "
            + "anybody who was, the post included.",
            "Die Witwe des Zöllners. Trägt Schwarz, dem Vernehmen nach schon vorher. Kam nie zu spät und hat es nie jemandem verziehen, "
            + "auch der Post nicht.")
        .Entry(
            When.Is(ToldHedda),
            "She lied to him for forty years so that he would have a post. He lied to her so that she would have a house. "
            + "There are worse marriages.",
            "Sie belog ihn vierzig Jahre, damit er ein Amt hatte. Er belog sie, damit sie ein Haus hatte. Es gibt schlechtere Ehen.");

    /// <summary>
    /// The boy has no fact of his own: his page appears with Hedda's through MetHedda. Outcome
    /// holds one value at a time, so at most one of the two later entries is shown, and neither
    /// before the quest has an outcome.
    /// </summary>
    public static GlossaryPage ErrandBoy { get; } =
        new GlossaryPage(Cast.ErrandBoy, new("The errand boy", "Der Laufbursche"), When.Is(MetHedda))
            .Entry(
                "Ten at most. Runs Hedda’s errands and knows words that she must not hear of. The toll keeper used to give him plums.",
                "Höchstens zehn. Läuft für Hedda und kennt Wörter, von denen sie nichts wissen darf. Vom Zöllner bekam er früher Pflaumen.")
            .Entry(
                When.Is(Outcome, RoadClosed),
                "Pushed Hedda’s handcart to her sister’s and was asked to stay for supper. He has been at supper since.",
                "Schob Heddas Handkarren zu ihrer Schwester und durfte zum Abendessen bleiben. Er isst noch.")
            .Entry(
                When.Is(Outcome, LetterBurnt),
                "Minds the barrier while she reads to the ledger. Nobody has told him what a toll is, so he hands out plums.",
                "Hütet den Schlagbaum, während sie dem Zollbuch vorliest. Was ein Zoll ist, hat ihm keiner gesagt, also verteilt er Pflaumen.");
}
