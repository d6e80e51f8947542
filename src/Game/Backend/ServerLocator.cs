using System.Net.Http.Json;
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Backend;

public sealed record ServerAddress(string Host, int Port, string MorvaneId = "")
{
    /// <summary>The world that the server must prove to have. Null for one that the player has not chosen.</summary>
    public string? WorldId { get; init; }
}

/// <summary>
/// Finds the game server before each connection: from the settings of the environment, or by asking its gatekeeper, which may assign
/// another server each time.
/// </summary>
public sealed class ServerLocator(
    ClientSettings settings, IPlayerIdentity player, IEnvironmentProvider environments, SignalBus signalBus) : IDisposable
{
    private readonly HttpClient http = DirectConnection.NewHttpClient(settings.ConnectTimeout);
    private volatile ServerSettings environment = settings.Production;
    private ServerAddress? last;
    private long playerNumber;

    public bool IsTesting => environment != settings.Production;

    /// <summary>
    /// Marks files that belong to this player: their number, which stays the same when they sign in again, or else a hash of their secret.
    /// </summary>
    public string PlayerKey => Volatile.Read(ref playerNumber) is > 0 and var number ? $"{number}" : player.GetHashedId();

    /// <summary>
    /// Switches to the testing environment, for a client that is newer than the server. Cannot be undone. Returns false if it is already
    /// used, or if there is none.
    /// </summary>
    public bool SwitchToTesting()
    {
        if (settings.Testing is not { } testing || environment == testing)
            return false;
        environment = testing;
        last = null;
        return true;
    }

    /// <summary>Returns null during maintenance, and if the server has another world or other streets.</summary>
    public async Task<ServerAddress?> SetupServerAddress(CancellationToken cancellation)
    {
        // Announced before the gatekeeper responds, so that the connection can already be tested.
        var known = last ?? Announce(
            new ServerAddress(environment.NetforgeServerIp, environment.NetforgeServerDefaultPort) { WorldId = environment.WorldId });
        if (environment.World is { } service)
        {
            var world = await WorldLookup.Ask(http, service, cancellation);
            // The testing server has a copy of the same map, whose file can have another id. The streets come from the first server.
            if (world is null || world.Id != environment.WorldId || !IsTesting && world.Streets != environment.Streets)
            {
                var isLoss = environment.WorldId is { } own && own != world?.Id;
                signalBus.SafeFire(new OtherWorldFound(IsTesting ? null : world, isLoss));
                return null;
            }
        }

        if (environment.GatekeeperUrl is not { } gatekeeper)
            return known;

        var answer = await RequestAddress(gatekeeper, cancellation);
        switch (answer.Type)
        {
            case GatekeeperResponse.ServerAddress:
                var server = Parse(answer);
                Volatile.Write(ref playerNumber, answer.MorvaneId);
                if (environment.IsChosenByPlayer)
                    server = known with { MorvaneId = server.MorvaneId };
                if (string.IsNullOrEmpty(server.Host))
                    throw new HttpRequestException("The gatekeeper's response contains no server address");
                Announce(server);
                signalBus.SafeFire(new QualityEvent($"Got game server address:{answer.Address} from gatekeeper", ErrorSeverity.Info));
                return server;
            case GatekeeperResponse.Maintenance:
                signalBus.SafeFire(new LoadMaintenanceBlockerSignal(answer));
                return null;
            default:
                return known;
        }
    }

    /// <summary>
    /// Behind a router or a tunnel, a server that the player chose knows only its inner address. So its services are requested from where its
    /// gatekeeper was reached.
    /// </summary>
    public string ToReachable(string address) =>
        environment is { IsChosenByPlayer: true, GatekeeperUrl: { } reached } && Uri.TryCreate(address, UriKind.Absolute, out var named)
            ? new UriBuilder(reached) { Path = named.AbsolutePath }.Uri.AbsoluteUri
            : address;

    public void Dispose() => http.Dispose();

    private async Task<GatekeeperResponse> RequestAddress(string gatekeeper, CancellationToken cancellation)
    {
        var key = player.GetAccountId() ?? player.GetDeviceId();
        var address = new Uri($"{gatekeeper.TrimEnd('/')}/{Uri.EscapeDataString(key)}");
        // The key is a secret, so it must not be sent unencrypted over the internet. Escaping keeps it a single segment of the path.
        if (address.Scheme != Uri.UriSchemeHttps && !address.IsLoopback)
            throw new HttpRequestException("The gatekeeper's address must begin with https");
        if (key is "." or "..")
            throw new HttpRequestException("The account id or device id is invalid");
        return await http.GetFromJsonAsync<GatekeeperResponse>(address, cancellation) ?? new GatekeeperResponse();
    }

    private static ServerAddress Parse(GatekeeperResponse answer)
    {
        var id = FriendIdFormatting.GetFormattedShuffledId(answer.MorvaneId);
        return Uri.TryCreate($"tcp://{answer.Address}", UriKind.Absolute, out var address) && address.Port > 0
            ? new ServerAddress(address.IdnHost, address.Port, id)
            : new ServerAddress(answer.Address, ServerSettings.GAMESERVER_PORT, id);
    }

    private ServerAddress Announce(ServerAddress server)
    {
        if (server == last)
            return server;
        last = server;
        signalBus.SafeFire(new ConnectionInfoChanged(server.Host, server.Port, server.MorvaneId));
        environments.SetEnvironment(server.Host);
        return server;
    }
}
