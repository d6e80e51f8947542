using MorvaneWorld.Core;

namespace MorvaneWorld.Enviro;

/// <summary>The switch between AR and 3D. Stores the choice and requests the change. Accepts one click each time it is shown.</summary>
public sealed class ARToggle : Component
{
    private IARState? arState;

    public required Toggle Toggle { get; init; }

    public required CanvasGroup Group { get; init; }

    protected override void OnEnabled()
    {
        Toggle.SetQuietly(arState?.InAR == true);
        Group.BlocksPointer = true;
    }

    private void Construct(IARState state, IPersistentDataController preferences, SignalBus bus)
    {
        arState = state;
        Toggle.OnChange(isOn =>
        {
            Group.BlocksPointer = false;
            preferences.SaveKey(EnviroSettings.AR_MODE_KEY, isOn);
            bus.SafeFire(new ToggleARMode(isOn));
        });
    }
}
