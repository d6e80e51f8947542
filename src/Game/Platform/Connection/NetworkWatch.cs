using System.Net.NetworkInformation;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Platform;

/// <summary>
/// Knows whether there is any network. The machine's own counts: a game and its server need no other. Looked up on other
/// threads whenever something has changed.
/// </summary>
public sealed class NetworkWatch : IDisposable
{
    private volatile bool isThere = true;

    public NetworkWatch()
    {
        NetworkChange.NetworkAddressChanged += OnChanged;
        Task.Run(Look);
    }

    public bool IsThere => isThere;

    public void Dispose() => NetworkChange.NetworkAddressChanged -= OnChanged;

    private void OnChanged(object? sender, EventArgs arguments) => Look();

    private void Look()
    {
        try
        {
            // Some systems do not know the state of their loopback; only a clear "down" counts.
            isThere = NetworkInterface.GetAllNetworkInterfaces()
                .Any(network => network.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown);
        }
        catch (NetworkInformationException exception)
        {
            Log.Exception(exception, "looking for networks");
            isThere = true;
        }
    }
}
