namespace MorvaneWorld.Startup;

/// <summary>Basic services. The first installer of the project scope.</summary>
public sealed class ProjectInstaller(DataFolder dataFolder, DataFolder settingsFolder, Texts texts, StorageEvents? storageEvents = null)
    : Installer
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
        var settings = Read(settingsFolder.File("settings.json"));
        EarlierSettings.MoveTo(settings, settingsFolder.File(PreferencesFile), preferences);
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
