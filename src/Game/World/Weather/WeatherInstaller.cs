namespace MorvaneWorld.World;

/// <summary>Bindings of weather, sun and moon.</summary>
/// <param name="remindsOfSafety">False for automated runs without a player.</param>
public sealed class WeatherInstaller(WeatherSettings settings, bool remindsOfSafety = true) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindModule<WeatherModule>().As<ITickable>();
        container.Bind<RealWeatherProvider>().As<ITickable>();
        container.Bind<IWeatherProvider, WeatherProvider>();
        container.Bind<WeatherCommands>();
        if (remindsOfSafety)
            container.Bind<SafetyReminder>().AtOnce();
    }
}
