/*
 * Starts a real server and boots the full game against it, with frames advanced by hand. The test
 * framework makes a new instance for each test, so each one has its own temporary folder, server
 * and boot. The constructor starts the server first because the boot needs its addresses, and
 * Until then moves the game on until a condition holds.
 */
using System.Diagnostics;
using MorvaneWorld.Backend;
using MorvaneWorld.Content;
using MorvaneWorld.Core;
using MorvaneWorld.Data;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Server;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Tests.Play;

/// <summary>The whole game as the player starts it, with its own server beside it and nobody to look at the window.</summary>
public sealed class BootTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("morvane-").FullName;
    private readonly TestGame game = new();
    private readonly GameServer server;
    private readonly GameBoot boot;

    public BootTests()
    {
        server = StartServer(0, 0);
        boot = GameScopes.Boot(game.Host, new GameSetup(new DataFolder(folder), new ServerAddresses(
            new Uri(server.GatekeeperUrl), new Uri(server.SignInUrl), new Uri(server.StoreUrl), new Uri(server.NewsUrl), new Uri(server.PagesUrl),
            server.TimeEndPoint.ToString()))
        {
            AcceptsPolicy = true,
        });
    }

    public void Dispose()
    {
        // The game goes before the server it talks to, and the folder goes last because the
        // players folder of the server lies inside it.
        boot.Dispose();
        game.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_game_boots_to_playing_as_often_as_it_must()
    {
        game.Host.Start();
        for (var run = 0; run < 3; run++)
        {
            Until(() => boot.IsPlaying);
            Assert.True(boot.GameScope!.Resolve<SynchronizationModule>().Initialized);
            Assert.Equal(15, boot.GameScope!.Resolve<IIntStorage<Monster>>().GetKeys().Count);
            // Start is called just once, so the reset alone must lead back to playing in the next
            // run. GameScope is read anew each time and not kept across the reset.
            boot.GameScope!.Signals.Fire(new ResetGame());
            game.Frame();
            Assert.False(boot.IsPlaying);
        }
    }

    [Fact]
    public void While_the_server_is_away_nobody_can_act_and_then_play_goes_on()
    {
        game.Host.Start();
        Until(() => boot.IsPlaying);
        var panel = boot.ProjectScope!.Resolve<PendingIndicatorPanel>();
        // The blocker has to be gone first, or the wait for it below could end before the outage
        // has any effect.
        Until(() => !panel.Blocker.Object.ActiveInHierarchy);

        // The ports are read before the server is disposed. The second server must take the same
        // ones, since the game keeps the addresses from its setup.
        var (port, web) = (server.GameEndPoint.Port, new Uri(server.GatekeeperUrl).Port);
        server.Dispose();
        Until(() => panel.Blocker.Alpha == 1f);

        using var again = StartServer(port, web);
        Until(() => !panel.Blocker.Object.ActiveInHierarchy);
        Assert.True(boot.IsPlaying);
    }

    private GameServer StartServer(int port, int web) =>
        GameServer.Start(new ServerOptions { PlayersFolder = Path.Combine(folder, "players"), GamePort = port, HttpPort = web });

    /// <summary>
    /// The condition is checked before a frame is run, so one that already holds costs no frame.
    /// The limit is 30 seconds of real time, and the exception then carries the game's log.
    /// </summary>
    private void Until(Func<bool> happened)
    {
        var start = Stopwatch.GetTimestamp();
        while (!happened())
        {
            if (Stopwatch.GetElapsedTime(start) > TimeSpan.FromSeconds(30))
                throw new TimeoutException(string.Join('\n', game.Log));
            Thread.Sleep(1);
            game.Frame();
        }
    }
}
