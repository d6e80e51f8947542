using MorvaneWorld.Analytics;
using MorvaneWorld.Backend;
using MorvaneWorld.Core;
using MorvaneWorld.Journal;
using MorvaneWorld.Poi;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Story;

public enum RelocationStatus
{
    Unavailable = 0,
    TooClose = 1,

    /// <summary>The quest is far away, but there is no other giver near the player to move it to.</summary>
    NoPoi = 2,
    Available = 3,
}

/// <summary>Moves a quest that the player has left far behind to where they are now.</summary>
/// <param name="playerPosition">In world space.</param>
public sealed class QuestRelocation(
    IClientWorker client,
    IPoiModule poiModule,
    PoiSettings poiSettings,
    StoryGraph storyGraph,
    Func<Vector3> playerPosition,
    IPersistentDataController preferences,
    SignalBus signalBus)
{
    private bool isNotificationShown;

    public RelocationStatus GetStatus(int questId)
    {
        if (FarPoint(questId) is not null)
            return IsRelocatable(questId) ? RelocationStatus.Available : RelocationStatus.NoPoi;
        return PointsOf(questId).Any(point => point.Activated) ? RelocationStatus.TooClose : RelocationStatus.Unavailable;
    }

    /// <summary>Shows the banner once for each period in which the quest can be moved.</summary>
    public void NotifyIfAvailable(int questId)
    {
        var wasShown = isNotificationShown;
        isNotificationShown = GetStatus(questId) == RelocationStatus.Available;
        if (!isNotificationShown || wasShown)
            return;
        signalBus.Fire(new ShowNotification(new HeadsUpNotificationData(Texts.Translate("NOTIFICATIONS/RELOCATE_AVAILABLE"))
        {
            Type = NotificationType.Diary,
            ClickedAction = () =>
            {
                signalBus.SafeFire(new CloseAllWindows());
                signalBus.Fire(new OpenPanelSignal(GUIPanelIdentifier.Journal, new JournalPanelData(questId)));
            },
        }));
    }

    public void AllowNotification() => isNotificationShown = false;

    /// <summary>
    /// For a quest that the player cannot move by hand, so it may return to a cell. A giver less than half as far away as the step
    /// is in the player's surroundings, not in those that they have left, and the step never moves twice for one place.
    /// </summary>
    public bool CanFollow(int questId) => FarPoint(questId) is { } point && NearestGiver(questId) is { } giver
        && giver.IsWithin(Vector3.Distance(playerPosition(), point.Position) / 2, playerPosition());

    /// <summary>Sends nothing without a giver near the player.</summary>
    /// <param name="takePoints">Called with a successful response.</param>
    public void Request(int questId, Action<RelocateQuestResponse> takePoints)
    {
        if (NearestGiver(questId) is not { } giver)
            return;
        client.Send<RelocateQuestResponse>(new RelocateQuestRequest(giver.Id), signalBus, OnResponse, blockInput: true);

        void OnResponse(RelocateQuestResponse response)
        {
            if (!response.Success)
                return;
            takePoints(response);
            if (NearestGiver(questId) is { } nearest)
                preferences.SaveKey(SettingsProperty.GetQuestGiverCellKey(questId), nearest.CellID);
            AllowNotification();
        }
    }

    public void RememberGiver(int questId, long giverInstanceId)
    {
        if (poiModule.Instances.GetValueOrDefault(giverInstanceId) is QuestPoiInstance giver)
            preferences.SaveKey(SettingsProperty.GetQuestGiverCellKey(questId), giver.CellID);
        else
            signalBus.SafeFire(new LogSignal($"PoiModule does not have instance with id: {giverInstanceId}!"));
    }

    public void ForgetGiver(int questId) => preferences.ClearKey(SettingsProperty.GetQuestGiverCellKey(questId));

    /// <summary>A step that has been left behind. Points in other display modes are wherever the player is.</summary>
    private QuestPoiInstance? FarPoint(int questId) => PointsOf(questId).FirstOrDefault(point =>
        point is { Activated: true, DisplayMode: PoiDisplayMode.Normal or PoiDisplayMode.Hunt }
        && !point.IsWithin(poiSettings.AllowRelocateQuestMinDistance, playerPosition()));

    private bool IsRelocatable(int questId) => NearestGiver(questId) is { } giver
        && (!preferences.GetKey<ulong>(SettingsProperty.GetQuestGiverCellKey(questId), out var cell) || cell != giver.CellID);

    private QuestPoiInstance? NearestGiver(int questId) =>
        PointsOf(questId).Where(point => point.IsQuestGiver).MinBy(point => Vector3.DistanceSquared(point.Position, playerPosition()));

    private IEnumerable<QuestPoiInstance> PointsOf(int questId) => poiModule.Instances.Values.OfType<QuestPoiInstance>()
        .Where(point => storyGraph.TryGetQuestIdByQuestNodeId(point.QuestNodeId, out var id) && id == questId);
}
