using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Server.Map;

/// <summary>
/// One player's changes to the map. The map's contents themselves are computed from place and time. What has ended stays stored until newer
/// entries replace it, see <see cref="Newest"/>.
/// </summary>
internal sealed class Surroundings
{
    /// <summary>
    /// Of killed monsters, of revealed ones, and of gathered herbs. Nobody gets as many in the three hours until the first herb has regrown.
    /// </summary>
    public const int MaxOfKind = 300;

    /// <summary>Used at the same time.</summary>
    public const int MaxSummonings = 20;

    /// <summary>Killed monsters, with the time at which each would have expired.</summary>
    public OrderedDictionary<long, int> Killed { get; set; } = [];

    /// <summary>Monsters revealed by a potion, with the end time.</summary>
    public OrderedDictionary<long, int> Sensed { get; set; } = [];

    /// <summary>Gathered herbs, with the time at which each regrows.</summary>
    public OrderedDictionary<long, int> Gathered { get; set; } = [];

    /// <summary>When the game was last started before the prologue ended, or 0. Used for <see cref="GradualArrival"/>.</summary>
    public int PrologueStart { get; set; }

    /// <summary>Placed when the prologue ended, see <see cref="FirstSight"/>.</summary>
    public PrivateHerb? FirstHerb { get; set; }

    public List<Summoning> Summonings { get; set; } = [];

    public int LastSkillUse { get; set; }

    /// <summary>Monsters spawned by a developer command.</summary>
    public OrderedDictionary<long, SpawnedMonster> Spawned { get; set; } = [];
}

internal sealed record SpawnedMonster(int Monster, int End);

internal sealed class Summoning : ITimedEffect
{
    public ItemTypeIds ItemType { get; set; }
    public int ItemId { get; set; }
    public int Start { get; set; }
    public int End { get; set; }
    public int MovedBack { get; set; }

    /// <summary>In the unit of the protocol, see <see cref="WireDegrees"/>.</summary>
    public int Longitude { get; set; }

    public int Latitude { get; set; }

    /// <summary>Monsters that are still alive, by instance id.</summary>
    public Dictionary<long, int> Monsters { get; set; } = [];

    public LocalMonstersEntity ToWire() => new()
    {
        SummoningItemType = ItemType,
        SummoningItemId = ItemId,
        StartTime = Start,
        DespawnTime = End,
        Longitude = Longitude,
        Latitude = Latitude,
        SummonedMonsterEntities =
            [.. Monsters.Select(monster => new SummonedMonsterEntity { MonsterId = monster.Value, InstanceId = monster.Key, Alive = true })],
    };
}
