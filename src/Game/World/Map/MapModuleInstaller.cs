using MorvaneWorld.Core;

namespace MorvaneWorld.World;

/// <summary>The map under the player's feet.</summary>
public sealed class MapModuleInstaller(MapSettings settings, StreetMapSettings streetMapSettings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindInstance(streetMapSettings);
        container.Bind<StreetTiles>();
        container.BindModule<MapModule>().As<IMapModule>().As<ITickable>();
        settings.MapLight.Copy(container: container);
    }
}
