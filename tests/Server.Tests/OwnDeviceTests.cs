/*
 * Checks how a world that belongs to one device finds its player again. OwnDevice.Find looks for
 * the id in the store, and Accounts, which gets that id, lets the device in or signs an address
 * in. The tests work on one PlayerStore in a temporary folder, and Open makes new Accounts for
 * each step, so that only the store carries anything over. The last test closes that store and
 * starts a server on the same folder.
 */
using System.Net;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Tests.Server;

public sealed class OwnDeviceTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly PlayerStore store;

    public OwnDeviceTests() => store = new PlayerStore(folder.File("players.db"), _ => { }, _ => { });

    public void Dispose()
    {
        // The store has its file open in the folder, so it goes first. One test has already
        // disposed of it by then, so a second call has to be harmless.
        store.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void World_knows_its_device_whatever_the_file_says()
    {
        var ada = Enter("first");
        Assert.Equal(ada, Enter("another"));
        Assert.Equal("first", store.OwnDevice);

        // A file that was put back opens its player, although the world has kept another id since.
        var older = Open().EnterDevice("older", IPAddress.Loopback);
        // Entering with "older" also changes what the store keeps: "another" opened the first
        // player above, but opens the older one below.
        Assert.Equal(older, Enter("older"));
        Assert.Equal(older, Enter("another"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Address_opens_its_player_on_another_device_only_in_the_own_world(bool isOwn)
    {
        var known = Open().SignIn("ada@example.org", "old computer", IPAddress.Loopback)!;

        var again = Open(isOwn ? "new computer" : null).SignIn("ada@example.org", "new computer", IPAddress.Loopback);
        // Accounts are compared by the players they open, not as texts, because signing in again
        // can return another text. Null stands for a refusal on both sides.
        Assert.Equal(isOwn ? Open().FindAccount(known) : null, again is null ? null : Open().FindAccount(again));
    }

    [Fact]
    public async Task World_tells_whether_its_device_opens_a_player_only_by_signing_in()
    {
        // As in a copy of a friend's world.
        Open().EnterDevice("friend", IPAddress.Loopback);
        store.Dispose();
        using var server = new TestServer(options => options with { OnlyDevice = "device", PlayersFolder = folder.Path });
        Assert.False(server.Running.NeedsSignIn);

        await server.Running.RequestProcessor.Connect("device", "", IPAddress.Loopback);
        // Connecting alone must leave the answer unchanged even after a restart. Only the sign-in
        // below turns it to true.
        server.Restart();
        Assert.False(server.Running.NeedsSignIn);

        await server.Running.RequestProcessor.SignIn("ada@example.org", "device", IPAddress.Loopback);
        server.Restart();
        Assert.True(server.Running.NeedsSignIn);
    }

    private Accounts Open(string? onlyDevice = null) => new(store, new ServerClock(TimeProvider.System), onlyDevice);

    /// <summary>
    /// Does what a world does at its start: an id found in the store wins, and the one from the
    /// file counts only if there is none.
    /// </summary>
    private long? Enter(string stored)
    {
        var id = OwnDevice.Find(store, stored) ?? stored;
        return Open(id).EnterDevice(id, IPAddress.Loopback);
    }
}
