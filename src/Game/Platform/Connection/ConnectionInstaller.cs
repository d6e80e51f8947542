namespace MorvaneWorld.Platform;

/// <summary>Project scope.</summary>
/// <param name="knownHosts">Places that answer whenever the network is in order.</param>
/// <param name="isMetered">The player says that they pay for every byte, whatever their network looks like.</param>
public sealed class ConnectionInstaller(IReadOnlyList<ConnectionTestTarget> knownHosts, bool isMetered = false) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<NetworkWatch>().From(_ => new NetworkWatch { IsMetered = isMetered });
        container.Bind<ConnectionTracker>().With(ConnectionTracker.EchoOf(knownHosts[0].Host)).AndInterfaces();
        container.Bind<IConnectionTester, ConnectionTester>().With(knownHosts);
        container.Bind<ConnectionHandler>().AndInterfaces().AtOnce();
    }
}
