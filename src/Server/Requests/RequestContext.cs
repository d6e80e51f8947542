using MorvaneWorld.Geo;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Shop;

namespace MorvaneWorld.Server.Requests;

/// <summary>The context of one request: the player, the server's time and the game data. Handlers modify the player directly.</summary>
/// <param name="slowResults">Null if the context is not that of a request, and cannot wait for slow work.</param>
internal sealed class RequestContext(RequestProcessor processor, Player player, SlowResults? slowResults = null)
{
    private readonly List<Player> others = [];

    public Player Player { get; } = player;
    public Rulebook Data => processor.Data;
    public World World => processor.World;
    public SimulatedStore Store => processor.Store;
    public Random Random => processor.Random;
    public bool SimulatesInvitations => processor.SimulatesInvitations;

    /// <summary>Weather forced by an admin command.</summary>
    public GetWeatherResponse.WeatherCode? ForcedWeather => processor.ForcedWeather;

    /// <summary>Unix seconds at the start of the request.</summary>
    public int Now { get; } = (int)processor.Clock.Seconds;

    /// <summary>Days since 1970-01-01 UTC.</summary>
    public int Today => Now / 86_400;

    /// <summary>Messages sent to the player after the response.</summary>
    public List<MethodMessageResponseBase> Notifications { get; } = [];

    /// <summary>All players whose state this request may have changed.</summary>
    public IEnumerable<Player> ChangedPlayers => others.Prepend(Player);

    public bool IsRefused { get; private set; }

    /// <summary>Deletes the player after this request.</summary>
    public bool DeletesPlayer { get; set; }

    /// <summary>Decodes an instance id at any distance. Only for things that the player has opened before.</summary>
    public InstanceId? Identify(long instance, PlaceUse use) =>
        InstanceId.From(instance) is { } id && id.Use == use && World.UseOf(id.Place) == use && World.Find(id) is not null ? id : null;

    /// <summary>Decodes the instance id of something that the player sees. Returns null if it is out of sight.</summary>
    public InstanceId? ResolveVisible(long instance, PlaceUse use) =>
        InstanceId.From(instance) is { } id && Player.Whereabouts.IsInSight(id.Cell) ? Identify(instance, use) : null;

    /// <summary>Decodes the instance id of something that the player interacts with, and moves the player's known position there.</summary>
    public InstanceId? Resolve(long instance, PlaceUse use)
    {
        var id = ResolveVisible(instance, use);
        if (id is { Cell: var cell })
            Player.Whereabouts.MoveTo(cell);
        return id;
    }

    /// <inheritdoc cref="StreetPlaces.FreeSpotAround"/>
    public StreetPlace? FreeSpotAround(S2LatLng origin, (int Min, int Max) distance, IReadOnlyList<S2LatLng>? taken = null)
    {
        var random = new Random(Random.Next());
        return Slow((origin, distance), () => World.Places.FreeSpotAround(origin, distance.Min, distance.Max, random, taken));
    }

    /// <inheritdoc cref="StreetPlaces.IsShortWalk"/>
    public bool IsShortWalk(S2LatLng origin, S2LatLng goal) => Slow((origin, goal), () => World.Places.IsShortWalk(origin, goal));

    /// <summary>Another player, for reading only.</summary>
    public Player? FindReadOnly(long id) => id == Player.Id ? Player : others.Find(other => other.Id == id) ?? processor.Find(id);

    /// <summary>Another player. Changes are saved together with those of the requesting player.</summary>
    public Player? Find(long id)
    {
        if (id == Player.Id)
            return Player;
        var known = FindReadOnly(id);
        if (known is not null && !others.Contains(known))
            others.Add(known);
        return known;
    }

    /// <summary>
    /// Refuses the request with a specific response, and rolls back its changes. To refuse with the default failure, return null instead.
    /// </summary>
    public T Refuse<T>(T response) where T : MethodMessageResponseBase
    {
        IsRefused = true;
        return response;
    }

    private T Slow<T>(object key, Func<T> work) => slowResults is null ? work() : slowResults.Get(key, work);
}
