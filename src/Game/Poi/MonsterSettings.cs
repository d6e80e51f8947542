using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Poi;

/// <summary>Presentation settings of a character.</summary>
public record CharacterSettings
{
    /// <summary>Ambient brightness for the character's shaders.</summary>
    public float EstimatedBrightness { get; init; } = 0.5f;

    public float ShadowSize { get; init; } = 3;

    public float ShadowDistance { get; init; } = 5;

    public Vector3 PositionOffset { get; init; }

    public Vector3 PositionOffsetAR { get; init; }

    public Footprint? Footprint { get; init; }

    public Vector3 LookAtOffset { get; init; } = new(0, 0.2f, 0);

    public IReadOnlyList<string> PresentationProps { get; init; } = [];
}

/// <summary>Sprites of a footprint, normal and highlighted.</summary>
public sealed record Footprint(string BasicName, string ActiveName, Vector3 Scale);

/// <summary>Settings of one type of monster.</summary>
public sealed record MonsterSettings : CharacterSettings
{
    public MonsterSettings() => EstimatedBrightness = 0.2f;

    public string TrophyImageAddress { get; init; } = "";

    /// <summary>In seconds.</summary>
    public float AttackCooldown { get; init; } = 4.5f;

    public Vector3 HPBarOffset { get; init; }

    /// <summary>Patches of its state machine in fights.</summary>
    public IReadOnlyList<BrainPatch> Patches { get; init; } = [new AttackPatch()];

    public TwitchSettings Twitch { get; init; } = new();

    /// <summary>Whether it disappears after a defeat without a death animation on the map.</summary>
    public bool DespawnOnDefeated { get; init; }

    /// <summary>Played with its death on the map.</summary>
    public EncounterVfx? OnMapDefeatedVfx { get; init; }

    public bool DisableShadowImmediatelyAfterDefeat { get; init; }
}
