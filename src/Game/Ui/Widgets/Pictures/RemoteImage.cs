namespace MorvaneWorld.Ui;

/// <summary>Shows a downloaded picture on an image, or a default sprite if it is not available.</summary>
public sealed class RemoteImage(Image image, Sprite? defaultSprite, ICache<Texture2D> imageCache, WebPictures pictures)
{
    private Texture2D? loadedTexture;

    /// <summary>The last requested address. Earlier requests that finish later are ignored.</summary>
    public Uri? Uri { get; private set; }

    public bool IsLoading { get; private set; }

    /// <param name="onLoaded">Called when the picture or the default sprite is shown.</param>
    public async void Load(string? url, Action? onLoaded = null)
    {
        if (IsLoading || WebPictures.AddressOf(url) is not { } address)
            return;
        Uri = address;
        IsLoading = true;
        var isThere = await pictures.TryCacheTexture2DFromWeb(address);
        if (!ReferenceEquals(Uri, address) || image.IsDestroyed)
            return;
        var texture = isThere ? imageCache.Get(this, WebPictures.CacheNameOf(address)) : null;
        if (isThere && texture is null)
        {
            // The cached file was damaged and has been deleted, so download it once more.
            isThere = await pictures.TryCacheTexture2DFromWeb(address);
            if (!ReferenceEquals(Uri, address) || image.IsDestroyed)
                return;
            texture = isThere ? imageCache.Get(this, WebPictures.CacheNameOf(address)) : null;
        }

        IsLoading = false;
        var sprite = texture is null ? defaultSprite : new TextureSprite(texture);
        image.Sprite = sprite;
        // Release the previous picture only now that it is no longer shown.
        if (texture != loadedTexture)
            ReleaseTexture();
        loadedTexture = texture;
        onLoaded?.Invoke();
    }

    public void CleanUp()
    {
        Uri = null;
        IsLoading = false;
        if (!image.IsDestroyed)
            image.Sprite = null;
        ReleaseTexture();
    }

    private void ReleaseTexture()
    {
        if (loadedTexture is not null)
            imageCache.Release(this, loadedTexture);
        loadedTexture = null;
    }
}
