namespace MorvaneWorld.Server.Map;

/// <summary>One player's changes to the map. The map's contents themselves are computed from place and time.</summary>
internal sealed class Surroundings
{
    /// <summary>Killed monsters, with the time at which each would have expired.</summary>
    public Dictionary<long, int> Killed { get; set; } = [];

    /// <summary>Monsters revealed by a potion, with the end time.</summary>
    public Dictionary<long, int> Sensed { get; set; } = [];

    /// <summary>Gathered herbs, with the time at which each regrows.</summary>
    public Dictionary<long, int> Gathered { get; set; } = [];

    /// <summary>When the player began the prologue, or 0. Used for <see cref="GradualArrival"/>.</summary>
    public int FirstStart { get; set; }

    /// <summary>Placed when the prologue ended, see <see cref="FirstSight"/>.</summary>
    public PrivateHerb? FirstHerb { get; set; }

    public List<Summoning> Summonings { get; set; } = [];

    public int LastSkillUse { get; set; }

    /// <summary>Monsters spawned by a developer command.</summary>
    public Dictionary<long, SpawnedMonster> Spawned { get; set; } = [];

    public void DropExpired(int now)
    {
        Drop(Killed);
        Drop(Sensed);
        Drop(Gathered);
        Summonings.RemoveAll(summoning => summoning.End <= now);
        foreach (var (id, monster) in Spawned)
            if (monster.End <= now)
                Spawned.Remove(id);

        void Drop(Dictionary<long, int> times)
        {
            foreach (var (id, time) in times)
                if (time <= now)
                    times.Remove(id);
        }
    }
}

internal sealed record SpawnedMonster(int Monster, int End);

internal sealed class Summoning
{
    public ItemTypeIds ItemType { get; set; }
    public int ItemId { get; set; }
    public int Start { get; set; }
    public int End { get; set; }

    /// <summary>See <see cref="Players.StoredTimes"/>.</summary>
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
