/*
 * Checks friendships between players: invitations, the daily pack, the end of a friendship and the
 * simulated friends that the server plays itself. Most tests enter two or three clients on one
 * TestServer, join them with Befriend and read the effects on the other side through Friends and
 * News. News is more than a look, because some events are reported only once, so the number and
 * order of its calls matter. Days pass only when server.Clock is advanced.
 */
using System.Net;
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Tests.Server;

public class FriendsTests
{
    [Fact]
    public void Friends_send_each_other_packs()
    {
        using var server = new TestServer();
        using var ada = TestClient.Enter(server, "ada");
        using var bob = TestClient.Enter(server, "bob");
        var a = Friends(ada).CurrentPlayerId;
        var b = Friends(bob).CurrentPlayerId;

        Assert.True(ada.Ask<AddFriendResponse>(new AddFriendRequest(b)).Result);
        Assert.Contains(a, News(bob).ReceivedInvites);
        Assert.True(bob.Ask<AcceptFriendInvitationResponse>(new AcceptFriendInvitationRequest(a)).Result);
        // An accepted invitation is reported to the inviter once. The second call must find the
        // list empty.
        Assert.Equal([b], News(ada).SentInvitesAccepted);
        Assert.Empty(News(ada).SentInvitesAccepted);

        var pack = GetPack(server, ada);
        Assert.True(ada.Ask<SendPackResponse>(new SendPackRequest(pack, b)).Result);
        // A second pack to the same friend on one day is refused.
        Assert.False(ada.Ask<SendPackResponse>(new SendPackRequest(pack, b)).Result);
        Assert.Contains(a, News(bob).ReceivedPacks);
        // A received pack is opened by naming its sender and not the pack. Opening it again fails
        // because nothing from this friend is waiting any more.
        var content = bob.Ask<OpenPackResponse>(new OpenPackRequest(a));
        Assert.True(content is { Result: true, Amount: > 0 });
        Assert.False(bob.Ask<OpenPackResponse>(new OpenPackRequest(a)).Result);
        Assert.True(Friends(ada).Friends.Single(friend => friend.PlayerId == b).SentPackClaimed);

        // Ending the friendship on one side removes it on the other as well.
        Assert.True(bob.Ask<DeleteFriendResponse>(new DeleteFriendRequest(a)).Result);
        Assert.DoesNotContain(Friends(ada).Friends, friend => friend.PlayerId == b);
    }

    [Fact]
    public void Friend_gets_one_pack_a_day_even_after_renewing_the_friendship()
    {
        var pack = TestServer.Data.Packs.Contents[0].PackId;
        // Three packs, so that a refusal below cannot come from having none left.
        using var content = new EditedContent().StartWith((ItemTypeIds.Pack, pack, 3));
        using var server = content.StartServer();
        using var ada = TestClient.Enter(server, "ada");
        using var bob = TestClient.Enter(server, "bob");
        var (a, b) = Befriend(ada, bob);
        Assert.True(Send());
        Assert.True(bob.Ask<OpenPackResponse>(new OpenPackRequest(a)).Result);

        Assert.False(Send());
        // The friendship ends and is renewed from the other side, with bob inviting and ada
        // accepting. The day's pack still counts as sent, so the limit outlives the friendship.
        bob.Ask<DeleteFriendResponse>(new DeleteFriendRequest(a));
        bob.Ask<AddFriendResponse>(new AddFriendRequest(a));
        Assert.True(ada.Ask<AcceptFriendInvitationResponse>(new AcceptFriendInvitationRequest(b)).Result);
        Assert.False(Send());
        server.Clock.Advance(TimeSpan.FromDays(1));
        Assert.True(Send());

        bool Send() => ada.Ask<SendPackResponse>(new SendPackRequest(pack, b)).Result;
    }

