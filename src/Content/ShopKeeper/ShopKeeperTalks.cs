/*
 * Builds what Orvik can say in the shop, in English and German, and gathers it in Lines, which
 * ShopKeeperFeature passes to his installer. Line makes the short remarks, while News and Work are
 * full conversations that Details wraps in a graph leading back to the map. Each story id pairs a
 * remark with one such graph. The static properties are initialised from top to bottom, so a talk
 * has to stand above Lines; one declared below would still be null when Lines reads it.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Content.People;
using MorvaneWorld.Graphs;
using MorvaneWorld.ShopKeeper;
using MorvaneWorld.Story;
using MorvaneWorld.World;
using static MorvaneWorld.Content.Dialogues.Talks;
using static MorvaneWorld.Graphs.GraphQueries;
using static MorvaneWorld.Graphs.TransitionEffects;
using WeatherCode = MorvaneWorld.Protocol.GetWeatherResponse.WeatherCode;

namespace MorvaneWorld.Content.ShopKeeper;

/// <summary>Dialogues of the shopkeeper Orvik. Quests select one by the fact <c>ORVIK_IN_SHOP_LINES_ID</c>.</summary>
public static class ShopKeeperTalks
{
    /// <summary>The dialogue after the prologue.</summary>
    public const int AfterPrologue = 1;

    /// <summary>The dialogue after the last quest.</summary>
    public const int AfterQuests = 2;

    /// <summary>
    /// Goes into Lines by itself, outside the story, weather, welcome and curiosity lists.
    /// </summary>
    public static TalkScript Nothing { get; } =
        Line("nothing", "Take your time. I charge for everything else.", "Lass dir Zeit. Alles andere kostet.", Nod);

    /// <summary>
    /// Lines converts the whole list to graphs, so a further welcome needs only an entry here.
    /// </summary>
    public static IReadOnlyList<TalkScript> Welcomes { get; } =
    [
        Line("welcome_1", "Still alive. Good. The dead never settle up.", "Noch am Leben. Gut. Tote zahlen nie.", Happy, Wave),
        Line("welcome_2", "Come in, <<player>>. Bleed on the mat, please.", "Herein, <<player>>. Geblutet wird bitte auf der Matte.", Offer),
        Line("welcome_3", "My best customer. The better ones were eaten.", "Meine beste Kundschaft. Die bessere wurde gefressen.", Sly,
            HandOnHeart),
    ];

    public static IReadOnlyList<TalkScript> Curiosities { get; } =
    [
        Line("curio_1", "I have sold this coin four times. It keeps coming home.",
            "Diese Münze habe ich viermal verkauft. Sie kommt immer heim.", Shows("coin"), Sly),
        Line("curio_2", "Page forty owes me money. The whole page. One family.",
            "Seite vierzig schuldet mir Geld. Die ganze Seite. Eine Familie.", Holds("ledger"), LooksDown),
        Line("curio_3", "Never buy a mirror that is warm.", "Kauf nie einen Spiegel, der warm ist.", Warn, Afraid),
    ];

    /// <summary>
    /// The text speaks of rain, so Lines ties it to drizzle, rain and thunderstorm, but not to
    /// snow.
    /// </summary>
    public static TalkScript Rain { get; } =
        Line("rain", "Rain. It washes out the tracks and brings in the customers.",
            "Regen. Er spült die Spuren fort und die Kunden herein.", LooksUp, Happy);

    /// <summary>
    /// Tied in Lines to TimeOfDay.Night and to no weather code, because the text is about the hour
    /// and not the sky.
    /// </summary>
    public static TalkScript Night { get; } =
        Line("night", "You knocked. At this hour that narrows it down nicely.",
            "Du hast geklopft. Um diese Zeit grenzt das die Sache erfreulich ein.", Holds("lantern"), Weary);

    /// <summary>
    /// Names no particular weather, which lets Lines enter it with neither codes nor times.
    /// </summary>
    public static TalkScript AnyWeather { get; } =
        Line("weather", "My knee promised other weather. I have had words with it.",
            "Mein Knie hatte anderes Wetter versprochen. Wir haben darüber geredet.", Shrug);

    /// <summary>
    /// Announces the conversation in News; only the entry for AfterPrologue in Lines joins the two.
    /// </summary>
    public static TalkScript HasNews { get; } =
        Line("news", "A word, when you have one to spare. This one is free.", "Auf ein Wort, wenn du eins übrig hast. Dieses ist umsonst.",
            Sly, Point);

    /// <summary>
    /// Both replies lead on to the line about oil and potion, so whatever follows Ask must suit
    /// either answer. The closing remark depends on the purse: 99 gold brings it, 100 does not. The
    /// talk's name is also the name of the graph made by Details, from which ShopKeeperFeature
    /// derives the asset path, so renaming it moves the asset.
    /// </summary>
    public static TalkScript News { get; } = Talk("shop_news_details", Cast.Orvik).At("street")
        .Say("I have opened a page for you. Everyone who hunts gets one.", "Ich habe dir eine Seite angelegt. Wer jagt, bekommt eine.",
            Holds("ledger"), LooksDown)
        .Say("What you buy goes on the left. The right is for the date.", "Links steht, was du kaufst. Rechts ist Platz für das Datum.")
        .Ask(
            Reply("Which date?", "Welches Datum?")
                .Say("The one I write in myself. I have filled in eleven.", "Das, das ich selbst eintrage. Elf habe ich schon.", Sad, CloseUp)
                .Say("They all meant to buy the oil next time.", "Alle wollten das Öl beim nächsten Mal kaufen.", LooksAway, Weary),
            Reply("Leave the right side empty.", "Lass die rechte Seite leer.")
                .Say("Gladly. Ink is dear.", "Gern. Tinte ist teuer.", Happy, Nod))
        .Say("So: [0{oil}0] on the blade, a [0{potion}0] in the belly, and come back.",
            "Also: [0{Öl}0] auf die Klinge, ein [0{Trank}0] in den Bauch, und komm wieder.", PutsAway, Warn.At(0.5f))
        .If(GetPlayerGold() < 100,
            Then.Say("I have seen your purse. Page forty began like that.", "Ich habe deinen Beutel gesehen. So fing Seite vierzig auch an.",
                LooksAway, Sly));

    public static TalkScript HasWork { get; } =
        Line("work", "There you are. Nobody needs you, so I have made a list.",
            "Da bist du ja. Keiner braucht dich, also habe ich eine Liste gemacht.", Holds("ledger"), Point);

    /// <summary>
    /// Three contracts a day and three guardians per nest are plain text, so a change to those
    /// rules has to be repeated here by hand, in both languages.
    /// </summary>
    public static TalkScript Work { get; } = Talk("shop_work_details", Cast.Orvik).At("street")
        .Say("A morvane without work starts to think. I have seen it. It ends in poetry.",
            "Ein Morvane ohne Arbeit fängt an zu denken. Ich habe es erlebt. Es endet in Gedichten.", Warn)
        .Say("So: [0{contracts}0], three a day, behind the clipboard on your map. They pay by the head.",
            "Also: [0{Aufträge}0], drei am Tag, hinter dem Klemmbrett auf deiner Karte. Bezahlt wird nach Köpfen.", Holds("ledger"), LooksDown)
        .Say("And the red [0{nests}0]. Three guardians each. Hedda counts what comes out. I count what goes in.",
            "Und die roten [0{Nester}0]. Drei Wächter in jedem. Hedda zählt, was herauskommt. Ich zähle, was hineingeht.", PutsAway, Sly)
        .Say("It is that sort of road.", "Es ist eben so eine Straße.", Shrug);

    /// <summary>
    /// Story ids are compared with a fact that Details sets to 0 at the end. No entry has the id 0,
    /// so a new one must not use it either. The weather entries run from particular to general:
    /// Rain has three codes and no time, Night one time and no code, AnyWeather neither.
    /// </summary>
    public static ShopKeeperLines Lines { get; } = new(
        Nothing.Graph,
        Story: [new(AfterPrologue, HasNews.Graph, Details(News)), new(AfterQuests, HasWork.Graph, Details(Work))],
        Weather:
        [
            new(Rain.Graph, [WeatherCode.Drizzle, WeatherCode.Rain, WeatherCode.Thunderstorm], []),
            new(Night.Graph, [], [TimeOfDay.Night]),
            new(AnyWeather.Graph, [], []),
        ],
        [.. Welcomes.Select(talk => talk.Graph)],
        [.. Curiosities.Select(talk => talk.Graph)]);

    /// <summary>
    /// Adds Lasts after the given cues, so callers pass only gestures, looks and props. The name
    /// gets a prefix: rain becomes shop_rain.
    /// </summary>
    private static TalkScript Line(string name, string english, string german, params Cue[] cues) =>
        Talk($"shop_{name}", Cast.Orvik).At("street").Say(english, german, [.. cues, Lasts()]);

    /// <summary>Resets the fact at the end, so that each dialogue is available only once.</summary>
    private static Script<QuestInputs> Details(TalkScript talk) => new(talk.Name, (g, _) => g
        .Enter(talk).Talk(talk).Stage(FadeOutEffect()).SetFactImmediately(FactDatabaseKeys.ORVIK_IN_SHOP_LINES_ID, 0)
        .BackToMap().End("End"));
}
