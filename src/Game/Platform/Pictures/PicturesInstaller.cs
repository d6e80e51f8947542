namespace MorvaneWorld.Platform;

/// <summary>Bindings for downloaded pictures, for the project scope.</summary>
/// <param name="server">See <see cref="WebPictures"/>.</param>
public sealed class PicturesInstaller(Uri server) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<CachingManager>();
        container.Bind<ICache<Texture2D>, ImageCache>();
        container.Bind<WebPictures>().With(container.Resolve<HttpDownloader>(), server);
        container.Resolve<CachingManager>().Initialize();
    }
}
