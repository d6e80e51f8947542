namespace MorvaneWorld.Ui;

/// <summary>
/// For overlays that are not windows: while it is visible, Escape presses the given button, if any, and does not reach anything behind it.
/// </summary>
public sealed class OverlayEscapeKey(Button wayOut) : Component
{
    [Inject] private SignalBus signalBus = null!;

    protected override void OnEnabled() => signalBus.SafeFire(new PreventGUIBack(this));

    protected override void OnDisabled() => signalBus.SafeFire(new AllowGUIBack(this));

    protected override void OnUpdate()
    {
        if (Host.Current.Input is not { TextHasFocus: false } input || !input.IsPressed(Key.Escape))
            return;
        wayOut.Press();
        input.MarkHandled(Key.Escape);
    }
}
