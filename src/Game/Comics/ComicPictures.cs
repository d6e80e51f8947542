namespace MorvaneWorld.Comics;

/// <summary>Loads the pictures of a comic for the shape of the window, and again when the player has changed that.</summary>
public sealed class ComicPictures(SpriteRenderer main, SpriteRenderer foreground, UnifiedLinkFactory links)
{
    /// <summary>How long the window must keep its new shape, in seconds. Drawing takes long, and a window can be resized in every frame.</summary>
    private const float RedrawDelay = 0.25f;

    private CutsceneSettings comic = null!;
    private PlayerLook? look;
    private Action? releaseShown, releaseLoading;
    private PictureVariant requested = new(), lastSeen = new();
    private float settledFor;

    public bool AreShown => main.Sprite is not null;

    /// <summary>Size of the main picture in world units.</summary>
    public Vector2 Size => new Vector2(main.Sprite!.Width, main.Sprite.Height) / main.PixelsPerUnit;

    /// <param name="player">Only for comics that show the player.</param>
    public void Load(CutsceneSettings settings, PlayerLook? player)
    {
        Release();
        comic = settings;
        look = player;
        LoadForWindow();
    }

    /// <summary>To be called in every frame while the comic is visible.</summary>
    public void FollowWindow(float frameTime)
    {
        var window = PictureVariant.OfWindow;
        settledFor = window == lastSeen ? settledFor + frameTime : 0;
        lastSeen = window;
        if (window != requested && settledFor >= RedrawDelay)
            LoadForWindow();
    }

    /// <summary>Shows less of the picture if the camera, which was animated for another shape, would see its border.</summary>
    public void KeepInside(Camera camera)
    {
        var half = Size / 2;
        var aspect = camera.PictureAspect;
        var size = MathF.Min(camera.OrthographicSize, MathF.Min(half.Y, half.X / aspect));
        var reach = half - new Vector2(aspect * size, size);
        var position = camera.Transform.Position;
        camera.OrthographicSize = size;
        camera.Transform.Position = new(Vector2.Clamp(position.AsVector2(), -reach, reach), position.Z);
    }

    public void Release()
    {
        main.Sprite = null;
        foreground.Sprite = null;
        releaseLoading?.Invoke();
        releaseShown?.Invoke();
        releaseLoading = releaseShown = null;
    }

    /// <summary>The previous pictures stay until all new ones are there.</summary>
    private void LoadForWindow()
    {
        releaseLoading?.Invoke();
        releaseLoading = null;
        requested = lastSeen = PictureVariant.OfWindow;
        var hasForeground = comic.CutsceneType == CutsceneType.Zooming;
        Texture? behind = null, front = null;
        var withPlayer = requested with { Player = look };
        Load((hasForeground ? requested : withPlayer).AddressOf(comic.CutsceneGraphicPath), loaded => behind = loaded);
        if (hasForeground)
            Load(withPlayer.AddressOf(comic.CutsceneSecondaryGraphicPath), loaded => front = loaded);

        void Load(string address, Action<Texture> onLoaded)
        {
            var link = links.Create<Texture>(new object(), address);
            releaseLoading += link.ReleaseAsset;
            link.LoadAsset(loaded =>
            {
                onLoaded(loaded);
                if (behind is not null && (front is not null || !hasForeground))
                    Show(behind, front);
            });
        }
    }

    private void Show(Texture behind, Texture? front)
    {
        main.Sprite = behind;
        foreground.Sprite = front;
        releaseShown?.Invoke();
        releaseShown = releaseLoading;
        releaseLoading = null;
    }
}
