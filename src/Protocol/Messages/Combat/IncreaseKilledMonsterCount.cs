/*
 * Reports a number of kills for one monster id, and the response repeats both numbers beside its
 * result. The id is always First and the count Second.
 */
namespace MorvaneWorld.Protocol;

public sealed class IncreaseKilledMonsterCountRequest(int monsterId = 0, int killCount = 0)
    : IntIntRequest(Method.IncreaseKilledMonsterCount, monsterId, killCount)
{
    public int MonsterId => First;
    public int KillCount => Second;
}

public sealed class IncreaseKilledMonsterCountResponse(bool result = false, int monsterId = 0, int killCount = 0)
    : IntIntResponse(Method.IncreaseKilledMonsterCount, result, monsterId, killCount)
{
    public int MonsterId => First;
    public int KillCount => Second;
}
