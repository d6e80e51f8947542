using MorvaneWorld.Content.Icons;
using MorvaneWorld.Hud;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Hud;

/// <summary>Screens for pending requests, timeouts and server maintenance.</summary>
public static class WaitingTemplates
{
    public static Installer Installer => new WaitingInstaller(
        new ConnectionIcons(IconBook.Get("download"), IconBook.Get("warning")), Waiting, Timeout, Maintenance);

    public static SceneObject Waiting()
    {
        var text = Element<CanvasGroup>("Text", Text(Texts.Translate("UI/WAITING/MESSAGE")).Centered().Width(800).Pin(Anchor.Center, 0, -150));
        var blocker = Element<CanvasGroup>("Blocker", Dim(), LoadingSpinner.Make(190).Pin(Anchor.Center), text.Stretch()).Stretch();
        var indicator = Element<CanvasGroup>("Indicator", LoadingSpinner.Make(84).Pin(Anchor.TopRight, -24, -190)).Stretch();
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
