namespace MorvaneWorld.Poi;

/// <summary>Follows the player like <see cref="CloseFollowQuestPoi"/>, but at twice the distance.</summary>
public class FarFollowQuestPoi(QuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
    : CloseFollowQuestPoi(instance, nodeSettings, context)
{
    private const float DISTANCE_MULTIPLIER = 2;

    protected override float GetInteractionDistance() => base.GetInteractionDistance() * DISTANCE_MULTIPLIER;
}
