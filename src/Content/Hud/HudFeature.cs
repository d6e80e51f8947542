/*
 * Registers the HUD with the game: the download window, the map panel, the console commands and
 * the installers. The waiting screens are installed for the project, and everything else for the
 * game. Most templates are passed as methods, not as finished objects, so they are built when the
 * receiver calls them.
 */
using MorvaneWorld.Content.Notifications;
using MorvaneWorld.Hud;
using MorvaneWorld.Items;

namespace MorvaneWorld.Content.Hud;

/// <summary>The main canvas of the running game: map panel, menu, window manager and waiting screens.</summary>
public sealed class HudFeature : Feature
{
    public override IEnumerable<WindowKind> Windows => [WindowKind.Of<DownloadWindowData>(DownloadTemplate.Build)];

    public override IEnumerable<PanelKind> Panels => [new(GUIPanelIdentifier.Map, MapPanelTemplate.Build)];

    public override IEnumerable<Type> Commands => [typeof(ScreenCommands), typeof(UITagCommands)];

    public override IEnumerable<Installer> Project(GameSetup setup) => [WaitingTemplates.Installer];

    public override IEnumerable<Installer> Game(GameSetup setup) =>
    [
        new UITagsInstaller(),
        new GuiModuleInstaller(
            new GuiTemplates(MainCanvas, BottomMenuTemplate.Build, WindowLayer.Manager, NotificationTemplates.Stage,
                ScreenCaptureTemplate.Build),
            NotificationTemplates.Settings,
            AllPanels,
            AllWindows,
            new PopupTemplateReferenceKeeper(IconBook.Get),
            Poi.SensesScreen.Address),
    ];

    /// <summary>
    /// Binds the one manager with the four tags it is created with. A screen that needs another tag
    /// has to add it to this list.
    /// </summary>
    private sealed class UITagsInstaller : Installer
    {
        public override void Install(Container container) => container.BindInstance(
            new UITagsManager([UITagsManager.Map, UITagsManager.Menu, UITagsManager.Fight, UITagsManager.Bomb]));
    }

    /// <summary>
    /// Starts as an empty canvas with order 0. The bottom menu has a canvas and an order of its
    /// own.
    /// </summary>
    private static SceneObject MainCanvas() => Canvas("MainCanvas", 0).Object;
}
