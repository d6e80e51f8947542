using MorvaneWorld.Platform;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Journal;

public sealed record CutsceneEntryData(string ImagePath, Action OnPlay);

/// <summary>A comic on a quest's page: its picture, if that loads, on a button that replays it.</summary>
public sealed class CutsceneEntry : Component, IPooled<CutsceneEntryData>
{
    private UnifiedLinkFactory links = null!;
    private UnifiedAddressableLink<Texture>? imageLink;

    public required Button PlayButton { get; init; }

    public required Image IconImage { get; init; }

    public void OnSpawned(CutsceneEntryData values, IPool pool)
    {
        PlayButton.Clicked.RemoveAll();
        PlayButton.OnClick(values.OnPlay);
        if (values.ImagePath.Length == 0)
            return;
        imageLink = links.Create<Texture>(this, values.ImagePath);
        imageLink.LoadAsset(picture => IconImage.Sprite = picture is Texture2D texture ? new TextureSprite(texture) : null);
    }

    public void OnDespawned()
    {
        IconImage.Sprite = null;
        imageLink?.ReleaseAsset();
        imageLink = null;
    }

    protected override void OnDestroyed() => imageLink?.ReleaseAsset();

    private void Construct(UnifiedLinkFactory linkFactory) => links = linkFactory;
}
