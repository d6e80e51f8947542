using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Core;

/// <summary>Reads and writes the <see cref="Preferences"/> of this device.</summary>
public sealed class DevicePrefsDataController : PersistentDataControllerBase, IDisposable
{
    /// <summary>Keys that belong to the device, not to the account.</summary>
    private static readonly string[] ProtectedKeys =
        ["AppleCachedAccountId", "AppleCachedEmail", "FirstTimeAppStartUpDate", "FirstDayFightCount", "StartCount"];

    private readonly Preferences preferences;
    private bool isSaved = true;

    public DevicePrefsDataController(Preferences preferences)
    {
        this.preferences = preferences;
        Host.Current.Quitting += WriteToDisk;
    }

    public override bool HasKey(string key) => preferences.Has(key);

    public override float GetFloat(string key) => preferences.Get<float>(key);

    public override int GetInt(string key) => preferences.Get<int>(key);

    public override string GetString(string key) => preferences.Get<string>(key) ?? "";

    public override void ClearKey(string key) => preferences.Remove(key);

    public override void ClearAllData() => SafeFile.Try(() => preferences.KeepOnly(ProtectedKeys), "the cleared preferences");

    public void Dispose()
    {
        Host.Current.Quitting -= WriteToDisk;
        WriteToDisk();
    }

    protected override void Write(string key, string text) => preferences.Set(key, text);

    protected override void Write(string key, int number) => preferences.Set(key, number);

    protected override void Write(string key, float fraction) => preferences.Set(key, fraction);

    /// <summary>A full disk must not end the game; the values stay in memory and are written next time. Logged once, not at each retry.</summary>
    protected override void WriteToDisk() => isSaved = SafeFile.Try(preferences.Save, "the preferences", isLogged: isSaved);
}
