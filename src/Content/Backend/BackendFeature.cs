/*
 * Passes the server addresses from the game setup to the network client and installs
 * synchronisation after it. The testing server is optional and stays null if the setup names none.
 */
namespace MorvaneWorld.Content.Backend;

/// <summary>The connection to the server that the hosting program has chosen.</summary>
public sealed class BackendFeature : Feature
{
    public override IEnumerable<Installer> Game(GameSetup setup) =>
    [
        new NetforgeClientInstaller(new ClientSettings(
            Production: Server(setup.Servers),
            Testing: setup.Servers.Testing is { } testing ? Server(testing) : null)),
        new SynchronizationInstaller(),
    ];

    /// <summary>
    /// With an explicit game address, its host and port are used, together with the world data.
    /// Without one, the game server is expected on the gatekeeper's host at GamePort.
    /// </summary>
    private static ServerSettings Server(ServerAddresses servers) => servers.Game is { } game
        ? new ServerSettings(game.Host, game.Port)
        {
            GatekeeperUrl = servers.Gatekeeper.ToString(),
            IsChosenByPlayer = true,
            World = servers.World,
            WorldId = servers.WorldId,
            Streets = servers.Streets,
        }
        : new ServerSettings(servers.Gatekeeper.Host, servers.GamePort) { GatekeeperUrl = servers.Gatekeeper.ToString() };
}
