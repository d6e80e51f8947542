namespace MorvaneWorld.Ui;

/// <summary>
/// For what lies over everything and belongs to no window: while it shows, Escape presses its way out, if it has one, and
/// reaches nothing behind it.
/// </summary>
public sealed class EscapeKeeper(Button wayOut) : Component
{
    private SignalBus signalBus = null!;

    protected override void OnEnabled() => signalBus.SafeFire(new PreventGUIBack(this));

    protected override void OnDisabled() => signalBus.SafeFire(new AllowGUIBack(this));

    protected override void OnUpdate()
    {
        if (Host.Current.Input is { TextHasFocus: false } input && input.IsPressed(Key.Escape))
            wayOut.Press();
    }

    private void Construct(SignalBus bus) => signalBus = bus;
}
