namespace MorvaneWorld.Ui;

/// <summary>A popup that the game opens by itself, on top of any open window.</summary>
public abstract class Reminder
{
    private PopupTemplateContent? content;

    protected Reminder(SignalBus signalBus)
    {
        SignalBus = signalBus;
        signalBus.Subscribe<WindowClosed>(closed => Forget(closed.Content));
        signalBus.Subscribe<WindowDropped>(dropped => Forget(dropped.Content));
    }

    /// <summary>From the request to show the popup until it is closed, by the player or by force.</summary>
    public bool IsShown => content is not null;

    protected SignalBus SignalBus { get; }

    protected void Show(PopupTemplateContent prepared)
    {
        content = prepared;
        SignalBus.SafeFire(new ShowWindow(prepared, hideCurrentWindow: true));
    }

    protected void Close()
    {
        if (content is not null)
            SignalBus.SafeFire(new CloseWindow(content));
    }

    private void Forget(IWindowContent closed)
    {
        if (closed == content)
            content = null;
    }
}
