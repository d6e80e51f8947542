/*
 * Checks that the timeout and maintenance screens wait until the connection handler is switched on
 * again. Each test builds one screen from a template, switches the handler off, asks for the
 * screen and expects its canvas to stay disabled. Switching the handler on must then show what was
 * requested in the meantime.
 */
using MorvaneWorld.Hud;

namespace MorvaneWorld.Tests.Game.Hud;

public sealed class TimeoutBlockerTests
{
    [Fact]
    public void Fight_is_only_covered_after_its_end_and_if_the_server_is_still_away()
    {
        using var game = new TestGame();
        using var container = new Container();
        Template template = () =>
        {
            var canvas = Elements.Canvas("Timeout", 1, Elements.Element<Button>("Try again").Out(out var tryAgain));
            return canvas.With(new TimeoutBlocker { Canvas = canvas, TryAgain = tryAgain }).Object;
        };
        var canvas = template.Copy(null, container).Require<TimeoutBlocker>().Canvas;

        container.Signals.Fire(new ToggleConnectionHandler(false));
        container.Signals.Fire(new ToggleTimeoutBlockerSignal(true));
        Assert.False(canvas.Enabled);
        // The earlier request was remembered, so no second ToggleTimeoutBlockerSignal is needed.
        container.Signals.Fire(new ToggleConnectionHandler(true));
        Assert.True(canvas.Enabled);

        // Withdraws the request. Another round of off and on must then leave the canvas disabled,
        // which proves that the old request is not replayed.
        container.Signals.Fire(new ToggleTimeoutBlockerSignal(false));
        container.Signals.Fire(new ToggleConnectionHandler(false));
        container.Signals.Fire(new ToggleConnectionHandler(true));
        Assert.False(canvas.Enabled);
    }

    [Fact]
    public void Maintenance_is_announced_after_the_fight()
    {
        using var game = new TestGame();
        using var container = new Container();
        Template template = () =>
        {
            var canvas = Elements.Canvas("Maintenance", 1, Elements.Element<Label>("Message").Out(out var message));
            return canvas.With(new MaintenanceBlocker { Canvas = canvas, Message = message }).Object;
        };
        var canvas = template.Copy(null, container).Require<MaintenanceBlocker>().Canvas;

        container.Signals.Fire(new ToggleConnectionHandler(false));
        container.Signals.Fire(new ShowMaintenanceBlockerSignal(2, "", ""));
        Assert.False(canvas.Enabled);
        // No further maintenance signal follows; the one fired while the handler was off has to be
        // enough.
        container.Signals.Fire(new ToggleConnectionHandler(true));
        Assert.True(canvas.Enabled);
    }
}
