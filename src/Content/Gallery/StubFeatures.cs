/*
 * Completes a container so that features can run without the others they depend on. Each service
 * is bound only if its type is still free, which is why the real installers must have run before.
 * The container must also hold a SynchronizationStatus already, because Install resolves it at the
 * end and sets its flags from what is bound.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Enviro;
using MorvaneWorld.Friends;
using MorvaneWorld.Graphs;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Gallery;

/// <summary>Binds stub services for all features that a gallery page or test does not install. Must be installed last.</summary>
internal sealed class StubFeatures : Installer
{
    public override void Install(Container container)
    {
        BindIfAbsent(Stub.Of<IBehaviourGraphModule>());
        BindIfAbsent(Stub.Of<IFriendsModule>());
        // The type argument is named wherever the value is of a concrete class. Otherwise the
        // class would be inferred, and both the check and the binding would miss the interface.
        BindIfAbsent<IPersistentDataController>(new MemoryDataController());
        BindIfAbsent(Stub.Of<IPlayerIdentity>());
        BindIfAbsent(Stub.Of<IPlayerModifiers>());
        BindIfAbsent(Stub.Of<IIntStorage<Sword>>());
        BindIfAbsent(Stub.Of<IIntStorage<Armor>>());
        BindIfAbsent<ITutorialState>(new FinishedTutorial());
        BindIfAbsent<IPoiModule>(new EmptyPoiModule());
        BindIfAbsent<ISystemNotificationsCenter>(new LoggedNotifications());
        BindIfAbsent<IStoryModule>(new EmptyStoryModule());
        BindIfAbsent(Stub.Of<IARState>());
        BindIfAbsent(Stub.Of<ICameraSource>());
        BindIfAbsent(Stub.Of<IDistanceTraveledAnalyticsEventLogic>());
        BindIfAbsent(Stub.Of<IInputController>());
        BindIfAbsent(Stub.Of<IPreGamePopup>());
        BindIfAbsent<ISystemBridge>(new FakeSystemBridge());
        // Answers any name with a sprite whose drawing callback is empty, so a lookup succeeds but
        // shows nothing.
        BindIfAbsent(new PopupTemplateReferenceKeeper(name => new VectorSprite(name, Vector2.One, _ => { })));
        var configuration = new GameConfigData();
        configuration.Load(new Dictionary<string, string> { ["useGoogleMaps"] = "1" });
        BindIfAbsent<IGameConfigData>(configuration);
        // Bound by type, so that the container creates the object itself; BindIfAbsent takes only
        // finished instances.
        if (!container.IsBound<ICameraCreator>())
            container.Bind<ICameraCreator, CameraCreator>();
        if (!container.IsBound<PlayerStates>())
            container.Bind<PlayerStates>().AndInterfaces();

        // Without their features nothing reports that player and map are synchronized.
        var status = container.Resolve<SynchronizationStatus>();
        // A flag is true only if its feature is absent. With IPlayerData bound, PlayerSynced is
        // false here, and the player's feature has to report it later.
        status.PlayerSynced = !container.IsBound<IPlayerData>();
        status.MapSynced = !container.IsBound<LocationModule>();

        // The argument is evaluated before the check, so a stub is created even if it is then
        // dropped.
        void BindIfAbsent<T>(T service) where T : class
        {
            if (!container.IsBound<T>())
                container.BindInstance(service);
        }
    }

    /// <summary>
    /// A class of its own, because a Stub would return the default of bool, false, and the tutorial
    /// would count as unfinished.
    /// </summary>
    private sealed class FinishedTutorial : ITutorialState
    {
        public bool IsTutorialFinished => true;
    }
}
