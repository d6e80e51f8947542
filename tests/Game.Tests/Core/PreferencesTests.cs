/*
 * Checks the preferences file and the DevicePrefsDataController that decides when to write it.
 * Saved keys stay in memory until SaveData, Quit, ClearAllData or disposal writes them, so tests
 * open a second Preferences on the same path to see what is really on disk. The test game supplies
 * the clock for the delay between optional saves, the quit event and the log.
 */
namespace MorvaneWorld.Tests.Game.Core;

public sealed class PreferencesTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();

    /// <summary>
    /// This hides System.IO.Path, which is why that class is spelled out in full below.
    /// </summary>
    private string Path => folder.File("preferences.json");

    [Fact]
    public void Values_of_every_type_survive_a_restart()
    {
        // No save is requested here; leaving the block disposes the store, which writes the
        // values.
        using (var before = Open())
        {
            before.SaveKey("text", "a;b \"c\" ü");
            before.SaveKey("int", int.MinValue);
            before.SaveKey("float", 0.1f);
            before.SaveKey("whole float", 2f);
            before.SaveKey("bool", true);
            before.SaveKey("long", -5L);
            before.SaveKey("ulong", ulong.MaxValue);
        }

        using var after = Open();
        Assert.Equal("a;b \"c\" ü", after.GetString("text"));
        Assert.Equal(int.MinValue, after.GetInt("int"));
        Assert.Equal(0.1f, after.GetFloat("float"));
        Assert.Equal(2f, after.GetFloat("whole float"));
        // A bool is readable as the int 1.
        Assert.Equal(1, after.GetInt("bool"));
        Assert.True(after.GetKey<long>("long", out var number));
        Assert.Equal(-5, number);
        Assert.True(after.GetKey<ulong>("ulong", out var large));
        Assert.Equal(ulong.MaxValue, large);
    }

    [Fact]
    public void Missing_value_or_other_type_returns_the_default()
    {
        using var store = Open();
        store.SaveKey("two", 2);

        // An int can be read as a bool, but 2 gives false. Read as a long it is refused, and the
        // result is the default with a return value of false.
        Assert.True(store.GetKey<bool>("two", out var flag));
        Assert.False(flag);
        Assert.Equal("", store.GetString("two"));
        Assert.False(store.GetKey<string>("nothing", out var text));
        Assert.Equal("", text);
        Assert.False(store.GetKey<long>("two", out var number));
        Assert.Equal(0, number);
    }

    [Fact]
    public void Clearing_keeps_the_values_of_the_device()
    {
        using var store = Open();
        store.SaveKey("FirstTimeAppStartUpDate", "2024");
        store.SaveKey("Sound", true);

        store.ClearAllData();

        // Read from disk, to check that it was saved immediately.
        var onDisk = new Preferences(Path);
        Assert.Equal("2024", onDisk.Get<string>("FirstTimeAppStartUpDate"));
        Assert.False(onDisk.Has("Sound"));
        // This key was not set before, and clearing must not create it either.
        Assert.False(onDisk.Has("AppleCachedEmail"));
    }

    [Fact]
    public void Truncated_file_is_replaced_by_the_previous_one()
    {
        var store = new Preferences(Path);
        store.Set("gold", 1);
        store.Save();
        store.Set("gold", 2);
        store.Save();
        // The second save left the first one's content as a backup. Cutting the file to 20
        // characters breaks its JSON, so loading falls back to the backup with 1.
        File.WriteAllText(Path, File.ReadAllText(Path)[..20]);

        Assert.Equal(1, new Preferences(Path).Get<int>("gold"));
    }

    [Fact]
    public void Optional_saves_are_written_once_a_minute()
    {
        using var store = Open();
        Assert.Equal(1, SaveAndRead(1, force: false));
        game.Frame(10);
        Assert.Equal(1, SaveAndRead(2, force: false));
        Assert.Equal(3, SaveAndRead(3, force: true));
        // The forced save restarted the minute. By now 69 seconds have passed since the first save
        // but only 59 since the forced one, so 4 waits; 2 seconds later 5 is written.
        game.Frame(59);
        Assert.Equal(3, SaveAndRead(4, force: false));
        game.Frame(2);
        Assert.Equal(5, SaveAndRead(5, force: false));

        int SaveAndRead(int value, bool force)
        {
            store.SaveKey("value", value);
            store.SaveData(force);
            return new Preferences(Path).Get<int>("value");
        }
    }

    [Fact]
    public void Quitting_saves()
    {
        using var store = Open();
        store.SaveKey("value", 7);
        game.Host.Quit();
        Assert.Equal(7, new Preferences(Path).Get<int>("value"));
    }

    [Fact]
    public void Write_error_is_logged_once_until_writing_succeeds_again()
    {
        using var store = Open();
        // A folder in place of the file makes writing fail, also for an administrator.
        Directory.CreateDirectory(System.IO.Path.Combine(Path, "in the way"));
        Save(1);
        Save(2);
        Assert.Single(game.Log, entry => entry.Message.StartsWith("Cannot save the preferences"));

        Directory.Delete(Path, recursive: true);
        Save(3);
        Assert.Equal(3, new Preferences(Path).Get<int>("value"));

        void Save(int value)
        {
            store.SaveKey("value", value);
            store.SaveData(force: true);
        }
    }

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    private DevicePrefsDataController Open() => new(new Preferences(Path));
}
