using MorvaneWorld.Backend;

namespace MorvaneWorld.Content.Backend;

/// <summary>The connection to the server that the hosting program has chosen.</summary>
public sealed class BackendFeature : Feature
{
    public override IEnumerable<Installer> Game(GameSetup setup) => [Client(setup.Servers), new SynchronizationInstaller()];

    private static Installer Client(ServerAddresses servers)
    {
        var server = servers.Game is { } game
            ? new ServerSettings(game.Host, game.Port)
            {
                GatekeeperUrl = servers.Gatekeeper.ToString(),
                IsChosenByPlayer = true,
                World = servers.World,
                WorldId = servers.WorldId,
            }
            : new ServerSettings(servers.Gatekeeper.Host, servers.GamePort) { GatekeeperUrl = servers.Gatekeeper.ToString() };
        return new NetforgeClientInstaller(new ClientSettings(Production: server, Testing: server));
    }
}
