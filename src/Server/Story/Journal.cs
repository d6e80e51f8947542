using System.Text.Json.Serialization;
using MorvaneWorld.Geo;
using MorvaneWorld.Server.Map;

namespace MorvaneWorld.Server.Story;

/// <summary>The player's progress in the story.</summary>
internal sealed class Journal
{
    private const int TutorialFinished = 3;

    public Dictionary<int, int> Facts { get; set; } = [];
    public int Season { get; set; } = 1;
    public SortedSet<int> Finished { get; set; } = [];

    /// <summary>Quests in progress, in the order in which they began.</summary>
    public List<int> Active { get; set; } = [];

    public int Tracked { get; set; } = TrackQuestRequest.NONE;
    public string Objective { get; set; } = "";

    /// <summary>The next steps of the quests in progress.</summary>
    public List<QuestPoint> Points { get; set; } = [];

    public bool IsTutorialFinished => Fact(TutorialFinished) == 1;

    public int Fact(int id) => Facts.GetValueOrDefault(id);
}

/// <summary>A step of a quest and its position. The position is stored, because the client may request it from anywhere.</summary>
/// <param name="StartsAt">Start time of an automatic step in Unix seconds; 0 for all others.</param>
/// <param name="PlacedAt">In Unix seconds.</param>
/// <param name="Distance">From where the player was then, in metres.</param>
internal sealed record QuestPoint(
    long Instance,
    int Node,
    string Place,
    float Latitude,
    float Longitude,
    int[] Biomes,
    int StartsAt = 0,
    int PlacedAt = 0,
    int Distance = 0)
{
    [JsonIgnore]
    public S2LatLng Position => S2LatLng.FromDegrees(Latitude, Longitude);

    /// <summary>
    /// Whether not even the fastest player could have reached it yet. Playing the step takes longer than that, so this never stops a game,
    /// not even one in which the player jumps to the place.
    /// </summary>
    public bool IsOutOfReach(int now) => now - PlacedAt is >= 0 and var passed && passed < WalkLimit.SecondsFor(Distance);
}
