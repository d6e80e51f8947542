using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Poi;
using MorvaneWorld.Content.World;

namespace MorvaneWorld.Tests.Content.Poi;

public sealed class MapMonstersPageTests
{
    /// <summary>People who have only seen the bestiary are asked to name the monsters on this page.</summary>
    [Fact]
    public void Every_kind_of_monster_is_completely_in_the_picture_of_a_wide_window()
    {
        using var game = new TestGame();
        var screen = game.Host.Screen;
        screen.Resize(1125, 2436, widening: 3.85f);
        var page = (PoiPages)GalleryEntry.Find("map-monsters")!;
        page.Open();
        TestWait.Until(() =>
        {
            game.Frame();
            return page.IsReady;
        });

        // The areas are those of boxes around the figures. Seen from a corner, a box is much larger than its figure.
        const float tight = 0.7f;
        var half = new Vector2(screen.Width * screen.Widening, screen.Height) / 2;
        var complete = page.MonstersInPicture.Where(shown =>
        {
            var reach = Vector2.Abs(shown.Area.Center - screen.Size / 2) + shown.Area.Size / 2 * tight;
            return reach.X < half.X && reach.Y < half.Y;
        }).Select(shown => shown.Monster).ToList();
        var missing = MonsterBook.Settings.Keys.Except(complete.Select(monster => monster.Slug)).ToList();
        if (missing.Count > 0)
        {
            var seeds = string.Join(", ", FindSeeds([.. complete.Select(monster => monster.Id)], MonsterBook.Settings.Count).Take(5));
            Assert.Fail($"Not completely in the picture: {string.Join(", ", missing)}. Try these seeds for kindOrder in StagedServer: {seeds}");
        }
    }

    /// <summary>
    /// With one in several hundred seeds, each kind gets a place that is in the picture. A large monster can need more room there than the
    /// present one.
    /// </summary>
    /// <param name="visible">Numbers of the places, which the server fills one after the other, from 1.</param>
    private static IEnumerable<int> FindSeeds(HashSet<long> visible, int kinds) => Enumerable.Range(1, 100_000).Where(seed =>
    {
        var order = new Random(seed);
        var shown = new HashSet<int>();
        for (var first = 1L; first <= visible.Max(); first += kinds)
            shown.UnionWith(Enumerable.Range(0, kinds).OrderBy(_ => order.Next()).Where((_, place) => visible.Contains(first + place)));
        return shown.Count == kinds;
    });
}
