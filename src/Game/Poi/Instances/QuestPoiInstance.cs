namespace MorvaneWorld.Poi;

/// <summary>A location at which a quest graph starts.</summary>
public class QuestPoiInstance : PoiInstance
{
    public const float ESTIMATED_AVERAGE_QUEST_POINT_RADIUS = 10;

    /// <summary>For a giver: whether its quest can be started. For other points: whether their quest is tracked.</summary>
    public bool Activated { get; set; }

    public bool IsQuestGiver { get; set; }

    /// <summary>Whether all players find it in its cell. The story places all other points for one player.</summary>
    public bool IsOfCell { get; set; }

    public int QuestNodeId { get; set; }

    public PoiDisplayMode DisplayMode { get; set; } = PoiDisplayMode.Normal;

    /// <summary>The address of its <see cref="QuestNodeSettings"/>.</summary>
    public string SettingsPath { get; set; } = "";

    public string BehaviourGraphName { get; set; } = "";

    /// <summary>Its S2 cell of level 13.</summary>
    public ulong CellID { get; set; }

    /// <summary>Whether something stands at its position. A point that follows the player has no position until its view is complete.</summary>
    public bool HasFigure => Activated && DisplayMode switch
    {
        PoiDisplayMode.Normal => true,
        PoiDisplayMode.CloseFollow or PoiDisplayMode.FarFollow or PoiDisplayMode.Collecting => Controller is { HasCurrentView: true },
        _ => false,
    };

    protected override float EstimatedRadius => ESTIMATED_AVERAGE_QUEST_POINT_RADIUS;

    public override bool ShouldBeInstantiated(Vector3 playerPosition, long time) =>
        Activated && (DisplayMode != PoiDisplayMode.Normal || !IsQuestGiver || IsWithin(Settings.QuestOnMapHideDistance, playerPosition));

    public override string ToString() => $"quest - type:{Type}, placeId:{PlaceId}, instanceId:{Id}, questNodeId:{QuestNodeId}";
}

/// <summary>A quest point that appears again each time the player has walked a distance.</summary>
public sealed class CollectingQuestPoiInstance : QuestPoiInstance
{
    /// <summary>Metres since it was last collected.</summary>
    public int TraveledDistance { get; set; }

    public bool IsVisible { get; set; }
}
