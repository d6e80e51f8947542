using MorvaneWorld.Notifications;

namespace MorvaneWorld.Hud;

/// <summary>Bindings of the game's user interface: menu, panels and windows.</summary>
/// <param name="panels">If two have the same identifier, the first one is used.</param>
/// <param name="windows">Requests for content without a window are logged and ignored.</param>
public sealed class GuiModuleInstaller(
    GuiTemplates templates,
    HeadsUpNotificationSettings notifications,
    IReadOnlyList<PanelKind> panels,
    IReadOnlyList<WindowKind> windows,
    PopupTemplateReferenceKeeper popupIcons,
    string sensesScreenAddress) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(new GuiSettings());
        container.BindInstance(templates.MainCanvas.Copy(null, container).Require<UiCanvas>(), GUIObjectIds.MAIN_CANVAS);
        container.BindGUIObjectLoader(GUIObjectIds.MORVANE_SENSES_GUI_ID, sensesScreenAddress);
        container.BindModule<GuiModule>().AndInterfaces().With(templates);
        container.Bind<NotificationCanvas>().FromCopyOf(templates.NotificationPanel).AtOnce();
        container.Bind<ScreenCaptureCanvas>().FromCopyOf(templates.ScreenCapturePanel).AtOnce();
        container.BindInstance(notifications);
        container.BindInstance(popupIcons);
        foreach (var panel in panels)
            container.Bind<AddressableGuiPanelProxy>().As<IGuiPanel>().As<ITickable>().With(panel.Identifier, panel.Address);
        foreach (var window in windows)
            window.Bind(container);
    }
}
