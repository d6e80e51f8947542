using MorvaneWorld.Core;
using MorvaneWorld.Data;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.StandIns;

/// <summary>
/// Takes the place of every feature that is still to come. The last installer of a scope: what others have bound stays.
/// </summary>
public abstract class StandInsInstaller : Installer
{
    protected static void Bind<TContract, TStandIn>(Container container)
        where TStandIn : TContract
    {
        if (!container.IsBound<TContract>())
            container.Bind<TContract, TStandIn>().AndInterfaces();
    }
}

public sealed class GameStandInsInstaller : StandInsInstaller
{
    public override void Install(Container container)
    {
        // Never started here, so never busy.
        Bind<IBehaviourGraphModule, BehaviourGraphModule>(container);
        if (!container.IsBound<IGameConfigData>())
        {
            var configuration = new GameConfigData();
            configuration.Load(new Dictionary<string, string> { ["useGoogleMaps"] = "1" });
            container.BindInstance<IGameConfigData>(configuration);
        }

        Bind<ISystemNotificationsCenter, QuietNotifications>(container);
        Bind<PlayerStates, PlayerStates>(container);
        Bind<IPoiModule, EmptyPoiModule>(container);
        Bind<IStoryModule, EmptyStoryModule>(container);
        // Without their features nobody reports the player's state and his place.
        var status = container.Resolve<SynchronizationStatus>();
        status.PlayerSynced = !container.IsBound<IPlayerData>();
        status.MapSynced = !container.IsBound<LocationModule>();
    }
}
