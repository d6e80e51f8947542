/*
 * Checks that an answer is held back until the change behind it has been flushed, while players
 * without changes are served. The server gets a Flush function that counts its calls, waits at the
 * gate mayFlush and can fail once. BeginWhileFlushing closes the gate and starts a change on
 * another thread, and AssertWaits shows that it hangs and then opens the gate. Clients must have
 * entered before the gate closes, or they would wait as well.
 */
using System.Net;
using System.Net.Http.Json;

namespace MorvaneWorld.Tests.Server;

/// <summary>What a player has been told is on the disk, and nobody waits for the changes of others.</summary>
public sealed class FlushTests : IDisposable
{
    /// <summary>
    /// Each action returns only when its change has been answered, which is what the test measures.
    /// The names serve as test data because the test runner can list strings but not delegates.
    /// </summary>
    private static readonly Dictionary<string, Action<TestServer, TestClient>> Changes = new()
    {
        ["a request"] = static (_, ada) => ada.Ask<SetNameResponse>(new SetNameRequest("Ada")),
        ["a deletion"] = static (_, ada) => ada.Ask<AccountDeleteResponse>(new AccountDeleteRequest()),
        ["what a new player sees"] = static (server, _) => AskFirst(server, "cleo"),
        ["signing in"] = static (server, _) =>
        {
            using var http = new HttpClient();
            http.PostAsJsonAsync(server.Running.SignInUrl, new { Email = "ada@example.org", DeviceId = "ada" }).Wait(TestWait.Limit);
        },
        ["the clock"] = static (server, _) => server.Running.ClockOffset = TimeSpan.FromHours(1),
        ["a key"] = static (server, _) => server.Running.RequestProcessor.Keep("another", static () => [1]).Wait(TestWait.Limit),
    };

    private readonly List<StorageEventKind> events = [];
    /// <summary>
    /// The gate is open at first, so that players can enter.
    /// </summary>
    private readonly ManualResetEventSlim mayFlush = new(true);
    private readonly TestServer server;
    /// <summary>
    /// Counts flushes that have begun, including one that is held at the gate.
    /// </summary>
    private int flushes;
    /// <summary>
    /// Makes one flush fail. Flush resets it in the same step, so the next attempt succeeds.
    /// </summary>
    private bool fails;

    public FlushTests() => server = new TestServer(options => options with
    {
        Developer = true,
        OnStorageEvent = happened => events.Add(happened.Kind),
        Flush = _ =>
        {
            // Must come before the wait, because BeginWhileFlushing recognises a held flush by the
            // higher count.
            Interlocked.Increment(ref flushes);
            mayFlush.Wait(TestWait.Limit);
            if (Interlocked.Exchange(ref fails, false))
                throw new IOException("The disk has failed.");
        },
    });

    public static TheoryData<string> ChangeNames => [.. Changes.Keys];

    public void Dispose()
    {
        // The gate is opened first so that a held flush cannot block the end of the server, and
        // disposed last because a flush may use it until then.
        mayFlush.Set();
        server.Dispose();
        mayFlush.Dispose();
    }

    [Theory]
    [MemberData(nameof(ChangeNames))]
    public void Change_is_answered_when_it_is_on_the_disk_and_others_go_on(string change)
    {
        using var ada = TestClient.Enter(server, "ada");
        using var bob = TestClient.Enter(server, "bob");

        var answer = BeginWhileFlushing(() => Changes[change](server, ada));
        // These are answered while the flush for the other player is still held.
        Assert.True(bob.Ask<PingResponse>(new PingRequest()).Result);
        Assert.NotNull(bob.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()));
        AssertWaits(answer);
    }

    [Fact]
    public void Repeated_request_and_its_effects_wait_like_the_first()
    {
        using var lost = TestClient.Enter(server, "ada");
        using var ada = TestClient.Enter(server, "ada");
        // Both clients are the same player, and the equal identifier 5 makes the second request a
        // repetition of the first.
        var first = BeginWhileFlushing(() => lost.Ask<SetNameResponse>(new SetNameRequest("Ada"), id: 5));

        var repeated = Task.Run(() => ada.Ask<SetNameResponse>(new SetNameRequest("Ada"), id: 5));
        var seen = Task.Run(() => AskFirst(server, "ada"));
        // WhenAny finishes with the earliest of the three, so not one of them may be answered
        // before the flush.
        AssertWaits(Task.WhenAny(first, repeated, seen), first, repeated, seen);
    }

    [Fact]
    public void All_who_wait_share_a_flush()
    {
        var players = Enumerable.Range(0, 20).Select(i => TestClient.Enter(server, $"player {i}")).ToList();
        AskFirst(server, "player 0");
        var before = flushes;

        var first = BeginWhileFlushing(() => players[0].Ask<SetNameResponse>(new SetNameRequest("Ada")));
        // Sends without reading, since waiting for an answer would block here while the gate is
        // closed.
        foreach (var player in players.Skip(1))
            player.Send(player.Pack(new SetNameRequest("Ada"), 1000));
        AssertWaits(first);
        Assert.All(players.Skip(1), player => Assert.Equal(1000, player.ReadAnswer().Id));
        // The held flush began before the other 19 requests came, so at least a second one is
        // needed. Without sharing there would be about 20.
        Assert.InRange(flushes - before, 2, 5);
        players.ForEach(player => player.Dispose());
    }

    [Fact]
    public void Failed_flush_is_reported_and_the_repeated_request_answered_when_the_disk_works()
    {
        int gold;
        using (var ada = TestClient.Enter(server, "ada"))
        {
            // Adding 0 is a way to read the balance.
            gold = ada.Ask<AddGoldResponse>(new AddGoldRequest(0)).Param;
            fails = true;
            // The server closes the connection instead of confirming a change that is not on the
            // disk.
            Assert.Throws<EndOfStreamException>(() => ada.Ask<AddGoldResponse>(new AddGoldRequest(100), id: 5));
        }

        using var again = TestClient.Enter(server, "ada");
        // The repetition is answered but not applied again: a balance of 50 becomes 150 and not
        // 250.
        Assert.Equal(gold + 100, again.Ask<AddGoldResponse>(new AddGoldRequest(100), id: 5).Param);
        Assert.Equal([StorageEventKind.NotWritable, StorageEventKind.Writable], events);
    }

    /// <summary>
    /// Uses a connection of its own and returns once the first request on it has been answered.
    /// </summary>
    private static void AskFirst(TestServer server, string device)
    {
        using var client = TestClient.Enter(server, device);
        client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());
    }

    /// <summary>
    /// Returns when a flush is held at the gate. No other flush may be under way, or its count
    /// could be mistaken for that of the change. The caller has to open the gate again.
    /// </summary>
    private Task BeginWhileFlushing(Action change)
    {
        mayFlush.Reset();
        var before = flushes;
        var answer = Task.Run(change);
        TestWait.Until(() => flushes > before);
        return answer;
    }

    /// <summary>
    /// A fifth of a second without an answer is taken as waiting. Once the gate is open, all tasks
    /// must finish, and an exception in one of them surfaces here.
    /// </summary>
    private void AssertWaits(Task first, params Task[] all)
    {
        Assert.False(first.Wait(TimeSpan.FromSeconds(0.2)));
        mayFlush.Set();
        Assert.True(Task.WaitAll([first, .. all], TestWait.Limit));
    }
}
