/*
 * Checks that a window can be closed at any moment of being hidden behind another one. Each round
 * shows a window, covers it with a message box, closes the first after a different number of
 * frames and then presses Escape until no pop-up is open. The rounds share one game, so a window
 * left over from one would spoil the next.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Hud;
using MorvaneWorld.Onboarding;

namespace MorvaneWorld.Tests.Play;

public class CoveredWindowTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_window_that_is_closed_while_it_hides_for_another_does_not_get_stuck(bool isSheet)
    {
        using var game = new WholeGame();
        game.Play();
        var gui = game.Get<GuiModule>();
        for (var delay = 0; delay < 24; delay++)
        {
            IWindowContent content = isSheet ? new ItemSalesInfoData() : new FtuxOnboardingWindowData(FtuxType.Starting);
            game.Signals.Fire(new ShowWindow(content));
            game.Until(() => IsShown(content));
            game.Frames(40);

            var cover = new MessageBoxContent("", "", "", null);
            game.Signals.Fire(new ShowWindow(cover, hideCurrentWindow: true));
            game.Frames(delay);
            game.Signals.Fire(new CloseWindow(content));
            game.Until(() => IsShown(cover));
            // The limit of four presses ends the loop even if a window is stuck, and the assertion
            // then names the delay that caused it.
            for (var press = 0; press < 4 && gui.OpenedPopUpCount() > 0; press++)
            {
                game.Until(() => gui.CanProcessBack);
                game.Press(Key.Escape);
                game.Frames(40);
            }

            Assert.Equal((delay, 0), (delay, gui.OpenedPopUpCount()));
        }

        bool IsShown(IWindowContent content) => game.Host.Scenes.AllObjects().Select(thing => thing.GetComponent<IWindow>())
            .Any(window => window?.IsShown() == true && ReferenceEquals(window.GetData(), content));
    }
}
