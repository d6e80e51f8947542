/*
 * Checks that players survive damage, exchanged files, kills, wrong clocks and full or failing
 * disks. The store works in an open file of its own and writes its state to players.db, with a
 * backup and daily copies beside it; what it finds in place of its own state is set aside under
 * another name. Most tests play through the server with PlayAndStop or PlayDays, change files
 * while it is stopped, restart it, and then compare the stored name and the reported events.
 * Others use PlayerStore directly. Run and NameIn look into the files without the store.
 */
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
    /// <summary>
    /// Ways to damage a file, by the name that the theory shows; other tests use them by these
    /// names too. Cutting needs a file of more than 9000 bytes. The last one leaves a valid
    /// database with broken JSON in one part, and the returned name proves that this row existed.
    /// </summary>
    private static readonly Dictionary<string, Action<string>> Damages = new()
    {
        ["emptied"] = file => File.WriteAllBytes(file, []),
        ["deleted"] = File.Delete,
        ["cut short"] = file => File.WriteAllBytes(file, File.ReadAllBytes(file)[..9000]),
        ["overwritten"] = file => File.WriteAllText(file, new string('x', 20_000)),
        ["one part broken"] = file => Assert.NotNull(
            Run(file, "UPDATE parts SET data = CAST('{\"Items' AS BLOB) WHERE name = 'Bag' RETURNING name")),
    };

    /// <summary>
    /// Collects the events of all starts within one test and is not cleared in between, so the
    /// assertions cover the whole course of the test.
    /// </summary>
    private readonly List<StorageEventKind> events = [];
    private readonly TestServer server;

    /// <summary>
    /// The server runs from here on, which is why a test can call PlayAndStop without a restart
    /// before it.
    /// </summary>
    public StorageTests() => server = new TestServer(options => options with { OnStorageEvent = happened => events.Add(happened.Kind) });

    public static TheoryData<string> DamageNames => [.. Damages.Keys];

    private string Database => Path.Combine(server.Options.PlayersFolder, "players.db");

    private string Backup => Database + ".backup";

    /// <summary>The latest first.</summary>
    private IEnumerable<string> Days => Directory.GetFiles(server.Options.PlayersFolder, "players.db.day-*").OrderDescending(StringComparer.Ordinal);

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
        // A deleted or empty file has nothing worth keeping. In the other cases the damaged file
        // must remain under a new name.
        Assert.Equal(damage is not ("deleted" or "emptied"), Directory.GetFiles(server.Options.PlayersFolder, "players.db.damaged-*").Length > 0);
    }

    /// <summary>A folder from somebody else can link to anything.</summary>
    [Theory]
    [InlineData("letter", "Ada")]
    [InlineData("players", "Ada")]
    [InlineData("/dev/zero", "Ada")]
    public void Links_are_read_but_no_other_file_changes(string target, string expected)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Only administrators can create links.");
        using var elsewhere = new TestFolder();
        PlayAndStop();
        // The real database moves out of the folder, so that the case "players" links to valid
        // data and the case "letter" to a text that is no database.
        File.Move(Database, elsewhere.File("players"));
        File.WriteAllText(elsewhere.File("letter"), "Dear aunt");
        foreach (var link in (string[])["", ".new", ".start"])
            File.Delete(Database + link);
        // Path.Combine returns its second argument if that is an absolute path, so /dev/zero is
        // linked itself. It never ends, and reading it whole would not either.
        foreach (var link in (string[])["", ".new", ".start"])
            File.CreateSymbolicLink(Database + link, Path.Combine(elsewhere.Path, target));
        var before = File.ReadAllBytes(elsewhere.File("players"));
        server.Restart();
        Assert.Equal(expected, StoredName());
        server.Running.Dispose();

        Assert.Equal(before, File.ReadAllBytes(elsewhere.File("players")));
        Assert.Equal("Dear aunt", File.ReadAllText(elsewhere.File("letter")));
        // The letter and /dev/zero cannot supply this name, so in those cases the path must now
        // lead to a database restored from the backup.
        Assert.Equal("Ada", NameIn(Database));
    }

    /// <summary>SQLite would run them, in a folder from somebody else forever.</summary>
    [Theory]
    [InlineData("CREATE TRIGGER stranger BEFORE INSERT ON answers BEGIN DELETE FROM parts; END", false)]
    [InlineData("ALTER TABLE answers RENAME TO others; CREATE VIEW answers AS SELECT * FROM others", true)]
    public void Triggers_and_views_never_run(string change, bool isRestored)
    {
        PlayAndStop();
        // The trigger would delete all parts as soon as an answer is stored. It does not make the
        // file unusable, whereas a view in place of the table does, and the backup is used
        // instead.
        Run(Database, change);
        server.Restart();
        Assert.Equal("Ada", StoredName());
        // Changing the name makes the server store an answer, the very insert that the trigger
        // waits for. If it ran, the name below would be gone.
        PlayAndStop("Bea");
        Assert.Equal("Bea", NameIn(Database));
        Assert.Equal(isRestored, events.Contains(StorageEventKind.Restored));
    }

    [Fact]
    public void Loss_without_a_valid_backup_is_reported_and_files_are_kept()
    {
        PlayAndStop();
        Damages["cut short"](Database);
        // The daily copies must be damaged as well, because the server turns to them when the
        // backup is of no use.
        foreach (var copy in Days.Prepend(Backup))
            Damages["overwritten"](copy);
        server.Restart();

        // An empty name is that of a new player, so the server has started afresh.
        Assert.Equal("", StoredName());
        Assert.Equal([StorageEventKind.Lost], events);
        // The length tells the kept database from the overwritten copies, which have 20,000 bytes.
        Assert.Contains(Directory.GetFiles(server.Options.PlayersFolder, "*.damaged-*"), file => new FileInfo(file).Length == 9000);
    }

    [Fact]
    public void Copy_of_the_day_is_used_without_a_valid_backup()
    {
        PlayAndStop();
        // A state becomes a daily copy once a later day is played. Without this step there would
        // be nothing to restore from.
        server.Clock.Advance(TimeSpan.FromDays(1));
        server.Restart();
        PlayAndStop();
        Damages["cut short"](Database);
        Damages["overwritten"](Backup);
        server.Restart();

        Assert.Equal("Ada", StoredName());
        Assert.Equal([StorageEventKind.Restored], events);
    }

    /// <summary>In turn, because people try what they find.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Latest_copy_is_kept_when_an_earlier_state_was_put_back(bool isOfEarlierVersion)
    {
        using var copies = new TestFolder();
        PlayAndStop("Ada");
        // This copy has Ada's state. Putting it back after Bea has played makes the saved file
        // older than the backup, and the next start must keep Bea's state under a new name.
        File.Copy(Database, copies.File("earlier"));
        if (isOfEarlierVersion)
            Run(copies.File("earlier"), "INSERT OR REPLACE INTO secrets VALUES ('backup', 1000000007)");
        PlayDays("Bea");
        File.Copy(copies.File("earlier"), Database, overwrite: true);
        PlayDays("Cleo");
        Assert.Equal("Bea", NameIn(SetAside()));

        // The move also takes away the one file that was set aside, so the next call of SetAside
        // finds the file of the second exchange alone.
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
        }

        // The JSON ends too early, so this state could not be loaded again. Closing the store must
        // leave the good backup in place.
        using (var store = new PlayerStore(file, _ => { }, _ => { }))
            store.Transact(() => store.SavePart(1, "Character", [.. "{\"Name\":"u8]));

        // Opening is enough to check the files and restore the backup, so the store can be closed
        // at once.
        new PlayerStore(file, happened => events.Add(happened.Kind), _ => { }).Dispose();
        Assert.Equal("Ada", NameIn(file));
        Assert.Equal([StorageEventKind.Restored], events);
    }

    [Fact]
    public void Last_copy_of_each_day_is_kept_for_a_week()
    {
        // Nine days leave seven copies. Ida's state is still the current one and not yet a daily
        // copy, and Ada's has been dropped as the oldest.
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
        // Both directions matter: by date alone, copies from 1970 would look like the oldest, and
        // those from 2099 would make all others look outdated.
        server.Clock.Now = new(year, 1, 1, 12, 0, 0, TimeSpan.Zero);
        PlayDays("Wrong", "Date");
        server.Clock.Now = today;
        PlayDays("Ida");

        // Compared with nine ordinary days, the wrong dates cost one real copy, that of Bea.
        // Except removes the wrong ones but keeps the order of the rest.
        Assert.Equal(["Hanna", "Gerda", "Fee", "Edda", "Dora", "Cleo"], NamesInDailyCopies().Except(["Wrong", "Date"]));
    }

    /// <summary>As by a computer with an empty battery.</summary>
    [Fact]
    public void Copies_are_kept_when_each_start_begins_with_an_old_date()
    {
        PlayDays("Ada", "Bea", "Cleo");
        var today = server.Clock.Now;
        foreach (var name in (string[])["Dora", "Edda", "Fee", "Gerda", "Hanna", "Ida", "Jule"])
        {
            // Each round starts in 2020 and gets the right date while the server runs. Seven
            // rounds would be enough to push out a week of copies if each counted as new days.
            server.Clock.Now = new(2020, 1, 1, 12, 0, 0, TimeSpan.Zero);
            server.Restart();
            using (var client = TestClient.Enter(server))
                client.Ask<SetNameResponse>(new SetNameRequest(name));
            // Files are stamped with the server's clock. Waiting for this stamp makes sure that a
            // backup with the old date exists before the clock is put right.
            TestWait.Until(() => File.GetLastWriteTimeUtc(Backup).Year == 2020);
            server.Clock.Now = today;
            PlayAndStop("Today");
        }

        Assert.Equal(["Bea", "Ada"], NamesInDailyCopies().Intersect(["Bea", "Ada"]));
    }

    [Fact]
    public void Copy_from_a_day_in_the_future_is_not_restored_while_there_is_another()
    {
        // This leaves a copy whose date is more than a year ahead of the days that follow, so it
        // would be the first choice if the latest date won.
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
        Damages["overwritten"](Backup);
        server.Restart();

        // Wednesday's state was in the two damaged files alone. Of the copies that remain,
        // Tuesday's is the latest that is not from the future.
        Assert.Equal("Tuesday", StoredName());
    }

    /// <summary>
    /// These characters have a meaning in connection strings or in URIs. If the path were decoded,
    /// "save%41?" would become "saveA" with an empty query, and the files would end up elsewhere.
    /// </summary>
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

    /// <summary>It plays in the file itself, and a log beside it has what was saved last.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Players_of_an_earlier_version_go_on_and_it_finds_them_again(bool isKilled)
    {
        PlayAndStop("Ada");
        foreach (var day in (int[])[1, 2])
        {
            File.Copy(Database, $"{Database}.day-{day}");
            // The numbered copies get the dates 30 and 29 May, because 31 - 1 = 30 and 31 - 2 =
            // 29. The server has to rename them by these dates.
            File.SetLastWriteTimeUtc($"{Database}.day-{day}", new(2027, 5, 31 - day, 12, 0, 0));
        }

        using (var earlier = PlayAsEarlierVersion("Bea"))
        {
            // The other connection holds an exclusive lock, so the start must be refused while it
            // is open.
            Assert.Contains("in use", Assert.Throws<IOException>(server.Restart).Message);
            // Copied while the connection is open, because SQLite moves the log into the database
            // and deletes it when the last connection closes. A killed program leaves both files
            // as they are now.
            if (isKilled)
                foreach (var end in (string[])["", "-wal"])
                    File.Copy(Database + end, Database + ".killed" + end);
        }

        // Puts back the state in which the change to "Bea" may be in the log alone, so the server
        // must read the log too.
        if (isKilled)
            foreach (var end in (string[])["", "-wal"])
                File.Move(Database + ".killed" + end, Database + end, overwrite: true);
        server.Restart();
        Assert.Equal("Bea", StoredName());
        server.Running.Dispose();

        Assert.Empty(events);
        Assert.Equal(["players.db.day-2027-06-01", "players.db.day-2027-05-30", "players.db.day-2027-05-29"], Days.Select(Path.GetFileName));
        // The earlier program must still be able to open and change what this server has saved.
        PlayAsEarlierVersion("Cleo").Dispose();
        Assert.Equal("Cleo", NameIn(Database));

        // Returns the connection open, and the caller has to close it. The lock mode is set before
        // the journal mode, so that SQLite keeps the index of the log in memory and there is no
        // third file to copy. The name goes into the SQL as it is and must not contain quotes.
        SqliteConnection PlayAsEarlierVersion(string name)
        {
            Run(Backup, "INSERT OR REPLACE INTO secrets VALUES ('backup', 1000000007)");
            File.SetLastWriteTimeUtc(Backup, server.Clock.Now.UtcDateTime);
            var connection = new SqliteConnection($"Data Source={Database};Pooling=false");
            connection.Open();
            foreach (var text in (string[])["PRAGMA locking_mode = EXCLUSIVE", "PRAGMA journal_mode = WAL",
                "INSERT OR REPLACE INTO secrets VALUES ('backup', 1000000007)",
                $"UPDATE parts SET data = CAST(json_set(CAST(data AS TEXT), '$.Name', '{name}') AS BLOB) WHERE name = 'Character'"])
            {
                using var command = new SqliteCommand(text, connection);
                command.ExecuteNonQuery();
            }

            return connection;
        }
    }

    [Fact]
    public void Backup_of_an_earlier_version_counts_if_its_file_is_damaged()
    {
        PlayAndStop();
        // Both files get the mark, so the backup has to be accepted although it looks like one of
        // an earlier version.
        foreach (var file in (string[])[Database, Backup])
            Run(file, "INSERT OR REPLACE INTO secrets VALUES ('backup', 1000000007)");
        Damages["cut short"](Database);
        server.Restart();

        Assert.Equal("Ada", StoredName());
        Assert.Equal([StorageEventKind.Restored], events);
    }

    /// <summary>People copied the folder while they played, and later to the same place again.</summary>
    [Fact]
    public void Log_beside_a_closed_database_is_kept_but_not_read()
    {
        PlayAndStop();
        // SQLite looks for a log under exactly this name. The server must move it away before it
        // opens the database, and keep its content.
        File.WriteAllText(Database + "-wal", "Dear aunt");

        server.Restart();
        Assert.Equal("Ada", StoredName());
        Assert.Equal("Dear aunt", File.ReadAllText(Assert.Single(Directory.GetFiles(server.Options.PlayersFolder, "players.db.old-log-*"))));
    }

    [Fact]
    public void Open_file_of_a_killed_server_counts_unless_somebody_has_put_another_in_place_of_the_saved_one()
    {
        PlayAndStop("Ada");
        // A valid file with Ada's state, which the second round puts in place of the saved one.
        File.Copy(Database, Database + ".other");
        foreach (var isReplaced in (bool[])[false, true])
        {
            server.Restart();
            using (var client = TestClient.Enter(server))
                client.Ask<SetNameResponse>(new SetNameRequest("Bea"));
            // The callback gets the folder as the killed server left it and can change it before
            // the next start reads it.
            server.RestartAsIfKilled(left =>
            {
                if (isReplaced)
                    File.Copy(Path.Combine(left, "players.db.other"), Path.Combine(left, "players.db"), overwrite: true);
            });
            // Left alone, the open file has the newest state, Bea. If the saved file was
            // exchanged, that one counts, and Bea's state is set aside.
            Assert.Equal(isReplaced ? "Ada" : "Bea", StoredName());
        }

        Assert.Equal("Bea", NameIn(Assert.Single(Directory.GetFiles(server.Options.PlayersFolder, "players.db.replaced-*"))));
        Assert.Equal([StorageEventKind.SetAside], events);
    }

    /// <summary>As programs do that synchronise folders.</summary>
    [Fact]
    public void Players_go_on_when_another_program_has_replaced_the_saved_file()
    {
        PlayAndStop("Ada");
        File.Copy(Database, Database + ".other");
        server.Restart();
        using (var client = TestClient.Enter(server))
        {
            client.Ask<SetNameResponse>(new SetNameRequest("Bea"));
            // Waits until the server has finished saving. Otherwise its own file could replace the
            // one that is moved there next.
            TestWait.Until(() => !File.Exists(Database + ".new") && NameIn(Backup) is "Bea");
            File.Move(Database + ".other", Database, overwrite: true);
            // This change happens after the exchange, so the running game counts and the foreign
            // file with Ada is the one set aside.
            client.Ask<SetNameResponse>(new SetNameRequest("Cleo"));
        }

        server.Restart();
        Assert.Equal("Cleo", StoredName());
        Assert.Equal("Ada", NameIn(Assert.Single(Directory.GetFiles(server.Options.PlayersFolder, "players.db.replaced-*"))));
        Assert.Equal([StorageEventKind.SetAside], events);
    }

    /// <summary>The game was open on a laptop that slept, while somebody played elsewhere. The next start is on another computer again.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("/home/ada/morvane/")]
    [InlineData(@"C:\Users\Ada\Morvane\")]
    public void Player_is_told_what_was_set_aside_wherever_the_folder_is(string pathOfEarlierVersion)
    {
        using var laptop = new TestFolder();
        using var elsewhere = new TestFolder();
        var (file, newer) = (laptop.File("players.db"), elsewhere.File("newer.db"));
        new PlayerStore(file, _ => { }, _ => { }).Dispose();
        File.Copy(file, newer);
        // Stays open while the copy is played elsewhere and then put in its place, and makes a
        // change of its own afterwards. Both sides now have something new, so one of them must be
        // set aside.
        using (var awake = new PlayerStore(file, _ => { }, _ => { }))
        {
            using (var store = new PlayerStore(newer, _ => { }, _ => { }))
                store.Transact(() => store.Create(1, now: 0));
            File.Move(newer, file, overwrite: true);
            awake.Transact(() => awake.Create(2, now: 0));
        }

        // Turns the stored name into a full path from some other computer, with slashes or
        // backslashes. Both files get it, whichever the next start reads. The returned name proves
        // that there was an entry to change.
        foreach (var saved in (string[])[file, file + ".backup"])
            Assert.NotNull(Run(saved, $"UPDATE secrets SET value = CAST('{pathOfEarlierVersion}' || value AS BLOB) WHERE name = 'set aside' RETURNING name"));
        // After the move the stored folder is wrong, so the event below must name the file where
        // it is now.
        foreach (var part in Directory.GetFiles(laptop.Path))
            File.Move(part, elsewhere.File(Path.GetFileName(part)));
        var told = new List<StorageEvent>();
        new PlayerStore(elsewhere.File("players.db"), told.Add, _ => { }).Dispose();

        Assert.Equal(new(StorageEventKind.SetAside, Assert.Single(Directory.GetFiles(elsewhere.Path, "*.replaced-*"))), Assert.Single(told));
    }

    [Fact]
    public void What_was_played_on_another_computer_counts_while_the_game_rests()
    {
        using var folder = new TestFolder();
        var (file, other) = (folder.File("players.db"), folder.File("other.db"));
        new PlayerStore(file, _ => { }, _ => { }).Dispose();
        File.Copy(file, other);
        using (var resting = new PlayerStore(file, _ => { }, _ => { }))
        {
            using (var store = new PlayerStore(other, _ => { }, _ => { }))
                store.Transact(() => store.Create(1, now: 0));
            File.Move(other, file, overwrite: true);
            // A transaction that is no play must not make the resting store's state count as newer
            // than the file that was put there.
            resting.Transact(() => { }, isPlay: false);
        }

        using (var store = new PlayerStore(file, _ => { }, _ => { }))
            Assert.True(store.Exists(1));
    }

    /// <summary>A program that synchronises the folder carries it there while somebody plays.</summary>
    [Fact]
    public void Open_file_of_another_computer_is_neither_used_nor_changed()
    {
        PlayAndStop("Ada");
        server.Restart();
        using (var client = TestClient.Enter(server))
            client.Ask<SetNameResponse>(new SetNameRequest("Bea"));
        // The name of the carried file differs from the one that a server here gives to its open
        // file, so the next start must leave it alone.
        var carried = Path.Combine(server.Options.PlayersFolder, "left", "players.db.open-00000000-11111111");
        server.RestartAsIfKilled(left =>
        {
            // The log has to keep the name of its database plus "-wal", or SQLite would not find
            // the change to "Bea" in it.
            foreach (var part in Directory.GetFiles(left, "players.db.open-*"))
                File.Move(part, part.EndsWith("-wal", StringComparison.Ordinal) ? carried + "-wal" : carried);
        });
        PlayAndStop("Cleo");

        Assert.Equal("Cleo", NameIn(Database));
        Assert.Equal("Bea", NameIn(carried));
        Assert.Empty(events);
    }

    [Fact]
    public void Second_server_is_refused_and_changes_nothing()
    {
        PlayDays("Ada", "Bea");
        using var running = new PlayerStore(Database, _ => { }, _ => { });
        // Taken while the first store runs, so its open files are in the list and the refused
        // start may neither add nor remove any.
        var before = Directory.GetFiles(server.Options.PlayersFolder).Order().ToList();

        Assert.Contains("in use", Assert.Throws<IOException>(server.Restart).Message);
        Assert.Equal(before, Directory.GetFiles(server.Options.PlayersFolder).Order());
    }

    [Fact]
    public void Nothing_is_left_of_a_deleted_player()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        using (var store = new PlayerStore(file, _ => { }, _ => { }))
        {
            store.Transact(() =>
            {
                store.Create(1, now: 0);
                store.SavePart(1, "Character", [.. "{\"Name\":\"Wilhelmine\"}"u8]);
            });
            // The earlier state is left in the free space, because the later one is longer.
            store.Transact(() => store.SavePart(1, "Character", JsonSerializer.SerializeToUtf8Bytes(new string('x', 500))));
            store.Transact(() => store.Delete(1));
        }

        // Searches the raw bytes, because deleted rows can remain in free pages where no query
        // would show them.
        foreach (var left in Directory.GetFiles(folder.Path))
            Assert.Equal(-1, File.ReadAllBytes(left).AsSpan().IndexOf("Wilhelmine"u8));
    }

    /// <summary>A server for friends runs for months.</summary>
    [Fact]
    public void Nothing_is_left_of_a_deleted_player_when_the_last_one_leaves()
    {
        // The second device keeps another player connected until after the deletion. The server
        // itself goes on running, so the cleaning cannot rely on its end.
        using (TestClient.Enter(server, "another-device"))
        using (var client = TestClient.Enter(server))
        {
            client.Ask<SetNameResponse>(new SetNameRequest("Wilhelmine"));
            // The earlier state is left in the free space.
            client.Ask<SetNameResponse>(new SetNameRequest("Ada"));
            client.Ask<AccountDeleteResponse>(new AccountDeleteRequest());
        }

        // The cleaning comes after the last player has left, at no fixed moment, so the test has
        // to wait for it.
        TestWait.Until(() => File.Exists(Backup) && !HasName(Database) && !HasName(Backup));

        // Reads the raw file and lets others write or delete it meanwhile, so as not to disturb
        // the server. A file that cannot be read counts as still having the name, and the wait
        // goes on.
        static bool HasName(string file)
        {
            try
            {
                using var reader = new StreamReader(file, new FileStreamOptions { Share = FileShare.ReadWrite | FileShare.Delete });
                return reader.ReadToEnd().Contains("Wilhelmine", StringComparison.Ordinal);
            }
            catch (IOException)
            {
                // It is just being replaced.
                return true;
            }
        }
    }

    [Fact]
    public void Documented_steps_open_a_player_on_a_new_computer()
    {
        PlayAndStop();
        server.Restart();
        // Entering with an unknown device creates a second player with an empty name. The
        // documented steps then have to connect this device with Ada.
        using (TestClient.Enter(server, "new computer"))
            server.Running.Dispose();

        using (var connection = new SqliteConnection($"Data Source={Database};Pooling=false"))
        {
            connection.Open();
            // Runs the SQL from the documentation itself, so the test fails when the page no
            // longer fits the database. The first block must return the id in column 0 and the
            // name in column 2, and the second must take :old and :new.
            using var find = new SqliteCommand(DocumentedSteps(1), connection);
            using var players = find.ExecuteReader();
            var found = new List<(string Name, long Id)>();
            while (players.Read())
                found.Add((players.GetString(2), players.GetInt64(0)));
            using var change = new SqliteCommand(DocumentedSteps(2), connection);
            change.Parameters.AddWithValue(":old", found.Single(player => player.Name == "Ada").Id);
            change.Parameters.AddWithValue(":new", found.Single(player => player.Name == "").Id);
            change.ExecuteNonQuery();
        }

        server.Restart();
        Assert.Equal("Ada", StoredName("new computer"));
    }

    [Fact]
    public void Damaged_key_of_the_world_ends_the_start_until_a_copy_is_put_back()
    {
        const string ReadKey = "SELECT hex(value) FROM secrets WHERE name = 'world'";
        PlayAndStop();
        var key = Run(Database, ReadKey);
        var copy = Database + ".copy";
        File.Copy(Database, copy);
        Assert.NotNull(Run(Database, "UPDATE secrets SET value = substr(value, 1, 50) WHERE name = 'world' RETURNING name"));

        // Unlike damaged players, a damaged key does not lead to the backup: the start ends with
        // an error until somebody puts a copy back.
        var failure = Assert.Throws<IOException>(server.Restart);
        Assert.Contains("key of this world is damaged", failure.Message);

        File.Copy(copy, Database, overwrite: true);
        server.Restart();
        server.Running.Dispose();
        // The key must be the one from before, not a newly made one.
        Assert.Equal(key, Run(Database, ReadKey));
    }

    [Fact]
    [UnsupportedOSPlatform("windows")]
    public void Only_the_current_user_can_read_players_in_a_shared_folder()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Files have the rights of their folder.");
        PlayAndStop();
        // Rights 0b110_000_000 let the owner read and write and give nothing to anybody else.
        // Private lists the files that have exactly these.
        Assert.Equal(["players.db", "players.db.backup", "players.db.start", "players.map.json"], Private());

        var others = Path.Combine(server.Options.PlayersFolder, "others.txt");
        File.WriteAllText(others, "");
        // Opens all files to other users for reading. The restart must close the server's own
        // again but leave others.txt as it is, so that name is missing below.
        foreach (var file in Directory.GetFiles(server.Options.PlayersFolder))
            File.SetUnixFileMode(file, (UnixFileMode)0b110_100_100);
        server.Restart();
        // Names are cut at the first dash, so the open file and its log both appear as
        // "players.db.open".
        Assert.Equal(["players.db", "players.db.backup", "players.db.open", "players.db.open", "players.db.start", "players.map.json"], Private());

        IEnumerable<string?> Private() => Directory.GetFiles(server.Options.PlayersFolder)
            .Where(file => File.GetUnixFileMode(file) == (UnixFileMode)0b110_000_000)
            .Select(file => Path.GetFileName(file).Split('-')[0]).Order(StringComparer.Ordinal);
    }

    [Fact]
    public void Players_go_on_while_a_large_file_is_written()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        var log = new List<string>();
        var clock = new ManualTimeProvider();
        using (var store = new PlayerStore(file, _ => { }, log.Add, clock))
        {
            // The first save must be over, or it could be mistaken for the one that the large
            // change causes.
            TestWait.Until(() => File.Exists(file + ".backup"));
            clock.Advance(TimeSpan.FromMinutes(2));
            store.Transact(() =>
            {
                store.Create(1, now: 0);
                store.SavePart(1, "Large", JsonSerializer.SerializeToUtf8Bytes(new string('x', 20_000_000)));
            });
            store.Transact(() => store.SavePart(1, "Name", "1"u8.ToArray()));
            // The second change has returned although the 20 MB are not yet in the saved file, so
            // it did not wait for them.
            Assert.True(new FileInfo(file).Length < 1_000_000, "It was written before the second change.");
        }

        Assert.Empty(log);
        // Both files must have both parts after closing, including the change made during the
        // writing.
        foreach (var copy in (string[])[file, file + ".backup"])
        {
            using var store = new PlayerStore(copy, _ => { }, log.Add);
            Assert.Equal(["Large", "Name"], store.LoadParts(1).Keys);
        }
    }

    [Fact]
    [UnsupportedOSPlatform("windows")]
    public void Read_only_folder_without_players_is_reported()
    {
        // A privileged user can write despite the rights, so the folder would not be locked at
        // all.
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
        // A folder in place of this file makes opening it fail each time, as on a disk that
        // refuses new files.
        Directory.CreateDirectory(folder.File("players.db.start"));
        var begin = Stopwatch.GetTimestamp();

        Assert.Throws<StorageException>(() => new PlayerStore(folder.File("players.db"), _ => { }, _ => { }));
        // An answer within a second shows that the store does not keep trying, as it might for a
        // file that somebody else has in use.
        Assert.InRange(Stopwatch.GetElapsedTime(begin).TotalSeconds, 0, 1);
    }

    /// <summary>As when a disk was away: SQLite can no longer read what it has written.</summary>
    [Fact]
    public void Players_are_read_again_after_an_error_of_the_disk()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        using (var store = new PlayerStore(file, happened => events.Add(happened.Kind), _ => { }))
        {
            TestWait.Until(() => File.Exists(file + ".backup"));
            // Not all of it fits into SQLite's cache.
            store.Transact(() =>
            {
                store.Create(player: 1, now: 0);
                store.SavePart(1, "Large", new byte[9_000_000]);
            });
            var log = Assert.Single(Directory.GetFiles(folder.Path, "*-wal"));
            // Empties the log behind SQLite's back. Since 9 MB do not fit into the cache, loading
            // must go to the file and fail. The sharing mode is needed because the store has the
            // log open.
            using (var content = new FileStream(log, FileMode.Open, FileAccess.Write, FileShare.ReadWrite))
                content.SetLength(0);
            Assert.Throws<StorageException>(() => store.Run(() => store.LoadParts(1)));
            Assert.Equal([StorageEventKind.NotWritable], events);

            // After the failure the store has to be opened again before it can be used. The second
            // event reports that this worked.
            Assert.True(store.TryReopen());
            Assert.Equal([StorageEventKind.NotWritable, StorageEventKind.Writable], events);
            store.Transact(() => store.Create(player: 2, now: 0));
        }

        using var next = new PlayerStore(file, happened => events.Add(happened.Kind), _ => { });
        Assert.True(next.Exists(2));
    }

    /// <summary>The other thread of the server also writes there.</summary>
    [Fact]
    public async Task Players_wait_for_a_slow_disk()
    {
        using var folder = new TestFolder();
        using var store = new PlayerStore(folder.File("players.db"), _ => { }, _ => { });
        TestWait.Until(() => File.Exists(folder.File("players.db.backup")));
        using var writing = new StoreConnection(Directory.GetFiles(folder.Path, "players.db.open-*").MinBy(static file => file.Length)!);
        // IMMEDIATE takes the write lock at once and not with the first change, so the store below
        // really meets a locked file.
        writing.Run("BEGIN IMMEDIATE");
        var end = Task.Delay(TimeSpan.FromSeconds(3)).ContinueWith(_ => writing.Run("COMMIT"), TaskScheduler.Default);

        // Must wait for about three seconds until the lock is released, and must not throw.
        store.Transact(() => store.Create(1, now: 0));
        // Brings an error of the COMMIT to light and keeps the connection from being closed before
        // it.
        await end;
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
        // 2000 commits of about 60,000 bytes write some 120 MB in all, so the log stays within its
        // limit only if it is reused while the commits go on.
        for (var commit = 0; commit < 2000; commit++)
        {
            store.Transact(() => store.SavePart(1, "Large", part));
            // Measured after each commit, because a look at the end could miss a log that had
            // grown and shrunk again.
            largest = Math.Max(largest, new FileInfo(Assert.Single(Directory.GetFiles(folder.Path, "*-wal"))).Length);
        }

        Assert.InRange(largest, 1, 2 * Limits.DatabaseLog);
    }

    [Fact]
    public void Game_at_rest_causes_one_more_backup_with_its_last_changes()
    {
        using (var client = TestClient.Enter(server))
        {
            TestWait.Until(() => File.Exists(Backup));
            client.Ask<SetNameResponse>(new SetNameRequest("Ada"));
            AskForNews();
            TestWait.Until(() => NameIn(Backup) is "Ada");
            var written = File.GetLastWriteTimeUtc(Backup);
            AskForNews();
            AskForNews();
            // Two more requests with two minutes between them have changed nothing, so the backup
            // must not have been written again.
            Assert.Equal(written, File.GetLastWriteTimeUtc(Backup));

            void AskForNews()
            {
                // Saving depends on the server's clock, and a request gives it the occasion to
                // look at it.
                server.Clock.Advance(TimeSpan.FromMinutes(2));
                client.Ask<GetFriendsNotificationsResponse>(new GetFriendsNotificationsRequest());
            }
        }

        server.Running.Dispose();
        // Stopping writes the backup once more, with the present time of the test's clock as its
        // stamp.
        Assert.Equal(server.Clock.Now.UtcDateTime, File.GetLastWriteTimeUtc(Backup));
    }

    [Fact]
    public void Nothing_is_lost_when_the_file_cannot_be_written()
    {
        using var folder = new TestFolder();
        var file = folder.File("players.db");
        var log = new List<string>();
        using (var store = new PlayerStore(file, _ => { }, log.Add))
        {
            TestWait.Until(() => File.Exists(file + ".backup"));
            // A folder with the name of the new file makes each save fail, while the open file can
            // still be written.
            Directory.CreateDirectory(file + ".new");
            for (var player = 1; player <= 2; player++)
            {
                store.Transact(() => store.Create(player, now: 0));
                store.Save();
            }
        }

        // Several saves have failed, but one message is enough.
        Assert.Contains("cannot be saved now", Assert.Single(log));
        Directory.Delete(file + ".new");
        // With the folder gone, the next start takes both players from the open file. Nothing was
        // restored or set aside, so there are no events.
        new PlayerStore(file, happened => events.Add(happened.Kind), _ => { }).Dispose();
        Assert.Equal(2L, Run(file, "SELECT count(*) FROM players"));
        Assert.Empty(events);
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
        // Request 2 acknowledges the answer to request 1, and the deletion of that answer must
        // last although request 2 itself failed.
        Assert.Equal(0L, Run(Database, "SELECT count(*) FROM answers WHERE request = 1"));
    }

    [Fact]
    public void Deletion_is_answered_before_the_next_request_closes_the_connection()
    {
        using var client = TestClient.Enter(server);
        // Both requests go out together, so the second is already there when the account is
        // deleted. The answer to the first must still be sent before the connection closes.
        client.Send([.. client.Pack(new AccountDeleteRequest(), 1), .. client.Pack(new PingRequest(), 2)]);

        Assert.True(Assert.IsType<AccountDeleteResponse>(client.ReadAnswer().Answer).Result);
    }

    /// <summary>
    /// Finds the page from the path of this source file, which the compiler fills in. Blocks count
    /// from 1, because the first piece of the split is the text before any SQL.
    /// </summary>
    private static string DocumentedSteps(int block, [CallerFilePath] string thisFile = "")
    {
        var page = File.ReadAllText(Path.Combine(Path.GetDirectoryName(thisFile)!, "../../docs/server.md"));
        return page.Split("```sql")[block].Split("```")[0];
    }

    /// <summary>
    /// Needs a running server and leaves a stopped one, so that the files are complete and can be
    /// changed. The client leaves first. A restart is needed before anybody can play again.
    /// </summary>
    private void PlayAndStop(string name = "Ada")
    {
        using (var client = TestClient.Enter(server))
            client.Ask<SetNameResponse>(new SetNameRequest(name));
        server.Running.Dispose();
    }

    /// <summary>
    /// Reaches a private field by its name. If the field is renamed, this still compiles but fails
    /// when the test runs.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "store")]
    private static extern ref PlayerStore StoreOf(RequestProcessor processor);

    /// <summary>
    /// Returns the first column of the first row, or null without a row, which is why changes end
    /// with RETURNING where a test must know that they hit something. Without pooling the file is
    /// released at once and can be moved or replaced.
    /// </summary>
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
        // Restarts first, so the server may be stopped or running before. Afterwards it is
        // stopped, and the clock shows the day after the last name.
        foreach (var name in names)
        {
            server.Restart();
            PlayAndStop(name);
            server.Clock.Advance(TimeSpan.FromDays(1));
        }
    }

    /// <summary>
    /// Reads the name from the file itself, without the store and its repairs. The data is a BLOB
    /// and has to become text before SQLite can read it as JSON.
    /// </summary>
    private static object? NameIn(string database) =>
        Run(database, "SELECT json_extract(CAST(data AS TEXT), '$.Name') FROM parts WHERE name = 'Character'");

    private List<object?> NamesInDailyCopies() => [.. Days.Select(NameIn)];

    /// <summary>
    /// Asks the running server and not the file. The default must be the device that
    /// TestClient.Enter uses by itself, or a new player without a name would answer.
    /// </summary>
    private string StoredName(string deviceId = "device-of-a-test")
    {
        using var client = TestClient.Enter(server, deviceId);
        return client.Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest()).Name;
    }
}
