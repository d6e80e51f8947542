namespace MorvaneWorld.Platform;

/// <summary>Bindings of the project scope.</summary>
/// <param name="pages">Base address of web pages that replace the dialogs of a phone's operating system.</param>
public sealed class SystemInstaller(Uri pages) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<ISystemBridge, DesktopSystemBridge>().With(pages).AtOnce();
        container.Bind<MyCustomNative>();
    }
}
