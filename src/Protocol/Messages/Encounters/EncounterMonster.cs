namespace MorvaneWorld.Protocol;

/// <summary>Starts an encounter with a monster on the map, by its instance id.</summary>
public sealed class EncounterMonsterRequest(long monsterInstanceId = 0) : LongRequest(Method.EncounterMonster, monsterInstanceId);

public sealed class EncounterMonsterResponse(bool result = false) : BooleanResponse(Method.EncounterMonster, result);

public sealed class EncounterSummonedMonsterRequest(long monsterInstanceId = 0)
    : LongRequest(Method.EncounterSummonedMonster, monsterInstanceId);

public sealed class EncounterSummonedMonsterResponse(bool result = false) : BooleanResponse(Method.EncounterSummonedMonster, result);
