namespace MorvaneWorld.Server.Map;

/// <summary>Nobody is faster than about twice the speed of a cyclist, except on developer servers.</summary>
internal static class WalkLimit
{
    private const int MetresASecond = 30;
    private const int SavedSeconds = 300;

    /// <summary>The whole seconds that the fastest player needs for a distance in metres.</summary>
    public static int SecondsFor(double metres) => (int)(metres / MetresASecond);

    /// <summary>
    /// Limits a reported distance to what is possible since the last report. Unused time is saved for a while, so that reports delayed by a
    /// lost connection count in full.
    /// </summary>
    public static int LimitToPlausible(RequestContext context, int claimedMetres)
    {
        if (context.Data.IsDeveloper)
            return Math.Max(claimedMetres, 0);

        var character = context.Player.Character;
        var from = Math.Clamp(character.WalkedUntil, context.Now - SavedSeconds, context.Now);
        var metres = Math.Clamp(claimedMetres, 0, (context.Now - from) * MetresASecond);
        character.WalkedUntil = from + (metres + MetresASecond - 1) / MetresASecond;
        return metres;
    }
}
