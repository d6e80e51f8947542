namespace MorvaneWorld.Poi;

/// <summary>The player came within interaction range.</summary>
public sealed record POIInRangeSignal(long Id, POIType Type);

/// <summary>The player left the interaction range, or the view despawned.</summary>
public sealed record POIOutOfRangeSignal(long Id);

/// <summary>All views are gone: no monster shakes the medallion any more.</summary>
public sealed record ClearMedallion;

/// <summary>A monster was beaten in a story scene; it dies on the map at this position.</summary>
/// <param name="MonsterType">Its catalogue id.</param>
public sealed record StoryMonsterDefeatedSignal(int MonsterType, Vector3 Position);

/// <summary>Starts the graph of the automatic quest point with this instance id now.</summary>
public sealed record ForceTriggerAutoNode(long Value);

public sealed record PoiMonsterSpawnedSignal(MonsterOnMapController ShownMonster);

public sealed record PoiQuestSpawnedSignal(QuestPoiOnMapController SpawnedQuest);

/// <summary>A collecting point has shown up or gone; its plate in senses mode follows.</summary>
public sealed record ToggleCustomQuestPlate(bool IsVisible, QuestPoiOnMapController Controller);
