using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Poi;

/// <summary>How somebody is presented.</summary>
public record CharacterSettings
{
    /// <summary>How bright the room around a character is taken to be.</summary>
    public float EstimatedBrightness { get; init; } = 0.5f;

    public float ShadowSize { get; init; } = 3;

    public float ShadowDistance { get; init; } = 5;

    public Vector3 PositionOffset { get; init; }

    public Vector3 PositionOffsetAR { get; init; }

    public Footprint? Footprint { get; init; }

    public Vector3 LookAtOffset { get; init; } = new(0, 0.2f, 0);

    public IReadOnlyList<string> PresentationProps { get; init; } = [];
}

/// <summary>The pictures of a track, one of them highlighted.</summary>
public sealed record Footprint(string BasicName, string ActiveName, Vector3 Scale);

/// <summary>What is special about one kind of monster.</summary>
public sealed record MonsterSettings : CharacterSettings
{
    public MonsterSettings() => EstimatedBrightness = 0.2f;

    public string TrophyImageAddress { get; init; } = "";

    /// <summary>In seconds.</summary>
    public float AttackCooldown { get; init; } = 4.5f;

    public Vector3 HPBarOffset { get; init; }

    /// <summary>What its brain does in a fight.</summary>
    public IReadOnlyList<BrainPatch> Patches { get; init; } = [new AttackPatch()];

    public TwitchSettings Twitch { get; init; } = new();

    /// <summary>Disappears when beaten, without dying on the map.</summary>
    public bool DespawnOnDefeated { get; init; }

    /// <summary>Plays while it dies on the map.</summary>
    public EncounterVfx? OnMapDefeatedVfx { get; init; }

    public bool DisableShadowImmediatelyAfterDefeat { get; init; }
}
