/*
 * Binds HttpDownloader under its own type, so that IHttpService resolves to the circuit-breaking
 * HttpService instead.
 */
namespace MorvaneWorld.Platform;

/// <summary>Bindings of the project scope.</summary>
public sealed class HttpInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<HttpDownloader>();
        container.Bind<IHttpService, HttpService>();
    }
}
