using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Server.Map;

/// <summary>
/// How much of a reported walk is believed: what the time since the last ones allows, at about twice a rider's pace. Unused
/// time is kept for a while, so reports that were held up by a lost connection count in full. A developer's server believes all.
/// </summary>
internal static class WalkLimit
{
    private const int MetresASecond = 30;
    private const int SavedSeconds = 300;

    public static int Believe(Turn turn, int claimedMetres)
    {
        if (turn.Data.IsDeveloper)
            return Math.Max(claimedMetres, 0);

        var character = turn.Player.Character;
        var from = Math.Clamp(character.WalkedUntil, turn.Now - SavedSeconds, turn.Now);
        var metres = Math.Clamp(claimedMetres, 0, (turn.Now - from) * MetresASecond);
        character.WalkedUntil = from + (metres + MetresASecond - 1) / MetresASecond;
        return metres;
    }
}
