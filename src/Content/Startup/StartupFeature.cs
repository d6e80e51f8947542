/*
 * Supplies the installers of the start sequence. Project combines the folders and storage events
 * of the setup with the loaded texts, while Game needs nothing from the setup and adds a single
 * installer.
 */
using MorvaneWorld.Startup;

namespace MorvaneWorld.Content.Startup;

/// <summary>The start sequence, its loading screen, and the services that every other feature builds on.</summary>
public sealed class StartupFeature : Feature
{
    public override FeatureOrder Order => FeatureOrder.First;

    public override IEnumerable<Installer> Project(GameSetup setup)
    {
        // Loaded once, so that ProjectInstaller and LanguageInstaller receive the same object.
        var texts = GameTexts.Load();
        return
        [
            new ProjectInstaller(setup.DataFolder, setup.SettingsFolder, texts, setup.StorageEvents),
            new LanguageInstaller(texts, Lettering.Fonts),
            new AddressablesInstaller(AllAssets()),
            LoadingScreenTemplate.Installer,
            new StorageAlertsInstaller(setup.StorageEvents, IconBook.Get("warning")),
        ];
    }

    public override IEnumerable<Installer> Game(GameSetup setup) => [new GameInstaller()];
}