    [Theory]
    [InlineData("the sender")]
    [InlineData("the receiver")]
    public void Unopened_pack_goes_back_when_the_friendship_ends(string endedBy)
    {
        var pack = TestServer.Data.Packs.Contents[0].PackId;
        using var content = new EditedContent().StartWith((ItemTypeIds.Pack, pack, 1));
        using var server = content.StartServer();
        using var ada = TestClient.Enter(server, "ada");
        using var bob = TestClient.Enter(server, "bob");
        var (a, b) = Befriend(ada, bob);
        ada.Ask<SendPackResponse>(new SendPackRequest(pack, b));

        Assert.True(endedBy == "the sender"
            ? ada.Ask<DeleteFriendResponse>(new DeleteFriendRequest(b)).Result
            : bob.Ask<DeleteFriendResponse>(new DeleteFriendRequest(a)).Result);
        // Each player started with one pack. Ada has hers back, and bob has only his own, so the
        // unopened one did not stay with him.
        Assert.Equal((1, 1), (PacksOf(ada), PacksOf(bob)));
        // The sender's game is told with its next poll.
        News(ada);
        News(ada);
        // There were two polls, but Single allows only one notification, so the returned pack is
        // announced once. The inventories asked for above were answers and are not among the
        // notifications.
        Assert.Equal(1, Assert.Single(ada.Notifications.OfType<GetInventoryResponse>()).FriendsPacksMap[pack]);

        int PacksOf(TestClient player) =>
            player.Ask<GetInventoryResponse>(new GetInventoryRequest()).FriendsPacksMap.GetValueOrDefault(pack);
    }

    [Fact]
    public void Pack_can_be_opened_after_its_sender_has_deleted_their_account()
    {
        var pack = TestServer.Data.Packs.Contents[0].PackId;
        using var content = new EditedContent().StartWith((ItemTypeIds.Pack, pack, 1));
        using var server = content.StartServer();
        using var ada = TestClient.Enter(server, "ada");
        using var bob = TestClient.Enter(server, "bob");
        ada.Ask<SetNameResponse>(new SetNameRequest("Ada"));
        var (a, b) = Befriend(ada, bob);
        Assert.True(ada.Ask<SendPackResponse>(new SendPackRequest(pack, b)).Result);
        ada.Ask<AccountDeleteResponse>(new AccountDeleteRequest());

        // A deleted sender stays visible, name included, as long as their pack is unopened. After
        // it has been opened, the friend is gone from the list.
        Assert.Equal([a], News(bob).ReceivedPacks);
        Assert.Equal("Ada", Friends(bob).Friends.Single(friend => friend.PlayerId == a).PlayerName);
        Assert.True(bob.Ask<OpenPackResponse>(new OpenPackRequest(a)).Result);

        // Bob still owns a pack of his own, so the refusal is due to the deleted receiver.
        Assert.False(bob.Ask<SendPackResponse>(new SendPackRequest(pack, a)).Result);
        Assert.Empty(News(bob).ReceivedPacks);
        Assert.DoesNotContain(Friends(bob).Friends, friend => friend.PlayerId == a);
    }

    [Fact]
    public void Notifications_omit_deleted_players_and_rejecting_keeps_friends()
    {
        using var server = new TestServer();
        using var ada = TestClient.Enter(server, "ada");
        using var bob = TestClient.Enter(server, "bob");
        using var cleo = TestClient.Enter(server, "cleo");
        var (a, b) = Befriend(ada, bob);
        var c = Friends(cleo).CurrentPlayerId;
        // Rejecting applies to open invitations only. Between friends it fails and changes
        // nothing, as the successful deletion on the next line shows.
        Assert.False(bob.Ask<RejectFriendInvitationResponse>(new RejectFriendInvitationRequest(a)).Result);
        Assert.True(bob.Ask<DeleteFriendResponse>(new DeleteFriendRequest(a)).Result);
        cleo.Ask<AddFriendResponse>(new AddFriendRequest(a));
        cleo.Ask<AccountDeleteResponse>(new AccountDeleteRequest());

        // This is ada's first poll. The accepted invitation and the new one both happened before
        // it, but the players behind them are no longer her friend or have deleted their account,
        // so neither is reported.
        var news = News(ada);
        Assert.Empty(news.SentInvitesAccepted);
        Assert.DoesNotContain(c, news.ReceivedInvites);
    }

