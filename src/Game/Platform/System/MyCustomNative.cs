using MorvaneWorld.Geo;

namespace MorvaneWorld.Platform;

/// <summary>What the machine has to tell by itself, on the main thread.</summary>
public sealed class MyCustomNative : IDisposable
{
    private readonly Host host = Host.Current;

    public MyCustomNative() => host.Sound.DeviceChanged += OnSoundDeviceChanged;

    /// <summary>Something that plays sound was connected (true) or taken away.</summary>
    public event Action<bool>? OnBluetoothHeadsetStateChanged;

    /// <summary>A place as it was sensed: nobody has checked it.</summary>
    public event Action<S2LatLng>? LocationUpdateEvent;

    /// <summary>For whatever senses where the player is.</summary>
    public void ReportLocation(S2LatLng place) => LocationUpdateEvent?.Invoke(place);

    public void Dispose() => host.Sound.DeviceChanged -= OnSoundDeviceChanged;

    private void OnSoundDeviceChanged(bool isConnected) => OnBluetoothHeadsetStateChanged?.Invoke(isConnected);
}
