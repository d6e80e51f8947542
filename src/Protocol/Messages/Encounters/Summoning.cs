namespace MorvaneWorld.Protocol;

/// <summary>Coordinates in the unit of the summoning messages: 1/100,000 of a degree.</summary>
public static class WireDegrees
{
    private const double Scale = 100_000;

    public static int FromDegrees(double degrees) => (int)Math.Round(degrees * Scale, MidpointRounding.ToEven);

    public static double ToDegrees(int wire) => wire / Scale;
}

/// <summary>
/// Summons monsters around the player. Note that the longitude comes first. Both coordinates are <see cref="WireDegrees"/>.
/// </summary>
public sealed class SummonLocalMonstersRequest(int itemTypeId = 0, int itemId = 0, int longitude = 0, int latitude = 0)
    : MethodMessageRequestBase(Method.SummonLocalMonsters)
{
    /// <summary>The item type of the scroll, or <see cref="ItemTypeIds.Skill"/>.</summary>
    public ItemTypeIds ItemTypeId { get; private set; } = (ItemTypeIds)itemTypeId;

    public int ItemId { get; private set; } = itemId;
    public int Longitude { get; private set; } = longitude;
    public int Latitude { get; private set; } = latitude;

    public override void Describe(Wire wire)
    {
        ItemTypeId = wire.IntEnum(ItemTypeId);
        ItemId = wire.Int(ItemId);
        Longitude = wire.Int(Longitude);
        Latitude = wire.Int(Latitude);
    }
}

/// <summary>The new summoning. If it failed, only the flag is sent.</summary>
public sealed class SummonLocalMonstersResponse() : MethodMessageResponseBase(Method.SummonLocalMonsters)
{
    public bool Result { get; set; }
    public IReadOnlyList<LocalMonstersEntity> LocalMonstersEntities { get; set; } = [];

    public override void Describe(Wire wire)
    {
        if (Result = wire.Bool(Result))
            LocalMonstersEntities = wire.List(LocalMonstersEntities);
    }
}

public sealed class GetSummonedMonstersRequest() : MethodMessageRequestBase(Method.GetSummonedMonsters);

/// <summary>All active summonings. Has no success flag.</summary>
public sealed class GetSummonedMonstersResponse() : MethodMessageResponseBase(Method.GetSummonedMonsters)
{
    public IReadOnlyList<LocalMonstersEntity> LocalMonstersEntities { get; set; } = [];

    public override void Describe(Wire wire) => LocalMonstersEntities = wire.List(LocalMonstersEntities);
}

/// <summary>A summoning: the item used, time and position, and the monsters.</summary>
public sealed class LocalMonstersEntity : WireRecord
{
    /// <summary><see cref="ItemTypeIds.SummoningScroll"/> or <see cref="ItemTypeIds.Skill"/>.</summary>
    public ItemTypeIds SummoningItemType { get; set; }

    public int SummoningItemId { get; set; }

    /// <summary>Unix seconds.</summary>
    public int StartTime { get; set; }

    /// <summary>Unix seconds.</summary>
    public int DespawnTime { get; set; }

    /// <summary>In <see cref="WireDegrees"/>.</summary>
    public int Longitude { get; set; }

    /// <summary>In <see cref="WireDegrees"/>.</summary>
    public int Latitude { get; set; }

    public IReadOnlyList<SummonedMonsterEntity> SummonedMonsterEntities { get; set; } = [];

    public override void Describe(Wire wire)
    {
        SummoningItemType = wire.IntEnum(SummoningItemType);
        SummoningItemId = wire.Int(SummoningItemId);
        StartTime = wire.Int(StartTime);
        DespawnTime = wire.Int(DespawnTime);
        Longitude = wire.Int(Longitude);
        Latitude = wire.Int(Latitude);
        SummonedMonsterEntities = wire.List(SummonedMonsterEntities);
    }
}

public sealed class SummonedMonsterEntity : WireRecord
{
    /// <summary>The monster's id in the catalogue.</summary>
    public int MonsterId { get; set; }

    public long InstanceId { get; set; }
    public bool Alive { get; set; }

    public override void Describe(Wire wire)
    {
        MonsterId = wire.Int(MonsterId);
        InstanceId = wire.Long(InstanceId);
        Alive = wire.Bool(Alive);
    }
}

public sealed class GetLastSummoningSkillUsageTimeRequest() : MethodMessageRequestBase(Method.GetLastSummoningSkillUsageTime);

/// <summary><see cref="IntResponse.Param"/> is in Unix seconds.</summary>
public sealed class GetLastSummoningSkillUsageTimeResponse(bool result = false, int time = 0)
    : IntResponse(Method.GetLastSummoningSkillUsageTime, result, time);
