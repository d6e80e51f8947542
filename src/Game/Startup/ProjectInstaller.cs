/*
 * Binds ready-made objects and basic services into the container, and sends both preference files
 * through one reader that reports a lost file and still returns its Preferences object.
 */
namespace MorvaneWorld.Startup;

/// <summary>Basic services. The first installer of the project scope.</summary>
public sealed class ProjectInstaller(DataFolder dataFolder, DataFolder settingsFolder, Texts texts, StorageEvents? storageEvents = null)
    : Installer
{
    public const string SettingsFile = "settings.json";

    public override void Install(Container container)
    {
        var host = Host.Current;
        container.BindInstance(dataFolder);
        container.BindInstance(host.MainThread);
        container.BindInstance(GameSession.Of(host));
        container.BindInstance(texts);
        container.Bind<SynchronizationStatus>();
        container.Bind<Preferences>().From(_ => Read(dataFolder.File("preferences.json")));
        // The two files have different homes: preferences.json lies in the data folder, the
        // settings in the settings folder. The lambda delays reading until the container runs it.
        container.Bind<IPersistentDataController>()
            .From(scope => new DevicePrefsDataController(scope.Resolve<Preferences>(), Read(settingsFolder.File(SettingsFile))));
        container.Bind<ISystemInformation, SystemInformation>();
        container.Bind<RecordFiles>().AndInterfaces();
        container.Bind<DelayedActionsRunner>().AndInterfaces();
    }

    private Preferences Read(string path)
    {
        var preferences = new Preferences(path);
        // Without storageEvents a loss goes unreported. The object is returned in either case.
        if (preferences.IsLost)
            storageEvents?.Report(new(StorageEventKind.SettingsLost, path));
        return preferences;
    }
}
