/*
 * Opens the battery saver's cover in a container of its own, once the texts that it shows are
 * loaded.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Options;

namespace MorvaneWorld.Content.Options;

public sealed class BatterySaverPage : GalleryEntry
{
    public override string Name => "battery-saver";

    public override string About => "The cover of the battery saver";

    public override void Open()
    {
        GameTexts.Load();
        var scope = new Container();
        scope.Install(BatterySaverTemplate.Installer);
        // Creates the cover before the signal is fired.
        scope.Resolve<BatterySaverCover>();
        scope.Signals.Fire(new BatterySaverEnabled(true));
    }
}
