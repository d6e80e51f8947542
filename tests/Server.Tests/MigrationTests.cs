/*
 * Puts databases saved by earlier versions under a test server and checks that their player goes
 * on with the same gold, stored responses and a converted bag. Open stops the server, copies an
 * embedded database over players.db, changes it with SQL and restarts, so that the server meets
 * the old data as it would after an update. The tests then repeat or continue the numbered
 * requests of the saved player. The last test makes such a database with the current version and
 * fails until it is embedded too.
 */
using Microsoft.Data.Sqlite;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Tests.Server;

/// <summary>
/// The folder Databases has a database of each version, as its server has saved it. In each, one player with the device of the tests was given 1000
/// gold by request 7. The latest also shows whether a new SQLite would write other texts into the schema.
/// </summary>
public sealed class MigrationTests : IDisposable
{
    private readonly TestServer server = new(options => options with { Developer = true });

    private string Database => Path.Combine(server.Options.PlayersFolder, "players.db");

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Sizes of version 1 come out multiplied by 2.5: 100 becomes 250, and 130 becomes 325. From
    /// version 2 on they stay as stored, so a bag of 250 is not enlarged a second time.
    /// </summary>
    [Theory]
    [InlineData(1, 100, 250)]
    [InlineData(1, 130, 325)]
    [InlineData(2, 250, 250)]
    [InlineData(3, 325, 325)]
    [InlineData(4, 325, 325)]
    public void Older_database_keeps_its_responses_and_its_bags_grow_like_new_ones(int version, int size, int expected)
    {
        // The column holds JSON as a blob, while json_set works on text, hence the cast in both
        // directions.
        Open(version, $"UPDATE parts SET data = CAST(json_set(CAST(data AS TEXT), '$.Size', {size}) AS BLOB) WHERE name = 'Bag'");
        using (var client = TestClient.Enter(server))
            Assert.Equal(1250, client.Ask<AddGoldResponse>(new AddGoldRequest(1000), id: 7).Param);
        // Stopped first, so that the server has saved and closed the file before another store
        // opens it.
        server.Running.Dispose();

        using var store = new PlayerStore(Database, _ => { }, _ => { });
        var player = store.FindKey(KeyKind.Device, Accounts.Hash("device-of-a-test"))!.Value;
        // The player is built anew from the stored parts, so this checks what was saved and not
        // what the server had in memory.
        Assert.Equal(expected, new Player(player, store.LoadParts(player)).Bag.Size);
    }

    /// <summary>It also stored responses to requests that only fetch data.</summary>
    [Fact]
    public void Player_with_many_responses_of_an_earlier_version_plays_on_and_no_request_is_executed_twice()
    {
        Method[] fetching =
        [
            Method.LoadCells, Method.GetLocationsByCell, Method.GetFriends, Method.GetInitialPlayerData, Method.GetWeather,
            Method.GetFriendsNotifications,
        ];
        Open(3, string.Concat(fetching.Select(method =>
        {
            // The payload alone has Limits.UnacknowledgedResponses bytes, so the six responses
            // together exceed that number more than six times.
            var header = new ApiMessage { Type = ApiMessageType.RESPONSE, Id = (int)method, MethodId = (int)method };
            var frames = Convert.ToHexString(Frame.ToClient(Channel.API, header, new byte[Limits.UnacknowledgedResponses]));
            // Selecting from players adds the row for each player in the database without knowing
            // their ids.
            return $"INSERT INTO answers SELECT id, {(int)method}, X'{frames}', unixepoch() FROM players;";
        })));

        using var client = TestClient.Enter(server);
        Assert.Equal(1251, client.Ask<AddGoldResponse>(new AddGoldRequest(1), id: 8).Param);
        // Request 7 gets its stored response of 1250. Executed again, it would give 2251, and
        // request 9 below would not give 1252.
        Assert.Equal(1250, client.Ask<AddGoldResponse>(new AddGoldRequest(1000), id: 7).Param);
        Assert.Equal(1252, client.Ask<AddGoldResponse>(new AddGoldRequest(1), id: 9).Param);
    }

    [Fact]
    public void Later_migrations_can_be_tested_with_a_database_of_this_version()
    {
        // The same player, request and amount as in the saved databases, so that the copy can be
        // added to the tests above as it is.
        using (var client = TestClient.Enter(server))
            client.Ask<AddGoldResponse>(new AddGoldRequest(1000), id: 7);
        server.Running.Dispose();
        var name = $"version-{PlayerStore.Versions.Length}.db";
        var copy = Path.Combine(AppContext.BaseDirectory, name);
        File.Copy(Database, copy, overwrite: true);
        // The copy is made before this check, so it is already there to be moved when the check
        // fails.
        Assert.True(typeof(MigrationTests).Assembly.GetManifestResourceNames().Contains(name), $"Move {copy} to the folder Databases, and test it above.");
    }

    private void Open(int version, string change)
    {
        // The running server has the file open, so it has to end before the file is replaced.
        server.Running.Dispose();
        using (var saved = typeof(MigrationTests).Assembly.GetManifestResourceStream($"version-{version}.db")!)
        using (var file = File.Create(Database))
            saved.CopyTo(file);
        // Without pooling, disposing of the connection really closes the file. A pooled one would
        // still hold it when the server restarts.
        using (var connection = new SqliteConnection($"Data Source={Database};Pooling=false"))
        {
            connection.Open();
            using var command = new SqliteCommand(change, connection);
            // Zero changed rows would mean that the SQL matched nothing, and the test would pass
            // or fail for the wrong reason.
            Assert.NotEqual(0, command.ExecuteNonQuery());
        }

        server.Restart();
    }
}
