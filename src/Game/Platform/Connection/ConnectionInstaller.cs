namespace MorvaneWorld.Platform;

/// <summary>Bindings of the project scope.</summary>
/// <param name="knownHosts">Hosts that are always reachable if the network works.</param>
/// <param name="isMetered">The user has declared the network as metered.</param>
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
