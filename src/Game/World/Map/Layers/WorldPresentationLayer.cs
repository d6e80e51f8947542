using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>Bare ground without streets.</summary>
public class WorldPresentationLayer : MapPresentationLayer
{
    protected override void OnInitializeMap()
    {
        MapsService = new DefaultMapsService(LocationModule.PlayerLocation);
        RaiseLoaded();
    }
}

/// <summary>The same for the senses.</summary>
public sealed class MorvaneSensesPresentationLayer : WorldPresentationLayer
{
    protected override void OnInitializeMap()
    {
        base.OnInitializeMap();
        Structures.ActiveSelf = false;
    }

    protected override void OnMorvaneSensesToggled(MorvaneSensesToggledSignal senses) => ShowStructures(senses.IsEnabled);
}
