namespace MorvaneWorld.Platform;

/// <summary>For the project's scope.</summary>
/// <param name="pages">Where the pages are served that take the place of a phone's own.</param>
public sealed class SystemInstaller(Uri pages) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<ISystemBridge, DesktopSystemBridge>().With(pages).AtOnce();
        container.Bind<MyCustomNative>();
    }
}
