using MorvaneWorld.Graphs;

namespace MorvaneWorld.Poi;

public enum SummonSource
{
    Unspecified = 0,
    InitSpawnAfterTutorial = 1,
    SummoningScroll = 2,
    Skill = 3,
}

/// <summary>A monster on the map. Fights and graphs also create instances to describe the monster that they show.</summary>
public class MonsterInstance : PoiInstance, IPresentationData
{
    public const float ESTIMATED_AVERAGE_MONSTER_RADIUS = 7;

    /// <summary>Whether a senses potion has revealed its rarity and remaining time.</summary>
    public bool Discovered { get; set; }

    public int Level { get; set; }

    public string Slug { get; set; } = "";

    public Presentationtype PresentationType => Presentationtype.Monster;

    public int PoiInstanceType => Type;

    /// <summary>Time at which it disappears, in Unix seconds.</summary>
    public long DespawnTime => SpawnTime + Ttl;

    protected override float EstimatedRadius => ESTIMATED_AVERAGE_MONSTER_RADIUS;

    public bool IsAlive(long time) => SpawnTime <= time && time < DespawnTime;

    public override bool IsExpired(long time) => DespawnTime < time;

    public override bool ShouldBeInstantiated(Vector3 playerPosition, long time) =>
        SpawnTime < time && time < DespawnTime && IsWithin(Settings.MonsterHideDistance, playerPosition);

    public string Print() => $"monster - type:{Type}, placeId:{PlaceId}, instanceId:{Id}";

    public override string ToString() => Slug;
}

public class SummonedMonsterInstance : MonsterInstance
{
    public SummonSource SummonSource { get; set; }
}

public sealed class AuraMonsterInstance : SummonedMonsterInstance;

public sealed class NestMonsterInstance : MonsterInstance
{
    public const float ESTIMATED_NEST_RADIUS = 30;

    protected override float EstimatedRadius => ESTIMATED_NEST_RADIUS;
}
