namespace MorvaneWorld.Poi;

/// <summary>Fired when the player came within interaction range.</summary>
public sealed record POIInRangeSignal(long Id, POIType Type);

/// <summary>Fired when the player left the interaction range, or when the view was removed.</summary>
public sealed record POIOutOfRangeSignal(long Id);

/// <summary>Fired when all views were removed, to stop the medallion's vibration.</summary>
public sealed record ClearMedallion;

/// <summary>Fired when a monster was defeated in a story scene. Its death is shown on the map at this position.</summary>
/// <param name="MonsterType">Its catalogue id.</param>
public sealed record StoryMonsterDefeatedSignal(int MonsterType, Vector3 Position);

/// <summary>Starts the graph of the automatic quest point with this instance id immediately.</summary>
public sealed record ForceTriggerAutoNode(long Value);

public sealed record PoiMonsterSpawnedSignal(MonsterOnMapController ShownMonster);

public sealed record PoiQuestSpawnedSignal(QuestPoiOnMapController SpawnedQuest);

/// <summary>Fired when a collecting point has appeared or disappeared, to update its plate in senses mode.</summary>
public sealed record ToggleCustomQuestPlate(bool IsVisible, QuestPoiOnMapController Controller);
