using MorvaneWorld.Geo;
using MorvaneWorld.Platform;
using MorvaneWorld.World;

namespace MorvaneWorld.Ar;

/// <summary>Where the real sun stands now, in degrees: x above the horizon, y from north through east.</summary>
public delegate Vector2 SunPosition();

/// <summary>What outlives the AR scene. The rest are components of that scene.</summary>
public sealed class ArInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<SimulatedArDevice>().As<IArDevice>().As<ITickable>();
        container.Bind<SunPosition>().From(scope =>
        {
            var (time, location) = (scope.Resolve<ISyncedTimeSource>(), scope.Resolve<LocationModule>());
            return new SunPosition(() =>
                Astro.CalculateSunPosition(time.Now, location.PlayerLocation.LatDegrees, location.PlayerLocation.LngDegrees));
        });
    }
}
