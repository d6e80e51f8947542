namespace MorvaneWorld.Protocol;

/// <summary>A point of a quest, standing on the map.</summary>
public sealed class QuestNodeInstance : WireRecord, IMapEntity
{
    public long InstanceId { get; set; }
    public int QuestNodeId { get; set; }
    public string PlaceId { get; set; } = "";

    /// <summary>Which settings the point takes its look from.</summary>
    public string SettingsPath { get; set; } = "";

    /// <summary>The graph that runs when the player uses the point.</summary>
    public string BehaviourGraphName { get; set; } = "";

    public PoiDisplayMode DisplayMode { get; set; }

    /// <summary>Seconds that the point stays. Not part of the record on the wire: some answers bring it in a map beside it.</summary>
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
