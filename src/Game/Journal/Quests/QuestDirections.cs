using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>Describes the way to the nearest person who gives a quest.</summary>
/// <param name="playerPosition">In world space.</param>
public sealed class QuestDirections(IPoiModule poiModule, IStoryModule story, Func<Vector3> playerPosition)
{
    private const int Winds = 8, RoundedTo = 10;

    /// <summary>For example "Begins 180 m to the north-east". Null if nobody near the player gives the quest.</summary>
    public string? ToBeginning(int questId)
    {
        var here = playerPosition();
        var giver = poiModule.Instances.Values.OfType<QuestPoiInstance>()
            .Where(point => point is { IsQuestGiver: true, Activated: true }
                && story.TryGetQuestIdByQuestNodeId(point.QuestNodeId, out var id) && id == questId)
            .MinBy(point => Vector3.DistanceSquared(point.Position, here));
        if (giver is null)
            return null;
        var way = giver.Position - here;
        var metres = Math.Max(RoundedTo, (int)MathF.Round(way.Length() / RoundedTo) * RoundedTo);
        // Clockwise from the north, which is +Z.
        var wind = ((int)MathF.Round(MathF.Atan2(way.X, way.Z) / MathF.Tau * Winds) + Winds) % Winds;
        var text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/JOURNAL/STATUS_WAITING"), 0, Texts.Number(metres));
        return LocalizationHelper.ReplaceTag(text, 1, Texts.Translate($"UI/PANELS/JOURNAL/WIND_{wind}"));
    }
}
