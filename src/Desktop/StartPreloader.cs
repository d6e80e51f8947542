using MorvaneWorld.Content.Character;
using MorvaneWorld.Core;
using MorvaneWorld.Geo;
using MorvaneWorld.Startup;
using MorvaneWorld.World;

namespace MorvaneWorld.Desktop;

/// <summary>Starts slow work of the start-up modules in parallel on background threads.</summary>
internal sealed class StartPreloader(GameBoot boot, IMapSource map, S2LatLng? chosenPlace)
{
    /// <summary>Radius in metres of the map area needed for the first image and the server's first response.</summary>
    private const float Radius = 700;

    private bool hasBegun;

    /// <summary>Waits for the project scope, which provides the last position.</summary>
    public void Update()
    {
        if (hasBegun || boot.ProjectScope is not { IsComplete: true } scope)
            return;
        hasBegun = true;
        _ = Task.Run(PlayerTemplates.Prepare);
        if ((chosenPlace ?? LastPlace.ReadAll(scope.Resolve<IPersistentDataController>()).FirstOrDefault()?.Place) is not { IsValid: true } place)
            return;
        // Errors are reported when the map loads the tile. Reading them here marks them as observed.
        _ = Task.Run(() => Parallel.ForEach(S2CellId.Around(place, MapTile.Level, Radius), cell => map.Load(cell)))
            .ContinueWith(static ended => ended.Exception, TaskScheduler.Default);
    }
}
