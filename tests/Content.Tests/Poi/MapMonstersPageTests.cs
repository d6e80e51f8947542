using System.Numerics;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Poi;
using MorvaneWorld.Content.World;
using MorvaneWorld.Tests.Engine;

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
        var complete = page.MonstersInPicture.Where(monster =>
        {
            var reach = Vector2.Abs(monster.Area.Center - screen.Size / 2) + monster.Area.Size / 2 * tight;
            return reach.X < half.X && reach.Y < half.Y;
        });
        var missing = string.Join(", ", MonsterBook.Settings.Keys.Except(complete.Select(monster => monster.Slug)));
        Assert.True(missing == "", $"Not completely in the picture: {missing}. After adding a monster, choose another seed for kindOrder in StagedServer.");
    }
}
