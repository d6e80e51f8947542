/*
 * Binds the permission provider and its handlers, which subscribe to their signals in their
 * constructors and so react to nothing until they are created.
 */
namespace MorvaneWorld.Platform;

/// <summary>Bindings of the project scope.</summary>
public sealed class PermissionsInstaller(LocationPermissionIcons icons) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<PermissionProvider>().As<IPermissionProvider>();
        container.Bind<LocationPermissionHandler>().With(icons).AtOnce();
        container.Bind<WebcamPermissionHandler>().AtOnce();
        container.Bind<GalleryPermissionHandler>().AtOnce();
    }
}
