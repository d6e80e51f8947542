namespace MorvaneWorld.Ui;

/// <summary>A popup that the game shows of its own accord, over whatever window is open.</summary>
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
