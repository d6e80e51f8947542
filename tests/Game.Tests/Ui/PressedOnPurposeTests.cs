/*
 * Checks that PressedOnPurpose ignores presses which a player began before a button appeared, yet
 * lets deliberate ones through. Each test shows a button that counts its clicks in pressed, then
 * plays a rhythm of clicks or keys and compares the count. VisibleTime.Reading is used for rewards
 * and VisibleTime.Deciding for buttons that cost something. Rhythms are converted at 60 frames per
 * second, while the tests with slow frames set the length of a frame themselves.
 */
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class PressedOnPurposeTests : IDisposable
{
    private readonly UiPage page = new();
    private int pressed;

    public void Dispose() => page.Dispose();

    /// <param name="perSecond">Clicks or keys per second, while a reward appears and after it.</param>
    [Theory]
    [InlineData(8, false)]
    [InlineData(3.5, false)]
    [InlineData(8, true)]
    public void Quick_presses_that_began_before_a_reward_do_not_close_it_unseen(double perSecond, bool isKey)
    {
        // These six presses hit nothing, but they start the series that is still going on when the
        // reward appears.
        Press(perSecond, isKey, 6);
        page.Show(() => Element<Button>("Continue").With(new Image()).With(new PressedByMainKey()).With(new PressedOnPurpose(VisibleTime.Reading))
            .Stretch().OnClick(() => pressed++));
        // As many presses as fit into about a second: 8 at 8 per second, 3 at 3.5 per second.
        Press(perSecond, isKey, (int)perSecond);
        Assert.Equal(0, pressed);

        // They need not pause either, or somebody in a hurry would believe that the game hangs.
        Press(perSecond, isKey, 4);
        Assert.NotEqual(0, pressed);
    }

    [Fact]
    public void Blows_with_the_sword_do_not_close_a_reward()
    {
        page.Show(() => Element<Button>("Continue").With(new Image()).With(new PressedOnPurpose(VisibleTime.Reading)).Stretch().OnClick(() => pressed++));
        // Each blow starts and ends on the stretched button but travels 500 units between. The six
        // last more than 4 seconds, so it is the movement and not the time that keeps them from
        // counting.
        for (var blow = 0; blow < 6; blow++)
        {
            page.Press(new(200, 300));
            page.Move(new(700, 300));
            page.Release();
            page.Game.Frames(40);
        }

        Assert.Equal(0, pressed);
    }

    [Fact]
    public void Quick_clicks_in_slow_frames_do_not_close_a_reward_either()
    {
        page.Show(() => Element<Button>("Continue").With(new Image()).With(new PressedOnPurpose(VisibleTime.Reading)).Stretch().OnClick(() => pressed++));
        for (var click = 0; click < 10; click++)
        {
            // The input is fed directly, without a frame between press and release, so two whole
            // clicks fall into each frame. Ten clicks take five frames, 1.25 seconds in all.
            page.Host.Input.PressPointer(new(300, 300));
            page.Host.Input.ReleasePointer(new(300, 300));
            if (click % 2 == 1)
                page.Game.Frame(0.25);
        }

        Assert.Equal(0, pressed);
    }

    [Fact]
    public void Slow_frames_do_not_prolong_the_time_until_a_series_counts()
    {
        page.Show(() => Element<Button>("Buy").With(new Image()).With(new PressedOnPurpose(VisibleTime.Deciding)).Stretch().OnClick(() => pressed++));
        // Each round is one click that lasts 0.5 seconds in two slow frames. The loop ends with
        // the first click that counts, or after 4 seconds, so a button that never yields fails the
        // assertion below.
        for (var seconds = 0f; seconds < 4 && pressed == 0; seconds += 0.5f)
        {
            page.Host.Input.PressPointer(new(300, 300));
            page.Game.Frame(0.25);
            page.Host.Input.ReleasePointer(new(300, 300));
            page.Game.Frame(0.25);
        }

        Assert.Equal(1, pressed);
    }

    [Theory]
    [InlineData(0.3, 0)]
    [InlineData(0.65, 1)]
    public void Single_click_counts_soon_after_the_reward_has_appeared(double seconds, int expected)
    {
        page.Show(() => Element<Button>("Continue").With(new Image()).With(new PressedOnPurpose(VisibleTime.Reading)).Stretch().OnClick(() => pressed++));
        // 0.3 seconds are 18 frames, still too early even for a click that belongs to no series.
        page.Game.Frames((int)(seconds * 60));
        Press(8, false, 1);
        Assert.Equal(expected, pressed);
    }

    /// <summary>The clicks go on from one that has opened a window, where a button that costs something lies under the pointer.</summary>
    [Theory]
    [InlineData(8, 3)]
    [InlineData(3.6, 5)]
    [InlineData(2.2, 3)]
    public void Series_of_clicks_does_not_pay_soon_but_one_after_a_pause_does(double perSecond, int times)
    {
        // This click comes before the button exists and starts the series, like the one that
        // opened the window.
        page.Press(new(300, 300));
        page.Release();
        page.Show(() => Element<Button>("Buy").With(new Image()).With(new PressedOnPurpose(VisibleTime.Deciding)).Stretch().OnClick(() => pressed++));
        page.Game.Frames((int)(60 / perSecond) - 2);
        for (var i = 0; i < times; i++)
        {
            // The pointer drifts by 0, 15 and 30 units, as a hand does while clicking. So small a
            // shift must not pass for a deliberate move to the button.
            page.Press(new(300 + i % 3 * 15, 300));
            page.Release();
            page.Game.Frames((int)(60 / perSecond) - 2);
        }

        Assert.Equal(0, pressed);

        // These frames come on top of the wait after the last click and end the series, so the
        // next click counts as a single one.
        page.Game.Frames(40);
        Press(8, false, 1);
        Assert.Equal(1, pressed);
    }

    /// <summary>
    /// The presses go on from one that has opened a window, where the button lies under the pointer, or obeys the same key.
    /// </summary>
    /// <param name="rhythm">In seconds from one press to the next.</param>
    /// <param name="expected">How long the button has been visible when the first press counts.</param>
    [Theory]
    [InlineData(VisibleTime.Deciding, 0.2, 1.8)]
    [InlineData(VisibleTime.Deciding, 0.3, 1.8)]
    [InlineData(VisibleTime.Deciding, 0.5, 2)]
    [InlineData(VisibleTime.Deciding, 1, 1)]
    [InlineData(VisibleTime.Reading, 0.2, 1.2)]
    [InlineData(VisibleTime.Reading, 0.3, 1.2)]
    [InlineData(VisibleTime.Reading, 0.5, 0.5)]
    public void Whoever_goes_on_pressing_has_noticed_the_button(float needed, double rhythm, double expected)
    {
        // Pointer and key have to obey the same times, so both go through the same steps with the
        // same expected value.
        foreach (var isKey in (bool[])[false, true])
        {
            Button? button = null;
            var looksPressed = false;
            pressed = 0;
            PressOnce();
            page.Show(() => button = Element<Button>("Buy").With(new Image()).With(new PressedByMainKey()).With(new PressedOnPurpose(needed))
                .Stretch().OnClick(() => pressed++));
            // Watches the look of the button as well: a press that is refused must not show it as
            // pressed.
            button!.StateChanged += state => looksPressed |= state == ControlState.Pressed;
            var seconds = 0d;
            // The limit of 6 seconds ends the loop if no press ever counts; the comparison of
            // times then fails.
            while (pressed == 0 && seconds < 6)
            {
                Assert.False(looksPressed);
                // PressOnce is reckoned as two frames, so a rhythm of 0.2 seconds, 12 frames,
                // leaves 10 to wait.
                page.Game.Frames((int)(60 * rhythm) - 2);
                seconds += rhythm;
                PressOnce();
            }

            // Presses come only at multiples of the rhythm, hence the tolerance of half a step. At
            // 0.3 seconds an expected 1.8 means the sixth press, at 1 second an expected 1 means
            // the first.
            Assert.Equal(expected, seconds, rhythm / 2);
            // The pointer shows the button as pressed once its press counts; the main key clicks
            // it without that state.
            Assert.Equal(!isKey, looksPressed);
            button.Object.Destroy();
            // A second without presses, so that the pass with keys does not inherit the series of
            // clicks.
            page.Game.Frames(60);

            void PressOnce()
            {
                if (isKey)
                {
                    page.Type("", Key.Return);
                    page.Game.Frames(1);
                }
                else
                {
                    page.Press(new(300, 300));
                    page.Release();
                }
            }
        }
    }

    [Fact]
    public void Series_does_not_pay_soon_either_when_the_button_is_uncovered_again()
    {
        page.Show(() => Element<Button>("Buy").With(new Image()).With(new PressedOnPurpose(VisibleTime.Deciding)).Stretch().OnClick(() => pressed++));
        page.Game.Frames(60);
        Press(3.6, false, 1);
        Assert.Equal(1, pressed);
        page.Canvas.Enabled = false;
        // These two presses fall while the canvas is off. They keep the series alive, so the five
        // after it returns are still part of it.
        Press(3.6, false, 2);
        page.Canvas.Enabled = true;
        Press(3.6, false, 5);
        Assert.Equal(1, pressed);
    }

    /// <summary>Somebody who knows the window goes to the button at once, then presses it as often as they like.</summary>
    [Fact]
    public void Quick_clicks_count_if_the_pointer_was_moved_to_the_button_for_the_first_one()
    {
        page.Press(new(300, 500));
        page.Release();
        page.Show(() => Element<Button>("Buy").With(new Image()).With(new PressedOnPurpose(VisibleTime.Deciding)).Stretch().OnClick(() => pressed++));
        // 27 frames are less than half a second. The clicks count this early because the pointer
        // has left the place of the click before the window, from a height of 500 to 100.
        page.Game.Frames(27);
        for (var i = 0; i < 3; i++)
        {
            // The later clicks move on by 200 units and follow quickly, but the first one has
            // already shown intent.
            page.Press(new(300 + i * 200, 100));
            page.Release();
            page.Game.Frames(10);
        }

        Assert.Equal(3, pressed);
    }

    [Fact]
    public void A_button_that_appears_again_does_not_remember_that_the_pointer_was_moved_there()
    {
        Button? button = null;
        page.Show(() => button = Element<Button>("Buy").With(new Image()).With(new PressedOnPurpose(VisibleTime.Deciding)).Stretch()
            .OnClick(() => pressed++));
        page.Game.Frames(27);
        page.Press(new(300, 300));
        page.Release();
        Assert.Equal(1, pressed);

        // Hiding the button has to erase what the accepted click proved. The five clicks that
        // follow stay on the same spot, so none of them shows a new move to the button.
        button!.Object.ActiveSelf = false;
        page.Game.Frames(2);
        button.Object.ActiveSelf = true;
        for (var i = 0; i < 5; i++)
        {
            page.Press(new(300, 300));
            page.Release();
            page.Game.Frames(16);
        }

        Assert.Equal(1, pressed);
    }

    [Fact]
    public void Quick_clicks_do_not_count_if_the_first_one_has_missed_the_button()
    {
        page.Press(new(300, 500));
        page.Release();
        page.Show(() => Element<Button>("Buy").With(new Image()).With(new PressedOnPurpose(VisibleTime.Deciding)).Size(400, 300).Pin(Anchor.BottomLeft)
            .OnClick(() => pressed++));
        page.Game.Frames(27);
        // 700 lies beyond the button, which is 400 wide; the other three are within its width. The
        // miss begins the series, so the hits that follow 10 frames apart belong to it and do not
        // count.
        foreach (var x in (float[])[700, 100, 200, 300])
        {
            page.Press(new(x, 100));
            page.Release();
            page.Game.Frames(10);
        }

        Assert.Equal(0, pressed);
    }

    private void Press(double perSecond, bool isKey, int times)
    {
        for (var i = 0; i < times; i++)
        {
            // A player who fights flicks all over the screen.
            var at = new System.Numerics.Vector2(200 + i % 2 * 500, 300);
            if (isKey)
            {
                page.Type("", Key.Space);
                page.Game.Frames(1);
            }
            else
            {
                page.Press(at);
                page.Release();
            }

            // The two frames subtracted make up for the press itself: at 8 per second a press has
            // 7 frames, of which 5 are waited here.
            page.Game.Frames((int)(60 / perSecond) - 2);
        }
    }
}
