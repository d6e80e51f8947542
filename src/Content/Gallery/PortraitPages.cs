/*
 * Renders the avatar through the game's own player and camera features and shows the resulting
 * texture on a canvas. Open builds a container from real installers plus stubs, completes it,
 * initializes the settings and the player module, and then fires the signals that lead to a
 * picture. The texture comes back through a signal as well, so the image is empty until that
 * arrives.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Account;
using MorvaneWorld.Content.Options;
using MorvaneWorld.Content.World;
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Gallery;

/// <summary>The player's avatar as screens render it.</summary>
public sealed class PortraitPages : GalleryEntry
{
    public override string Name => "portrait";

    public override string About => "The player as rendered for screens";

    public override void Open()
    {
        var scope = new Container(name: "gallery");
        scope.BindInstance(GameSession.Of(Host.Current));
        // Bound before StubFeatures runs, which then leaves out its own in-memory controller. The
        // same holds for the system bridge and the popup below.
        scope.Bind<IPersistentDataController, FakeDataController>();
        scope.Bind<SynchronizationStatus>();
        scope.Bind<ISystemBridge, FakeSystemBridge>();
        scope.Bind<PreGamePopup>().FromCopyOf(ConsentTemplates.Popup).As<IPreGamePopup>();
        scope.BindInstance<ISyncedTimeSource>(new FixedTime(DateTimeOffset.UnixEpoch));
        // Installed in this order, with StubFeatures at the end: it fills only the gaps that the
        // others leave.
        foreach (var installer in (Installer[])
                 [
                     new PermissionsInstaller(new LocationPermissionIcons(IconBook.Get("location"), IconBook.Get("warning"))),
                     new LocationModuleInstaller(new LocationSettings { Start = S2LatLng.FromDegrees(47.5, 9.7) }, WorldMap.Open()),
                     OptionsFeature.Settings,
                     WorldFeature.Map,
                     WorldFeature.Cameras,
                     new GalleryPlayer("head_grey_temple", "armor_absent_knights_plate", "sword_long_goodbye"),
                     new StubFeatures(),
                 ])
            scope.Install(installer);
        scope.Complete();

        var picture = Element<RawImage>("Film").Size(1125, 1500).Pin(Anchor.Center);
        Canvas("Portrait", 1, Box(BoxStyle.Empty.Filled(Palette.Coal)).Stretch(), picture);
        // Subscribed before the signals below are fired, so that a texture announced while they
        // are handled is not missed.
        scope.Signals.Subscribe<RenderCameraTextureSetSignal>(film => picture.Texture = film.RenTex);
        ((IModule)scope.Resolve<IGameSettingsProvider>()).InitializeModule();
        scope.Resolve<PlayerModule>().InitializeModule();
        // These signals stand in for a player's actions: the game starts, the character panel
        // opens, walking is blocked, and last the character camera is switched on with its shadow.
        scope.Signals.Fire(new OnGameStarted());
        scope.Signals.Fire(new PanelOpenedSignal(GUIPanelIdentifier.Character, Success: true));
        scope.Signals.Fire(new PreventWalkingSignal(true));
        scope.Signals.Fire(new SetRenderCameraSignal(PlayerRenderCamera.CHARACTER_MODE_NAME, ShouldEnable: true, ShowShadow: true));
    }
}
