using MorvaneWorld.Audio;

namespace MorvaneWorld.Poi;

/// <summary>How points of interest are loaded and shown. Distances in metres, rates in fixed steps.</summary>
public sealed record PoiSettings
{
    public static PoiSettings Default { get; } = new();

    // Loading

    /// <summary>Between two evaluations of what should have a view.</summary>
    public int PoiModuleTickRate { get; init; } = 50;

    /// <summary>Between two new views.</summary>
    public int PoiModuleSpawnTickRate { get; init; } = 25;

    public int S2CellLevel { get; init; } = Protocol.Location.CELL_LEVEL;

    // Distances

    public float MonsterHideDistance { get; init; } = 350;

    public float HerbHideDistance { get; init; } = 250;

    public float NestHideDistance { get; init; } = 600;

    public float QuestOnMapHideDistance { get; init; } = 1000;

    public float HuntHideDistance { get; init; } = 1500;

    /// <summary>Senses show monsters that no potion has revealed up to here.</summary>
    public float MonsterUndiscoveredDistance { get; init; } = 400;

    public float MonsterDiscoveredDistance { get; init; } = 700;

    /// <summary>The tracked quest can be moved to the player when it is at least this far away.</summary>
    public float AllowRelocateQuestMinDistance { get; init; } = 500;

    // Placement

    public Vector3 PoiMapOffset { get; init; }

    /// <summary>Of herbs.</summary>
    public Vector3 PositionOffset { get; init; }

    public float MonsterOnMapScaleFactor { get; init; } = 1;

    public float HerbsOnMapScaleFactor { get; init; } = 1;

    public float NestOnMapScaleFactor { get; init; } = 1;

    public float QuestOnMapScaleFactor { get; init; } = 1;

    // Icons

    public Vector3 MonsterIconGlobalOffset { get; init; } = Vector3.UnitY;

    public Vector3 QuestIndicatorOffset { get; init; } = Vector3.UnitY;

    public float MonsterOnMapDifficultyIconScaleFactor { get; init; } = 1;

    public string QuestIconPath { get; init; } = "";

    public string QuestGiverIconPath { get; init; } = "";

    // Outlines

    public Color InactiveOutlineColor { get; init; }

    public Color MonstersInteractionColor { get; init; }

    public Color AuraInteractionColor { get; init; }

    /// <summary>Of monsters that a scroll summoned.</summary>
    public Color BoosterInteractionColor { get; init; }

    public Color InactiveBoosterColor { get; init; }

    public Color HerbsInteractionColor { get; init; }

    public Color NestsInteractionColor { get; init; }

    public Color QuestsInteractionColor { get; init; }

    public float ActiveMonsterOutlineWidth { get; init; } = 0.05f;

    public float InactiveMonsterOutlineWidth { get; init; } = 0.02f;

    public float ActiveHerbOutlineWidth { get; init; } = 0.05f;

    public float InactiveHerbOutlineWidth { get; init; } = 0.02f;

    public float ActiveNestOutlineWidth { get; init; } = 0.05f;

    public float InactiveNestOutlineWidth { get; init; } = 0.02f;

    public float ActiveQuestOutlineWidth { get; init; } = 0.05f;

    public float InactiveQuestOutlineWidth { get; init; } = 0.02f;

    // Effects. The default settings have none: they only serve instances that never get a view.

    /// <summary>The radius of the ring under something in range.</summary>
    public int DefaultIndicatorSize { get; init; } = 10;

    /// <summary>Of nests.</summary>
    public int BigIndicatorSize { get; init; } = 10;

    /// <summary>Carries an <see cref="InteractionIndicator"/>.</summary>
    public Template InteractionIndicatorPrefab { get; init; } = null!;

    /// <summary>Carries a <see cref="DespawnFX"/>, as does the next.</summary>
    public Template MonsterSpawnVfx { get; init; } = null!;

    public Template MonsterDespawnVfx { get; init; } = null!;

    /// <summary>Seconds that a defeated monster takes to die.</summary>
    public float DestroyDelayTime { get; init; } = 3;

    public IPlayableAudio HerbCollectSFX { get; init; } = null!;

    public ComplexAudioEvent NestLoopSFX { get; init; } = null!;

    public float NestLoopSFXMaxDistance { get; init; } = 150;

    /// <summary>For quest points whose own settings cannot be loaded.</summary>
    public QuestNodeSettings DefaultQuestNode { get; init; } = new();

    // Summoning: how strongly new monsters avoid what is there

    public float PlayerWeightMultiplier { get; init; } = 1.2f;

    public float NestAndQuestPointsWeightMultiplier { get; init; } = 2;

    public float MultipleSpawnPenaltyWeightMultiplier { get; init; } = 1.5f;
}
