using Microsoft.Data.Sqlite;
using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Tests.Server;

public sealed class StorageTests : IDisposable
{
    private static readonly Dictionary<string, Action<string>> Damages = new()
    {
        ["emptied"] = file => File.WriteAllBytes(file, []),
        ["deleted"] = File.Delete,
        ["cut short"] = file => File.WriteAllBytes(file, File.ReadAllBytes(file)[..9000]),
        ["overwritten"] = file => File.WriteAllText(file, new string('x', 20_000)),
        ["one part broken"] = file =>
        {
            using var connection = new SqliteConnection($"Data Source={file};Pooling=false");
            connection.Open();
            using var command = new SqliteCommand("UPDATE parts SET data = CAST('{\"Items' AS BLOB) WHERE name = 'Bag'", connection);
            Assert.Equal(1, command.ExecuteNonQuery());
        },
    };

    private readonly List<StorageEventKind> events = [];
    private readonly TestServer server;

    public StorageTests() => server = new TestServer(options => options with { OnStorageEvent = happened => events.Add(happened.Kind) });

    public static TheoryData<string> DamageNames => [.. Damages.Keys];

    private string Database => Path.Combine(server.Options.PlayersFolder, "players.db");

    public void Dispose() => server.Dispose();

    [Theory]
    [MemberData(nameof(DamageNames))]
    public void Damaged_database_is_replaced_by_its_backup(string damage)
    {
        PlayAndStop();
        Damages[damage](Database);
        server.Restart();

        Assert.Equal("Ada", StoredName());
        Assert.Equal([StorageEventKind.Restored], events);
        Assert.Equal(damage != "deleted", Directory.GetFiles(server.Options.PlayersFolder, "players.db.damaged-*").Length > 0);
    }

    [Fact]
    public void Loss_without_a_valid_backup_is_reported_and_files_are_kept()
    {
        PlayAndStop();
        Damages["cut short"](Database);
        Damages["overwritten"](PlayerStore.BackupOf(Database));
        server.Restart();

        Assert.Equal("", StoredName());
        Assert.Equal([StorageEventKind.Lost], events);
        Assert.Contains(Directory.GetFiles(server.Options.PlayersFolder, "*.damaged-*"), file => new FileInfo(file).Length == 9000);
    }

    [Fact]
    public void Failing_backup_is_logged_once()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        var log = new List<string>();
        Directory.CreateDirectory(PlayerStore.BackupOf(file) + ".new");
        using (var store = new PlayerStore(file, _ => { }, log.Add))
            store.Transact(() => store.Create(player: 1, now: 0));

        Assert.Contains("cannot be backed up", Assert.Single(log));
    }

    [Fact]
    public void Client_that_never_acknowledges_is_limited_but_still_served()
    {
        var session = new PlayerSession(new Player(1, []), Enumerable.Range(0, 10_000).ToDictionary(id => (long)id, _ => new byte[1]), now: 0);

        Assert.Equal([0], session.RemoveExpired(now: 1));
        Assert.NotNull(session.FindAnswer(9_999));
    }

    [Fact]
    public void Size_of_unacknowledged_responses_is_limited()
    {
        var session = new PlayerSession(new Player(1, []), [], now: 0);
        for (var request = 1; request <= 20; request++)
            session.Store(request, new byte[1 << 20]);

        Assert.Equal([1, 2, 3, 4], session.RemoveExpired(now: 1));
    }

    [Fact]
    public void Acknowledged_response_is_kept_for_a_late_repeat()
    {
        var session = new PlayerSession(new Player(1, []), [], now: 0);
        session.Store(7, [1]);
        session.Acknowledge([7, 7], now: 0);

        Assert.Empty(session.RemoveExpired(now: 15));
        Assert.Equal([7], session.RemoveExpired(now: 16));
    }

    [Fact]
    public void Deletion_is_answered_before_the_next_request_closes_the_connection()
    {
        using var client = TestClient.Enter(server);
        client.Send([.. client.Pack(new AccountDeleteRequest(), 1), .. client.Pack(new PingRequest(), 2)]);

        Assert.True(Assert.IsType<AccountDeleteResponse>(client.ReadAnswer().Answer).Result);
    }

    private void PlayAndStop()
    {
        using (var client = TestClient.Enter(server))
            client.Ask<SetNameResponse>(new SetNameRequest("Ada"));
        server.Running.Dispose();
    }

    private string StoredName()
    {
        using var client = TestClient.Enter(server);
        return client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Name;
    }
}
