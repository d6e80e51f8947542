using MorvaneWorld.Startup;

namespace MorvaneWorld.Tests.Game.Startup;

public sealed class SharedSettingsTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();

    private DataFolder Home => new(folder.Path);

    private DataFolder Joined => new(folder.File("servers/a-world"));

    private DataFolder Other => new(folder.File("servers/other-world"));

    [Fact]
    public void Settings_apply_in_all_worlds_and_accounts_stay_in_theirs()
    {
        // As stored by earlier versions.
        Write(Home, file => file.Set("Language", 1), file => file.Set("AccountID", "of home"));
        Write(Joined, file => file.Set("Language", 0), file => file.Set("Music", 0), file => file.Set("AccountID", "of a friend"));

        using (var joined = Open(Joined))
        {
            Assert.Equal((1, true, "of a friend"), (joined.GetInt("Language"), joined.HasKey("Music"), joined.GetString("AccountID")));
            joined.SaveKey("Language", 2);
        }

        using (var home = Open(Home))
            Assert.Equal((2, true, "of home"), (home.GetInt("Language"), home.HasKey("Music"), home.GetString("AccountID")));
        Assert.DoesNotContain("of ", File.ReadAllText(Home.File("settings.json")));
    }

    /// <summary>Earlier versions asked in each world.</summary>
    [Fact]
    public void Refused_log_stays_off_in_all_worlds_until_the_player_wants_it()
    {
        Write(Home, file => file.Set("AgreeOnAnalytic", 1));
        Write(Joined, file => file.Set("AgreeOnAnalytic", 0));
        Write(Other, file => file.Set("AgreeOnAnalytic", 0));
        Assert.Equal(1, Agrees(Home));
        Assert.Equal(0, Agrees(Joined));
        Assert.Equal(0, Agrees(Home));
        using (var home = Open(Home))
            home.SaveKey("AgreeOnAnalytic", true);
        Assert.Equal(1, Agrees(Joined));
        Assert.Equal(1, Agrees(Other));
    }

    /// <summary>The version in between had settings for all worlds, but only copied what was chosen in the own one.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void Log_refused_at_home_and_wanted_later_stays_on(int chosenAtHome, int expected)
    {
        Write(Home, file => file.Set("AgreeOnAnalytic", chosenAtHome));
        Write(Joined, file => file.Set("AgreeOnAnalytic", 0));
        var settings = new Preferences(Home.File("settings.json"));
        settings.Set("AgreeOnAnalytic", 1);
        settings.Save();

        Assert.Equal(1, Agrees(Home));
        Assert.Equal(expected, Agrees(Joined));
    }

    [Fact]
    public void Games_that_run_at_once_keep_the_settings_of_each_other()
    {
        using var home = Open(Home);
        using var joined = Open(Joined);
        home.SaveKey("Language", 1);
        home.SaveData(force: true);
        joined.SaveKey("Quality", 2);
        joined.SaveData(force: true);

        using var next = Open(Home);
        Assert.Equal((1, 2), (next.GetInt("Language"), next.GetInt("Quality")));
    }

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    private static void Write(DataFolder world, params Action<Preferences>[] values)
    {
        var file = new Preferences(world.File("preferences.json"));
        foreach (var value in values)
            value(file);
        file.Save();
    }

    private int Agrees(DataFolder world)
    {
        using var opened = Open(world);
        return opened.GetInt("AgreeOnAnalytic");
    }

    private DevicePrefsDataController Open(DataFolder world)
    {
        var container = new Container();
        var texts = new Texts([new Language("en", "English")], new Dictionary<string, IReadOnlyDictionary<string, string>> { ["en"] = new Dictionary<string, string>() });
        container.Install(new ProjectInstaller(world, Home, texts));
        return (DevicePrefsDataController)container.Resolve<IPersistentDataController>();
    }
}
