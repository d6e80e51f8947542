namespace MorvaneWorld.Startup;

/// <summary>Basic services. The first installer of the project scope.</summary>
/// <param name="settingsFolder">Null for the data folder.</param>
public sealed class ProjectInstaller(
    DataFolder dataFolder, Texts texts, StorageEvents? storageEvents = null, DataFolder? settingsFolder = null) : Installer
{
    private const string PreferencesFile = "preferences.json";

    public override void Install(Container container)
    {
        var host = Host.Current;
        container.BindInstance(dataFolder);
        container.BindInstance(host.MainThread);
        container.BindInstance(GameSession.Of(host));
        container.BindInstance(texts);
        container.Bind<SynchronizationStatus>();
        container.Bind<Preferences>().From(_ => Read(dataFolder.File(PreferencesFile)));
        container.Bind<IPersistentDataController>().From(scope => WithSettings(scope.Resolve<Preferences>()));
        container.Bind<ISystemInformation, SystemInformation>();
        container.Bind<RecordFiles>().AndInterfaces();
        container.Bind<DelayedActionsRunner>().AndInterfaces();
    }

    private DevicePrefsDataController WithSettings(Preferences preferences)
    {
        var home = settingsFolder ?? dataFolder;
        var path = home.File("settings.json");
        var isNew = !File.Exists(path);
        var settings = Read(path);
        if (isNew)
        {
            // Earlier versions stored them for each world. Those of the own world count most.
            if (home != dataFolder)
                settings.CopyMissing(new Preferences(home.File(PreferencesFile)), DevicePrefsDataController.SettingKeys);
            settings.CopyMissing(preferences, DevicePrefsDataController.SettingKeys);
        }

        return new(preferences, settings);
    }

    private Preferences Read(string path)
    {
        var preferences = new Preferences(path);
        if (preferences.IsLost)
            storageEvents?.Report(new(StorageEventKind.SettingsLost, path));
        return preferences;
    }
}
