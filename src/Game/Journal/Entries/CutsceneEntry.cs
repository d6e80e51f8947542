namespace MorvaneWorld.Journal;

public sealed record CutsceneEntryData(string ImagePath, Action OnPlay);

/// <summary>A comic on a quest's page: a button with a picture that replays it.</summary>
public sealed class CutsceneEntry : Component, IPooled<CutsceneEntryData>
{
    [Inject] private UnifiedLinkFactory links = null!;
    private UnifiedAddressableLink<Texture>? imageLink;

    public required Button PlayButton { get; init; }

    public required RawImage IconImage { get; init; }

    /// <summary>Shown until the image has been drawn, which can take seconds the first time.</summary>
    public required SceneObject Waiting { get; init; }

    /// <summary>Width over height of the image.</summary>
    public required float Aspect { get; init; }

    public void OnSpawned(CutsceneEntryData values, IPool pool)
    {
        PlayButton.Clicked.RemoveAll();
        PlayButton.OnClick(values.OnPlay);
        Waiting.ActiveSelf = values.ImagePath.Length > 0;
        if (values.ImagePath.Length == 0)
            return;
        imageLink = links.Create<Texture>(this, values.ImagePath);
        imageLink.LoadAsset(ShowPicture);
    }

    public void OnDespawned()
    {
        IconImage.Texture = null;
        IconImage.Enabled = false;
        imageLink?.ReleaseAsset();
        imageLink = null;
    }

    protected override void OnDestroyed() => imageLink?.ReleaseAsset();

    /// <summary>Crops the picture to the image's aspect ratio.</summary>
    private void ShowPicture(Texture picture)
    {
        var ratio = Aspect * picture.Height / picture.Width;
        var width = Math.Min(ratio, 1);
        var height = Math.Min(1 / ratio, 1);
        Waiting.ActiveSelf = false;
        IconImage.Texture = picture;
        IconImage.Enabled = true;
        IconImage.Part = new((1 - width) / 2, (1 - height) / 2, width, height);
    }
}
