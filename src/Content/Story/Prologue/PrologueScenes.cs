/*
 * Stages the same place twice: OldRoad is a comic strip of the night at the crossroads, and
 * TollPost is the investigation in which the player reads the traces left there. Both are built
 * once as static scripts from positioned figures and props, and the barrier and a lantern recur in
 * both. The clues have to agree with what the strip shows and with the quest's dialogue, so a
 * change to the events of that night affects both scripts.
 */
using MorvaneWorld.Comics;
using MorvaneWorld.Content.Comics;
using MorvaneWorld.Content.Investigations;
using MorvaneWorld.Content.People;
using MorvaneWorld.People;
using MorvaneWorld.World;
using static MorvaneWorld.Content.Comics.Strips;
using static MorvaneWorld.Content.Dialogues.Talks;
using static MorvaneWorld.Content.Investigations.Scenes;
using static MorvaneWorld.Content.Story.Pieces;

namespace MorvaneWorld.Content.Story;

/// <summary>The prologue's comic and its investigation.</summary>
public static class PrologueScenes
{
    /// <summary>
    /// At takes the sideways position and the depth, with the height given separately. The three
    /// points in Lit follow objects in the picture: one is near the toll keeper and the barrier,
    /// one near Orvik's lantern, and one near the lantern on the cart, so a light has to move with
    /// its object. The cart's load is stacked by hand, with crates at heights 0.4 and 0.83, and
    /// moving the cart leaves them behind. The loop that starts with the night scene lasts, while
    /// the blow is delayed by 1.5 to fall after it.
    /// </summary>
    public static StripScript OldRoad { get; } = Strip("prologue_old_road", Picture("crossroads", TimeOfDay.Night)
            .Seen(from: new(0, 0.6f, 0), at: new(0, 1.15f, 4))
            .Disc(left: 21, up: 16.5f, radius: 7)
            .Lit(new(-2.45f, 1.55f, 5.2f), new(2, 1.25f, 5.3f), new(3.9f, 1.32f, 5.15f))
            .With(
                Monster("toll_keeper").At(-1.85f, 5.15f, turn: 165),
                QuestProps.Barrier.At(-2.75f, 4.5f, turn: -3),
                Hunter("armor_gravediggers_coat").At(-0.66f, 4, turn: -38).Walking(),
                // On the back, with a bent knee and a hat over the face, because the first time the player has not created a character yet.
                Hero("armor_travellers_wool").At(0, 4.6f, turn: -70, height: 0.14f).Tilted(-90)
                    .Bending("thigh.l -45 0 0; shin.l 103 0 0; foot.l -30 0 0; thigh.r 0 0 12; shin.r 0 0 0; foot.r 20 30 0")
                    .Bending("arm.l 7 0 30; forearm.l 6 0 0; arm.r 0 0 14; forearm.r -10 0 0"),
                SceneProps.Hat.At(1.54f, 4, height: 0.21f),
                Person(Cast.Orvik).At(1.75f, 5.1f, turn: 215).Holding(Hold.Lantern).Feeling(Mood.Surprised).Bending("neck 12 0 0; head 20 0 0"),
                SceneProps.Cart.At(3.8f, 5, turn: -90),
                SceneProps.Crate.At(3.9f, 5, turn: 10, height: 0.4f),
                SceneProps.Crate.At(3.8f, 5, turn: 25, height: 0.83f).Sized(0.8f),
                SceneProps.Sack.At(4.3f, 4.95f, turn: 200, height: 0.42f),
                SceneProps.Lantern.At(3.75f, 4.9f, height: 1.17f)))
        .Slides(SlidingDirection.LeftToRight).Music("night")
        .Caption("Nobody takes the old road after dark.", "Nach Einbruch der Nacht nimmt niemand die alte Straße.", Anchor.BottomLeft)
        .Sounds("nest_loop", lasts: true).Sounds("sword_hit_hard", after: 1.5f)
        .Caption("Last night, two people did.", "Letzte Nacht waren es zwei.", Anchor.TopRight)
        // Without a gender, because the player has not created a character yet.
        .Caption("One of them was found.", "Am Morgen lag noch jemand da.");

