using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Graphs;
using static MorvaneWorld.Content.Story.BystanderTalks;
using static MorvaneWorld.Graphs.EncounterQueries;
using static MorvaneWorld.Graphs.GraphQueries;
using static MorvaneWorld.Story.FactDatabaseKeys;

namespace MorvaneWorld.Content.Story;

/// <summary>
/// Scenes before and after ordinary fights and nests. A quest sets one of the four facts to a value below, and the next encounter plays the
/// scene once.
/// </summary>
public static class Bystanders
{
    // Values of PRE_FIGHT_GRAPHS, POST_FIGHT_GRAPHS and PRE_NEST_GRAPHS. 0 means that nobody waits.
    public const int BakerWaits = 1, BakerComments = 1, HeddaWaits = 1;

    public static StoryText NeedsCat { get; } = new(
        "bystander_needs_cat", "The baker has watched. She will need a cat now.", "Die Bäckerin hat zugesehen. Jetzt braucht sie eine Katze.");

    public static Script<NoInputs> BeforeFight { get; } = new("baker_before_fight", (g, _) =>
    {
        g.SetFactImmediately(PRE_FIGHT_GRAPHS, 0);
        g.If(Encounters("ditch_hound"), () => g.Enter(Crumb).Scene(Crumb), () => g.Enter(RatCatcher).Scene(RatCatcher));
        g.If(Fact(Spared) >= 1,
            () => g.DespawnPOI().ToMap().End("Terminate"),
            () => g.SetFactImmediately(Watched, EncounteredMonster).SetFactImmediately(POST_FIGHT_GRAPHS, BakerComments).ToMap()
                .End("Continue"));
    });

    /// <summary>She waits until the player has killed the monster that she has talked about.</summary>
    public static Script<NoInputs> AfterFight { get; } = new("baker_after_fight", (g, _) =>
    {
        g.If(
            PreviousFightWon & EncounteredMonster.Is(Fact(Watched)),
            () => g.SetFactImmediately(POST_FIGHT_GRAPHS, 0).ShowCustomNotification(NeedsCat.Term, NotificationType.Diary));
        g.End("Continue");
    });

    public static Script<NoInputs> BeforeNest { get; } = new("hedda_before_nest", (g, _) =>
        g.SetFactImmediately(PRE_NEST_GRAPHS, 0).Enter(NestToll).Scene(NestToll).ToMap().End("Continue"));
}
