/*
 * Defines two sample strips, each as one chain: a place with a camera and posed figures, then the
 * camera's movement and music, then the captions in English and German in the order of the story.
 */
using MorvaneWorld.Comics;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Story;
using MorvaneWorld.People;
using MorvaneWorld.World;
using static MorvaneWorld.Content.Comics.Strips;
using static MorvaneWorld.Content.Story.Pieces;

namespace MorvaneWorld.Content.Comics;

/// <summary>Two examples of comics. They are not part of a quest.</summary>
public static class DemoStrips
{
    /// <summary>
    /// The camera stands low and looks up by 0.6 over a distance of 4, about 8.5 degrees. The last
    /// caption has a second wording for a huntress, which follows the caption it replaces.
    /// </summary>
    public static StripScript Miller { get; } = Strip("demo_miller", Picture("meadow", TimeOfDay.Sunrise)
            .Seen(from: new(0, 0.65f, 0), at: new(0, 1.25f, 4))
            .With(
                Person(Cast.Villager).At(-1.15f, 3.2f, turn: 150).Holding(Hold.Lantern).Feeling(Mood.Afraid),
                SceneProps.Cart.At(0.2f, 5.6f, turn: 120).Tilted(0, -16),
                SceneProps.Sack.At(-0.1f, 4.3f),
                Monster("ditch_hound").At(1.4f, 4, turn: 215).Sized(1.3f).Doing("taunt")))
        .Slides(SlidingDirection.LeftToRight).Music("night")
        .Caption("The miller set out before dawn, to be spared the neighbours.", "Die Müllerin fuhr vor Tag los, um den Nachbarn zu entgehen.")
        .Caption("Not all of them slept.", "Nicht alle schliefen.").Sounds("ditch_hound_attack", after: 1)
        .Caption("Somebody sent for a hunter.", "Jemand schickte nach einem Jäger.", Anchor.TopRight)
        .ToWoman("Somebody sent for a huntress.", "Jemand schickte nach einer Jägerin.");

    /// <summary>
    /// The hunter stands at 2.3, the monster at 5.6, and InFront puts the hunter into the
    /// foreground picture. At that distance the portrait picture ends about 0.06 above the ground,
    /// so the lowered figure is cut off at the bottom.
    /// </summary>
    public static StripScript Sexton { get; } = Strip("demo_sexton", Picture("churchyard", TimeOfDay.Night)
            .Seen(from: new(0, 0.8f, 0), at: new(0, 1.6f, 5), lens: 54)
            .With(
                Monster("sexton_maw").At(0.3f, 5.6f, turn: 195).Doing("heavy_attack", 0.3f),
                Hunter().At(-0.3f, 2.3f, turn: 15, height: -0.8f).InFront()))
        .Zooms(0.55f, 0.58f).Music("senses")
        .Caption("The parish had stopped paying its sexton.", "Die Gemeinde hatte aufgehört, ihren Totengräber zu bezahlen.")
        .Caption("He had not stopped digging.", "Er hatte nicht aufgehört zu graben.");
}
