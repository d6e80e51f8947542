using System.Diagnostics;
using System.Net;
using System.Runtime.CompilerServices;
using System.Runtime.Versioning;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Tests.Server;

public sealed class StorageTests : IDisposable
{
    private static readonly Dictionary<string, Action<string>> Damages = new()
    {
        ["emptied"] = file => File.WriteAllBytes(file, []),
        ["deleted"] = File.Delete,
        ["cut short"] = file => File.WriteAllBytes(file, File.ReadAllBytes(file)[..9000]),
        ["overwritten"] = file => File.WriteAllText(file, new string('x', 20_000)),
        ["one part broken"] = file => Assert.NotNull(
            Run(file, "UPDATE parts SET data = CAST('{\"Items' AS BLOB) WHERE name = 'Bag' RETURNING name")),
    };

    private readonly List<StorageEventKind> events = [];
    private readonly TestServer server;

    public StorageTests() => server = new TestServer(options => options with { OnStorageEvent = happened => events.Add(happened.Kind) });

    public static TheoryData<string> DamageNames => [.. Damages.Keys];

    private string Database => Path.Combine(server.Options.PlayersFolder, "players.db");

    private StoreCopies Copies => new(Database, server.Clock);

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

    /// <summary>Players link to another disk on purpose. But a folder from somebody else can link to anything.</summary>
    [Fact]
    public void Links_to_players_are_used_and_no_other_file_changes()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Only administrators can create links.");
        using var elsewhere = new TestFolder();
        PlayAndStop();
        var players = elsewhere.File("players.db");
        File.Move(Database, players);
        File.CreateSymbolicLink(Database, players);
        server.Restart();
        Assert.Equal("Ada", StoredName());
        server.Running.Dispose();
        Assert.Equal((players, 0), (new FileInfo(Database).LinkTarget, events.Count));

