/*
 * Holds the lines Orvik speaks in the prologue as static scripts, which PrologueSteps plays
 * before, between and after the fights. In a Say the English text comes first, the German second,
 * then the cues for pose, prop, picture or sound. A Say inside a Reply is heard only after that
 * answer, while one that follows the whole Ask is reached from both. Words inside [0{ }0] are
 * marked in both languages, so a change to one text needs the same mark in the other. The scripts
 * tell one running story, and only Reckoning stores a choice, which picks the ending.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Poi;
using MorvaneWorld.Content.Sounds;
using static MorvaneWorld.Content.Dialogues.Talks;
using static MorvaneWorld.Content.Story.Prologue;

namespace MorvaneWorld.Content.Story;

/// <summary>The dialogues with Orvik, in order.</summary>
public static class PrologueTalks
{
    /// <summary>
    /// The last line has to ask for name and looks, because the step opens character creation right
    /// after this talk and then sets IsNamed. Once that fact is set, a restarted step skips the
    /// talk, so nothing that a later talk depends on may be decided here. Both answers lead to the
    /// same introduction.
    /// </summary>
    public static TalkScript Ditch { get; } = Talk("prologue_ditch", Cast.Orvik).At("meadow")
        .Say("Oh. You are alive.", "Oh. Du lebst.", Surprised, CloseUp)
        .Say("That is awkward. I had already priced the boots.", "Wie unangenehm. Ich hatte die Stiefel schon ausgezeichnet.", Shrug)
        .Ask(
            Reply("Where am I?", "Wo bin ich?")
                .Say("In a ditch. One of the better ones.", "In einem Graben. Einem der besseren.", Happy, Offer),
            Reply("Hands off my boots.", "Finger weg von meinen Stiefeln.")
                .Say("Speech, and a sense of property. A full recovery.", "Sprache und Sinn für Eigentum. Vollständig genesen.", Happy, Nod))
        .Say("Orvik. I sell things. So far you have had a blanket, two soups and most of a bandage.",
            "Orvik. Ich verkaufe Dinge. Du hattest bisher eine Decke, zwei Suppen und fast einen ganzen Verband.", Holds("ledger"), LooksDown.At(1))
        .Say("I shall need a name for the book. And wipe off that mud. I like to know a debtor by sight.",
            "Ich brauche einen Namen fürs Buch. Und wisch den Schlamm ab. Ich kenne meine Schuldner gern vom Sehen.", Sly);

    /// <summary>
    /// Introduces lesson 1, five fast hits, which the marked words announce. It uses the
    /// &lt;&lt;player&gt;&gt; placeholder and therefore has to come after character creation. The
    /// ToWoman pair repeats the Say before it with only the noun and its article changed, and
    /// passes no cues of its own, so both wordings must be edited together. The sound belongs to
    /// the gravegnaw, the monster that Teach puts into the fight.
    /// </summary>
    public static TalkScript Named { get; } = Talk("prologue_named", Cast.Orvik).At("meadow")
        .Say("<<player>>. Good. It fits the column.", "<<player>>. Gut. Das passt in die Spalte.", Holds("ledger"), LooksDown)
        .Say("No purse, I looked. But a man does not get those calluses from a spoon.",
            "Kein Geldbeutel, ich habe nachgesehen. Aber solche Schwielen bekommt ein Mann nicht vom Löffeln.", PutsAway, Sly)
        .ToWoman("No purse, I looked. But a woman does not get those calluses from a spoon.",
            "Kein Geldbeutel, ich habe nachgesehen. Aber solche Schwielen bekommt eine Frau nicht vom Löffeln.")
        .Say("As it happens, something is in my sausages. It came for you, and had to make do.",
            "Zufällig sitzt gerade etwas in meinen Würsten. Es kam deinetwegen und musste umdisponieren.", LooksAway, PlaysSound("gravegnaw_attack"))
        .Say("[0{Quick cuts}0], one after another. It is not a conversation.",
            "[0{Schnelle Hiebe}0], einer nach dem anderen. Es ist kein Gespräch.", Point);

    /// <summary>
    /// Introduces lesson 2, whose goal is three timed strong hits. The warning about dawdling tells
    /// the player why a slow blow does not advance the goal. "You have annoyed it" relies on lesson
    /// 1 having come directly before.
    /// </summary>
    public static TalkScript Harder { get; } = Talk("prologue_harder", Cast.Orvik).At("meadow")
        .Say("Lovely. You have annoyed it. Now slower, and keep time: [0{two blows a second}0]. Dawdle, and it does not count.",
            "Sehr schön. Du hast es verärgert. Jetzt langsamer und im Takt: [0{zwei Hiebe pro Sekunde}0]. Wer trödelt, schlägt umsonst.", Happy,
            Explain);

    /// <summary>
    /// Played outside Teach, so it does not depend on LessonsLearnt: a player who returns with both
    /// lessons learnt still hears it before the step finishes. "Come and talk to me" points to the
    /// next step, whose quest point is the figure of Orvik.
    /// </summary>
    public static TalkScript OneSoup { get; } = Talk("prologue_one_soup", Cast.Orvik).At("meadow")
        .Say("That is one soup paid.", "Damit wäre eine Suppe bezahlt.", Holds("ledger"), Nod)
        .Say("It will have family. Find out whether your legs work, then come and talk to me.",
            "Es wird Familie haben. Probier aus, ob deine Beine noch tragen, und dann komm zu mir.", PutsAway, LooksAway);

    /// <summary>
    /// Used twice in its step: Enter receives it to open the scene, and Teach plays it before
    /// lesson 3, two parries. This is the lesson in which the monster attacks, hence "hits back".
    /// No shared line follows the Ask, so either answer leads straight into the fight. "Later" is
    /// made good in Medallion, which explains who Varnel is.
    /// </summary>
    public static TalkScript Relatives { get; } = Talk("prologue_guard", Cast.Orvik).At("churchyard")
        .Say("There is the family. This one hits back.", "Da ist die Familie. Der hier schlägt zurück.", Afraid, Point)
        .Say("[0{Hold the blade still}0] and let it come. Varnel says a parry is only patience with a handle.",
            "[0{Halt die Klinge still}0] und lass ihn kommen. Varnel sagt, eine Parade ist nur Geduld mit Griff.", Explain)
        .Ask(
            Reply("Who is Varnel?", "Wer ist Varnel?").Say("Later. Teeth.", "Später. Zähne.", Warn),
            Reply("And if I am too slow?", "Und wenn ich zu langsam bin?")
                .Say("Then I do get the boots.", "Dann bekomme ich die Stiefel doch noch.", Shrug, Sly));

    /// <summary>
    /// Introduces lesson 4, which needs both one sign and one thrown bomb, so each line explains
    /// one half of the goal. Dropping either line would leave the player with a goal that Orvik
    /// never mentioned. The fight hands out three bombs, which leaves two spare throws.
    /// </summary>
    public static TalkScript Tricks { get; } = Talk("prologue_tricks", Cast.Orvik).At("churchyard")
        .Say("Now your [0{left hand}0]. Raise it and draw a [0{sign}0] in the air. Do not look at me like that, you did it all night in your sleep.",
            "Jetzt die [0{linke Hand}0]. Heb sie und mal ein [0{Zeichen}0] in die Luft. Schau nicht so, du hast es die ganze Nacht im Schlaf getan.",
            Explain)
        .Say("And throw one of these [0{bombs}0]. Away from me, is the usual way.",
            "Und wirf eine dieser [0{Bomben}0]. Üblicherweise von mir weg.", Warn, Sly);

    /// <summary>
    /// Introduces lesson 5, one proper finisher. "Keep time" matters because strong blows fill the
    /// bar; the fight already starts with 60 generated, so the player only has to add the rest.
    /// </summary>
    public static TalkScript Temper { get; } = Talk("prologue_temper", Cast.Orvik).At("churchyard")
        .Say("Keep time and keep hitting, until your [0{blood is up}0]. Then everything goes slow, and you get one good idea.",
            "Halt den Takt und schlag weiter, bis dein [0{Blut kocht}0]. Dann wird alles langsam, und du hast genau einen guten Einfall.", Cross, Point);

    /// <summary>
    /// Closes the lessons, and like OneSoup plays whether or not they were skipped. Directly
    /// afterwards the step sets the medallion fact, makes the senses usable and returns to the map,
    /// so "Look through it" describes something the player can do at once. The loan of the sword,
    /// told in only one of the answers, is taken up again by "Keep the sword" in Reckoning.
    /// </summary>
    public static TalkScript Medallion { get; } = Talk("prologue_medallion", Cast.Orvik).At("churchyard")
        .Say("You fight like him. Worse, but like him.", "Du kämpfst wie er. Schlechter, aber wie er.", Stares, Weary)
        .Say("Ostrak Varnel, the last [0{morvane}0] on this road. Thirty years he has hunted what hunts us. All on credit.",
            "Ostrak Varnel, der letzte [0{Morvane}0] an dieser Straße. Seit dreißig Jahren jagt er, was uns jagt. Alles auf Kredit.", Explain)
        .Say("Last night he knocked, put his medallion and his sword on my counter, and said: for whoever you find.",
            "Gestern Nacht klopfte er, legte Medaillon und Schwert auf meinen Tresen und sagte: Für den, den du findest.", Holds("coin"),
            LooksDown.At(1))
        .Say("Then he said thank you. He has never said thank you. I did not care for it.",
            "Dann sagte er Danke. Er hat noch nie Danke gesagt. Es gefiel mir nicht.", CloseUp, Sad)
        .Ask(
            Reply("And you found me.", "Und du hast mich gefunden.")
                .Say("I was looking for him. No offence.", "Gesucht habe ich ihn. Nichts für ungut.", LooksAway, Sad),
            Reply("And the sword?", "Und das Schwert?")
                .Say("Is lent. I have written that down, and underlined it.", "Ist geliehen. Das habe ich notiert und unterstrichen.", Warn, Sly))
        .Say("The medallion hums at monsters, herbs and unfinished business. [0{Look through it}0], and you will see them too.",
            "Das Medaillon summt bei Ungeheuern, Kräutern und Unerledigtem. [0{Schau hindurch}0], dann siehst du sie auch.", Nod,
            EffectTrigger(SensesFeature.BlinkAddress, "Blink").At(2.5f))
        .Say("It has been pulling that way since dawn. Go and tell him he is late.",
            "Seit dem Morgengrauen zieht es dorthin. Geh und sag ihm, dass er spät dran ist.", PutsAway, Point.At(0.5f), PlaysSound("senses_pulse"));

    /// <summary>Follows a lost fight. The next one is easier.</summary>
    public static TalkScript Sausage { get; } = Talk("prologue_sausage", Cast.Orvik)
        .Say("I threw it a sausage. You have until it has finished chewing.",
            "Ich habe ihm eine Wurst hingeworfen. Du hast Zeit, bis es gekaut hat.", Afraid, LooksAway)
        .Say("It goes on your page. [0{Parry}0] this time, it comes cheaper.",
            "Die kommt auf deine Seite. Diesmal [0{parieren}0], das ist billiger.", Sly, Warn);

    /// <summary>
    /// The answer is stored in Told, and after the scene the step tests Told &gt;= Lie: the first
    /// reply stores Truth and ends with "Truth", the second stores Lie and ends with "Lie". This
    /// works only while Truth is smaller than Lie. FadesTo and FadesBack form a pair within the
    /// first reply; without the second, the picture would stay black for the shared lines. The
    /// music stops at the first line and starts again in a shared one, so it returns after both
    /// answers. A player who comes back after the investigation enters with this script too.
    /// </summary>
    public static TalkScript Reckoning { get; } = Talk("prologue_reckoning", Cast.Orvik)
        .Say("Those are his boots.", "Das sind seine Stiefel.", Holds("lantern"), CloseUp, LooksDown, StopsMusic)
        .Say("He will want them back. He gets cross barefoot. Where did you leave him?",
            "Er wird sie wiederhaben wollen. Barfuß wird er grantig. Wo hast du ihn gelassen?", Afraid)
        .Ask(
            Reply("He paid the toll for me. It took all he had.", "Er hat den Zoll für mich bezahlt. Mit allem, was er hatte.").Set(Told, Truth)
                .Say("…", "…", Silent, Sad, ClosesEyes(2), CloseUp, FadesTo(Color.Black, 1.6f))
                .Say("Thirty years. And the first bill he ever settles is a stranger’s.",
                    "Dreißig Jahre. Und die erste Rechnung, die er je begleicht, ist eine fremde.", Sad, LooksAway, FadesBack(1.2f))
                .Say("I put a coin by for him every market day, for when his knees went. Take it. I cannot have it in the house.",
                    "Jeden Markttag legte ich eine Münze zurück, für seine Knie. Nimm sie alle. Ich ertrage sie nicht im Haus.",
                    Weary, PutsAway),
            Reply("He went on ahead. He said not to wait up.", "Er ist vorausgegangen. Du sollst nicht aufbleiben.").Set(Told, Lie)
                .Say("Did he. Without his boots, I expect.", "So. Ohne Stiefel, nehme ich an.", Stares, CloseUp)
                .Say("Then his page stays open, and his savings stay in my jar. You get nothing. That is only correct.",
                    "Dann bleibt seine Seite offen und sein Erspartes in meinem Krug. Du bekommst nichts. Das ist nur korrekt.", Nod)
                .Say("I shall leave the lantern out. He is bad with steps.", "Ich lasse die Laterne draußen. Er tut sich schwer mit Stufen.",
                    Happy, LooksAway))
        .Say("Keep the sword. And take the [0{silver}0] one. Some things do not mind steel.",
            "Behalt das Schwert. Und nimm das aus [0{Silber}0] dazu. Manchem macht Stahl nichts aus.", Holds("silversword"), Offer)
        .Say("This road needs a morvane, and you are what it has got.", "Diese Straße braucht einen Morvane, und du bist, was sie hat.",
            PutsAway, HandOnHeart.At(0.5f), PlaysMusic(Soundtrack.IdOf("night")))
        .Say("Two people have asked for one already. The baker says a [0{hill}0] is following her.",
            "Zwei haben schon nach einem gefragt. Die Bäckerin sagt, ein [0{Hügel}0] läuft ihr nach.", Shrug)
        .Say("And over there, in black, is [0{Hedda}0] from the old toll house. She says those who pay there are not gone. Only filed.",
            "Und da drüben, in Schwarz, wartet [0{Hedda}0] vom alten Zollhaus. Sie sagt, wer dort bezahlt, ist nicht fort. Nur abgeheftet.",
            CloseUp, Point);
}
