using MorvaneWorld.Platform;

namespace MorvaneWorld.Ui;

/// <summary>Shows a picture from the web on an image, and a picture of our own when that does not come.</summary>
public sealed class RemoteImage(Image image, Sprite? defaultSprite, ICache<Texture2D> imageCache, WebPictures pictures)
{
    private Texture2D? loadedTexture;

    /// <summary>The picture asked for last. Older ones that arrive later are not shown.</summary>
    public Uri? Uri { get; private set; }

    public bool IsLoading { get; private set; }

    /// <param name="onLoaded">Called when the picture shows, or the default one in its place.</param>
    public async void Load(string? url, Action? onLoaded = null)
    {
        if (IsLoading || WebPictures.AddressOf(url) is not { } address)
            return;
        (Uri, IsLoading) = (address, true);
        var isThere = await pictures.TryCache(address);
        if (!ReferenceEquals(Uri, address) || image.IsDestroyed)
            return;
        var texture = isThere ? imageCache.Get(this, WebPictures.CacheNameOf(address)) : null;
        if (isThere && texture is null)
        {
            // It was damaged, and is gone from the cache now: it gets one more chance.
            isThere = await pictures.TryCache(address);
            if (!ReferenceEquals(Uri, address) || image.IsDestroyed)
                return;
            texture = isThere ? imageCache.Get(this, WebPictures.CacheNameOf(address)) : null;
        }

        IsLoading = false;
        var sprite = texture is null ? defaultSprite : new TextureSprite(texture);
        image.Sprite = sprite;
        // The picture before it goes only now, so that it never shows something that is gone.
        if (texture != loadedTexture)
            ReleaseTexture();
        loadedTexture = texture;
        onLoaded?.Invoke();
    }

    public void CleanUp()
    {
        (Uri, IsLoading) = (null, false);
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
