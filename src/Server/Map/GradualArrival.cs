namespace MorvaneWorld.Server.Map;

/// <summary>
/// Few monsters surround new players when the prologue ends, so that they see who has work for them. The others arrive one by one.
/// </summary>
internal static class GradualArrival
{
    /// <summary>One in this many monsters is present from the start.</summary>
    private const int PresentShare = 4;

    /// <summary>In minutes after the last start in the prologue, which takes about nine.</summary>
    private const int First = 10, Last = 30;

    /// <summary>Seconds after that start at which all monsters have arrived.</summary>
    public const int Duration = 60 * Last;

    /// <summary>The monster as this player sees it: it appears later, but expires at the same time.</summary>
    /// <param name="prologueStart">Unix seconds, or 0 for players whom all monsters surround.</param>
    public static MapMonster Of(MapMonster monster, int place, int prologueStart)
    {
        if (prologueStart == 0 || place % PresentShare == 0)
            return monster;
        var arrival = prologueStart + 60 * (First + place * 8 % (Last - First + 1));
        if (arrival <= monster.SpawnTime)
            return monster;
        var end = monster.GetRespawnTime();
        var start = Math.Min(arrival, end);
        return new()
        {
            InstanceId = monster.InstanceId,
            Type = monster.Type,
            Level = monster.Level,
            SpawnTime = start,
            Ttl = (int)(end - start),
        };
    }
}
