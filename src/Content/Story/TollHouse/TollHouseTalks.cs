/*
 * Defines the quest's talks as static chains of lines, replies and conditions, each text given in
 * English and then in German. TollHouseSteps plays them as scenes: Widow hands out the letter,
 * WhiteLine leads into the interrupted fight, Arrears explains the debt, Confession takes the
 * decision and Farewell closes the quest. Ledger is included in Widow. Talks and graphs
 * communicate through facts: HasLetter, SawLedger, Choice and ToldHedda are set here and read by
 * later talks or by the graphs, so moving one of them changes which branch runs later.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.People;
using MorvaneWorld.Enviro;
using static MorvaneWorld.Content.Dialogues.Talks;
using static MorvaneWorld.Content.Story.TollHouse;
using static MorvaneWorld.Graphs.GraphQueries;

namespace MorvaneWorld.Content.Story;

/// <summary>The dialogues with Hedda and the errand boy, in order.</summary>
public static class TollHouseTalks
{
    /// <summary>
    /// Must stay declared above Widow: static initializers run from top to bottom, and Widow passes
    /// Ledger to Include while it is being built, so further down the value would still be null.
    /// The last step sets SawLedger, which offers the reply about Varnel in Requests and spares the
    /// player the short account of the book in Confession.
    /// </summary>
    public static TalkScript Ledger { get; } = Talk("toll_ledger", Cast.Hedda, Cast.ErrandBoy)
        .Say("He takes road pennies. They have not been struck for a century. Whoever has none goes in the book.",
            "Er nimmt Wegpfennige. Die prägt seit hundert Jahren keiner mehr. Wer keinen hat, kommt ins Buch.", Holds("ledger"), LooksDown)
        .Second("Not their name. Them. If you put your ear to it, you can hear coughing.",
            "Nicht der Name. Die Leute. Wenn man das Ohr dranhält, hört man es husten.", Happy, Laugh, Listener(Cross))
        .Say("He leaves it on the step at dawn, for me to check the sums. There is a new one. Varnel. He has no boots on.",
            "Im Morgengrauen legt er es mir zum Nachrechnen auf die Stufe. Es ist ein Neuer drin. Varnel. Er hat keine Stiefel an.", CloseUp, Weary)
        .Set(SawLedger, 1);

    /// <summary>
    /// The letter is handed over only at the very end, where HasLetter becomes 1. “Another time.”
    /// ends the talk before that, so the Notice graph finds HasLetter below 1 and returns to the
    /// map with “Declined”, without setting an objective or tracking the quest. The first menu
    /// joins the question about debtors with the replies of Requests. On a first visit it shows
    /// three replies, as Varnel's is still hidden; asking the question plays Ledger and then offers
    /// the three of Requests, Varnel's included.
    /// </summary>
    public static TalkScript Widow { get; } = Talk("toll_widow", Cast.Hedda, Cast.ErrandBoy)
        .Say("You are late, young man. He never was.", "Du kommst spät, junger Mann. Er kam nie zu spät.", Cross)
        .ToWoman("You are late, young woman. He never was.", "Du kommst spät, junge Frau. Er kam nie zu spät.")
        .Say("Forty years my husband took the toll. Last winter he died.", "Vierzig Jahre nahm mein Mann den Zoll. Letzten Winter starb er.",
            LooksDown)
        .GoesOn("It has not slowed him.", "Gebremst hat ihn das nicht.")
        .Say("Well? I am told that you people ask questions.", "Nun? Man sagt, euresgleichen stellt Fragen.", PutsAway)
        .Ask(
        [
            Reply("What happens to those who cannot pay?", "Was wird aus denen, die nicht zahlen können?")
                .Include(Ledger)
                .Say("That is what happens to them. Was there anything else?", "Das wird aus ihnen. Sonst noch etwas?", PutsAway)
                .Ask(Requests()),
            .. Requests(),
        ])
        .Say("Give my husband this [0{letter}0]. It is from the Office of Roads. It has been a little delayed.",
            "Gib meinem Mann diesen [0{Brief}0] vom Straßenamt. Er hat sich etwas verspätet.", Holds("letter"), LooksAway)
        .Second("Why is there flour on it?", "Warum ist da Mehl dran?", Think)
        .Say("The boy will show you the way. Quietly. Mind the hat.", "Der Junge zeigt dir den Weg. Schweigend. Achte auf den Hut.", PutsAway, Cross)
        .Set(HasLetter, 1);

    /// <summary>
    /// Builds new answers at each call, since Widow uses them in two menus: next to the question
    /// about debtors and again after Ledger. The reply about Varnel depends on SawLedger, which
    /// that question sets through Ledger. The first two replies let the talk go on to the handing
    /// over of the letter. Only the last one calls End, and Notice relies on HasLetter staying
    /// unset in that case.
    /// </summary>
    private static Answer[] Requests() =>
    [
        Reply("Varnel is in the toll book in my place. I want him out.", "Varnel ist an meiner Stelle im Zollbuch. Ich will ihn herausholen.")
            .When(Fact(SawLedger) >= 1)
            .Say("So it was you, <<player>>. Then you know what it is to live at somebody’s expense.",
                "Du warst das also, <<player>>. Dann weißt du, wie es ist, auf jemandes Kosten zu leben.", Sad, CloseUp),
        Reply("How do I stop him?", "Wie halte ich ihn auf?")
            .Say("You do not. He is an official. He has to be notified.", "Gar nicht. Er ist Beamter. Er muss benachrichtigt werden.", ShakeHead),
        Reply("Another time.", "Ein andermal.")
            .Say("He is not going anywhere. That is the complaint.", "Er geht nicht weg. Das ist ja die Beschwerde.", Weary)
            .End(),
    ];

    /// <summary>
    /// Played just before the first fight, and only while IsStamped is below 1; a player who comes
    /// back already stamped goes straight to Arrears. The remark about the full moon needs both a
    /// full moon and night. It changes no fact, so the debt stays at three pennies. The two replies
    /// carry no lines or facts of their own either, and both lead to the same answer.
    /// </summary>
    public static TalkScript WhiteLine { get; } = Talk("toll_barrier", Cast.ErrandBoy)
        .Say("That is him. He used to give me plums.", "Das ist er. Früher hat er mir Pflaumen geschenkt.", Afraid, Point)
        .If(IsFullMoon & !IsDay, Then.Say("Full moon. He charges double.", "Vollmond. Da nimmt er das Doppelte.", LooksUp, Afraid))
        .Say("Just hold out the letter. But whatever you do, do not step over the white line.",
            "Halt ihm einfach den Brief hin. Aber tritt auf keinen Fall über den weißen Strich.", Warn)
        .Ask(
            Reply("Which white line?", "Welchen weißen Strich?"),
            Reply("I see no line.", "Ich sehe keinen Strich."))
        .Say("It has worn off a bit.", "Er ist ein bisschen abgetreten.", LooksDown, Afraid, StopsMusic, Vibrates())
        .GoesOn("It is behind you.", "Er ist hinter dir.");

    /// <summary>
    /// Follows the stamping, and is also where Stamp resumes for a player who was stamped on an
    /// earlier visit. The curse is only staged here: the graph sets IS_CURSED after the scene, so a
    /// condition on that fact would come too early in this talk. The number in the text has to
    /// match PenniesOwed, which is 3, and the “of 3” in PennyFound. The closing remark starts at a
    /// travelled distance of exactly 10,000; at 9,999 it is left out.
    /// </summary>
    public static TalkScript Arrears { get; } = Talk("toll_arrears", Cast.ErrandBoy)
        .Say("He stamped you! Oh, <<curse>>. Do not tell Hedda I said that.",
            "Er hat dich gestempelt! Oh, <<curse>>. Sag Hedda nicht, dass ich das gesagt habe.",
            Surprised, Effect(SSFXPaths.CURSED_EFFECT_ADDRESS), PlaysSound("sword_hit_hard"))
        .Say("That means arrears. You get until he has found his pen. And he takes no post from debtors.",
            "Das heißt Rückstand. Du hast Zeit, bis er seine Feder gefunden hat. Und von Schuldnern nimmt er keine Post.", Explain)
        .Say("It is [0{three pennies}0]. People dropped them all over, in the old days. Half-dead folk see them shine, a few streets on. Just [0{walk about}0].",
            "Es macht [0{drei Pfennige}0]. Die hat man früher überall verloren. Halbtote sehen sie glänzen, immer ein paar Straßen weiter. [0{Lauf einfach herum}0].", Happy, Nod)
        .If(GetPlayerTraveledDistance() >= 10_000,
            Then.Say("You do that anyway. I have seen your boots.", "Das tust du ja sowieso. Ich habe deine Stiefel gesehen.", LooksDown, Sly));

    /// <summary>
    /// With SawLedger below 1, Hedda explains the book before the player decides. “He knew.”
    /// appears only if ReadBack is set, which needs the letter turned over under the curse, and it
    /// alone sets ToldHedda for Farewell. Both replies of the last menu set Choice and go on, so
    /// the talk is not completed without a decision. Burning also sets HasLetter to 0, on which the
    /// Decision graph clears the letter's notifications; serving keeps the letter until the
    /// Collector graph removes it. The oil is announced here because FightCollector requires one.
    /// </summary>
    public static TalkScript Confession { get; } = Talk("toll_confession", Cast.Hedda)
        .Say("You have your three pennies, so he will hear you. Before he does, you had better hear me.",
            "Du hast deine drei Pfennige, also hört er dich an. Vorher hörst du besser mich an.", Holds("lantern"), Weary)
        // What the player is about to decide concerns the people in the book.
        .If(Fact(SawLedger) < 1,
            Then.Say("Whoever cannot pay him goes in his book. Not their name. Them.",
                    "Wer ihn nicht bezahlen kann, kommt in sein Buch. Nicht der Name. Die Leute.", LooksDown)
                .GoesOn("The latest is called Varnel. He has no boots on, and he asks after you.",
                    "Der Neueste heißt Varnel. Er hat keine Stiefel an und fragt nach dir."))
        .Say("The road was closed a century ago. The letter took sixty years. The post was using this road.",
            "Die Straße wurde vor hundert Jahren gesperrt. Der Brief brauchte sechzig. Die Post nahm diese Straße.", LooksAway)
        .Say("It came on my husband’s first day. He was outside, trying on the hat. I had never seen anybody so happy.",
            "Der Brief kam an seinem ersten Tag. Mein Mann stand draußen und probierte den Hut auf. Ich hatte nie jemanden so glücklich gesehen.", Happy, Stares)
        .Say("So I put it in the flour. I let him guard nothing for forty years, and now he cannot stop.",
            "Also kam der Brief ins Mehl. Vierzig Jahre ließ ich meinen Mann nichts bewachen, und jetzt kann er nicht aufhören.", Sad, CloseUp)
        .Ask(
            Reply("He knew. Read the back.", "Er wusste es. Lies die Rückseite.").When(Fact(ReadBack) >= 1).Set(ToldHedda, 1)
                .Say("I cannot see … Read it to me. “She likes the house.”", "Ich sehe nichts … Lies vor. „Sie mag das Haus.“",
                    Holds("letter"), LooksDown)
                .Say("He baked once. Once, in forty years. I thought it was for my birthday.",
                    "Er hat einmal gebacken. Einmal in vierzig Jahren. Ich dachte, zu meinem Geburtstag.", Surprised, CloseUp)
                .Say("The stupid man. I do like the house.", "Der dumme Mann. Ich mag das Haus wirklich.", Sad, ClosesEyes(2)),
            Reply("People are in his book because of you.", "Deinetwegen stecken Menschen in seinem Buch.")
                .Say("Thirty-one. I do check the sums.", "Einunddreißig. Ich rechne ja nach.", Cross),
            Reply("You meant well.", "Du hast es gut gemeint.")
                .Say("Yes. It is how most of the damage gets done.", "Ja. So entsteht der meiste Schaden.", Weary))
        .Say("[0{Serve the letter}0], and there never was a toll. The book lets its people go. But the house goes with the post, and I am seventy.",
            "[0{Stell den Brief zu}0], und es gab nie einen Zoll. Das Buch lässt seine Leute gehen. Aber das Haus hängt am Amt, und ich bin siebzig.",
            PutsAway)
        .Say("[0{Burn it}0], and the post falls to me. I keep my roof, you get the cash box. And the book stays shut, with them in it.",
            "[0{Verbrenn ihn}0], und das Amt fällt an mich. Ich behalte mein Dach, du bekommst die Kasse. Das Buch bleibt zu, mit ihnen darin.",
            Holds("lantern"))
        .Ask(
            Reply("I will serve it. They have waited long enough.", "Ich stelle ihn zu. Sie haben lange genug gewartet.").Set(Choice, RoadClosed)
                .Say("Quite right. I shall go and see what fits on a handcart.", "Ganz recht. Ich sehe nach, was auf einen Handkarren passt.",
                    Nod, Sad),
            Reply("Open the lantern. The living come first.", "Mach die Laterne auf. Die Lebenden gehen vor.").Set(Choice,
                LetterBurnt).Set(HasLetter, 0)
                .Say("It smells of bread.", "Es riecht nach Brot.", PlaysSound("sign_fire"), LooksDown, Sad))
        .Say("Either way, he will not go quietly. He never once left early.",
            "So oder so geht er nicht freiwillig. Er ist nie früher gegangen.", PutsAway)
        .Say("I have packed you a basket. Before you fight him, put the [0{oil}0] on the blade. He never could stand salt.",
            "Ich habe dir einen Korb gepackt. Streich vor dem Kampf das [0{Öl}0] auf die Klinge. Salz hat er nie vertragen.", Warn);

    /// <summary>
    /// Reads Choice, because Collector copies it to Outcome only after this scene. The first
    /// condition compares with &gt;=, so LetterBurnt has to be greater than RoadClosed, or a served
    /// letter would get the wrong ending. The prologue's lie is checked only inside the served
    /// branch. The last two conditions are independent and have no alternative: with Hill.Accepted
    /// at 1 and Hill.Outcome at 0, both closing hints are left out. FightCollector uses this talk's
    /// Background as well, so a change of place here also moves the fight.
    /// </summary>
    public static TalkScript Farewell { get; } = Talk("toll_farewell", Cast.Hedda)
        .If(Fact(Choice) >= LetterBurnt,
            Then.Say("The hat fits. I had hoped it would not.", "Der Hut passt. Ich hatte gehofft, er täte es nicht.",
                    Spawns(StoryProps.TollHat, "head"), Holds("ledger"), Weary)
                .Say("Your Varnel asks whether the sword is being oiled. He does not ask anything else. He is being tactful.",
                    "Dein Varnel fragt, ob das Schwert geölt wird. Sonst fragt er nichts. Er ist taktvoll.", LooksDown)
                .Say("Here is the cash box. The toll is nothing, from today. I shall collect it punctually.",
                    "Hier ist die Kasse. Der Zoll beträgt ab heute nichts. Ich werde ihn pünktlich erheben.", PutsAway, Nod),
            Then.Say("Blank. Every page. They went past me like a draught.", "Leer. Jede Seite. Sie zogen an mir vorbei wie Zugluft.",
                Holds("ledger"), Surprised)
                // Orvik has left his lantern out only if the player lied to him in the prologue.
                .If(Fact(Prologue.Told) >= Prologue.Lie,
                    Then.Say("The barefoot one stopped. He says you were a bargain. And that Orvik can take the lantern in.",
                        "Der Barfüßige blieb stehen. Er sagt, du warst günstig. Und Orvik könne die Laterne hereinholen.", CloseUp),
                    Then.Say("The barefoot one stopped. He says you were a bargain. And he would like his boots back.",
                        "Der Barfüßige blieb stehen. Er sagt, du warst günstig. Und er hätte gern seine Stiefel zurück.", CloseUp))
                .Say("Take his mail, it will not go on the cart. I have a sister. We have not spoken since the spring of the flood.",
                    "Nimm sein Kettenhemd, es passt nicht auf den Karren. Ich habe eine Schwester. Wir reden seit dem Hochwasser nicht mehr.",
                    PutsAway, Weary))
        .If(Fact(ToldHedda) >= 1,
            Then.Say("And thank you for turning the letter over. I never had.", "Und danke, dass du den Brief umgedreht hast. Ich habe es nie getan.",
                Happy, HandOnHeart),
            Then.Say("I wish I knew whether my husband would have forgiven me.", "Ich wüsste gern, ob mein Mann mir verziehen hätte.", Sad, LooksAway))
        .Say("You will meet others like him. Every closed road has its toll keeper. This one was mine.",
            "Du wirst noch anderen begegnen. Jede gesperrte Straße hat ihren Zöllner. Der hier war meiner.", CloseUp, Nod)
        .If(Fact(Hill.Accepted) < 1,
            Then.Say("The [0{baker}0] is waiting for you over there. It is about her hill. I told her that you are punctual.",
                "Da drüben wartet die [0{Bäckerin}0] auf dich. Es geht um ihren Hügel. Ich habe ihr gesagt, du bist pünktlich.", Point, Cross))
        .If(Fact(Hill.Outcome) >= 1,
            Then.Say("[0{Orvik}0] is looking for you. He has a list. So did my husband.",
                "[0{Orvik}0] sucht dich. Er hat eine Liste. Mein Mann hatte auch eine.", LooksAway));
}
