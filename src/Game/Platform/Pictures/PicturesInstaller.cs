namespace MorvaneWorld.Platform;

/// <summary>Pictures from the web, for the whole project.</summary>
public sealed class PicturesInstaller : Installer
{
    public override void Install(Container container)
    {
        if (!container.IsBound<IHttpService>())
            container.Bind<IHttpService, HttpService>();
        container.Bind<CachingManager>();
        container.Bind<ICache<Texture2D>, ImageCache>();
        container.Bind<WebPictures>();
        container.Resolve<CachingManager>().Initialize();
    }
}