    [Fact]
    public async Task Number_of_received_invitations_is_limited()
    {
        using var server = new TestServer();
        using var ada = TestClient.Enter(server, "ada");
        using var bob = TestClient.Enter(server, "bob");
        var a = Friends(ada).CurrentPlayerId;
        var b = Friends(bob).CurrentPlayerId;
        for (var i = 0; i < 120; i++)
        {
            // The strangers go straight to the request processor without a TestClient. Each is a
            // separate player, so the identifier 1 in their requests is not taken for a
            // repetition.
            var stranger = (await server.Running.RequestProcessor.Connect($"stranger {i}", "", IPAddress.Loopback))!.Value;
            var body = new AddFriendRequest(a).Serialize();
            await server.Running.RequestProcessor.Execute(stranger,
                new ApiMessage { Type = ApiMessageType.REQUEST, Id = 1, MethodId = (int)Method.AddFriend }, body);
        }

        // Of 120 invitations only a part is kept. The range leaves the exact limit open, but some
        // must arrive and most must not.
        Assert.InRange(News(ada).ReceivedInvites.Count, 10, 60);
        // The limit concerns what is received; ada can still invite others herself.
        Assert.True(ada.Ask<AddFriendResponse>(new AddFriendRequest(b)).Result);
    }

    [Fact]
    public void Simulated_friends_send_invitations_and_packs()
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var someone = News(client).ReceivedInvites[0];
        Assert.True(client.Ask<AcceptFriendInvitationResponse>(new AcceptFriendInvitationRequest(someone)).Result);
        // A simulated friend sends a pack as soon as the invitation is accepted, and another a day
        // after the first was opened.
        Assert.Equal([someone], News(client).ReceivedPacks);
        Assert.True(client.Ask<OpenPackResponse>(new OpenPackRequest(someone)).Result);
        Assert.Empty(News(client).ReceivedPacks);
        server.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal([someone], News(client).ReceivedPacks);
    }

    [Fact]
    public void Players_who_share_a_world_are_not_invited_by_simulated_ones_but_keep_those_they_have()
    {
        // Reads the setting that a server has when it is started without arguments, so the test
        // follows that default.
        var shared = MorvaneWorld.Server.CommandLine.Read([]).SimulatesInvitations;
        using var server = new TestServer(options => options with { SimulatesInvitations = shared });
        using var client = TestClient.Enter(server);
        server.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Empty(News(client).ReceivedInvites);

        const long maud = 210_700_000_031;
        // Simulated players can still be invited by the player. One minute later the invitation
        // has been accepted and a pack has arrived.
        Assert.True(client.Ask<AddFriendResponse>(new AddFriendRequest(maud)).Result);
        server.Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal([maud], News(client).ReceivedPacks);
    }

    [Fact]
    public void New_player_receives_invitations_an_hour_after_the_last_start_in_the_prologue()
    {
        using var server = new TestServer(options => options with { SkipsPrologue = false });
        using var client = TestClient.Enter(server);
        // The hour is counted from this request. After 50 minutes nothing may have come, and at
        // exactly 60 both invitations are there.
        client.Ask<GetInitialPlayerDataResponse>(new GetInitialPlayerDataRequest());
        Assert.True(client.Ask<SetFactsResponse>(new SetFactsRequest(new Dictionary<int, int> { [3] = 1 })).Result);
        server.Clock.Advance(TimeSpan.FromMinutes(50));
        Assert.Empty(News(client).ReceivedInvites);
        server.Clock.Advance(TimeSpan.FromMinutes(10));
        var invitations = News(client).ReceivedInvites;
        Assert.Equal(2, invitations.Count);

        Assert.True(client.Ask<RejectFriendInvitationResponse>(new RejectFriendInvitationRequest(invitations[0])).Result);
        // Rejecting removes just the one invitation and keeps the other.
        Assert.Equal(invitations.Skip(1), News(client).ReceivedInvites);
    }

    [Fact]
    public void Content_of_an_opened_pack_goes_into_the_bag()
    {
        using var bench = new RuleBench();
        var friend = bench.Player.Friends.Friends.Keys.First();
        foreach (var pack in TestServer.Data.Packs.Contents.Select(row => row.PackId).Distinct())
        {
            // The same friend is reused for each kind of pack. The entry is replaced so that a new
            // pack waits, with nothing left from the last round.
            bench.Player.Friends.Friends[friend] = new() { Status = FriendStatus.FriendRequestAccepted, ReceivedPack = pack, ReceivedWaits = true };
            // The inner dictionaries are copied too. Opening the pack changes the counts, and a
            // shared dictionary would then show the new ones as the old.
            var before = bench.Player.Bag.Items.ToDictionary(kind => kind.Key, kind => new Dictionary<int, int>(kind.Value));
            var (gold, diamonds) = (bench.Player.Wallet.Soft, bench.Player.Wallet.Hard);

            var content = bench.Do<OpenPackResponse>(new OpenPackRequest(friend));

            var kind = (ItemTypeIds)content.TypeId;
            // Currencies are kept in the wallet and not in the bag, so their old amount comes from
            // there. A kind or item that the player did not have counts as 0.
            var owned = kind == ItemTypeIds.Currencies
                ? content.ItemId == (int)CurrencyType.SoftCurrency ? gold : diamonds
                : before.GetValueOrDefault(kind)?.GetValueOrDefault(content.ItemId) ?? 0;
            // Which content comes out is known only from the answer. Its row in the table gives
            // the allowed amounts, and Single fails if the answer names something that the pack
            // cannot hold.
            var row = TestServer.Data.Packs.Contents.Single(row => row.PackId == pack && row.ItemTypeId == kind && row.ItemId == content.ItemId);
            Assert.InRange(content.Amount, row.Min, row.Max);
            Assert.Equal(owned + content.Amount, ItemGrants.Count(bench.Player, kind, content.ItemId));
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    [InlineData(123_456_789_012)]
    public void Unknown_players_cannot_be_invited(long id)
    {
        using var server = new TestServer();
        using var client = TestClient.Enter(server);
        var answer = client.Ask<AddFriendResponse>(new AddFriendRequest(id));
        // The answer repeats the identifier that was asked for, even though the invitation failed.
        Assert.Equal((false, id), (answer.Result, answer.First));
    }

    /// <summary>One invites the other, who accepts. Returns the identifiers of both.</summary>
    private static (long One, long Other) Befriend(TestClient one, TestClient other)
    {
        // Both identifiers are fetched first because each side needs that of the other. The
        // answers below are not checked here, so a failure shows only in the calling test.
        var ids = (One: Friends(one).CurrentPlayerId, Other: Friends(other).CurrentPlayerId);
        one.Ask<AddFriendResponse>(new AddFriendRequest(ids.Other));
        other.Ask<AcceptFriendInvitationResponse>(new AcceptFriendInvitationRequest(ids.One));
        return ids;
    }

    private static GetFriendsResponse Friends(TestClient client) => client.Ask<GetFriendsResponse>(new GetFriendsRequest());

    /// <summary>
    /// Calling this changes what the next call returns, since accepted invitations are reported
    /// once.
    /// </summary>
    private static GetFriendsNotificationsResponse News(TestClient client) =>
        client.Ask<GetFriendsNotificationsResponse>(new GetFriendsNotificationsRequest());

    /// <summary>Wins fights until a monster drops a pack.</summary>
    private static int GetPack(TestServer server, TestClient client)
    {
        // Returns at once if the player already has a pack. Otherwise each round wins one fight
        // and lets an hour pass, so that Win finds a living monster again. Drops depend on chance,
        // and the limit of 200 rounds turns endless bad luck into a failed test.
        for (var i = 0; ; i++)
        {
            if (client.Ask<GetInventoryResponse>(new GetInventoryRequest()).FriendsPacksMap is { Count: > 0 } packs)
                return packs.Keys.First();
            Assert.True(i < 200, "no monster carried a pack");
            FightTests.Win(server, client, 0);
            server.Clock.Advance(TimeSpan.FromHours(1));
        }
    }
}
