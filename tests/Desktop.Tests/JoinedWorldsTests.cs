using MorvaneWorld.Core;
using MorvaneWorld.Desktop;
using MorvaneWorld.Server;

namespace MorvaneWorld.Tests.Desktop;

public sealed class JoinedWorldsTests : IDisposable
{
    private readonly TestFolder data = new();
    private readonly TestFolder players = new();
    private readonly JoinedWorlds worlds;

    public JoinedWorldsTests() => worlds = new JoinedWorlds(new DataFolder(data.Path));

    public void Dispose()
    {
        data.Dispose();
        players.Dispose();
    }

    [Fact]
    public void World_is_found_under_every_address_of_its_server()
    {
        JoinedGame first;
        ServerPlace place;
        using (var server = Serve(players, port: 21_350))
        {
            place = new ServerPlace("localhost", server.GameEndPoint.Port);
            first = worlds.Open(place);
            Assert.Equal(first, worlds.Open(place with { Host = "127.0.0.1" }));
        }

        using (Serve(players, port: 21_360))
            Assert.Equal(first, worlds.Open(new ServerPlace("127.0.0.1", 21_360)));

        // Its server is away now, so only the last address leads to it.
        Assert.Equal(first with { StartPlace = null }, worlds.Open(new ServerPlace("127.0.0.1", 21_360)));
        Assert.Null(worlds.Open(place).WorldId);
    }

    [Fact]
    public void Player_of_a_folder_named_by_address_is_kept()
    {
        var old = Directory.CreateDirectory(Path.Combine(data.Path, "servers", "localhost_21370")).FullName;
        File.WriteAllText(Path.Combine(old, "device-id"), "secret");
        using var server = Serve(players, port: 21_370);

        var joined = worlds.Open(new ServerPlace("localhost", 21_370));

        Assert.Equal("secret", File.ReadAllText(joined.Folder.File("device-id")));
        Assert.Equal(joined, worlds.Open(new ServerPlace("127.0.0.1", 21_370)));
    }

    [Fact]
    public void Another_world_at_the_same_address_has_its_own_folder()
    {
        var place = new ServerPlace("127.0.0.1", 21_380);
        using var otherPlayers = new TestFolder();
        JoinedGame first;
        using (Serve(players, place.Port))
            first = worlds.Open(place);
        using (Serve(otherPlayers, place.Port))
            Assert.NotEqual(first.Folder, worlds.Open(place).Folder);
        using (Serve(players, place.Port))
            Assert.Equal(first, worlds.Open(place));
    }

    /// <summary>The ports have to follow each other.</summary>
    private static GameServer Serve(TestFolder players, int port) =>
        GameServer.Start(new ServerOptions { PlayersFolder = players.Path, GamePort = port, HttpPort = port + 1, TimePort = port + 2 });
}
