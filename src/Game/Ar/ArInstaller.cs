using MorvaneWorld.World;

namespace MorvaneWorld.Ar;

public sealed class ArInstaller : Installer
{
    public override void Install(Container container) =>
        container.Bind<SimulatedArDevice>().As<IArDevice>().As<ITickable>().From(scope =>
        {
            var weather = scope.Resolve<WeatherModule>();
            return new SimulatedArDevice(() => weather.CurrentWeatherConditions?.SunAltitude ?? 30);
        });
}
