using MorvaneWorld.Alchemy;
using MorvaneWorld.Backend;
using MorvaneWorld.Content.Character;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Effects;
using MorvaneWorld.Content.Features;
using MorvaneWorld.Content.Look;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Content.Ui;
using MorvaneWorld.Content.World;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Assets;
using MorvaneWorld.Enviro;
using MorvaneWorld.Platform;
using MorvaneWorld.Player;
using MorvaneWorld.StandIns;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.Content;

/// <summary>
/// The installers of both scopes, one line a feature. Their order decides nothing but who of equal priority starts first;
/// the stand-ins come last, because they only fill gaps.
/// </summary>
public static class GameScopes
{
    public static GameBoot Boot(Host host, GameSetup setup) => new(host, () => Project(setup), () => Game(setup));

    /// <summary>What must be there before the player is known; it also serves the game's scope.</summary>
    private static IEnumerable<Installer> Project(GameSetup setup)
    {
        var texts = GameTexts.Load();
        return
        [
            new ProjectInstaller(setup.DataFolder, texts),
            new LanguageInstaller(texts, Lettering.Fonts),
            new AddressablesInstaller(Assets()),
            new PicturesInstaller(),
            LoadingScreenFeature.Installer,
            WaitingFeature.Installer,
            SettingsFeature.Installer,
            AudioFeature.Audio,
            AudioFeature.Ambient,
            ConsentFeature.Installer(setup.Servers.Pages, setup.AcceptsPolicy),
            .. PlatformFeature.Installers(setup.Servers, setup.AcceptsPolicy, setup.IsMetered),
            SignInFeature.Installer(setup.Servers.Accounts),
            new ProjectStandInsInstaller(),
        ];
    }

    /// <summary>The game itself.</summary>
    private static IEnumerable<Installer> Game(GameSetup setup) =>
    [
        new GameInstaller(),
        BackendFeature.Installer(setup.Servers),
        new SynchronizationInstaller(),
        WorldFeature.Location(setup.Streets, setup.Place, setup.Track),
        WorldFeature.Map,
        WorldFeature.Cameras,
        WorldFeature.Weather(setup.RemindsOfSafety),
        CatalogueFeature.Installer,
        new PlayerDataInstaller(),
        new FactDatabaseModuleInstaller(),
        new ScreenSpaceFXInstaller(),
        BatterySaverFeature.Installer,
        AudioFeature.Haptics,
        CharacterFeature.OnMap(),
        GuiFeature.Installer,
        new AlchemyInstaller(SlotTemplates.Kinds),
        new RateGameInstaller(new RateGameSettings(StartUpCountTriggerValue: 5)),
        AccountDeletionFeature.Installer,
        new NotificationsInstaller(),
        new DeepLinkingInstaller(),
        new PostLoadingConditionsInstaller(),
        .. setup.Developer ? [ConsoleFeature.Installer] : Array.Empty<Installer>(),
        new GameStandInsInstaller(),
    ];

    /// <summary>Every address that leads to something.</summary>
    private static AssetTable Assets()
    {
        var table = new AssetTable();
        CreatureAssets.AddTo(table);
        SceneryAssets.AddTo(table);
        CatalogueAssets.AddTo(table);
        CharacterFeature.AddTo(table);
        ScreenEffects.AddTo(table);
        WindowBook.AddTo(table);
        PanelBook.AddTo(table);
        Soundtrack.AddTo(table);
        SoundAssets.AddTo(table);
        return table;
    }
}
