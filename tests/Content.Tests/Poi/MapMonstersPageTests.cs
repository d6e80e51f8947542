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

        var complete = page.MonstersInPicture
            .Where(monster => monster.Area is var area && area.X > -screen.Beside && area.Right < screen.Width + screen.Beside
                && area.Y > 0 && area.Top < screen.Height)
            .Select(monster => monster.Slug);
        Assert.Empty(MonsterBook.Settings.Keys.Except(complete));
    }
}
