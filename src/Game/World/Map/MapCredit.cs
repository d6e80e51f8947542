/*
 * Switches the credit's canvas on and off from signals about the map and cutscenes. Two flags keep
 * the last reported state of each, and the canvas is enabled only while both are false.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Story;

namespace MorvaneWorld.World;

/// <summary>Shows the attribution of the map data while streets are visible.</summary>
public sealed class MapCredit : Component
{
    private bool isMapHidden;
    private bool isComicShown;

    public required UiCanvas Canvas { get; init; }

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<HideMap>(() => Show(isMapHidden = true, isComicShown));
        signalBus.Subscribe<ShowMap>(() => Show(isMapHidden = false, isComicShown));
        // Can only set the flag: a change from Cutscene to another state leaves the credit hidden
        // until CutsceneCleanedUp.
        signalBus.Subscribe<MapStateChangedSignal>(changed => Show(isMapHidden, isComicShown |= changed.MapState == MapState.Cutscene));
        signalBus.Subscribe<CutsceneCleanedUp>(() => Show(isMapHidden, isComicShown = false));
    }

    private void Show(bool hiddenMap, bool comic) => Canvas.Enabled = !hiddenMap && !comic;
}

public sealed class MapCreditInstaller(Template credit) : Installer
{
    public override void Install(Container container) => container.Bind<MapCredit>().FromCopyOf(credit).AtOnce();
}
