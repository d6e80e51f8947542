/*
 * Registers the map's settings, tile generator and module for injection, then copies the light
 * template with the same container.
 */
namespace MorvaneWorld.World;

/// <summary>Bindings of the map.</summary>
public sealed class MapModuleInstaller(MapSettings settings, StreetMapSettings streetMapSettings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindInstance(streetMapSettings);
        // Its constructor takes the street settings bound above, and StreetMap has it injected.
        container.Bind<StreetTiles>();
        container.BindModule<MapModule>().As<IMapModule>().As<ITickable>();
        settings.MapLight.Copy(container: container);
    }
}
