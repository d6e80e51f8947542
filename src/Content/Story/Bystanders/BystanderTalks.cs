/*
 * Holds the talks that the graphs in Bystanders play before a fight or a nest. BeforeFight picks
 * Crumb for a ditch hound and RatCatcher for other monsters, and BeforeNest plays NestToll. The
 * talks before a fight answer through the fact Spared, which the graph reads as soon as the scene
 * is over. Each script is built once, and the graphs pass the same object to Enter and to Scene.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.People;
using static MorvaneWorld.Content.Dialogues.Talks;
using static MorvaneWorld.Graphs.GraphQueries;

namespace MorvaneWorld.Content.Story;

/// <summary>What people say who wait beside a monster or a nest.</summary>
public static class BystanderTalks
{
    /// <summary>A fact of the running encounter: the player leaves the monster to the baker.</summary>
    public const int Spared = 430;

    /// <summary>The monster beside which the baker waits, as <see cref="MorvaneWorld.Graphs.EncounterQueries.EncounteredMonster"/>.</summary>
    public const int Watched = 431;

    /// <summary>
    /// The item whose absence from the inventory makes Hedda remark that the player has nothing to
    /// drink.
    /// </summary>
    private const int SecondWind = 2001;

    /// <summary>
    /// Only the first reply sets Spared, and BeforeFight then removes the monster from the map and
    /// ends without a fight. The other reply leaves the fact alone, so the graph stores the monster
    /// in Watched and continues to the fight.
    /// </summary>
    public static TalkScript RatCatcher { get; } = Talk("bystander_rat_catcher", Cast.Villager).At("street")
        .Say("Is it this one you are after? It has been eating my rats since Sunday.",
            "Hast du es auf das hier abgesehen? Es frisst seit Sonntag meine Ratten.", Afraid, Point)
        .Ask(
            Reply("Then it can stay.", "Dann kann es bleiben.").Set(Spared, 1)
                .Say("I shall put out a saucer. A large one, on a stick.", "Ich stelle ihm ein Schälchen hin. Ein großes, an einer Stange.",
                    Happy),
            Reply("It also eats customers.", "Es frisst auch Kundschaft.")
                .Say("Only the ones who complain. Well. I shall look the other way.", "Nur die, die sich beschweren. Na gut. Ich schaue weg.",
                    Sad, LooksAway));

    /// <summary>Said about hounds, which have better manners.</summary>
    public static TalkScript Crumb { get; } = Talk("bystander_crumb", Cast.Villager).At("street")
        .Say("You will not hurt Crumb, will you? He brings me the rats. He used to bring the post.",
            "Du tust Krümel doch nichts? Er bringt mir die Ratten. Früher brachte er die Post.", Afraid, Point)
        .Ask(
            Reply("Good boy.", "Braver Hund.").Set(Spared, 1)
                .Say("He is not, but he is trying.", "Ist er nicht, aber er gibt sich Mühe.", Happy),
            Reply("Stand back.", "Geh beiseite.")
                .Say("He will only want to play. Mind your throat.", "Er will nur spielen. Pass auf deine Kehle auf.", Sad, LooksAway));

    /// <summary>
    /// Sets no fact, so the nest follows whatever is said. The first two conditions choose between
    /// two lines each, whereas the last two add a line or nothing. With the closing line that makes
    /// three to five lines: five at night without the drink, three by day with it.
    /// </summary>
    public static TalkScript NestToll { get; } = Talk("bystander_nest_toll", Cast.Hedda).At("forest")
        .If(Fact(TollHouse.Outcome) >= TollHouse.LetterBurnt,
            Then.Say("Three of them live down there, and not one has ever paid.", "Da unten wohnen drei, und keiner hat je bezahlt.",
                Holds("ledger"), Cross),
            Then.Say("My sister and I are speaking again, so I went for a walk. Three of them live down there.",
                "Meine Schwester und ich reden wieder, also gehe ich spazieren. Da unten wohnen drei.", Holds("lantern"), Weary))
        .If(GenderIs(Gender.Female),
            Then.Say("Go in first, dear. They are always so polite to ladies. It does not last.",
                "Geh du voran, Liebes. Zu Damen sind sie immer so höflich. Das gibt sich.", Sly),
            Then.Say("Go in first. My husband always did, and he was only dead once.",
                "Geh du voran. Mein Mann hat das immer getan, und er war nur einmal tot.", Sly))
        .If(IsSunset | IsNight, Then.Say("And hurry. I do not walk home in the dark, I know who does.",
            "Und beeil dich. Im Dunkeln gehe ich nicht heim, ich weiß, wer dann unterwegs ist.", LooksAway))
        .If(GetItemQuantityInInventory(SecondWind) < 1, Then.Say("You have nothing to drink with you. My husband never packed anything either.",
            "Du hast nichts zu trinken dabei. Mein Mann hat auch nie etwas eingepackt.", Weary))
        .Say("I shall wait here and write down what comes out.", "Ich warte hier und schreibe auf, was herauskommt.", PutsAway, Nod);
}
