/*
 * Builds a gallery page that shows Orvik without the real shop panel: a copy of his camera renders
 * into a texture, which lies as a film over a fixed sunset backdrop. Open starts the shop's
 * services, builds the canvas and hands BuildOrvik a dialogue panel, the Details button and that
 * button's animator. IsReady stays false until the services signal that a sequence has started.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Dialogues;
using MorvaneWorld.ShopKeeper;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.ShopKeeper;

/// <summary>The shopkeeper as rendered by the shop's camera, without the shop panel.</summary>
public sealed class ShopKeeperPage : GalleryEntry
{
    private bool hasSpoken;

    public override string Name => "shopkeeper";

    public override string About => "Orvik behind his counter; the button visits him again";

    public override bool IsReady => hasSpoken;

    public override void Open()
    {
        var services = new DialogStage(Feature.AllAssets(), scope => scope.Install(ShopKeeperFeature.Installer)).Services;
        var settings = ShopKeeperFeature.Settings;
        var picture = new RenderTexture("Shopkeeper", 1125, 1000);
        var camera = settings.CameraPrefab.Copy().Require<Camera>();
        // The copy already stands at its offset from his feet, so his position is added; assigning
        // it would lose that distance.
        camera.Transform.Position += settings.KeeperPosition;
        camera.Target = picture;

        var backdrop = Image(settings.VariantFor(WeatherControl.SelWeather.Default, TimeOfDay.Sunset).Background).Stretch();
        var film = Element<RawImage>("Keeper").Stretch();
        backdrop.KeepsAspect = false;
        film.Texture = picture;
        var pulse = new AnimatorPlan().Bool("Pulse");
        pulse.Layer("Base").State("Still");
        Canvas("Shopkeeper", 1,
            Box(BoxStyle.Empty.Filled(Palette.Night)).Stretch(),
            Element<CanvasGroup>("Counter", backdrop, film).Size(1125, 1000).Pin(Anchor.Top, 0, -300),
            Button("Visit again").Width(500).Pin(Anchor.Top, 0, -80).Out(out var again),
            PrimaryButton("Details").Width(500).Pin(Anchor.Bottom, 0, 100).Out(out var details).With(new Animator(pulse)));

        var panel = ((Template)DialogPanelTemplate.Build).Copy(container: services).Require<DialogPanel>();
        services.Signals.Subscribe<ShopKeeperSequenceStarted>(() => hasSpoken = true);
        // Press runs the handler once on opening. It comes after the subscription, or a sequence
        // that starts at once would leave hasSpoken false.
        again.OnClick(() => services.Resolve<ShopKeeperModule>().BuildOrvik(panel, details, details.Object.Require<Animator>())).Press();
    }
}
