using MorvaneWorld.Engine;

namespace MorvaneWorld.Platform;

/// <summary>For the project's scope.</summary>
/// <param name="knownHosts">Places that answer whenever the network is in order.</param>
public sealed class ConnectionInstaller(IReadOnlyList<ConnectionTestTarget> knownHosts) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<NetworkWatch>();
        container.Bind<IConnectionTester, ConnectionTester>().With(knownHosts);
        container.Bind<ConnectionHandler>().AndInterfaces().AtOnce();
    }
}