    /// <summary>
    /// Clues and animations are linked by strings that the compiler doesn't check: "receipt"
    /// appears in EndsWhen, Moves, Hides and its clue, and "takes_receipt" in the animation and in
    /// Plays. Finding the tracks and the boots isn't enough to finish, but the receipt with either
    /// of them is; the lantern doesn't count. The receipt starts near (-1.3, 0.68, 4.34) and is
    /// moved towards the viewer, to a depth of about 2.94, but it is hidden at 0.65 of the 0.7,
    /// just before it arrives. The hunter's shadow stands beside the boots, so they have to move
    /// together.
    /// </summary>
    public static SceneScript TollPost { get; } = Scene("prologue_toll_post", "crossroads")
        .View(from: new(0, 1.7f, 0.1f), at: new(0, 0.3f, 3.6f))
        .View(from: new(-0.3f, 1.4f, 1.5f), at: new(1.4f, 0.25f, 3.5f))
        .View(from: new(0.2f, 1.45f, 1.9f), at: new(-1.3f, 0.7f, 4.3f))
        // The receipt explains what happened. Each of the other two shows that Varnel went there voluntarily.
        .EndsWhen(Found("receipt") & (Found("tracks") | Found("boots")))
        .With(QuestProps.Barrier.At(-1.3f, 4.45f, turn: 0), SceneProps.Pawprints.At(1.9f, 4.3f, turn: 25))
        // Varnel still stands in his boots, in a way.
        .With(Hunter().At(1.15f, 3.65f, turn: 205).OnlyTheShadow())
        .With(Animation("takes_receipt", 0.7f).Moves("receipt", by: new(0.35f, 0.5f, -1.4f)).Hides("receipt", at: 0.65f).Sounds("herb_collect"))
        .With(Clue("lantern", "A lantern", "Eine Laterne", SceneProps.Lantern.At(-0.95f, 4.1f))
            .Say("Still lit, and full to the brim.", "Sie brennt noch und ist randvoll.")
            .Thinks("On credit, I expect.", "Auf Kredit, nehme ich an."))
        .With(Clue("tracks", "Bootprints", "Stiefelspuren", SceneProps.Bootprints.At(-0.1f, 3.25f, turn: 170).Sized(1.25f)).Needed()
            .Say("One man, sinking in deep. He was carrying somebody.", "Ein Mann, tief eingesunken. Er hat jemanden getragen.")
            .Thinks("They lead from the barrier to my ditch. Then they come back, lighter, and in no hurry.",
                "Sie führen vom Schlagbaum zu meinem Graben. Dann kommen sie zurück, leichter und ohne Eile."))
        .With(Clue("boots", "Varnel’s boots", "Varnels Stiefel", QuestProps.Boots.At(0.98f, 3.75f, turn: 145)).Needed()
            .Say("Put down as a pair, laces tucked in. Nobody is dragged off that tidily.",
                "Als Paar abgestellt, die Senkel hineingesteckt. So ordentlich wird niemand verschleppt.")
            .Thinks("And an empty scabbard. The sword was on Orvik’s counter by then. He did not come here to fight.",
                "Und eine leere Schwertscheide. Die Klinge lag da schon auf Orviks Tresen. Zum Kämpfen kam er nicht her.")
            .Say("The left boot has been chewed. It is still wet.", "Der linke Stiefel ist angekaut. Er ist noch feucht."))
        .With(Clue("receipt", "A receipt", "Eine Quittung", SceneProps.Letter.At(-1.3f, 4.34f, height: 0.68f).Tilted(90).Sized(1.2f)).Needed()
            .Say("“Toll for one traveller, unable to pay. Settled by O. Varnel. Amount: [0{the remainder}0].”",
                "„Zoll für eine Person, zahlungsunfähig. Beglichen durch O. Varnel. Betrag: [0{der Rest}0].“")
            .Ask(
                Reply("The remainder of what?", "Welcher Rest?")
                    .Thinks("It is in the small print. Nineteen years and four months.", "Es steht im Kleingedruckten. Neunzehn Jahre und vier Monate."),
                Reply("That traveller was me.", "Diese Person war ich.")
                    .Thinks("He did not even know my name. At the time, nor did I.",
                        "Er kannte nicht einmal meinen Namen. Ich zu der Zeit auch nicht."))
            .Plays("takes_receipt"));
}
