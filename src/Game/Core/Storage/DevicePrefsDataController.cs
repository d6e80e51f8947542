using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Core;

/// <summary>
/// Reads and writes the <see cref="Preferences"/> of this device. What a person chooses in the settings window is stored apart from the player
/// in this world, because it applies in all worlds.
/// </summary>
public sealed class DevicePrefsDataController : PersistentDataControllerBase, IDisposable
{
    /// <summary>Keys that belong to the device, not to the account.</summary>
    private static readonly string[] ProtectedKeys =
        ["AppleCachedAccountId", "AppleCachedEmail", "FirstTimeAppStartUpDate", "FirstDayFightCount", "StartCount"];

    private readonly Preferences preferences;
    private readonly Preferences settings;
    private bool isSaved = true;

    /// <param name="settings">Null to store the settings with the others.</param>
    public DevicePrefsDataController(Preferences preferences, Preferences? settings = null)
    {
        this.preferences = preferences;
        this.settings = settings ?? preferences;
        Host.Current.Quitting += WriteToDisk;
    }

    /// <summary>The keys of what a person chooses in the settings window.</summary>
    private static readonly string[] SettingKeys =
    [
        SettingsProperty.SOUND,
        SettingsProperty.MUSIC,
        SettingsProperty.VIBRATION,
        SettingsProperty.CELLULAR_DATA,
        SettingsProperty.BATTERY_SAVER,
        SettingsProperty.ANALYTICS,
        SettingsProperty.KEEP_MENU_OPEN,
        SettingsProperty.QUALITY,
        SettingsProperty.LANGUAGE,
    ];

    public override bool HasKey(string key) => FileOf(key).Has(key);

    public override float GetFloat(string key) => FileOf(key).Get<float>(key);

    public override int GetInt(string key) => FileOf(key).Get<int>(key);

    public override string GetString(string key) => FileOf(key).Get<string>(key) ?? "";

    public override void ClearKey(string key) => FileOf(key).Remove(key);

    public override void ClearAllData() => SafeFile.Try(() => preferences.KeepOnly(ProtectedKeys), "the cleared preferences");

    public void Dispose()
    {
        Host.Current.Quitting -= WriteToDisk;
        WriteToDisk();
    }

    protected override void Write(string key, string text) => FileOf(key).Set(key, text);

    protected override void Write(string key, int number) => FileOf(key).Set(key, number);

    protected override void Write(string key, float fraction) => FileOf(key).Set(key, fraction);

    /// <summary>A full disk must not end the game; the values stay in memory and are written next time. Logged once, not at each retry.</summary>
    protected override void WriteToDisk() => isSaved = SafeFile.Try(
        () =>
        {
            settings.SaveShared();
            preferences.Save();
        },
        "the preferences",
        isLogged: isSaved);

    private Preferences FileOf(string key) => SettingKeys.Contains(key) ? settings : preferences;
}
