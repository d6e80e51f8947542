/*
 * Scripts the hill quest's conversations as static properties, each line holding the English text
 * first and the German second, followed by gestures, props, sounds and camera cues. The talks pass
 * state to each other through numbered facts: a reply in Audition sets KnowsOfCoach, which decides
 * the replies in Repeat, and Repeat sets Choice, whose two outcomes match the wording of Lullaby
 * and Quiet. Initializers run once, when the class is initialised, so conditions must stay graph
 * queries; a plain value read here would be frozen at that moment. Words wrapped in [0{ and }0]
 * carry the mark in both languages.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.People;
using MorvaneWorld.Dialogues;
using static MorvaneWorld.Content.Dialogues.Talks;
using static MorvaneWorld.Content.Story.Hill;
using static MorvaneWorld.Graphs.GraphQueries;

namespace MorvaneWorld.Content.Story;

/// <summary>The dialogues with the baker and the flautist, in order.</summary>
public static class HillTalks
{
    /// <summary>
    /// The point where the flautist's right hand rests in Audition and Repeat, both of which place
    /// the trunk first; in a talk without it the hand would lean on air. Static initializers run
    /// from top to bottom, so this field must stay above those talks, or they would be built with
    /// its default value.
    /// </summary>
    private static readonly Vector3 OnTheTrunk = new(0.36f, 1.09f, 0.04f);

    /// <summary>
    /// Two of the three replies rejoin the main talk, and both mention Minna's grandson and his
    /// flute, because the shared line about not having to look for him makes no sense otherwise.
    /// The third reply closes with End, so it never gets to Set at the bottom. Asking "When does he
    /// reach you?", for example, leads through the wedding cake to the shared line and then sets
    /// Accepted to 1, while refusing scenery leaves the fact as it was and the baker can be asked
    /// again by her own words.
    /// </summary>
    public static TalkScript Complaint { get; } = Talk("hill_complaint", Cast.Villager).At("street")
        .Say("You do monsters. Do you do scenery?", "Du machst in Ungeheuern. Machst du auch in Landschaft?", Wave)
        .Say("Our hill has got up. Forty paces a night, straight for the village. I used to have the morning sun.",
            "Unser Hügel ist aufgestanden. Vierzig Schritte pro Nacht, genau aufs Dorf zu. Früher hatte ich Morgensonne.", Cross, Point)
        .Say("He was always such a good hill. Kept the wind off, gave us the spring. I got engaged on him. Twice.",
            "Er war immer so ein guter Hügel. Hielt den Wind ab, gab uns die Quelle. Ich habe mich auf ihm verlobt. Zweimal.", Sad, HandOnHeart)
        .Ask(
            Reply("What has changed?", "Was hat sich geändert?")
                .Say("Old Minna died. She left us her grandson and his [0{flute}0].",
                    "Die alte Minna ist gestorben. Und ihr Enkel übt jetzt [0{Flöte}0].", Weary),
            Reply("When does he reach you?", "Wann ist er bei dir?")
                .Say("Friday, and I have a wedding cake on. It began when old Minna died and left us her grandson and his [0{flute}0].",
                    "Freitag, und ich backe eine Hochzeitstorte. Das geht so, seit die alte Minna tot ist und ihr Enkel [0{Flöte}0] übt.", Afraid),
            Reply("I do not do scenery.", "In Landschaft mache ich nicht.")
                .Say("Come back when you do. We shall be a little further left.", "Komm wieder, wenn doch. Wir sind dann etwas weiter links.", Shrug)
                .End())
        .Say("You need not look for him. Stand still and seem able to hear.",
            "Suchen musst du ihn nicht. Bleib stehen und sieh aus, als könntest du hören.", Sly)
        .Set(Accepted, 1);

    /// <summary>
    /// Both routes through the question must arrive at "Why do you stop there?", because the line
    /// after it is the answer. Asking about the trunk therefore opens a nested question with that
    /// single reply, and also sets KnowsOfCoach to 1; asking directly skips the fact, and Repeat
    /// later offers a different reply. Cues depend on the order of the lines: the flute is held,
    /// lowered and then put away, and the acorn spawned on his head is removed by the next line.
    /// The performance lasts 6.5, slightly longer than the 6 for which his eyes are closed.
    /// </summary>
    public static TalkScript Audition { get; } = Talk("hill_audition", Cast.Flautist).At("meadow")
        .Place(StoryProps.Trunk)
        .Say("An audience! No, do not go. This is Grandmother’s piece.", "Publikum! Nein, geh nicht. Das ist Großmutters Stück.", Happy, Bow,
            WideShot)
        .If(IsNight | IsSunrise, Then.Say("At this hour people usually throw shoes.", "Um diese Zeit werfen die Leute sonst Schuhe.", Surprised))
        .Say("(It is slow and lovely. It rises, it turns for home, and it stops.)",
            "(Es ist langsam und schön. Es steigt, es wendet sich heimwärts, und es bricht ab.)",
            Holds("flute"), Stares, Silent, ClosesEyes(6), StopsMusic, PlaysSound("lullaby_unfinished"), Lasts(6.5f))
        .Say("Ow. That happens every time. A sort of groan from the horizon, and then acorns.",
            "Au. Das passiert jedes Mal. So ein Stöhnen vom Horizont, und dann Eicheln.",
            LowersFlute, Spawns(StoryProps.Acorn, "head", new(0.05f, 0.228f, 0.1f), StoryProps.Rocking),
            PlaysSound("monster_falls"), Vibrates(), Surprised, LooksUp)
        .Say("Critics.", "Kritiker.", Cross, PutsAway, Removes(StoryProps.Acorn), Touches(Limb.RightHand, "head", new(0.13f, 0.02f, 0.02f)))
        .Say("But you liked it. You may ask about my work.", "Aber dir hat es gefallen. Du darfst mich zu meinem Werk befragen.", Sly)
        .Ask(
            Reply("What is the trunk for?", "Wozu der Koffer?").Set(KnowsOfCoach, 1)
                .Say("The city orchestra! Friday’s coach. Nobody in my family has ever been further than that hill.",
                    "Das Stadtorchester! Die Freitagskutsche. Keiner aus meiner Familie kam je weiter als bis zu dem Hügel.", Happy,
                    Leans(Limb.RightHand, OnTheTrunk))
                .Say("Anything else? I am between movements.", "Sonst noch etwas? Ich bin gerade zwischen zwei Sätzen.", Sly)
                .Ask(Reply("Why do you stop there?", "Warum hörst du da auf?")),
            Reply("Why do you stop there?", "Warum hörst du da auf?"))
        .Say("That is all I have of it. Grandmother played it on her way out, every evening, and there the door shut.",
            "Mehr habe ich nicht davon. Großmutter spielte es im Hinausgehen, jeden Abend, und an der Stelle fiel die Tür zu.", Shrug)
        .Say("She would never teach me the end. She taught me everything else. I thought she was jealous.",
            "Den Schluss wollte sie mir nie beibringen. Alles andere schon. Ich dachte, sie sei neidisch.", Sad, LooksAway)
        .Say("She came back with moss on her skirt. Try where the hill used to be. You cannot miss it, it is not there.",
            "Sie kam mit Moos am Rock zurück. Sieh nach, wo der Hügel war. Du kannst es nicht verfehlen, er ist nicht da.", Point);

    /// <summary>
    /// A straight run without replies or facts, so hearing it leaves no trace in the story state.
    /// It links two other talks: the carved ending completes the piece that breaks off in Audition,
    /// and the mark under the moss is what Repeat opens by naming. His first line takes for granted
    /// that a fight has just finished nearby.
    /// </summary>
    public static TalkScript LastLine { get; } = Talk("hill_last_line", Cast.Flautist).At("forest")
        .Say("Are they dead? I was guarding the rear.", "Sind sie tot? Ich habe die Nachhut gesichert.", Afraid)
        .Say("Is that the end of it? Cut in stone? Oh, that is clever. It goes down where you expect it to go up.",
            "Ist das der Schluss? In Stein gehauen? Oh, ist das klug. Es geht abwärts, wo man aufwärts erwartet.", Happy, LooksDown)
        .Say("There is a mark at the edge, under the moss. Give me a minute. Go and kill something.",
            "Am Rand ist noch ein Zeichen, unter dem Moos. Gib mir eine Minute. Geh etwas erschlagen.",
            LooksDown, Reaches(Limb.RightHand, new(0.22f, 1.12f, 0.42f)));

    /// <summary>Asks before the talk moves to the player's own yard, which a device with AR shows with its camera.</summary>
    public static TalkScript Invitation { get; } = Talk("hill_invitation", Cast.Villager).At("street")
        .Say("I have baked you something against the hill. Not here, people are staring. Show me your [0{yard}0].",
            "Ich habe dir etwas gegen den Hügel gebacken. Nicht hier, die Leute schauen. Zeig mir deinen [0{Hof}0].", Sly)
        .Ask(
            Reply("This way. (Shows your yard)", "Hier entlang. (Zeigt deinen Hof)")
                .Set(ShowsYard, 1),
            Reply("Not now.", "Jetzt nicht.")
                .Say("Then I shall guard it. Chiefly from myself.", "Dann bewache ich es so lange. Vor allem vor mir.", Weary)
                .End());

    /// <summary>
    /// Takes up the talk where Invitation leaves off, once the player has agreed to show the yard.
    /// The comparison is strict to match the spoken "more than twenty": 20 kills skip the remark
    /// and 21 bring it, so a new threshold needs new wording in both languages. The ten minutes are
    /// likewise just text at this point and have to agree with what the loaf really does.
    /// </summary>
    public static TalkScript Loaf { get; } = Talk("hill_loaf", Cast.Villager).At("meadow")
        .Say("So this is where you live. It could do with an oven.", "Hier wohnst du also. Ein Ofen täte dem Hof gut.", Holds("loaf"), LooksAway)
        .Say("They say you are getting good. So you will be standing in front of him. Eat this.",
            "Es heißt, du wirst langsam gut. Dann stellst du dich also vor ihn. Iss das.", Offer)
        .If(GetPlayerMonstersKilled() > 20,
            Then.Say("More than twenty monsters, I hear. I have baked for smaller weddings.",
                "Über zwanzig Ungeheuer, höre ich. Ich habe schon für kleinere Hochzeiten gebacken.", Surprised))
        .Say("[0{Stonebark}0] loaf. For ten minutes, less gets through you. In either direction.",
            "[0{Steinrindenbrot}0]. Zehn Minuten lang geht weniger durch dich durch. In beide Richtungen.", Sly, Nod);

    /// <summary>
    /// Each reply sets Choice and none ends the talk, so the decision is recorded before the shared
    /// lines about the sword and the bomb, which apply to either plan. The two replies for killing
    /// the hill have opposite conditions, so one of them is on offer whatever the player asked
    /// earlier. With KnowsOfCoach at 1, the test for less than 1 fails and the test for at least 1
    /// passes, which gives the reply about the seven who stayed; at 0 it is the plainer one about
    /// catching the coach. Both store Dead, so later code can't tell them apart by Choice.
    /// </summary>
    public static TalkScript Repeat { get; } = Talk("hill_repeat", Cast.Flautist).At("meadow")
        .Place(StoryProps.Trunk)
        .Say("It is a repeat sign.", "Es ist ein Wiederholungszeichen.", CloseUp, Stares, StopsMusic)
        .Say("It holds the hill for one night. And once he has heard the end from you, he will take it from nobody else.",
            "Es hält den Hügel eine Nacht. Und wer ihm einmal den Schluss gespielt hat, von dem will er ihn für immer.", Weary, WideShot,
            Leans(Limb.RightHand, OnTheTrunk))
        .Say("Fifty-three years Grandmother went up there. She was not jealous. She wanted me on the coach to the city.",
            "Dreiundfünfzig Jahre ging Großmutter da hinauf. Sie war nicht neidisch. Ich sollte in die Kutsche zur Stadt.", Sad, CloseUp)
        .Say("You could kill him, I suppose. He has never hurt anybody. I cannot decide it, I am nineteen. You say.",
            "Du könntest ihn wohl töten. Er hat nie jemandem etwas getan. Ich kann das nicht entscheiden, ich bin neunzehn. Sag du.", Afraid)
        .Ask(
            Reply("Play. I will hold him until he sleeps.", "Spiel. Ich halte ihn auf, bis er schläft.").Set(Choice, Asleep)
                .Say("Yes. I thought so. Well, it is a steady engagement.", "Ja. Dachte ich mir. Nun, es ist ein festes Engagement.", Sad, Nod),
            Reply("Catch your coach. I will kill him.", "Nimm deine Kutsche. Ich töte ihn.")
                .When(Fact(KnowsOfCoach) < 1).Set(Choice, Dead)
                .Say("Thank you. I think.", "Danke. Glaube ich.", LooksAway, Sad).GoesOn("Will it hurt him?", "Wird es ihm wehtun?"),
            Reply("Seven stayed so that one could leave. Go. I will kill him.", "Sieben blieben, damit einer gehen kann. Geh. Ich töte ihn.")
                .When(Fact(KnowsOfCoach) >= 1).Set(Choice, Dead)
                .Say("She packed that trunk, you know. The week before she died.",
                    "Sie hat den Koffer gepackt, weißt du. In der Woche vor ihrem Tod.", ClosesEyes(2), Sad))
        .Say("Grandmother’s [0{sword}0] is in the trunk. Borrow it. She always meant to say goodbye to him properly.",
            "Großmutters [0{Schwert}0] liegt im Koffer. Leih es dir. Sie wollte sich immer richtig vom Hügel verabschieden.",
            WideShot, Leans(Limb.RightHand, OnTheTrunk))
        .Say("They say that he is too much for one person. With that sword you are nearly two.",
            "Es heißt, er ist zu viel für einen allein. Mit dem Schwert bist du fast zu zweit.", Nod)
        .Say("And bring a [0{bomb}0]. When somebody else makes a noise, he always stops. He was well brought up.",
            "Und bring eine [0{Bombe}0] mit. Wenn jemand anders lärmt, hört er immer auf. Er ist gut erzogen.", LooksAway);

    /// <summary>
    /// Replays the staging of Audition with the finished piece: the same opening words, but the
    /// sound "lullaby" and a longer line, 10.5 with his eyes closed for 9. He puts the flute away
    /// before he shows the sword, which is his own and not the one lent from the trunk in Repeat.
    /// The two conditional lines are independent. With MetHedda at 0 and Outcome at 1 both are
    /// spoken, and with 1 and 0 neither is.
    /// </summary>
    public static TalkScript Lullaby { get; } = Talk("hill_lullaby", Cast.Flautist).At("meadow")
        .Say("(It rises, it turns for home, and this time it gets there.)", "(Es steigt, es wendet sich heimwärts, und diesmal kommt es an.)",
            Holds("flute"), Stares, Silent, ClosesEyes(9), StopsMusic, PlaysSound("lullaby"), Lasts(10.5f))
        .Say("He snores in B flat. Grandmother might have mentioned it.", "Er schnarcht in B. Das hätte Großmutter erwähnen können.", PutsAway, Weary)
        .Say("They say that every old village has one. I hope the others have somebody too.",
            "Es heißt, jedes alte Dorf hat so einen. Hoffentlich haben die anderen auch jemanden.", LooksAway)
        .Say("Have my own sword. I bought it for the highwaymen. I was rather looking forward to them.",
            "Nimm mein eigenes Schwert. Ich hatte es für die Straßenräuber gekauft. Ich hatte mich ziemlich auf sie gefreut.",
            Shows("sword"), Offer, Sad)
        .If(Fact(TollHouse.MetHedda) < 1,
            Then.Say("There is an old lady in black over there, [0{Hedda}0]. She is waiting for you. She did not clap.",
                "Da drüben steht eine alte Dame in Schwarz, [0{Hedda}0]. Sie wartet auf dich. Geklatscht hat sie nicht.", Point))
        .If(Fact(TollHouse.Outcome) >= 1,
            Then.Say("[0{Orvik}0] was here. He has a list for you, in his [0{shop}0]. He left when I began the second verse.",
                "[0{Orvik}0] war da. In seinem [0{Laden}0] liegt eine Liste für dich. Bei der zweiten Strophe ist er gegangen.",
                LooksAway))
        .Say("If you hear a flute some evening, that was me. I apologise.",
            "Wenn du abends mal eine Flöte hörst, war ich das. Ich bitte um Entschuldigung.", Bow);

    /// <summary>
    /// The order of the cast decides who speaks: Say belongs to the baker, named first, and Second
    /// to the flautist. In the last line she turns to him instead of the player, and Listener gives
    /// the nod to him. The pointers to Hedda and Orvik test the same facts as in Lullaby, so a
    /// change to either condition belongs in both talks. "Wear the coat" relies on the sexton's
    /// gift being mentioned earlier.
    /// </summary>
    public static TalkScript Quiet { get; } = Talk("hill_quiet", Cast.Villager, Cast.Flautist).At("meadow")
        .Say("The spring has stopped. I suppose that was him too.", "Die Quelle ist versiegt. Das war dann wohl auch er.", Sad, LooksAway, StopsMusic)
        .Second("He lay down at the end. I think he thought it was working.",
            "Am Ende hat er sich hingelegt. Ich glaube, er dachte, es wirkt.", Sad, CloseUp)
        .Say("We took a collection, and the sexton sent a coat. He says you have done his work for the century.",
            "Wir haben gesammelt, und der Totengräber schickt einen Mantel. Er sagt, du hast ihm die Arbeit für hundert Jahre gemacht.", Nod)
        .Say("Every old village has a hill like him. Ours has a view now.",
            "Jedes alte Dorf hat so einen Hügel. Unseres hat jetzt Aussicht.", LooksAway)
        .If(Fact(TollHouse.MetHedda) < 1,
            Then.Say("And there is [0{Hedda}0], over there in black. She has a husband to complain about. Wear the coat.",
                "Und da drüben wartet [0{Hedda}0], in Schwarz. Sie hat Ärger mit ihrem Mann. Zieh den Mantel an.", Point))
        .If(Fact(TollHouse.Outcome) >= 1,
            Then.Say("[0{Orvik}0] was asking for you. There is a list in his [0{shop}0].",
                "[0{Orvik}0] hat nach dir gefragt. In seinem [0{Laden}0] liegt eine Liste.", Weary))
        .Say("Go on, boy, you will miss the coach. And be good. You had better be very good.",
            "Lauf, Junge, du verpasst noch die Kutsche. Und werde gut. Werde lieber sehr gut.", LooksAtOther, Listener(Nod));
}
