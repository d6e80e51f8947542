/*
 * Runs the real player, location, settings and speed modules in one container on top of a
 * TestGame, with fakes for sensors, server and assets. The constructor registers the asset
 * templates and bindings, Start completes the container and initializes the modules, and Report
 * and Frames then move the avatar. The same object acts as location provider, step source, outfit
 * and server, so a test steers the avatar by setting properties such as Feet and Sword, and reads
 * the requests sent from Asked. Signals can be subscribed to before Start, which lets a test hear
 * what start-up itself raises.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Geo;
using MorvaneWorld.Tests.Game.World;
using MorvaneWorld.Tests.Game.World.Map;
using MorvaneWorld.World;
using Container = MorvaneWorld.Engine.Container;

namespace MorvaneWorld.Tests.Game.Character;

/// <summary>The avatar on the map, with a simple skeleton and a position that the test sets.</summary>
internal sealed class AvatarGame : IClientWorker, IPlayerOutfit, ILocationProvider, IStepSource, IDisposable
{
    public static readonly S2LatLng Middle = S2LatLng.FromDegrees(52.2, 21);

    private readonly TestGame game = new();
    private readonly Container scope = new();
    private readonly TangentPlane plane = new(Middle);

    public AvatarGame()
    {
        // Property initializers run before this body, so Sword already holds sword_a here.
        // Registering sword_b as well lets a test change the Sword property without touching the
        // asset table.
        foreach (var sword in (Sword[])[Sword!, new Sword { Id = 2, Slug = "sword_b" }])
            Offer(sword.PrefabPath.Replace(".prefab", "_lq.prefab"), Part("sword"));
        foreach (var gender in (string[])["male", "female"])
        {
            // Armour addresses depend on gender: two slugs and two genders make four entries, each
            // with ".prefab" turned into, for example, "_male_lq.prefab".
            foreach (var slug in (string[])["coat", "mail"])
                Offer(new Armor(() => default) { Slug = slug }.PrefabPath.Replace(".prefab", $"_{gender}_lq.prefab"),
                    Part(slug, new PlayerArmor { LayerName = "Armor" }));
            Offer(Head!.PrefabPath.Replace(".prefab", $"_{gender}_lq.prefab"), Part("face", new PlayerHead { LayerName = "Head" }));
        }

        Offer("cloud", () => new SceneObject("cloud"));
        scope.BindInstance<ILocationProvider>(this);
        scope.BindInstance<IStepSource>(this);
        scope.BindInstance<IMapModule>(new WideMap());
        scope.BindInstance<IGyroscopeSensor>(new StillOrMoving());
        scope.BindInstance(WorldFakes.EverythingAllowed(scope.Signals));
        scope.Bind<IPersistentDataController, FakeDataController>();
        scope.Install(new SettingsInstaller(new DefaultSettings(), [new QualityTier { Name = "only one" }]));
        scope.Bind<SynchronizationStatus>();
        scope.Bind<LocationModule>().As<ITickable>();
        scope.Bind<LocationDataAnalyzer>().AndInterfaces();
        scope.BindInstance<ISyncedTimeSource>(new SettableTime());
        scope.Bind<MovementSpeedAnalyzer>().AndInterfaces();
        scope.Bind<ISpeedReminder, SpeedReminder>();
        scope.Install(MapGame.Cameras);
        // Hands this object over as both outfit and server, so PlainAvatar binds IClientWorker to
        // it and requests end up in Asked.
        scope.Install(new PlainAvatar(Table, this, this));
        scope.Install(new StubFeatures());
    }

    public AssetTable Table { get; } = new();

    /// <summary>Pending loads by address, completed by the test.</summary>
    public Dictionary<string, TaskCompletionSource<Template>> Slow { get; } = [];

    public List<IMethodMessageRequest> Asked { get; } = [];

    public Gender Gender { get; set; }

    public Sword? Sword { get; set; } = new() { Id = 1, Slug = "sword_a" };

    public Armor? Armor { get; set; } = new(() => default) { Id = 1, Slug = "coat" };

    public Head? Head { get; set; } = new() { Id = 1, Slug = "face" };

    /// <summary>The player's position in metres from the map's initial origin.</summary>
    public Vector2 Feet { get; set; }

    public SignalBus Signals => scope.Signals;

    public Host Host => game.Host;

    public List<LogEntry> Log => game.Log;

    public PlayerModule Module => Get<PlayerModule>();

    public Vector3 Place => Module.Transform.Position;

    public bool IsStopped => false;

    public float ForwardPush => 0;

    public bool WantsHorse { get; set; }

    public event Action<LocationData>? LocationUpdated;

    /// <summary>
    /// Empty accessors discard the handlers, because this game reports no heading.
    /// </summary>
    public event Action<float>? HeadingUpdated
    {
        add { }
        remove { }
    }

    public T Get<T>() => scope.Resolve<T>();

    /// <summary>
    /// A Feet value set before this call becomes the starting place: with (900, 0) the avatar
    /// stands at x = 900 when the method returns. The three frames let the modules react to
    /// OnGameStarted before the test goes on.
    /// </summary>
    public AvatarGame Start()
    {
        scope.Complete();
        Get<SettingsModule>().InitializeModule();
        Get<LocationModule>().InitializeModule();
        Module.InitializeModule();
        Signals.Fire(new OnGameStarted());
        Frames(3);
        return this;
    }

    public void Frames(int count, double seconds = 1 / 60.0)
    {
        for (var i = 0; i < count; i++)
        {
            // The clock moves before the frame runs, so code inside the frame already sees the new
            // time. With the default step, 60 frames make one second.
            game.UtcNow += TimeSpan.FromSeconds(seconds);
            game.Frame(seconds);
        }
    }

    /// <summary>Waits for other threads.</summary>
    public void Arrive()
    {
        var assets = Get<IAddressablesManager>();
        // Frames run while waiting, so game time may have advanced by an unpredictable amount
        // afterwards.
        TestWait.Until(() => !assets.IsBusy, () => Frames(1));
    }

    /// <summary>Reports the position twice with a small difference, because a single report does not move the avatar.</summary>
    public void Report(float east, float north = 0)
    {
        // Report(30) sends 29.95 and then 30, so Feet ends on the exact value and callers can add
        // to Feet.X for the next step. The location module is ticked directly; the clock does not
        // move between the two readings.
        foreach (var aside in (float[])[-0.05f, 0])
        {
            Feet = new(east + aside, north);
            Get<LocationModule>().Tick();
        }
    }

    public List<T> Hear<T>()
    {
        // The list is live: it keeps growing after it is returned, and contains only signals fired
        // after this call.
        var heard = new List<T>();
        Signals.Subscribe<T>(heard.Add);
        return heard;
    }

    /// <summary>
    /// Loaded parts are copies of a template and carry the "(Clone)" suffix, so this finds equipped
    /// parts rather than the body's own objects. The result is null while the part is absent.
    /// </summary>
    public SceneObject? Find(string part) => Module.PlayerGameObject!.Find(part + "(Clone)");

    /// <summary>
    /// Records the request without answering it; the id and the analytics flag are dropped.
    /// </summary>
    public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true) => Asked.Add(request);

    public void Update() => LocationUpdated?.Invoke(Reading());

    public void GetInitialReading(Action<LocationData> onReading) => onReading(Reading());

    /// <summary>
    /// Implemented explicitly because the public Start has the same parameters but returns the game
    /// for chaining.
    /// </summary>
    void ILocationProvider.Start()
    {
    }

    public void Stop()
    {
    }

    public void Dispose()
    {
        // The container goes first, while the game its services run on still exists.
        scope.Dispose();
        game.Dispose();
    }

    private LocationData Reading()
    {
        var place = plane.ToLatLng(Feet.X, Feet.Y);
        // The timestamp has whole seconds, so readings taken within the same second carry equal
        // times even if the position differs.
        return new(game.UtcNow.ToUnixTimeSeconds(), place.LatDegrees, place.LngDegrees);
    }

    /// <summary>
    /// Slow is consulted when the load runs, not at registration, so a test can still add an entry
    /// after construction. The template then comes from the test's task instead of the registered
    /// one.
    /// </summary>
    private void Offer(string address, Template template) => Table.AddAsync(address, async () =>
        Slow.TryGetValue(address, out var load) ? await load.Task.ConfigureAwait(false) : template);

    /// <summary>
    /// The part argument only selects the case; its instance is not attached. Each call of the
    /// template creates a new object and component, so two copies share no state.
    /// </summary>
    private static Template Part(string name, PlayerBodyPart? part = null) => () =>
    {
        var made = new SceneObject(name);
        return part switch
        {
            PlayerArmor => made.With(new PlayerArmor { LayerName = "Armor" }),
            PlayerHead => made.With(new PlayerHead { LayerName = "Head" }),
            _ => made,
        };
    };
}

/// <summary>A map whose origin never moves.</summary>
internal sealed class WideMap : IMapModule
{
    public event Action<Vector3>? MapOriginChanged
    {
        add { }
        remove { }
    }

    public bool Initialized => true;

    /// <summary>
    /// Uses the same centre as AvatarGame's plane, so metres in Feet equal metres on the map.
    /// </summary>
    public IMapsService MapsService { get; } = new StreetMapsService(new TangentPlane(AvatarGame.Middle));

    /// <summary>
    /// Ignoring the request keeps one coordinate frame, so positions far from the centre can still
    /// be compared with Feet.
    /// </summary>
    public void TryMoveFloatingOrigin(Vector3 newOrigin)
    {
    }
}

internal static class Building
{
    /// <summary>
    /// Returns the object and not the component, so that building can go on in one expression.
    /// </summary>
    public static SceneObject With(this SceneObject made, Component component)
    {
        made.Add(component);
        return made;
    }
}
