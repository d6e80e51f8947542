using System.Numerics;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Tests.Content.Ui;

public sealed class SheetCardTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly SheetContent content = new("A");

    private Screen Screen => game.Game.Host.Screen;

    private SheetWindow Window => game.Game.Host.Scenes.Find<SheetWindow>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Open_sheet_becomes_a_card_in_a_wide_window_and_a_sheet_again_in_a_narrow_one()
    {
        game.Show(content);
        game.Game.Frames(40);
        var before = Place();
        Assert.True(before.Bottom < 0);

        foreach (var height in new[] { Screen.DefaultHeight, 2000 })
        {
            Resize(height, widening: 3.8f);
            var (bottom, top) = Place();
            Assert.InRange(bottom, 100, height / 2f);
            Assert.Equal(height - top, bottom, 2f);
        }

        Resize(Screen.DefaultHeight, widening: 1);
        Assert.Equal(before, Place());
    }

    [Theory]
    [InlineData(-800, 1200, true, true)]
    [InlineData(500, 2300, true, true)]
    [InlineData(500, 100, true, true)]
    [InlineData(500, 1200, true, false)]
    [InlineData(-800, 1200, false, false)]
    public void Click_beside_the_card_closes_it_unless_its_back_button_is_disabled(float x, float y, bool mayClose, bool closes)
    {
        Resize(Screen.DefaultHeight, widening: 3.8f);
        game.Show(content);
        game.Game.Frames(40);
        Window.BackButton!.Interactable = mayClose;
        game.Game.Host.Input.PressPointer(new Vector2(x, y));
        game.Game.Frames(2);
        game.Game.Host.Input.ReleasePointer(new Vector2(x, y));
        game.Game.Frames(40);
        Assert.Equal(closes ? "" : "A", game.Visible);
    }

    private void Resize(int height, float widening)
    {
        Screen.Resize(Screen.DefaultWidth, height, widening);
        game.Game.Frames(5);
    }

    private (float Bottom, float Top) Place()
    {
        var place = Window.ScrollableWindowScaler.BackgroundLayout.Rect.ScreenRect;
        return (place.Y, place.Top);
    }
}
