/*
 * Loads a sprite by its address into all images, holding one link at a time: Load gives back the
 * previous one first, and an empty address only clears the images.
 */
namespace MorvaneWorld.Bestiary;

/// <summary>A monster's trophy, shown in one or more images.</summary>
public sealed class TrophyPicture : Component
{
    [Inject] private AtlasedSpriteLinkFactory links = null!;
    private AddressablesAtlasedSpriteLink? link;

    public required IReadOnlyList<Image> Images { get; init; }

    /// <param name="onDone">Also called if the picture does not exist.</param>
    public void Load(string address, Action? onDone = null)
    {
        Release();
        if (address.Length == 0)
        {
            onDone?.Invoke();
            return;
        }

        var loading = link = links.Create(this, address);
        loading.LoadAsset(sprite =>
        {
            // Asks the link of this load, since the field can hold a later one or null by now. A
            // failed load clears the images.
            Set(loading.OperationHandle.Status == AssetStatus.Succeeded ? sprite : null);
            onDone?.Invoke();
        });
    }

    public void Release()
    {
        Set(null);
        link?.ReleaseAsset();
        link = null;
    }

    protected override void OnDestroyed() => link?.ReleaseAsset();

    private void Set(Sprite? sprite)
    {
        foreach (var image in Images)
            image.Sprite = sprite;
    }
}
