using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.World;

/// <summary>Weather, sun and moon.</summary>
public sealed class WeatherInstaller(WeatherSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<WeatherModule>().As<IModule>(IModule.InitializeOnStart).As<ITickable>();
        container.Bind<RealWeatherProvider>().As<ITickable>();
        container.Bind<IWeatherProvider, WeatherProvider>();
        container.Bind<WeatherCommands>();
        container.Bind<SafetyReminder>().AtOnce();
    }
}
