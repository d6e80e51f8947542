/*
 * Builds the comic strip that the Collector graph plays once the toll keeper is beaten and the
 * player is still cursed, just before it clears the curse.
 */
using MorvaneWorld.Content.Comics;
using MorvaneWorld.World;
using static MorvaneWorld.Content.Comics.Strips;
using static MorvaneWorld.Content.Story.Pieces;

namespace MorvaneWorld.Content.Story;

/// <summary>The end of the toll keeper, for both choices.</summary>
public static class TollHouseComic
{
    /// <summary>
    /// One picture carries all three captions, each with its English and German text. Nothing here
    /// reads Choice, so a changed caption must fit both a served and a burnt letter.
    /// </summary>
    public static StripScript ClosingTime { get; } = Strip("toll_closing_time", Picture("crossroads", TimeOfDay.Sunrise)
            .Seen(from: new(0, 0.8f, 0), at: new(0, 1.5f, 5), lens: 54)
            .With(
                Monster("toll_keeper").At(0.25f, 5.2f, turn: 190),
                QuestProps.Barrier.At(-1.1f, 5.9f, turn: 0),
                Hero().At(-0.45f, 2.1f, turn: 15, height: -0.45f).InFront()))
        .Zooms(0.55f, 0.6f).Music("senses")
        .Caption("He counted the three pennies. They were correct.", "Er zählte die drei Pfennige. Sie stimmten.").Sounds("sword_hit_hard", after: 2)
        .Caption("He looked up the road, and down it. Nobody else was coming.", "Er sah die Straße hinauf und hinunter. Es kam niemand mehr.")
        .Caption("For the first time in his life, or since, he left early.", "Zum ersten Mal, im Leben wie im Tod, machte er früher Feierabend.");
}
