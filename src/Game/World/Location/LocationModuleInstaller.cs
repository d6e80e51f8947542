/*
 * Hands the container the settings and map source it was given, and registers the types that turn
 * walking and position readings into the player's place. The container resolves their constructors
 * from these bindings: StartPlace asks for both instances, and MovementSpeedAnalyzer for
 * LocationModule, LocationDataAnalyzer and ISpeedReminder.
 */
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>Bindings for the player's position and for movement on a desktop.</summary>
/// <param name="streets">The same map data that the game's server uses.</param>
public sealed class LocationModuleInstaller(LocationSettings settings, IMapSource streets) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindInstance(streets);
        // An earlier binding of MyCustomNative is kept, and NativeLocationProvider then gets that
        // one.
        if (!container.IsBound<MyCustomNative>())
            container.Bind<MyCustomNative>();
        container.Bind<StartPlace>();
        container.Bind<Walker>().As<IStepSource>();
        container.Bind<WalkerControls>().AndInterfaces();
        container.Bind<WalkerGps>().AndInterfaces();
        container.BindModule<LocationModule>().As<IPlayerCells>().As<ITickable>();
        container.Bind<LocationDataAnalyzer>().AndInterfaces();
        container.Bind<MovementSpeedAnalyzer>().AndInterfaces();
        container.Bind<ISpeedReminder, SpeedReminder>();
        container.Bind<GyroscopeSensor>().AndInterfaces();
        container.Bind<NativeLocationProvider>().AndInterfaces();
        container.Bind<GpsDataTracking>();
        container.Bind<LocationCommands>();
    }
}
