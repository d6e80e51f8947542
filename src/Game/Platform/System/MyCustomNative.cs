using MorvaneWorld.Geo;

namespace MorvaneWorld.Platform;

/// <summary>Events of the device, raised on the main thread.</summary>
public sealed class MyCustomNative : IDisposable
{
    private readonly Host host = Host.Current;

    public MyCustomNative() => host.Sound.DeviceChanged += OnSoundDeviceChanged;

    /// <summary>An audio device was connected (true) or disconnected.</summary>
    public event Action<bool>? OnBluetoothHeadsetStateChanged;

    /// <summary>A new position of the device, not validated.</summary>
    public event Action<S2LatLng>? LocationUpdateEvent;

    /// <summary>Called by the source of positions.</summary>
    public void ReportLocation(S2LatLng place) => LocationUpdateEvent?.Invoke(place);

    public void Dispose() => host.Sound.DeviceChanged -= OnSoundDeviceChanged;

    private void OnSoundDeviceChanged(bool isConnected) => OnBluetoothHeadsetStateChanged?.Invoke(isConnected);
}
