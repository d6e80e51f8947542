using MorvaneWorld.Content.Character;
using MorvaneWorld.Core;
using MorvaneWorld.Geo;
using MorvaneWorld.Startup;
using MorvaneWorld.World;

namespace MorvaneWorld.Desktop;

/// <summary>Starts slow work of the start-up modules in parallel on background threads.</summary>
internal sealed class StartPreloader(GameBoot boot, IMapSource map, S2LatLng? toldPlace)
{
    /// <summary>Metres around the player that the first picture and the server's first answer need.</summary>
    private const float Radius = 700;

    private bool hasBegun;

    /// <summary>The last place is known as soon as the project scope is.</summary>
    public void Update()
    {
        if (hasBegun || boot.ProjectScope is not { } scope)
            return;
        hasBegun = true;
        _ = Task.Run(PlayerTemplates.Prepare);
        if ((toldPlace ?? StartPlace.ReadLast(scope.Resolve<IPersistentDataController>())) is not { IsValid: true } place)
            return;
        // A tile that fails here is reported by whoever needs it.
        _ = Task.Run(() => Parallel.ForEach(S2CellId.Around(place, MapTile.Level, Radius), cell => map.Load(cell)));
    }
}