        var letter = elsewhere.File("letter");
        File.WriteAllText(letter, "Dear aunt");
        Run(elsewhere.File("contacts"), "CREATE TABLE contacts (name)");
        var contacts = File.ReadAllBytes(elsewhere.File("contacts"));
        File.Delete(Database);
        File.CreateSymbolicLink(Database, elsewhere.File("contacts"));
        Assert.Throws<OtherSchemaException>(server.Restart);
        File.Delete(Database);
        File.CreateSymbolicLink(Copies.UnfinishedRestore, letter);
        server.Restart();
        Assert.Equal("Ada", StoredName());
        Assert.Equal([StorageEventKind.Restored], events);
        Assert.Equal("Dear aunt", File.ReadAllText(letter));
        Assert.Equal(contacts, File.ReadAllBytes(elsewhere.File("contacts")));
    }

    /// <summary>As after a killed game and an interrupted copy. SQLite then reports the same as for a failing disk.</summary>
    [Fact]
    public void Database_that_is_cut_short_beside_its_log_counts_as_damaged()
    {
        using var folder = new TestFolder();
        var (file, open) = (folder.File("players.db"), folder.File("open.db"));
        using (var store = new PlayerStore(open, _ => { }, _ => { }))
        {
            store.Transact(() => store.Create(1, now: 0));
            store.Transact(() => store.SavePart(1, "Bag", [.. Enumerable.Repeat((byte)'1', 20_000)]));
            TestWait.Until(store.TryCheckpoint);
            store.Transact(() => store.Create(2, now: 0));
            File.Copy(open, file);
            File.Copy(open + "-wal", file + "-wal");
        }

        File.WriteAllBytes(file, File.ReadAllBytes(file)[..^4096]);
        StoreRecovery.Open(file, happened => events.Add(happened.Kind), _ => { }, TimeProvider.System).Dispose();
        Assert.Equal([StorageEventKind.Lost], events);
    }

    /// <summary>Somebody may have added it on purpose. In a folder from somebody else, it could run forever.</summary>
    [Theory]
    [InlineData("CREATE TRIGGER stranger BEFORE INSERT ON answers BEGIN DELETE FROM parts; END")]
    [InlineData("ALTER TABLE answers RENAME TO others; CREATE VIEW stranger AS SELECT * FROM others")]
    [InlineData("CREATE INDEX stranger ON parts (hex(data))")]
    public void Database_with_another_schema_ends_the_start_and_stays_but_a_copy_is_passed_over(string change)
    {
        PlayAndStop();
        server.Clock.Advance(TimeSpan.FromDays(1));
        server.Restart();
        PlayAndStop();
        Run(Database, change);
        var files = Directory.GetFiles(server.Options.PlayersFolder).Order();
        Assert.Contains("\"stranger\"", Assert.Throws<OtherSchemaException>(server.Restart).Message);
        Assert.Equal(files, Directory.GetFiles(server.Options.PlayersFolder).Order());

        File.Move(Database, Copies.Latest, overwrite: true);
        server.Restart();
        Assert.Equal("Ada", StoredName());
        Assert.Equal([StorageEventKind.Restored], events);
    }

    /// <summary>Each start asks the latest copy for its number, in whatever folder.</summary>
    [Fact]
    public void No_expression_of_a_copy_is_calculated()
    {
        using var folder = new TestFolder();
        var copy = folder.File("players.db.backup");
        Run(copy, "CREATE TABLE secrets (name, value AS (hex(name))); INSERT INTO secrets VALUES ('receipts')");
        Assert.Null(StoreContent.Identify(copy));
    }

    [Fact]
    public void Loss_without_a_valid_backup_is_reported_and_files_are_kept()
    {
        PlayAndStop();
        Damages["cut short"](Database);
        foreach (var copy in Copies.BestFirst)
            Damages["overwritten"](copy);
        server.Restart();

        Assert.Equal("", StoredName());
        Assert.Equal([StorageEventKind.Lost], events);
        Assert.Contains(Directory.GetFiles(server.Options.PlayersFolder, "*.damaged-*"), file => new FileInfo(file).Length == 9000);
    }

    [Fact]
    public void Copy_of_the_day_is_used_without_a_valid_backup()
    {
        PlayAndStop();
        server.Clock.Advance(TimeSpan.FromDays(1));
        server.Restart();
        PlayAndStop();
        Damages["cut short"](Database);
        Damages["overwritten"](Copies.Latest);
        server.Restart();

        Assert.Equal("Ada", StoredName());
        Assert.Equal([StorageEventKind.Restored], events);
    }

    /// <summary>In turn, because people try what they find.</summary>
    [Fact]
    public void Latest_copy_is_kept_when_an_earlier_state_was_put_back()
    {
        using var copies = new TestFolder();
        PlayAndStop("Ada");
        File.Copy(Database, copies.File("earlier"));
        PlayDays("Bea");
        File.Copy(copies.File("earlier"), Database, overwrite: true);
        PlayDays("Cleo");
        Assert.Equal("Bea", NameIn(SetAside()));

        File.Move(SetAside(), Database, overwrite: true);
        PlayDays("Dora");
        Assert.Equal("Cleo", NameIn(SetAside()));
        Assert.Equal([StorageEventKind.SetAside, StorageEventKind.SetAside], events);

        string SetAside() => Assert.Single(Directory.GetFiles(server.Options.PlayersFolder, "players.db.replaced-*"));
    }

    /// <summary>As when another program has written into the open file.</summary>
    [Fact]
    public void Backup_is_never_replaced_by_one_that_the_next_start_would_refuse()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        using (var store = new PlayerStore(file, _ => { }, _ => { }))
        {
            store.Transact(() =>
            {
                store.Create(1, now: 0);
                store.SavePart(1, "Character", [.. "{\"Name\":\"Ada\"}"u8]);
            });
            TestWait.Until(() => File.Exists(file + ".backup"));
            store.Transact(() => store.SavePart(1, "Character", [.. "{\"Name\":"u8]));
        }

        StoreRecovery.Open(file, happened => events.Add(happened.Kind), _ => { }, TimeProvider.System).Dispose();
        Assert.Equal("Ada", NameIn(file));
        Assert.Equal([StorageEventKind.Restored], events);
    }

    [Fact]
    public void Last_copy_of_each_day_is_kept_for_a_week()
    {
        PlayDays("Ada", "Bea", "Cleo", "Dora", "Edda", "Fee", "Gerda", "Hanna", "Ida");

        Assert.Equal(["Hanna", "Gerda", "Fee", "Edda", "Dora", "Cleo", "Bea"], NamesInDailyCopies());
    }

    [Theory]
    [InlineData(1970)]
    [InlineData(2099)]
    public void Copies_are_kept_when_the_date_was_wrong_for_two_days(int year)
    {
        PlayDays("Ada", "Bea", "Cleo", "Dora", "Edda", "Fee", "Gerda", "Hanna");
        var today = server.Clock.Now;
        server.Clock.Now = new(year, 1, 1, 12, 0, 0, TimeSpan.Zero);
        PlayDays("Wrong", "Date");
        server.Clock.Now = today;
        PlayDays("Ida");

        Assert.Equal(["Gerda", "Fee", "Edda", "Dora", "Cleo"], NamesInDailyCopies().TakeLast(5));
    }

    /// <summary>As by a computer with an empty battery.</summary>
    [Fact]
    public void Copies_are_kept_when_each_start_begins_with_an_old_date()
    {
        PlayDays("Ada", "Bea", "Cleo");
        var today = server.Clock.Now;
        for (var start = 0; start < 7; start++)
        {
            server.Clock.Now = new(2020, 1, 1, 12, 0, 0, TimeSpan.Zero);
            server.Restart();
            using (var client = TestClient.Enter(server))
                client.Ask<SetNameResponse>(new SetNameRequest("Dora"));
            TestWait.Until(() => File.GetLastWriteTimeUtc(Copies.Latest).Year == 2020);
            server.Clock.Now = today;
            PlayAndStop("Dora");
        }

        Assert.Equal(["Bea", "Ada"], NamesInDailyCopies().TakeLast(2));
    }

    /// <param name="isInterrupted">Whether a server was killed when it had renamed the latest.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Copies_of_an_earlier_version_get_numbers(bool isInterrupted)
    {
        PlayDays("Ada", "Bea", "Cleo");
        if (!isInterrupted)
            File.Move(Database + ".day-1", Database + ".day-2027-06-02");
        File.Move(Database + ".day-2", Database + ".day-2027-06-01");
        PlayDays("Dora");

        Assert.Equal(["Cleo", "Bea", "Ada"], NamesInDailyCopies());
    }

    [Fact]
    public void Copy_from_a_day_in_the_future_is_not_restored_while_there_is_another()
    {
        server.Clock.Advance(TimeSpan.FromDays(400));
        PlayAndStop("Future");
        server.Clock.Advance(TimeSpan.FromDays(-400));
        foreach (var name in (string[])["Monday", "Tuesday", "Wednesday"])
        {
            server.Restart();
            PlayAndStop(name);
            server.Clock.Advance(TimeSpan.FromDays(1));
        }

        Damages["cut short"](Database);
        Damages["overwritten"](Copies.Latest);
        server.Restart();

        Assert.Equal("Tuesday", StoredName());
    }

    [Fact]
    public void Copies_never_take_the_space_that_players_need()
    {
        const long disk = 12 << 20;
        using var folder = new TestFolder();
        var clock = new ManualTimeProvider();
        var log = new List<string>();
        var content = JsonSerializer.SerializeToUtf8Bytes(new string('x', 1_600_000));
        for (var day = 1; day <= 12; day++)
        {
            // On the sixth day, the server was killed while it made a copy.
            if (day == 6)
                File.WriteAllBytes(folder.File("players.db.backup.new"), new byte[FreeSpace()]);
            using (var store = new PlayerStore(folder.File("players.db"), _ => { }, log.Add, clock, FreeSpace))
                store.Transact(() =>
                {
                    if (day == 1)
                        store.Create(1, now: 0);
                    store.SavePart(1, "Large", content);
                    store.SavePart(1, "Day", JsonSerializer.SerializeToUtf8Bytes(day));
                });
            Assert.True(FreeSpace() > 4 << 20, $"{FreeSpace()} bytes are free after day {day}.");
            clock.Advance(TimeSpan.FromDays(1));
        }

        Assert.NotEmpty(log);
        Assert.All(log, line => Assert.EndsWith("was deleted.", line));
        Assert.NotEmpty(Directory.GetFiles(folder.Path, "*.day-*"));
        using var copy = new PlayerStore(folder.File("players.db.backup"), _ => { }, log.Add);
        Assert.Equal("12"u8.ToArray(), copy.LoadParts(1)["Day"]);

        long FreeSpace() => disk - Directory.GetFiles(folder.Path).Sum(file => new FileInfo(file).Length);
    }

    [Fact]
    public void Copies_are_deleted_only_when_players_cannot_be_saved_and_only_as_many_as_needed()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        var clock = new ManualTimeProvider();
        var log = new List<string>();
        for (var day = 1; day <= 5; day++)
            File.WriteAllBytes($"{file}.day-{day}", new byte[400_000]);
        var disk = SpaceOfCopies() + 900_000;
        using (var store = new PlayerStore(file, _ => { }, log.Add, clock, FreeSpace))
            store.Transact(() => store.Create(player: 1, now: 0));
        Assert.Equal(2_000_000, SpaceOfCopies());
        log.Clear();

        disk = SpaceOfCopies();
        Assert.True(new StoreCopies(file, clock, log.Add, FreeSpace).TryMakeRoomForPlayers());
        Assert.Equal(["players.db.day-1", "players.db.day-2", "players.db.day-3"],
            Directory.GetFiles(folder.Path, "*.day-*").Select(Path.GetFileName).Order());
        Assert.Equal(2, log.Count);

        long FreeSpace() => disk - SpaceOfCopies();
        long SpaceOfCopies() => Directory.GetFiles(folder.Path, "*.day-*").Sum(copy => new FileInfo(copy).Length);
    }

    [Theory]
    [InlineData("a;b")]
    [InlineData("a%20b #1")]
    [InlineData("save%41?")]
    public void Folder_can_have_any_name(string name)
    {
        using var folder = new TestFolder();
        var file = Path.Combine(Directory.CreateDirectory(folder.File(name)).FullName, "players.db");
        var log = new List<string>();
        using (var store = new PlayerStore(file, _ => { }, log.Add))
            store.Transact(() => store.Create(player: 1, now: 0));

        Assert.Empty(log);
        Assert.True(File.Exists(file + ".backup"));
    }

    /// <summary>People copy the folder while they play, and later to the same place again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Log_of_an_earlier_copy_is_not_written_over_a_newer_database(bool isCopyOfServer)
    {
        using var copies = new TestFolder();
        var copy = copies.File("players.db");
        using (var client = TestClient.Enter(server))
        {
            client.Ask<SetNameResponse>(new SetNameRequest("Ada"));
            File.Copy(Database + "-wal", copy + "-wal");
        }

        PlayAndStop("Bea");
        File.Copy(isCopyOfServer ? Copies.Latest : Database, copy, overwrite: true);

        new PlayerStore(copy, _ => { }, _ => { }).Dispose();
        Assert.Equal("Bea", NameIn(copy));
        Assert.Single(Directory.GetFiles(copies.Path, "players.db.old-log-*"));
    }

    [Fact]
    public void Other_file_in_place_of_the_log_is_not_overwritten()
    {
        using var folder = new TestFolder();
        File.Copy(Database, folder.File("players.db"));
        File.WriteAllText(folder.File("players.db-wal"), "Dear aunt");

        new PlayerStore(folder.File("players.db"), _ => { }, _ => { }).Dispose();
        Assert.Equal("Dear aunt", File.ReadAllText(Assert.Single(Directory.GetFiles(folder.Path, "players.db.old-log-*"))));
    }

    [Fact]
    public void Log_of_a_killed_server_counts_also_if_the_database_was_closed_before()
    {
        PlayAndStop("Ada");
        server.Restart();
        using (var client = TestClient.Enter(server))
            client.Ask<SetNameResponse>(new SetNameRequest("Bea"));
        server.RestartAsIfKilled();

        Assert.Equal("Bea", StoredName());
    }

    /// <summary>As programs do that synchronise folders.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Players_go_on_when_another_program_has_replaced_the_open_database(bool isKilled)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Open files cannot be replaced.");
        PlayAndStop("Ada");
        File.Copy(Database, Database + ".other");
        server.Restart();
        using (var client = TestClient.Enter(server))
        {
            client.Ask<SetNameResponse>(new SetNameRequest("Bea"));
            File.Move(Database + ".other", Database, overwrite: true);
            client.Ask<SetNameResponse>(new SetNameRequest("Cleo"));
            if (isKilled)
            {
                server.Clock.Advance(TimeSpan.FromMinutes(2));
                TestWait.Until(() => client.Ask<PingResponse>(new PingRequest()) is not null && SetAside().Length > 0);
                client.Ask<SetNameResponse>(new SetNameRequest("Dora"));
            }
        }

        if (isKilled)
            server.RestartAsIfKilled();
        else
            server.Restart();

        Assert.Equal(isKilled ? "Dora" : "Cleo", StoredName());
        Assert.Equal("Ada", NameIn(Assert.Single(SetAside())));
        Assert.Equal([StorageEventKind.SetAside], events);

        string[] SetAside() => Directory.GetFiles(server.Options.PlayersFolder, "players.db.replaced-*");
    }

    /// <summary>As with "cp", which keeps the file that SQLite has open. Its log would mix both states.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Last_backup_counts_when_a_copy_was_written_over_the_open_database(bool isClosed)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Open files cannot be replaced.");
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        new PlayerStore(file, _ => { }, _ => { }).Dispose();
        var earlier = File.ReadAllBytes(file);
        var clock = new ManualTimeProvider();
        using (var store = new PlayerStore(file, Report, _ => { }, clock))
        {
            store.Transact(() => store.Create(1, now: 0));
            TestWait.Until(store.TryCheckpoint);
            File.WriteAllBytes(file, earlier);
            clock.Advance(TimeSpan.FromMinutes(2));
            if (!isClosed)
                Assert.True(store.TryReopen() && store.Exists(1));
        }

        using (var store = new PlayerStore(file, Report, _ => { }))
            Assert.True(store.Exists(1));
        Assert.Equal([StorageEventKind.SetAside], events);
        Assert.Equal(earlier, File.ReadAllBytes(Assert.Single(Directory.GetFiles(folder.Path, "players.db.replaced-*"))));

        void Report(StorageEvent happened) => events.Add(happened.Kind);
    }

    /// <summary>As when a program uploads the file, and then downloads it again.</summary>
    [Fact]
    public void Replacement_is_also_noticed_if_it_was_equal_at_first()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Open files cannot be replaced.");
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        var clock = new ManualTimeProvider();
        using (var store = new PlayerStore(file, _ => { }, _ => { }, clock))
        {
            File.Copy(file, file + ".other");
            File.SetLastWriteTimeUtc(file + ".other", DateTime.UtcNow.AddMinutes(-1));
            File.Move(file + ".other", file, overwrite: true);
            clock.Advance(TimeSpan.FromMinutes(2));
            store.TryReopen();
            store.Transact(() => store.Create(1, now: 0));
        }

        using (var store = new PlayerStore(file, _ => { }, _ => { }))
            Assert.True(store.Exists(1));
    }

    [Fact]
    public void Deleted_player_does_not_return_with_an_earlier_file_that_another_program_puts_back()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Open files cannot be replaced.");
        using var folder = new TestFolder();
        var (file, earlier) = (folder.File("players.db"), folder.File("earlier.db"));
        using (var store = new PlayerStore(file, _ => { }, _ => { }))
        {
            store.Transact(() => store.Create(1, now: 0));
            TestWait.Until(store.TryCheckpoint);
            File.Copy(file, earlier);
            store.Transact(() => store.Delete(1));
            File.Move(earlier, file, overwrite: true);
        }

        using (var store = new PlayerStore(file, _ => { }, _ => { }))
            Assert.False(store.Exists(1));
    }

    /// <summary>On macOS, SQLite could not open it otherwise. On Linux, the two kinds of locks do not see each other.</summary>
    [Fact]
    public void Open_database_has_no_lock_but_that_of_SQLite()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The lock of SQLite is in the way.");
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        using var store = new PlayerStore(file, _ => { }, _ => { });

        new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None).Dispose();
    }

    [Fact]
    public void What_was_played_on_another_computer_counts_while_the_game_rests()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Open files cannot be replaced.");
        using var folder = new TestFolder();
        var (file, other) = (folder.File("players.db"), folder.File("other.db"));
        new PlayerStore(file, _ => { }, _ => { }).Dispose();
        File.Copy(file, other);
        var clock = new ManualTimeProvider();
        using (var resting = new PlayerStore(file, _ => { }, _ => { }, clock))
        {
            using (var store = new PlayerStore(other, _ => { }, _ => { }))
                store.Transact(() => store.Create(1, now: 0));
            File.Move(other, file, overwrite: true);
            clock.Advance(TimeSpan.FromMinutes(2));
            Assert.False(resting.TryReopen());
        }

        using (var store = new PlayerStore(file, _ => { }, _ => { }))
            Assert.True(store.Exists(1));
    }

    [Fact]
    public void Second_server_is_refused_and_changes_nothing()
    {
        PlayDays("Ada", "Bea");
        using var running = new PlayerStore(Database, _ => { }, _ => { });
        // An earlier version gives them such names while it runs.
        File.Move(Database + ".day-1", Database + ".day-2027-06-02");
        var before = Directory.GetFiles(server.Options.PlayersFolder).Order().ToList();

        Assert.Contains("in use", Assert.Throws<IOException>(server.Restart).Message);
        Assert.Equal(before, Directory.GetFiles(server.Options.PlayersFolder).Order());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nothing_is_left_of_a_deleted_player(bool isKilled)
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        using (var store = new PlayerStore(file, _ => { }, _ => { }))
        {
            store.Transact(() =>
            {
                store.Create(1, now: 0);
                store.Create(2, now: 0);
                store.SavePart(1, "Character", [.. "{\"Name\":\"Wilhelmine\"}"u8]);
                store.SavePart(2, "Character", [.. "{\"Name\":\"Ada\"}"u8]);
            });
            // The earlier state is left in the free space, because the later one is longer.
            store.Transact(() => store.SavePart(1, "Character", JsonSerializer.SerializeToUtf8Bytes(new string('x', 500))));
            store.Transact(() => store.Delete(1));
            if (isKilled)
                file = CopyAsIfKilled();
        }

        if (isKilled)
            new PlayerStore(file, _ => { }, _ => { }).Dispose();
        foreach (var copy in (string[])[file, file + ".backup"])
            Assert.Equal(-1, File.ReadAllBytes(copy).AsSpan().IndexOf("Wilhelmine"u8));

        string CopyAsIfKilled()
        {
            var copy = folder.File("killed.db");
            foreach (var end in (string[])["", "-wal"])
                File.Copy(file + end, copy + end);
            return copy;
        }
    }

    /// <summary>A server for friends runs for months.</summary>
    [Fact]
    public void Nothing_is_left_of_a_deleted_player_when_the_last_one_leaves()
    {
        using (TestClient.Enter(server, "another-device"))
        using (var client = TestClient.Enter(server))
        {
            client.Ask<SetNameResponse>(new SetNameRequest("Wilhelmine"));
            // The earlier state is left in the free space.
            client.Ask<SetNameResponse>(new SetNameRequest("Ada"));
            client.Ask<AccountDeleteResponse>(new AccountDeleteRequest());
        }

        TestWait.Until(() => File.Exists(Copies.Latest) && !Directory.GetFiles(server.Options.PlayersFolder).Any(HasName));

        static bool HasName(string file)
        {
            try
            {
                using var reader = new StreamReader(file, new FileStreamOptions { Share = FileShare.ReadWrite | FileShare.Delete });
                return reader.ReadToEnd().Contains("Wilhelmine", StringComparison.Ordinal);
            }
            catch (IOException)
            {
                // A backup in progress.
                return true;
            }
        }
    }

    [Fact]
    public void Deletion_does_not_cost_an_old_copy_while_there_is_room_for_a_new_one()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        using (var store = new PlayerStore(file, _ => { }, _ => { }))
            store.Transact(() =>
            {
                store.Create(1, now: 0);
                store.Create(2, now: 0);
                store.SavePart(1, "Large", JsonSerializer.SerializeToUtf8Bytes(new string('x', 2_000_000)));
            });
        File.Copy(file, file + ".day-1");
        // For the new copy, the reserve and a small log.
        var disk = SpaceOfFiles() + 2_000_000 + (4 << 20) + 500_000;
        var log = new List<string>();
        using (var store = new PlayerStore(file, _ => { }, log.Add, freeSpace: () => disk - SpaceOfFiles()))
            store.Transact(() => store.Delete(2));

        Assert.Empty(log);
        Assert.True(File.Exists(file + ".day-1"));

        long SpaceOfFiles() => Directory.GetFiles(folder.Path).Sum(path => new FileInfo(path) is { Exists: true, Length: var size } ? size : 0);
    }

    /// <summary>The backups of a server that runs for months would contain them.</summary>
    [Fact]
    public void Deleted_player_is_overwritten_at_once()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        using var store = new PlayerStore(file, _ => { }, _ => { });
        store.Transact(() =>
        {
            store.Create(player: 1, now: 0);
            store.SavePart(1, "Character", [.. "{\"Name\":\"Wilhelmine\"}"u8]);
        });
        store.Transact(() => store.Delete(1));
        TestWait.Until(store.TryCheckpoint);

        using var reader = new StreamReader(file, new FileStreamOptions { Share = FileShare.ReadWrite | FileShare.Delete });
        Assert.False(reader.ReadToEnd().Contains("Wilhelmine", StringComparison.Ordinal));
    }

    [Fact]
    public void Documented_steps_bring_back_a_deleted_player()
    {
        PlayAndStop();
        var copy = Database + ".day-1";
        File.Copy(Copies.Latest, copy);
        server.Restart();
        using (var client = TestClient.Enter(server))
            client.Ask<AccountDeleteResponse>(new AccountDeleteRequest());
        Assert.Equal("", StoredName());
        server.Running.Dispose();

        using (var connection = new SqliteConnection($"Data Source={Database};Pooling=false"))
        {
            connection.Open();
            using var find = new SqliteCommand($"ATTACH '{copy}' AS old; SELECT id FROM old.players", connection);
            using var restore = new SqliteCommand(DocumentedSteps(), connection);
            restore.Parameters.AddWithValue(":player", find.ExecuteScalar());
            restore.ExecuteNonQuery();
        }

        server.Restart();
        Assert.Equal("Ada", StoredName());
    }

    [Fact]
    public void Damaged_key_of_the_world_ends_the_start_until_the_documented_steps_bring_it_back()
    {
        const string ReadKey = "SELECT hex(value) FROM secrets WHERE name = 'world'";
        PlayAndStop();
        var key = Run(Database, ReadKey);
        Assert.NotNull(Run(Database, "UPDATE secrets SET value = substr(value, 1, 50) WHERE name = 'world' RETURNING name"));

        var failure = Assert.Throws<IOException>(server.Restart);
        Assert.Contains("key of this world is damaged", failure.Message);

        Run(Database, $"ATTACH '{Copies.Latest}' AS old; {DocumentedSteps(2)}");
        server.Restart();
        server.Running.Dispose();
        Assert.Equal(key, Run(Database, ReadKey));
    }

    [Fact]
    [UnsupportedOSPlatform("windows")]
    public void Only_the_current_user_can_read_players_in_a_shared_folder()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Files have the rights of their folder.");
        PlayAndStop();
        Assert.Equal(["players.db", "players.db.backup"], Private());

        var others = Path.Combine(server.Options.PlayersFolder, "others.txt");
        File.WriteAllText(others, "");
        foreach (var file in Directory.GetFiles(server.Options.PlayersFolder))
            File.SetUnixFileMode(file, (UnixFileMode)0b110_100_100);
        server.Restart();
        Assert.Equal(["players.db", "players.db-wal", "players.db.backup"], Private());

        IEnumerable<string?> Private() => Directory.GetFiles(server.Options.PlayersFolder)
            .Where(file => File.GetUnixFileMode(file) == (UnixFileMode)0b110_000_000).Select(Path.GetFileName).Order(StringComparer.Ordinal);
    }

    [Fact]
    public void Players_are_saved_while_the_database_is_copied()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        var log = new List<string>();
        using (var store = new PlayerStore(file, _ => { }, log.Add))
        {
            // Copying takes a while, and begins after the first transaction.
            store.Transact(() =>
            {
                store.Create(1, now: 0);
                store.SavePart(1, "Large", JsonSerializer.SerializeToUtf8Bytes(new string('x', 20_000_000)));
            });
            Assert.False(store.TryCheckpoint(), "A checkpoint would change the file.");
            store.Transact(() => store.SavePart(1, "Name", "1"u8.ToArray()));
        }

        Assert.Empty(log);
        using var copy = new PlayerStore(file + ".backup", _ => { }, log.Add);
        Assert.Equal(["Large", "Name"], copy.LoadParts(1).Keys);
    }

    [Fact]
    [UnsupportedOSPlatform("windows")]
    public void Read_only_folder_without_players_is_reported()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows() || Environment.IsPrivilegedProcess, "This user can write to every folder.");
        using var folder = new TestFolder();
        var locked = Directory.CreateDirectory(folder.File("players"), UnixFileMode.UserRead | UnixFileMode.UserExecute).FullName;

        Assert.Throws<StorageException>(() => new PlayerStore(Path.Combine(locked, "players.db"), _ => { }, _ => { }));
    }

    /// <summary>As one that the system has made read-only after an error. No other server is to blame, and there is nothing to wait for.</summary>
    [Fact]
    public void Disk_that_refuses_new_files_is_reported_at_once()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There, it could be a file that is just being deleted.");
        using var folder = new TestFolder();
        Directory.CreateDirectory(folder.File("players.db.start"));
        var begin = Stopwatch.GetTimestamp();

        Assert.Throws<StorageException>(() => StoreRecovery.Open(folder.File("players.db"), _ => { }, _ => { }, TimeProvider.System));
        Assert.InRange(Stopwatch.GetElapsedTime(begin).TotalSeconds, 0, 1);
    }

    [Fact]
    public void Players_are_saved_again_when_the_log_can_be_written()
    {
        Assert.SkipWhen(!OperatingSystem.IsWindows() && Environment.IsPrivilegedProcess, "This user can write every file.");
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        // The files that a killed server leaves.
        using (var killed = new PlayerStore(folder.File("killed.db"), _ => { }, _ => { }))
        {
            killed.Transact(() => killed.Create(player: 1, now: 0));
            foreach (var end in (string[])["", "-wal"])
                File.Copy(folder.File("killed.db") + end, file + end);
        }

        File.SetAttributes(file + "-wal", FileAttributes.ReadOnly);
        using var store = new PlayerStore(file, happened => events.Add(happened.Kind), _ => { });
        for (var attempt = 0; attempt < 2; attempt++)
            Assert.Throws<StorageException>(Save);

        File.SetAttributes(file + "-wal", FileAttributes.Normal);
        Save();

        Assert.True(store.Exists(1) && store.Exists(2));
        Assert.Equal([StorageEventKind.NotWritable, StorageEventKind.Writable], events);

        void Save()
        {
            store.TryReopen();
            store.Transact(() => store.Create(player: 2, now: 0));
        }
    }

    [Fact]
    public void Failure_to_write_the_log_into_the_database_is_reported()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        using var store = new PlayerStore(file, happened => events.Add(happened.Kind), _ => { });
        FailToCheckpoint(store, file);
        Assert.Equal([StorageEventKind.NotWritable], events);
        Assert.True(store.TryReopen());
        Assert.Equal([StorageEventKind.NotWritable, StorageEventKind.Writable], events);
        store.Transact(() => store.Create(player: 3, now: 0));
        Assert.True(store.Exists(1) && store.Exists(3));
    }

    /// <summary>As when somebody connects another disk.</summary>
    [Fact]
    public void Another_world_is_never_opened_in_place_of_the_own()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Open files cannot be replaced.");
        using var folder = new TestFolder();
        var (file, other) = (folder.File("players.db"), folder.File("other.db"));
        new PlayerStore(other, _ => { }, _ => { }).Dispose();
        using var store = new PlayerStore(file, _ => { }, _ => { });
        FailToCheckpoint(store, file);
        File.Move(file, file + ".own");
        File.Move(other, file);

        for (var attempt = 0; attempt < 3; attempt++)
            Assert.False(store.TryReopen());

        File.Move(file + ".own", file, overwrite: true);
        Assert.True(store.TryReopen());
    }

    [Fact]
    public void Each_commit_is_flushed_without_waiting_for_another()
    {
        var flushes = 0;
        using var log = new StoreLog(() => 0, () => Interlocked.Increment(ref flushes), () => true);
        for (var commit = 1; commit <= 2; commit++)
        {
            log.Committed();
            TestWait.Until(() => Volatile.Read(ref flushes) == commit);
        }
    }

    [Fact]
    public void Log_of_the_database_is_limited_under_constant_load()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        using var store = new PlayerStore(file, _ => { }, _ => { });
        store.Transact(() => store.Create(player: 1, now: 0));
        var part = JsonSerializer.SerializeToUtf8Bytes(new string('x', 60_000));
        var largest = 0L;
        for (var commit = 0; commit < 2000; commit++)
        {
            store.Transact(() => store.SavePart(1, "Large", part));
            largest = Math.Max(largest, new FileInfo(file + "-wal").Length);
        }

        Assert.InRange(largest, 1, 2 * Limits.DatabaseLog);
    }

    [Fact]
    public void Game_at_rest_causes_one_more_backup_with_its_last_changes()
    {
        using (var client = TestClient.Enter(server))
        {
            TestWait.Until(() => File.Exists(Copies.Latest));
            client.Ask<SetNameResponse>(new SetNameRequest("Ada"));
            AskForNews();
            TestWait.Until(() => NameIn(Copies.Latest) is "Ada");
            File.Delete(Copies.Latest);
            AskForNews();
            AskForNews();

            void AskForNews()
            {
                server.Clock.Advance(TimeSpan.FromMinutes(2));
                client.Ask<GetFriendsNotificationsResponse>(new GetFriendsNotificationsRequest());
            }
        }

        server.Running.Dispose();
        Assert.False(File.Exists(Copies.Latest));
    }

    [Fact]
    public void Failing_backup_is_logged_once()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        var log = new List<string>();
        Directory.CreateDirectory(file + ".backup.new");
        using (var store = new PlayerStore(file, _ => { }, log.Add))
            store.Transact(() => store.Create(player: 1, now: 0));

        Assert.Contains("cannot be backed up", Assert.Single(log));
    }

    [Fact]
    public async Task Acknowledged_response_is_deleted_although_the_next_one_could_not_be_saved()
    {
        using (var client = TestClient.Enter(server, "a-device"))
        {
            client.Ask<SetNameResponse>(new SetNameRequest("Ada"), id: 1);
            var processor = server.Running.RequestProcessor;
            var player = await processor.FindPlayerId("a-device", IPAddress.Loopback);
            // There can be only one with this number.
            StoreOf(processor).SaveAnswer(player!.Value, request: 2, []);
            Assert.Throws<EndOfStreamException>(() => client.Ask<SetNameResponse>(new SetNameRequest("Bea"), id: 2));
        }

        server.Running.Dispose();
        Assert.Equal(0L, Run(Database, "SELECT count(*) FROM answers WHERE request = 1"));
    }

    [Fact]
    public void Deletion_is_answered_before_the_next_request_closes_the_connection()
    {
        using var client = TestClient.Enter(server);
        client.Send([.. client.Pack(new AccountDeleteRequest(), 1), .. client.Pack(new PingRequest(), 2)]);

        Assert.True(Assert.IsType<AccountDeleteResponse>(client.ReadAnswer().Answer).Result);
    }

    private static string DocumentedSteps(int block = 1, [CallerFilePath] string thisFile = "")
    {
        var page = File.ReadAllText(Path.Combine(Path.GetDirectoryName(thisFile)!, "../../docs/server.md"));
        return page.Split("```sql")[block].Split("```")[0];
    }

    /// <summary>Loses the log, so that SQLite cannot read it. Only player 1 is in the database.</summary>
    private static void FailToCheckpoint(PlayerStore store, string file)
    {
        store.Transact(() => store.Create(player: 1, now: 0));
        TestWait.Until(store.TryCheckpoint);
        store.Transact(() => store.Create(player: 2, now: 0));
        using (var log = new FileStream(file + "-wal", FileMode.Open, FileAccess.Write, FileShare.ReadWrite))
            log.SetLength(0);
        Assert.False(store.TryCheckpoint());
    }

    private void PlayAndStop(string name = "Ada")
    {
        using (var client = TestClient.Enter(server))
            client.Ask<SetNameResponse>(new SetNameRequest(name));
        server.Running.Dispose();
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "store")]
    private static extern ref PlayerStore StoreOf(RequestProcessor processor);

    private static object? Run(string database, string sql)
    {
        using var connection = new SqliteConnection($"Data Source={database};Pooling=false");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        return command.ExecuteScalar();
    }

    /// <summary>One day for each name.</summary>
    private void PlayDays(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            server.Restart();
            PlayAndStop(name);
            server.Clock.Advance(TimeSpan.FromDays(1));
        }
    }

    private static object? NameIn(string database) =>
        Run(database, "SELECT json_extract(CAST(data AS TEXT), '$.Name') FROM parts WHERE name = 'Character'");

    private List<object?> NamesInDailyCopies() => [.. Copies.BestFirst.Skip(1).Select(NameIn)];

    private string StoredName()
    {
        using var client = TestClient.Enter(server);
        return client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Name;
    }
}
