/*
 * Checks which settings are shared between the player's own world and a joined one. Open builds a
 * controller for either world but passes Home as the second folder each time, which is where the
 * shared settings meet. Values are compared through newly opened controllers, so they have to pass
 * through the files.
 */
using MorvaneWorld.Startup;

namespace MorvaneWorld.Tests.Game.Startup;

public sealed class SharedSettingsTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();

    private DataFolder Home => new(folder.Path);

    private DataFolder Joined => new(folder.File("servers/a-world"));

    [Fact]
    public void Settings_apply_in_all_worlds_and_accounts_stay_in_theirs()
    {
        // Nothing calls SaveData here, so leaving the block has to write the values before the
        // next controller opens.
        using (var home = Open(Home))
        {
            home.SaveKey("Language", 1);
            home.SaveKey("AccountID", "of home");
        }

        using (var joined = Open(Joined))
        {
            Assert.Equal((1, ""), (joined.GetInt("Language"), joined.GetString("AccountID")));
            joined.SaveKey("Language", 2);
            joined.SaveKey("AccountID", "of a friend");
        }

        using (var home = Open(Home))
            Assert.Equal((2, "of home"), (home.GetInt("Language"), home.GetString("AccountID")));
        // Both account values begin with "of ", so this one search shows that neither stands in
        // the shared file as plain text.
        Assert.DoesNotContain("of ", File.ReadAllText(Home.File("settings.json")));
    }

    [Fact]
    public void Games_that_run_at_once_keep_the_settings_of_each_other()
    {
        // Both are open before either saves. The joined game has not seen Language = 1 when it
        // writes Quality, and must still not drop it.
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

    private DevicePrefsDataController Open(DataFolder world)
    {
        var container = new Container();
        var texts = new Texts([new Language("en", "English")], new Dictionary<string, IReadOnlyDictionary<string, string>> { ["en"] = new Dictionary<string, string>() });
        container.Install(new ProjectInstaller(world, Home, texts));
        return (DevicePrefsDataController)container.Resolve<IPersistentDataController>();
    }
}
