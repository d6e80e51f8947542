using MorvaneWorld.ShopKeeper;
using MorvaneWorld.World;

namespace MorvaneWorld.Shop;

/// <summary>Renders the shopkeeper into the panel, before a background for the current weather. His module manages his model.</summary>
public sealed class ShopKeeperView : SubPanel
{
    [Inject] private ShopKeeperModule keeper = null!;
    [Inject] private ShopKeeperSettings settings = null!;
    [Inject] private WeatherModule weather = null!;
    [Inject] private ICameraCreator cameras = null!;
    private Camera? keeperCamera;
    private SceneObject? weatherParticles;

    public required Image Background { get; init; }

    /// <summary>The same street behind all tabs, where they are all visible.</summary>
    public required IReadOnlyList<Image> WideBackgrounds { get; init; }

    public required RawImage OrvikImage { get; init; }

    /// <summary>Size of his picture in a narrow window. It is smaller in a wide one.</summary>
    public required Vector2 PictureSize { get; init; }

    public required ShopDialogUI ShopDialogUI { get; init; }

    public required Button DetailsDialogButton { get; init; }

    public required Animator PulseButtonAnimator { get; init; }

    public void Show()
    {
        OnHide();
        var sky = weather.CurrentWeatherConditions;
        var variant = settings.VariantFor(sky?.Weather ?? WeatherControl.SelWeather.Default, sky?.TimeOfDay ?? TimeOfDay.Day);
        Background.Sprite = variant.Background;
        foreach (var street in WideBackgrounds)
            street.Sprite = variant.Background;
        weatherParticles = variant.ParticlesPrefab?.Copy();
        weatherParticles?.Transform.Position += settings.KeeperPosition;
        BuildOrvik();
    }

    public override void OnHide()
    {
        if (keeperCamera is null)
            return;
        keeper.Hide();
        cameras.Destroy(keeperCamera);
        weatherParticles?.Destroy();
        OrvikImage.Texture?.Destroy();
        keeperCamera = null;
        weatherParticles = null;
        OrvikImage.Texture = null;
    }

    public override void OnClose() => OnHide();

    private void Construct(SignalBus signalBus) => signalBus.Subscribe<ShopKeeperSequenceStarted>(() => OrvikImage.Enabled = true);

    private void BuildOrvik()
    {
        var texture = new RenderTexture(RenderTextureNames.ORVIK_SHOP, (int)PictureSize.X, (int)PictureSize.Y);
        keeperCamera = cameras.Create(settings.CameraPrefab);
        keeperCamera.Transform.Position += settings.KeeperPosition;
        keeperCamera.Target = texture;

        // Only the background is visible until his first line has started his animation.
        OrvikImage.Texture = texture;
        OrvikImage.Enabled = false;
        keeper.BuildOrvik(ShopDialogUI, DetailsDialogButton, PulseButtonAnimator);
    }
}
