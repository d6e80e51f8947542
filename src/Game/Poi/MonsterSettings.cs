using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Poi;

/// <summary>Settings of one type of monster.</summary>
public sealed record MonsterSettings : CharacterSettings
{
    public MonsterSettings() => EstimatedBrightness = 0.2f;

    public string TrophyImageAddress { get; init; } = "";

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

public static class MonsterExtensions
{
    extension(Monster monster)
    {
        /// <summary>Null until loaded.</summary>
        public MonsterSettings? Settings => monster.LoadedSettings as MonsterSettings;
    }
}
