using System.Net.NetworkInformation;

namespace MorvaneWorld.Platform;

/// <summary>
/// Whether there is any network, including that of the machine itself, which is enough for a local server. Rechecked on a background
/// thread after changes.
/// </summary>
public sealed class NetworkWatch : IDisposable
{
    private volatile bool isThere = true;
    private volatile bool isOnlyMobile;

    public NetworkWatch()
    {
        NetworkChange.NetworkAddressChanged += OnChanged;
        Task.Run(UpdateState);
    }

    public bool IsThere => isThere;

    /// <summary>Set if the user pays for traffic although the network does not look like a mobile one.</summary>
    public bool IsMetered { get; set; }

    /// <summary>Whether large downloads should be confirmed first.</summary>
    public bool IsMobileData => IsMetered || isOnlyMobile;

    public void Dispose() => NetworkChange.NetworkAddressChanged -= OnChanged;

    private void OnChanged(object? sender, EventArgs arguments) => UpdateState();

    private void UpdateState()
    {
        try
        {
            // Some systems report the loopback interface as unknown, so only an explicit "down" counts.
            var kinds = NetworkInterface.GetAllNetworkInterfaces()
                .Where(network => network.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown)
                .Select(network => network.NetworkInterfaceType).ToList();
            isThere = kinds.Count > 0;
            kinds.RemoveAll(kind => kind is NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel);
            isOnlyMobile = kinds.Count > 0 && kinds.TrueForAll(kind => kind is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2);
        }
        catch (NetworkInformationException exception)
        {
            Log.Exception(exception, "looking for networks");
            isThere = true;
        }
    }
}
