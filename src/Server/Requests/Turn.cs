using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Shop;

namespace MorvaneWorld.Server.Requests;

/// <summary>The context of one request: the player, the server's time and the game data. Handlers modify the player directly.</summary>
internal sealed class Turn(Realm realm, Player player)
{
    private readonly List<Player> others = [];

    public Player Player { get; } = player;
    public Rulebook Data => realm.Data;
    public World World => realm.World;
    public SimulatedStore Store => realm.Store;
    public Random Random => realm.Random;

    /// <summary>Set by a tester who wants to see the rain.</summary>
    public GetWeatherResponse.WeatherCode? ForcedWeather => realm.ForcedWeather;

    /// <summary>Unix seconds, the same from the beginning of the turn to its end.</summary>
    public int Now { get; } = (int)realm.Clock.Seconds;

    /// <summary>Days since 1970-01-01 UTC.</summary>
    public int Today => Now / 86_400;

    /// <summary>What the player is told besides the answer.</summary>
    public List<MethodMessageResponseBase> News { get; } = [];

    /// <summary>Everyone whose state this turn may have changed.</summary>
    public IEnumerable<Player> Touched => others.Prepend(Player);

    public bool IsRefused { get; private set; }

    /// <summary>The player leaves for good: nothing of theirs is kept.</summary>
    public bool IsFarewell { get; set; }

    /// <summary>What an instance id means, wherever the player is. Only for things that the player has opened before.</summary>
    public InstanceId? Identify(long instance, PlaceUse use) =>
        InstanceId.From(instance) is { } id && id.Use == use && World.UseOf(id.Place) == use && World.Find(id) is not null ? id : null;

    /// <summary>The same for something that the player sees from afar; nothing for what is out of sight.</summary>
    public InstanceId? Sight(long instance, PlaceUse use) =>
        InstanceId.From(instance) is { } id && Player.Whereabouts.IsInSight(id.Cell) ? Identify(instance, use) : null;

    /// <summary>The same for something that the player touches, which also tells where they are.</summary>
    public InstanceId? Resolve(long instance, PlaceUse use)
    {
        var id = Sight(instance, use);
        if (id is { Cell: var cell })
            Player.Whereabouts.MoveTo(cell);
        return id;
    }

    /// <summary>Someone else, only to be looked at.</summary>
    public Player? Look(long id) => id == Player.Id ? Player : others.Find(other => other.Id == id) ?? realm.Find(id);

    /// <summary>Someone else, whose changes are kept together with the player's own.</summary>
    public Player? Find(long id)
    {
        if (id == Player.Id)
            return Player;
        var known = Look(id);
        if (known is not null && !others.Contains(known))
            others.Add(known);
        return known;
    }

    /// <summary>Says no with an answer of its own; what the turn changed so far is taken back. A plain no is to return nothing.</summary>
    public T Refuse<T>(T answer) where T : MethodMessageResponseBase
    {
        IsRefused = true;
        return answer;
    }
}
