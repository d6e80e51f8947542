using MorvaneWorld.Geo;

namespace MorvaneWorld.Server.Story;

/// <summary>A search for a quest giver near the player. It is slow, so it is repeated only when the result can have changed.</summary>
/// <param name="Quest">The first step of the quest that the player can begin next.</param>
/// <param name="Time">In Unix seconds.</param>
internal sealed record GiverSearch(int Quest, S2LatLng Position, int Time)
{
    private const int MinSeconds = 60;

    /// <summary>In metres. Short enough that a player who has walked less still sees the giver.</summary>
    private const double MinDistance = 30;

    public bool IsDueAfter(GiverSearch last) => Math.Abs((long)Time - last.Time) >= MinSeconds
        && (Quest != last.Quest || Position.DistanceTo(last.Position) >= MinDistance);
}
