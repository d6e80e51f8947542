/*
 * Shows the battery saver's cover by itself, by installing its feature in a fresh container and
 * firing the signal that enables it.
 */
using MorvaneWorld.Content.Features;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Content.Gallery;

public sealed class BatterySaverPage : GalleryEntry
{
    public override string Name => "battery-saver";

    public override string About => "The shaded lantern, while nobody looks";

    public override void Open()
    {
        GameTexts.Load();
        var scope = new Container();
        scope.Install(BatterySaverFeature.Installer);
        // Resolved for its effect: the cover has to exist before the signal is fired.
        scope.Resolve<BatterySaverCover>();
        scope.Signals.Fire(new BatterySaverEnabled(true));
    }
}
