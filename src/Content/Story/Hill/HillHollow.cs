/*
 * Describes the hollow as data: three views, the props, two animations and four clues. The graph
 * Hollow in HillSteps plays it and moves the quest on to the nest when it is over. The clues refer
 * to each other, to props and to animations by name, so a renamed piece must be renamed wherever
 * it is mentioned.
 */
using MorvaneWorld.Content.Investigations;
using static MorvaneWorld.Content.Dialogues.Talks;
using static MorvaneWorld.Content.Investigations.Scenes;
using static MorvaneWorld.Content.Story.Pieces;

namespace MorvaneWorld.Content.Story;

/// <summary>
/// The investigation of the place that the hill has left. Each required clue unlocks the next one, and the last one ends the investigation.
/// </summary>
public static class HillHollow
{
    /// <summary>
    /// The path runs from seat to flutes to stone; the footprints are neither needed nor locked, so
    /// they can be skipped. Ivy and stone share one position and turn, which hides the stone until
    /// ivy_off pulls the ivy away. That animation does not wait, so the text begins while the ivy
    /// still moves. TurnsTo counts views from 0: 2 is the third one, which looks at x = -1.5, where
    /// the stone lies. The lodger starts hidden at height -1.4, and lodger_rises lifts it by 1.4 to
    /// the ground while the stone is pushed aside.
    /// </summary>
    public static SceneScript Search { get; } = Scene("hill_hollow", "forest")
        .View(from: new(0, 1.7f, 0.1f), at: new(0, 0.35f, 3.8f))
        .View(from: new(-0.2f, 1.3f, 1.1f), at: new(1.5f, 0.25f, 3.4f))
        .View(from: new(0.2f, 1.7f, 1.2f), at: new(-1.5f, 0.2f, 3.6f))
        .With(
            QuestProps.Ivy.At(-1.45f, 3.5f, turn: 145).Named("ivy"),
            SceneProps.Burrow.At(-2.05f, 4.4f),
            Monster("cellar_clicker").At(-2.05f, 4.4f, turn: 145, height: -1.4f).Named("lodger").Hidden())
        .With(Animation("ivy_off", 0.9f).Moves("ivy", by: new(0.75f, -0.1f, 0.6f), turn: new(0, 50, 0), arc: 0.35f).Sounds("herb_collect"))
        .With(Animation("lodger_rises", 2).Moves("stone", by: new(0.1f, 0, -0.3f), turn: new(0, 20, 0), arc: 0.15f, until: 0.4f)
            .Shows("lodger", at: 0.3f).Moves("lodger", by: new(0.1f, 1.4f, -0.1f), at: 0.3f, until: 0.9f)
            .Acts("lodger", "taunt", at: 0.7f).Sounds("cellar_clicker_attack", at: 0.8f))
        .With(Clue("steps", "Footprints", "Fußspuren", SceneProps.Bootprints.At(-0.1f, 2.8f, turn: 190).Sized(1.5f))
            .Say("Short steps, dragging. Anger does not walk like that.", "Kurze, schleifende Schritte. So geht kein Zorn.")
            .Thinks("I do, at four in the morning.", "So gehe ich, um vier Uhr früh."))
        .With(Clue("seat", "A stone seat", "Ein Steinsitz", QuestProps.StoneSeat.At(0.1f, 4.4f, turn: 170)).Needed()
            .Say("Worn to a shine, and not by one person. It must have stood right beside his ear.",
                "Blank gesessen, und nicht von einem allein. Er muss direkt an seinem Ohr gestanden haben.")
            .Say("Whoever sat here looked at a row of sticks.", "Wer hier saß, sah auf eine Reihe Stöcke.")
            .Opens("flutes"))
        .With(Clue("flutes", "Seven flutes", "Sieben Flöten", QuestProps.Flutes.At(1.5f, 3.4f, turn: 215)).Needed().Locked()
            .Say("Planted like a family grave. All are worn through at the holes. The newest says “Minna”.",
                "Gesetzt wie ein Familiengrab. Alle an den Löchern durchgespielt. Auf der neuesten steht „Minna“.")
            .Say("There was a hole for an eighth. Somebody has filled it in, and stamped on it. Her tracks go to the ivy.",
                "Es gab ein Loch für eine achte. Jemand hat es zugeschüttet und festgetreten. Ihre Spur führt zum Efeu.")
            .Opens("stone"))
        .With(Clue("stone", "Under the ivy", "Unter dem Efeu", QuestProps.TuneStone.At(-1.45f, 3.5f, turn: 145)).Needed().Locked()
            .TurnsTo(2).Plays("ivy_off", waits: false)
            .Say("Notes. The whole tune, to the end, and one word above it: [0{Hush}0]. It is a lullaby.",
                "Noten. Das ganze Lied, bis zum Schluss, und darüber ein Wort: [0{Schlaf}0]. Es ist ein Wiegenlied.")
            .Ask(Reply("Take the stone to the flautist.", "Den Stein zum Flötenspieler bringen."))
            .Plays("lodger_rises")
            .Say("It is also somebody’s roof.", "Es ist außerdem jemandes Dach.")
            .EndsScene());
}
