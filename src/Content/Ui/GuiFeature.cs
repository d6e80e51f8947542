/*
 * Collects the templates, panels, windows and icon lookup of the interface into one installer.
 * Canvas and menu templates are passed as methods, so they are built when called, while each read
 * of Installer creates a new installer.
 */
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Engine;
using MorvaneWorld.Ui;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Content.Ui;

/// <summary>The screen of the running game.</summary>
public static class GuiFeature
{
    public static Installer Installer => new GuiModuleInstaller(
        new GuiTemplates(MainCanvas, BottomMenuTemplate.Build, WindowLayer.Manager, NotificationTemplates.Stage, ScreenCaptureTemplate.Build),
        NotificationTemplates.Settings,
        PanelBook.All,
        WindowBook.All,
        new PopupTemplateReferenceKeeper(IconBook.Get),
        "ui/senses");

    private static SceneObject MainCanvas() => Canvas("MainCanvas", 0).Object;
}
