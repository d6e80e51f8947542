namespace MorvaneWorld.Enviro;

/// <summary>The switch between AR and 3D. Stores the choice and requests the change. Accepts one click each time it is shown.</summary>
public sealed class ARToggle : Component
{
    [Inject] private IARState? arState = null;

    public required Toggle Toggle { get; init; }

    public required CanvasGroup Group { get; init; }

    protected override void OnEnabled()
    {
        Toggle.SetQuietly(arState?.InAR == true);
        Group.BlocksPointer = true;
    }

    private void Construct(IPersistentDataController preferences, SignalBus signalBus)
    {
        Toggle.OnChange(isOn =>
        {
            Group.BlocksPointer = false;
            preferences.SaveKey(EnviroSettings.AR_MODE_KEY, isOn);
            signalBus.SafeFire(new ToggleARMode(isOn));
        });
    }
}
