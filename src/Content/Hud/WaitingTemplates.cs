/*
 * Builds the three canvases shown while the game cannot go on normally. Installer passes the
 * methods themselves to WaitingInstaller, so each screen is built when its factory is called.
 * Every method ends by attaching the component that controls its screen and giving it the parts it
 * needs.
 */
using MorvaneWorld.Hud;

namespace MorvaneWorld.Content.Hud;

/// <summary>Screens for pending requests, timeouts and server maintenance.</summary>
public static class WaitingTemplates
{
    public static Installer Installer => new WaitingInstaller(
        new ConnectionIcons(IconBook.Get("download"), IconBook.Get("warning")), Waiting, Timeout, Maintenance);

    public static SceneObject Waiting()
    {
        // Used both for the empty space in the panel and for the spinner, so that the text begins
        // below the spinner.
        const float spinner = 190;
        // The plate is around the spinner, which is there before it. A window behind them would make the text illegible.
        var plate = Panel(Space(spinner), Text(Texts.Translate("UI/WAITING/MESSAGE")).Centered())
            .Fit(width: false).Width(760).Pin(Anchor.Center, 0, -44);
        var text = Element<CanvasGroup>("Text", plate).Stretch();
        // The text has its own group, so it can appear later than the spinner. The spinner comes
        // last and is drawn over the plate.
        var blocker = Element<CanvasGroup>("Blocker", Dim(), text, LoadingSpinner.Make(spinner).Pin(Anchor.Center)).Stretch();
        var indicator = Element<CanvasGroup>("Indicator", LoadingSpinner.Make(84).Pin(Anchor.TopRight, -24, -190)).Stretch();
        // The small corner spinner reports a request without stopping play, unlike the blocker.
        indicator.BlocksPointer = false;
        return Canvas("Waiting", CanvasOrder.Waiting, blocker, indicator)
            .With(new PendingIndicatorPanel { Blocker = blocker, BlockerText = text, Indicator = indicator }).Object;
    }

    public static SceneObject Timeout()
    {
        var canvas = Canvas(
            "Nobody answers",
            CanvasOrder.Blockers,
            Dim(),
            Panel().WithIcon(900, Image(IconBook.Get("warning"), 190), Column(
                Gap,
                Title(Texts.Translate("UI/POPUP/TIMEOUT/TITLE")).Centered(),
                Text(Texts.Translate("UI/POPUP/TIMEOUT/INFO")).Centered(),
                Space(8),
                PrimaryButton(Texts.Translate("COMMON/RETRY")).Compact().Out(out var tryAgain))));
        canvas.Columns = 2;
        return canvas.With(new TimeoutBlocker { Canvas = canvas, TryAgain = tryAgain }).Object;
    }

    public static SceneObject Maintenance()
    {
        var canvas = Canvas(
            "Maintenance",
            CanvasOrder.Blockers,
            Dim(),
            Panel().WithIcon(900, Image(IconBook.Get("maintenance"), 190), Column(Gap, Text("").Centered().Out(out var message))));
        canvas.Columns = 2;
        return canvas.With(new MaintenanceBlocker { Canvas = canvas, Message = message }).Object;
    }
}
