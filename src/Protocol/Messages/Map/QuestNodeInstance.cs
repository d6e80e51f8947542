namespace MorvaneWorld.Protocol;

/// <summary>A quest step on the map.</summary>
public sealed class QuestNodeInstance : WireRecord, IMapEntity
{
    /// <summary>
    /// If people in neighbouring cells give the same quest within this distance in metres, only the one with the lowest instance id is there.
    /// The client hides the others, and the server ignores them when it looks for somebody near the player.
    /// </summary>
    public const float GiverSpacing = 200;

    public long InstanceId { get; set; }
    public int QuestNodeId { get; set; }
    public string PlaceId { get; set; } = "";

    /// <summary>Address of the settings for its appearance.</summary>
    public string SettingsPath { get; set; } = "";

    /// <summary>Name of the behaviour graph that runs when the player uses the quest step.</summary>
    public string BehaviourGraphName { get; set; } = "";

    public PoiDisplayMode DisplayMode { get; set; }

    /// <summary>Remaining lifetime in seconds. Not part of the serialized record; some responses contain it in a separate map.</summary>
    public int Ttl;

    public override void Describe(Wire wire)
    {
        InstanceId = wire.Long(InstanceId);
        QuestNodeId = wire.Int(QuestNodeId);
        PlaceId = wire.String(PlaceId);
        SettingsPath = wire.String(SettingsPath);
        BehaviourGraphName = wire.String(BehaviourGraphName);
        DisplayMode = wire.IntEnum(DisplayMode);
    }
}
