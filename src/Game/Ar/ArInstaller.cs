using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Ar;

/// <summary>Returns the current position of the sun in degrees: x is the altitude, y the azimuth from north through east.</summary>
public delegate Vector2 SunPosition();

/// <summary>Bindings that exist outside of the AR scene. Everything else is a component of that scene.</summary>
/// <param name="isArSupported">Whether the simulated device has AR.</param>
public sealed class ArInstaller(bool isArSupported) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<SimulatedArDevice>().With(isArSupported).As<IArDevice>().As<ITickable>();
        container.Bind<SunPosition>().From(scope =>
        {
            var time = scope.Resolve<ISyncedTimeSource>();
            var location = scope.Resolve<LocationModule>();
            return new SunPosition(() =>
                Astro.CalculateSunPosition(time.Now, location.PlayerLocation.LatDegrees, location.PlayerLocation.LngDegrees));
        });
    }
}
