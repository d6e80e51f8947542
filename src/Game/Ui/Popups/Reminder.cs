namespace MorvaneWorld.Ui;

/// <summary>A popup that the game opens by itself, on top of any open window.</summary>
public abstract class Reminder(SignalBus signalBus)
{
    private PopupTemplateContent? content;

    protected SignalBus SignalBus => signalBus;

    protected void Show(PopupTemplateContent prepared)
    {
        content = prepared;
        signalBus.SafeFire(new ShowWindow(prepared, hideCurrentWindow: true));
    }

    protected void Close()
    {
        if (content is not null)
            signalBus.SafeFire(new CloseWindow(content));
    }
}
