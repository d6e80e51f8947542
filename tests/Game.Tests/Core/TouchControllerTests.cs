/*
 * Checks how TouchController turns raw pointer input into presses, clicks, movement and hits on
 * the interface or the map. The constructor adds it to the host's ticks, so a game frame updates
 * it, and puts a button of 200 by 200 in the bottom left corner. Press and Release set the input
 * and run one frame, after which the tests read the controller's state.
 */
using MorvaneWorld.Tests.Game.World;

namespace MorvaneWorld.Tests.Game.Core;

public sealed class TouchControllerTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly TouchController pointer = new();
    private readonly Box button;

    public TouchControllerTests()
    {
        game.Host.Ticks.Add(pointer);
        button = Elements.Box(new BoxStyle());
        Elements.Canvas("Page", 0, button);
        button.Size(200, 200).Pin(Anchor.BottomLeft);
        game.Frame();
    }

    [Fact]
    public void Click_on_a_button_does_not_reach_the_map()
    {
        var clicks = 0;
        pointer.Clicked += () => clicks++;
        Press(100, 100);
        // Over the button a press counts only for the property that ignores the interface; for the
        // map the pointer stays released.
        Assert.Equal((false, true, true), (pointer.PointerPressed, pointer.PointerPressedIgnoreUI, pointer.PointerReleased));
        Assert.True(pointer.IsPointerDirectlyOverSpecificObjectGUI(button.Object));
        Release(100, 100);

        Press(600, 600);
        Assert.Equal((true, true, false), (pointer.PointerPressed, pointer.PointerHeldDown, pointer.PointerReleased));
        Release(600, 600);
        Assert.True(pointer.PointerReleased);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Elements_on_the_ignored_layer_do_not_block_the_pointer()
    {
        button.Object.Layer = TouchController.UIIgnoreLayer;
        Press(100, 100);
        Assert.True(pointer.PointerPressed);
    }

    [Fact]
    public void First_frame_of_a_touch_has_no_movement()
    {
        // The pointer jumps here from elsewhere, which must not count as movement.
        Press(900, 2000);
        Assert.Equal((Vector2.Zero, 0f), (pointer.DeltaPosition, pointer.Velocity));
        game.Host.Input.MovePointer(new Vector2(910, 2000));
        game.Frame(0.02);
        Assert.Equal(new Vector2(10, 0), pointer.DeltaPosition);
        // Velocity is in inches a second: 10 pixels in 0.02 seconds are 500 pixels a second,
        // divided by the dots per inch.
        Assert.Equal(10 / 0.02f / game.Host.Screen.DotsPerInch, pointer.Velocity, 0.1f);
    }

    [Fact]
    public void Hold_time_is_measured_in_real_time()
    {
        game.Host.Clock.TimeScale = 0.001f;
        Press(600, 600);
        game.Frames(20, 0.1);
        // 20 frames of 0.1 seconds are 2 real seconds, but only 0.002 in game time.
        Assert.Equal(2f, pointer.HeldDownTime, 0.01f);
    }

    [Fact]
    public void Nearest_map_object_of_its_layer_is_under_the_pointer()
    {
        var source = new FixedCamera { CurrentCamera = new SceneObject("Camera").Add(new Camera()) };
        var near = Ball("near", 10, 3);
        var far = Ball("far", 20, 3);
        var other = Ball("other", 5, 4);
        Press(game.Host.Screen.Width / 2f, game.Host.Screen.Height / 2f);

        // Three balls lie in line behind the centre of the screen. The one at distance 5 is
        // nearest but on another layer, so it does not cover the one at 10, which does cover the
        // one at 20. The check without Directly in its name accepts a covered object.
        Assert.True(pointer.IsPointerDirectlyOverSpecificObjectMAP(source, near));
        Assert.False(pointer.IsPointerDirectlyOverSpecificObjectMAP(source, far));
        Assert.True(pointer.IsPointerOverObjectMAP(source, far));
        Assert.True(pointer.IsPointerDirectlyOverSpecificObjectMAP(source, other));
    }

    public void Dispose() => game.Dispose();

    private static SceneObject Ball(string name, float distance, int layer)
    {
        var ball = new SceneObject(name) { Layer = layer };
        ball.Transform.Position = new Vector3(0, 0, distance);
        ball.Add(new SphereCollider { Radius = 1 });
        return ball;
    }

    private void Press(float x, float y)
    {
        game.Host.Input.MovePointer(new Vector2(x, y));
        game.Host.Input.PressPointer(new Vector2(x, y));
        game.Frame();
    }

    private void Release(float x, float y)
    {
        game.Host.Input.ReleasePointer(new Vector2(x, y));
        game.Frame();
    }
}
