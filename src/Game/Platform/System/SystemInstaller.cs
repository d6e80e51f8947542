namespace MorvaneWorld.Platform;

/// <summary>Bindings of the project scope.</summary>
/// <param name="pages">Base address of web pages that replace the dialogs of a phone's operating system.</param>
/// <param name="areOwnPages">Whether the pages belong to this game, and not to a server that the player has joined.</param>
public sealed class SystemInstaller(Uri pages, bool areOwnPages) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<ISystemBridge, DesktopSystemBridge>().With(pages, areOwnPages).AtOnce();
        container.Bind<MyCustomNative>();
    }
}
