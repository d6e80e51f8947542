/*
 * Covers how devices and mail accounts get player ids, and how many new players one household may
 * create. An id is first only reserved in Accounts; it reaches the store when the device enters or
 * is given to an account on sign-in. The tests use a real database in a temporary folder, and
 * those about the limit control the time themselves.
 */
using System.Net;
using Microsoft.Data.Sqlite;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Tests.Server;

public class AccountsTests
{
    [Fact]
    public void Device_is_stored_only_when_it_connects()
    {
        using var folder = new TestFolder();
        // Declared after the folder and so disposed before it, which closes the database before
        // its folder goes.
        using var store = new PlayerStore(Path.Combine(folder.Path, "players.db"), _ => { }, _ => { });
        var accounts = new Accounts(store, new ServerClock(TimeProvider.System));

        var id = accounts.FindOrReserveId("a-device")!.Value;
        Assert.False(store.Exists(id));
        // Asking again must return the same reservation although nothing is stored yet; otherwise
        // the id announced to the device would differ from the one it enters with.
        Assert.Equal(id, accounts.FindOrReserveId("a-device"));
        Assert.Equal(id, accounts.EnterDevice("a-device", IPAddress.Loopback));
        Assert.True(store.Exists(id));
        Assert.Equal(id, accounts.FindOrReserveId("a-device"));
    }

    [Fact]
    public void Signing_in_before_the_first_connection_keeps_the_players_id()
    {
        using var folder = new TestFolder();
        using var store = new PlayerStore(Path.Combine(folder.Path, "players.db"), _ => { }, _ => { });
        var accounts = new Accounts(store, new ServerClock(TimeProvider.System));

        var id = accounts.FindOrReserveId("a-device");
        var account = accounts.SignIn("someone@example.org", "a-device", IPAddress.Loopback)!;
        Assert.Equal(id, accounts.FindAccount(account));
        // The reserved id now belongs to the account, so the device on its own gets a new player.
        Assert.NotEqual(id, accounts.EnterDevice("a-device", IPAddress.Loopback));
    }

    [Theory]
    [InlineData("a@example.org", true)]
    [InlineData("a@example.orgb@example.org", false)]
    [InlineData("@example.org", false)]
    [InlineData("a@", false)]
    [InlineData("a b@example.org", false)]
    public void Mail_address_has_one_name_and_one_host(string text, bool isMail) => Assert.Equal(isMail, Accounts.IsMail(text));

    /// <summary>
    /// An IPv4 address counts by itself. The two IPv6 addresses differ from the fourth group on and
    /// still share one allowance, while the neighbour differs in the third group and has its own.
    /// </summary>
    [Theory]
    [InlineData("192.0.2.7", "192.0.2.7", "192.0.2.8")]
    [InlineData("2001:db8:7:1::1", "2001:db8:7:ff00::2", "2001:db8:8:1::1")]
    public void Household_cannot_create_players_without_limit(string first, string second, string ofNeighbour)
    {
        using var folder = new TestFolder();
        using var store = new PlayerStore(Path.Combine(folder.Path, "players.db"), _ => { }, _ => { });
        var time = new ManualTimeProvider();
        var accounts = new Accounts(store, new ServerClock(time));
        var flood = IPAddress.Parse(second);
        var neighbour = IPAddress.Parse(ofNeighbour);

        for (var i = 0; i < Limits.NewPlayersAtOnce; i++)
            accounts.EnterDevice($"device {i}", IPAddress.Parse(first));
        Assert.Throws<ProtocolException>(() => accounts.EnterDevice("one too many", flood));
        // Signing in draws on the same allowance, so it is no way around the limit.
        Assert.Throws<ProtocolException>(() => accounts.SignIn("someone@example.org", "one too many", flood));

        // This device already has a player, so entering again costs nothing even when the
        // allowance is used up.
        Assert.NotNull(accounts.EnterDevice("device 3", flood));
        Assert.NotNull(accounts.EnterDevice("another", neighbour));
        // Setting the clock ahead doesn't refill the allowance. Then it is set to 40 days before
        // the start, and Advance lets the time for one new player pass: exactly one more is
        // accepted, and the next is refused.
        time.Now += TimeSpan.FromDays(40);
        Assert.Throws<ProtocolException>(() => accounts.EnterDevice("one too many", flood));
        time.Now -= TimeSpan.FromDays(80);
        time.Advance(TimeSpan.FromSeconds(Limits.SecondsForNewPlayer));
        Assert.NotNull(accounts.EnterDevice("one too many", flood));
        Assert.Throws<ProtocolException>(() => accounts.EnterDevice("the next", flood));
    }

    [Fact]
    public void Failed_writes_do_not_count_as_new_players()
    {
        using var folder = new TestFolder();
        using var store = new PlayerStore(folder.File("players.db"), _ => { }, _ => { });
        var accounts = new Accounts(store, new ServerClock(new ManualTimeProvider()));
        var reserved = accounts.FindOrReserveId("a-device")!.Value;
        // Occupies the reserved id in the store, so creating the player under it fails in the
        // database.
        store.Create(reserved, now: 0);
        var address = IPAddress.Parse("192.0.2.7");
        // Runs once more than the limit allows. If failures counted, the last round would throw a
        // ProtocolException, which Assert.Throws doesn't accept in place of a SqliteException.
        for (var i = 0; i <= Limits.NewPlayersAtOnce; i++)
            Assert.Throws<SqliteException>(() => accounts.EnterDevice("a-device", address));
        store.Delete(reserved);
        Assert.NotNull(accounts.EnterDevice("a-device", address));
    }
}
