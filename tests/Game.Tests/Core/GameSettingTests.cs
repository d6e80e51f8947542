/*
 * Checks settings that are kept in a preferences store under their name: a second setting object
 * with the same name stands for the next start and must read what the first one stored.
 */
namespace MorvaneWorld.Tests.Game.Core;

public sealed class GameSettingTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly DevicePrefsDataController store;

    public GameSettingTests() => store = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")));

    [Fact]
    public void Setting_has_a_default_and_stores_only_changes()
    {
        var setting = new BoolGameSetting("Sound", store, true);
        var heard = new List<bool>();
        setting.Changed += heard.Add;
        Assert.True(setting.IsEnabled);
        Assert.False(store.HasKey("Sound"));

        setting.Set(false);
        setting.Set(false);

        // Changed is raised for a repeated value too.
        Assert.Equal([false, false], heard);
        Assert.False(new BoolGameSetting("Sound", store, true).IsEnabled);
    }

    [Fact]
    public void Set_is_restored_even_if_empty()
    {
        var setting = new StringHashSetSetting("Tags", store, []);
        setting.Add("a");
        setting.Add("b");
        Assert.Equal(["a", "b"], new StringHashSetSetting("Tags", store, []).Get().Order());

        setting.Reset();
        // The default differs here, so an empty result proves that a stored empty set is not taken
        // for a missing one.
        Assert.Empty(new StringHashSetSetting("Tags", store, ["default"]).Get());
    }

    public void Dispose()
    {
        // Disposing the store writes its file, so the folder must go last.
        store.Dispose();
        game.Dispose();
        folder.Dispose();
    }
}
