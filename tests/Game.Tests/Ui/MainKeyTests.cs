/*
 * Checks which button Return or Space presses, and when, through PressedByMainKey on buttons shown
 * in a UiPage. Main adds a button that writes its name to pressed when clicked, so the list tells
 * which ones were pressed and in what order. The buttons share one size and place, so a later one
 * lies in front. Frames are run between the steps because a button obeys the key only after it has
 * been visible for a while.
 */
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class MainKeyTests : IDisposable
{
    private readonly UiPage page = new();
    private readonly List<string> pressed = [];

    public void Dispose() => page.Dispose();

    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.Space)]
    public void A_key_presses_only_the_main_button_in_front_and_only_once(Key key)
    {
        var below = Main("below");
        page.Game.Frames(30);
        var above = Main("above");
        // What has just appeared was not meant.
        page.Type("", key);
        Assert.Empty(pressed);

        page.Game.Frames(30);
        page.Type("", key);
        Assert.Equal(["above"], pressed);

        // With the component off, the front button ignores the key but still keeps it from the
        // covered one.
        above.Object.GetComponent<PressedByMainKey>()!.Enabled = false;
        page.Type("", key);
        Assert.Equal(["above"], pressed);

        above.Object.Destroy();
        page.Game.Frames(2);
        page.Type("", key);
        Assert.Equal(["above", "below"], pressed);

        below.Object.GetComponentInParents<UiCanvas>()!.Enabled = false;
        page.Type("", key);
        Assert.Equal(["above", "below"], pressed);
    }

    [Fact]
    public void A_key_that_closes_a_window_by_a_focused_button_does_nothing_behind_it()
    {
        Main("below");
        var above = Main("above");
        // This handler joins the one from Main, which still records the name. Once the front
        // button is hidden, the same Return must not go on to the button behind it.
        above.OnClick(() => above.Object.ActiveSelf = false);
        page.Game.Frames(30);
        page.Type("", Key.Tab, Key.Tab);
        page.Type("", Key.Return);
        Assert.Equal(["above"], pressed);
    }

    [Fact]
    public void A_button_that_appears_again_needs_time_to_read_again()
    {
        var button = Main("main");
        page.Game.Frames(30);
        button.Object.ActiveSelf = false;
        page.Game.Frames(2);
        button.Object.ActiveSelf = true;
        page.Type("", Key.Return);
        Assert.Empty(pressed);

        page.Game.Frames(30);
        page.Type("", Key.Return);
        Assert.Equal(["main"], pressed);
    }

    [Fact]
    public void Slow_frames_do_not_prolong_the_time_to_read()
    {
        Main("main");
        // Five frames make 2.5 seconds, so a wait counted in frames would still refuse the key.
        for (var frame = 0; frame < 5; frame++)
            page.Game.Frame(0.5);
        page.Type("", Key.Return);
        Assert.Equal(["main"], pressed);
    }

    [Fact]
    public void A_slow_frame_that_shows_a_button_does_not_use_up_the_time_to_read()
    {
        Main("main");
        // These 2 seconds are not credited to the button; the 15 short frames that follow are too
        // few by themselves.
        page.Game.Frame(2);
        page.Game.Frames(15);
        page.Type("", Key.Return);
        Assert.Empty(pressed);
    }

    [Fact]
    public void A_text_field_keeps_its_keys()
    {
        Main("main");
        var field = new TextField();
        page.Show(() => Element<Image>("Field").With(field).Size(200, 60).Pin(Anchor.Bottom));
        page.Game.Frames(30);
        page.Click(field);
        page.Type(" ", Key.Space);
        Assert.Empty(pressed);
    }

    private Button Main(string name)
    {
        // Assigned inside the template, so Show has to run it before returning.
        Button? button = null;
        page.Show(() => button = Element<Button>(name).With(new Image()).With(new PressedByMainKey()).Size(400, 200).Pin(Anchor.Center)
            .OnClick(() => pressed.Add(name)));
        return button!;
    }
}
