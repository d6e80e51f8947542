/*
 * Shows the blocking screens in the gallery by firing the signals they react to. Each page passes
 * a template and a signal to WaitingPage, which does the rest when the page opens. The two pages
 * for pending requests share one template and differ only in the signal.
 */
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Hud;

/// <summary>The screens for pending requests, timeouts and maintenance, opened by the same signals as in the game.</summary>
public abstract class WaitingPage(Template screen, object signal) : InterfacePage
{
    /// <summary>
    /// The page itself stays empty, because the screen is created as a copy of its own in Opened.
    /// </summary>
    protected sealed override Part Build() => default;

    protected sealed override void Opened()
    {
        GameTexts.Load();
        // A container of its own keeps the signal within this copy. The copy has to exist before
        // the signal is fired, or nothing would be listening.
        var container = new Container();
        screen.Copy(null, container);
        container.Signals.Fire(signal);
    }
}

public sealed class WaitingForAnswerPage() : WaitingPage(WaitingTemplates.Waiting, new BlockInput(typeof(WaitingPage)))
{
    public override string Name => "waiting";

    public override string About => "A pending request that blocks input";
}

public sealed class OverdueAnswerPage() : WaitingPage(WaitingTemplates.Waiting, new ShowPendingIndicator(typeof(WaitingPage)))
{
    public override string Name => "waiting-sign";

    public override string About => "The icon for overdue responses";
}

public sealed class NoAnswerPage() : WaitingPage(WaitingTemplates.Timeout, new ToggleTimeoutBlockerSignal(true))
{
    public override string Name => "no-answer";

    public override string About => "The server cannot be reached";
}

public sealed class MaintenancePage()
    : WaitingPage(WaitingTemplates.Maintenance, new ShowMaintenanceBlockerSignal(1, "2026-12-24T18:00:00Z", ""))
{
    public override string Name => "maintenance";

    public override string About => "The maintenance screen";
}
