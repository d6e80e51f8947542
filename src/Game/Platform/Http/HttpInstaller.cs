using MorvaneWorld.Engine;

namespace MorvaneWorld.Platform;

public sealed class HttpInstaller : Installer
{
    public override void Install(Container container) => container.Bind<IHttpService, HttpService>();
}
