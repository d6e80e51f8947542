namespace MorvaneWorld.Poi;

/// <summary>Settings for loading and displaying points of interest. Distances are in metres, rates in fixed steps.</summary>
public sealed record PoiSettings
{
    public static PoiSettings Default { get; } = new();

    // Loading

    /// <summary>Interval at which it is evaluated which instances should have a view.</summary>
    public int PoiModuleTickRate { get; init; } = 50;

    /// <summary>Interval between the creation of two views.</summary>
    public int PoiModuleSpawnTickRate { get; init; } = 25;

    public int S2CellLevel { get; init; } = Protocol.Location.CELL_LEVEL;

    // Distances

    public float MonsterHideDistance { get; init; } = 350;

    public float HerbHideDistance { get; init; } = 250;

    public float NestHideDistance { get; init; } = 600;

    public float QuestOnMapHideDistance { get; init; } = 1000;

    public float HuntHideDistance { get; init; } = 1500;

    /// <summary>Maximum distance at which senses mode shows monsters that no potion has revealed.</summary>
    public float MonsterUndiscoveredDistance { get; init; } = 400;

    public float MonsterDiscoveredDistance { get; init; } = 700;

    /// <summary>Minimum distance of the tracked quest at which it can be moved to the player.</summary>
    public float AllowRelocateQuestMinDistance { get; init; } = 500;

    // Placement

    public Vector3 PoiMapOffset { get; init; }

    /// <summary>Offset of herbs.</summary>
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

    /// <summary>For summoned monsters.</summary>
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

    // Effects. Null in the default settings, which only apply to instances without a view.

    /// <summary>Radius of the ring below an object in range.</summary>
    public int DefaultIndicatorSize { get; init; } = 10;

    /// <summary>Radius for nests.</summary>
    public int BigIndicatorSize { get; init; } = 10;

    /// <summary>Needs an <see cref="InteractionIndicator"/>.</summary>
    public Template InteractionIndicatorPrefab { get; init; } = null!;

    /// <summary>Needs a <see cref="DespawnFX"/>, like the next one.</summary>
    public Template MonsterSpawnVfx { get; init; } = null!;

    public Template MonsterDespawnVfx { get; init; } = null!;

    /// <summary>Duration of a defeated monster's death, in seconds.</summary>
    public float DestroyDelayTime { get; init; } = 3;

    public IPlayableAudio HerbCollectSFX { get; init; } = null!;

    public ComplexAudioEvent NestLoopSFX { get; init; } = null!;

    public float NestLoopSFXMaxDistance { get; init; } = 150;

    /// <summary>Used when the settings of a quest point cannot be loaded.</summary>
    public QuestNodeSettings DefaultQuestNode { get; init; } = new();

    // Summoning: how strongly new monsters avoid existing objects

    public float PlayerWeightMultiplier { get; init; } = 1.2f;

    public float NestAndQuestPointsWeightMultiplier { get; init; } = 2;

    public float MultipleSpawnPenaltyWeightMultiplier { get; init; } = 1.5f;
}
