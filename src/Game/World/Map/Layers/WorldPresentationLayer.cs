/*
 * Gives a map without streets its coordinate conversion at initialization; the senses variant
 * starts hidden and is shown while senses mode is on.
 */
using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>A map without streets.</summary>
public class WorldPresentationLayer : MapPresentationLayer
{
    protected override void OnInitializeMap()
    {
        MapsService = new DefaultMapsService(LocationModule.PlayerLocation);
        // Raised within InitializeMap, so a handler attached after that call would miss it.
        RaiseLoaded();
    }
}

/// <summary>The map without streets in senses mode.</summary>
public sealed class MorvaneSensesPresentationLayer : WorldPresentationLayer
{
    protected override void OnInitializeMap()
    {
        base.OnInitializeMap();
        Structures.ActiveSelf = false;
    }

    protected override void OnMorvaneSensesToggled(MorvaneSensesToggledSignal senses) => ShowStructures(senses.IsEnabled);
}
