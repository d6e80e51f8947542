/*
 * Loads a picture into an Image and shows LoadingState until it is there. Each Load first cleans
 * up the previous one, and both of its paths end in Finish, which hands the sprite now shown to
 * the caller.
 */
namespace MorvaneWorld.News;

/// <summary>A picture from the feed. Shows the default picture without an address or after a failed download.</summary>
public sealed class NewsPicture : Component
{
    private RemoteImage remote = null!;

    public required Image Image { get; init; }

    public required Sprite DefaultSprite { get; init; }

    public required SceneObject LoadingState { get; init; }

    public void Load(string url, Action<Sprite>? onLoaded = null)
    {
        CleanUp();
        if (WebPictures.AddressOf(url) is null)
        {
            // Without an address Finish runs at once, so onLoaded may be called before Load
            // returns.
            Image.Sprite = DefaultSprite;
            Finish();
            return;
        }

        LoadingState.ActiveSelf = true;
        remote.Load(url, Finish);

        void Finish()
        {
            LoadingState.ActiveSelf = false;
            onLoaded?.Invoke(Image.Sprite!);
        }
    }

    public void CleanUp() => remote.CleanUp();

    protected override void OnDestroyed() => CleanUp();

    private void Construct(ICache<Texture2D> cache, WebPictures pictures) => remote = new(Image, DefaultSprite, cache, pictures);
}
