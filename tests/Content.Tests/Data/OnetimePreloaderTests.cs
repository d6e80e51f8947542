/*
 * Starts a real game server on a temporary players folder and lets OnetimeNetforgePreloader fetch
 * the static data from it over a local connection. The class itself plays the player's identity
 * and the environment that the locator and the preloader ask for.
 */
using MorvaneWorld.Server;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Tests.Content.Data;

public sealed class OnetimePreloaderTests : IPlayerIdentity, IEnvironmentProvider, IDisposable
{
    private readonly TestFolder folder = new();
    private readonly GameServer server;
    private string account = "";

    public OnetimePreloaderTests() => server = GameServer.Start(new ServerOptions { PlayersFolder = folder.Path });

    public GameEnvironment CurrentEnvironment => GameEnvironment.Unspecified;

    /// <summary>
    /// The server goes first, because it was started with this folder for its players.
    /// </summary>
    public void Dispose()
    {
        server.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("an account that nobody has", false)]
    public void Separate_connection_loads_the_data_for_known_players(string account, bool isKnown)
    {
        // GetAccountId hands out this field, so it must be set before Preload runs.
        this.account = account;
        var settings = new ServerSettings("127.0.0.1", server.GameEndPoint.Port);
        using var locator = new ServerLocator(new ClientSettings(settings, settings), this, this, new SignalBus());
        var preloader = new OnetimeNetforgePreloader(locator, this) { TimeoutMilliseconds = (int)TestWait.Limit.TotalMilliseconds };
        // An unknown account expects null, which is what the conditional access below yields when
        // Preload returns nothing.
        int? monsters = isKnown ? new GameData(GameData.DefaultFolder).Catalogue.Monsters.Count : null;
        Assert.Equal(monsters, preloader.Preload()?.Monsters.Count);
    }

    public string GetDeviceId() => "device-of-a-test";

    public string? GetAccountId() => account;

    public void SetEnvironment(string? url)
    {
    }
}
