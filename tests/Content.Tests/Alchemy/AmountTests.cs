/*
 * Drives the item removal page with simulated wheel and key input and checks that its counter
 * stays between 1 and 7.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content;
using MorvaneWorld.Tests.Content.Gallery;

namespace MorvaneWorld.Tests.Content.Alchemy;

public sealed class AmountTests
{
    [Fact]
    public void Amount_follows_wheel_and_arrow_keys_within_its_limits_in_a_wide_window()
    {
        using var game = new TestGame();
        game.Host.Screen.Resize(Screen.DefaultWidth, 2000, 3.16f);
        GameTexts.Load();
        Assert.Empty(PageTests.Open(game, "item-removal"));
        var input = game.Host.Input;
        var view = game.Host.Scenes.Find<ItemManagementView>()!;
        // The pointer is placed over the item's icon before the wheel is turned.
        input.MovePointer(view.Icon.Rect.ScreenRect.Center);

        Assert.Equal(4, After(() => input.TurnWheel(3)));
        Assert.Equal(3, After(() => input.TurnWheel(-1)));
        Assert.Equal(4, After(() => input.PressKey(Key.Right)));
        Assert.Equal(5, After(() => input.PressKey(Key.Right, repeated: true)));
        Assert.Equal(4, After(() => input.PressKey(Key.Down)));
        // From 4, twenty steps up would give 24, but the counter stops at 7.
        Assert.Equal(7, After(() => input.TurnWheel(20)));
        Assert.Equal(6, After(() => input.PressKey(Key.Left)));
        Assert.Equal(1, After(() => input.TurnWheel(-20)));

        // Without input the counter must keep its 1.
        view.Group.TakesInput = false;
        Assert.Equal(1, After(() => input.TurnWheel(2)));
        Assert.Equal(1, After(() => input.PressKey(Key.Up)));

        int After(Action act)
        {
            act();
            // Lets the game process the input before the counter is read.
            game.Frames(2);
            return view.Counter;
        }
    }
}
