/*
 * Defines a small playable scene around a wrecked cart, built once as a chain of calls that
 * collects views, objects, animations and clues. The parts refer to each other by plain strings:
 * animations find "lid" and "hound" by the names given with Named, and clues name the animations
 * they play and the clue they open. A renamed part must be changed in all of these places.
 */
using MorvaneWorld.Content.Story;
using static MorvaneWorld.Content.Dialogues.Talks;
using static MorvaneWorld.Content.Investigations.Scenes;
using static MorvaneWorld.Content.Story.Pieces;

namespace MorvaneWorld.Content.Investigations;

/// <summary>An example of an investigation. It is not part of a quest.</summary>
public static class DemoScenes
{
    /// <summary>A fact that the story does not use.</summary>
    public const int TookTheCoins = 900_002;

    /// <summary>
    /// Without EndsWhen, the end button waits for the two needed clues, the sack and the tracks.
    /// The crate is optional, and the post stays locked until the tracks open it. The third view
    /// looks to the left, where the post and the burrow are. The hound waits hidden at height -1.2;
    /// its animation shows it and lifts it by 1.2 to the ground within 0.6 seconds, while the taunt
    /// already starts at 0.4.
    /// </summary>
    public static SceneScript Cart { get; } = Scene("demo_cart", "meadow")
        .View(from: new(0, 1.7f, 0.1f), at: new(0, 0.3f, 3.8f))
        .View(from: new(-0.9f, 1.5f, 1.6f), at: new(1.4f, 0.3f, 3.6f))
        .View(from: new(1.1f, 1.5f, 1.4f), at: new(-1.4f, 0.3f, 3.6f))
        .With(
            SceneProps.Cart.At(0.15f, 5.2f, turn: 115).Tilted(0, -16),
            SceneProps.Wheel.At(0.75f, 4.3f),
            SceneProps.Lid.At(1.55f, 3.6f, turn: 240, height: 0.43f).Named("lid"),
            SceneProps.Burrow.At(-2.1f, 4.3f),
            Monster("ditch_hound").At(-2.1f, 4.3f, turn: 130, height: -1.2f).Named("hound").Hidden())
        .With(Animation("lid_off", 0.8f).Moves("lid", by: new(0.25f, -0.42f, -0.6f), turn: new(0, 35, 0), arc: 0.4f))
        .With(Animation("hound_rises", 1.8f).Shows("hound").Moves("hound", by: new(0.2f, 1.2f, -0.2f), until: 0.6f)
            .Acts("hound", "taunt", at: 0.4f).Sounds("ditch_hound_attack", at: 0.5f))
        .With(Clue("sack", "Torn sack", "Zerrissener Sack", SceneProps.Sack.At(-0.4f, 3.9f)).Needed()
            .Say("Bitten open, and not a grain eaten.", "Aufgebissen, und kein Korn gefressen.")
            .Say("It was looking for the miller.", "Es hat die Müllerin gesucht."))
        .With(Clue("tracks", "Pawprints", "Pfotenspuren", SceneProps.Pawprints.At(-0.1f, 2.7f, turn: -55)).Needed()
            .Say("Four feet, none of them in a hurry. They lead to the left.", "Vier Pfoten, keine davon in Eile. Sie führen nach links.")
            .Opens("post"))
        .With(Clue("crate", "Crate", "Kiste", SceneProps.Crate.At(1.55f, 3.6f, turn: 240))
            .Plays("lid_off")
            .Say("The week's takings.", "Die Einnahmen der Woche.")
            .Ask(
                Reply("She will not miss them.", "Sie wird sie nicht vermissen.").Set(TookTheCoins, 1),
                Reply("Leave them.", "Liegen lassen.")))
        .With(Clue("post", "Claw marks", "Kratzspuren", SceneProps.ClawedPost.At(-1.3f, 3.2f, turn: 130)).Locked()
            .Say("Fresh. The hole behind it is breathing.", "Frisch. Das Loch dahinter atmet.")
            .Ask(
                Reply("Knock.", "Anklopfen.").TurnsTo(2).Plays("hound_rises").Say("Somebody is home.", "Jemand ist zu Hause.").EndsScene(),
                Reply("Not yet.", "Noch nicht.").End()));
}
