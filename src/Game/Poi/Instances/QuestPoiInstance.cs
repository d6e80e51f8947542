using MorvaneWorld.Protocol;

namespace MorvaneWorld.Poi;

/// <summary>A place at which a quest graph starts.</summary>
public class QuestPoiInstance : PoiInstance
{
    public const float ESTIMATED_AVERAGE_QUEST_POINT_RADIUS = 10;

    /// <summary>For a giver: its quest can begin. For any other point: its quest is the tracked one.</summary>
    public bool Activated { get; set; }

    public bool IsQuestGiver { get; set; }

    public int QuestNodeId { get; set; }

    public PoiDisplayMode DisplayMode { get; set; } = PoiDisplayMode.Normal;

    /// <summary>The address of its <see cref="QuestNodeSettings"/>.</summary>
    public string SettingsPath { get; set; } = "";

    public string BehaviourGraphName { get; set; } = "";

    /// <summary>Its S2 cell of level 13.</summary>
    public ulong CellID { get; set; }

    protected override float EstimatedRadius => ESTIMATED_AVERAGE_QUEST_POINT_RADIUS;

    public override bool ShouldBeInstantiated(Vector3 playerPosition, long time) =>
        Activated && (DisplayMode != PoiDisplayMode.Normal || !IsQuestGiver || IsWithin(Settings.QuestOnMapHideDistance, playerPosition));

    public override string ToString() => $"quest - type:{Type}, placeId:{PlaceId}, instanceId:{Id}, questNodeId:{QuestNodeId}";
}

/// <summary>A quest point that shows up again each time the player has walked some way.</summary>
public sealed class CollectingQuestPoiInstance : QuestPoiInstance
{
    /// <summary>Metres since it was last collected.</summary>
    public int TraveledDistance { get; set; }

    public bool IsVisible { get; set; }
}
