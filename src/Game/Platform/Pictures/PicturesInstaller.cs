namespace MorvaneWorld.Platform;

/// <summary>Bindings for downloaded pictures, for the project scope.</summary>
public sealed class PicturesInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<CachingManager>();
        container.Bind<ICache<Texture2D>, ImageCache>();
        container.Bind<WebPictures>().With(container.Resolve<HttpDownloader>());
        container.Resolve<CachingManager>().Initialize();
    }
}
