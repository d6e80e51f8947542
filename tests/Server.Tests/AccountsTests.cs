using MorvaneWorld.Server;
using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Tests.Server;

public class AccountsTests
{
    [Fact]
    public void Device_is_stored_only_when_it_connects()
    {
        using var folder = new TestFolder();
        using var store = new PlayerStore(Path.Combine(folder.Path, "players.db"), _ => { }, _ => { });
        var accounts = new Accounts(store, new ServerClock(TimeProvider.System));

        var id = accounts.FindOrReserveId("a-device")!.Value;
        Assert.False(store.Exists(id));
        Assert.Equal(id, accounts.FindOrReserveId("a-device"));
        Assert.Equal(id, accounts.EnterDevice("a-device"));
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
        var account = accounts.SignIn("someone@example.org", "a-device")!;
        Assert.Equal(id, accounts.FindAccount(account));
        Assert.NotEqual(id, accounts.EnterDevice("a-device"));
    }
}
