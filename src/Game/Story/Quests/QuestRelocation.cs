using MorvaneWorld.Analytics;
using MorvaneWorld.Journal;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Story;

public enum RelocationStatus
{
    Unavailable = 0,
    TooClose = 1,

    /// <summary>The quest is far away, but there is no other quest giver near the player.</summary>
    NoPoi = 2,
    Available = 3,
}

/// <summary>Moves the steps of a quest closer to a player who has left them far behind.</summary>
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
    private const float FirstRetryDelay = 60, MaxRetryDelay = 960;

    private bool isNotificationShown;
    private bool isWaitingForResponse;

    /// <summary>Seconds between refused automatic requests. 0 after a successful one.</summary>
    private float retryDelay;
    private double nextAutomaticRequest;

    public RelocationStatus GetStatus(int questId)
    {
        if (FarPoints(questId).Any())
            return IsRelocatable(questId) ? RelocationStatus.Available : RelocationStatus.NoPoi;
        return PointsOf(questId).Any(point => point.Activated) ? RelocationStatus.TooClose : RelocationStatus.Unavailable;
    }

    /// <summary>
    /// Shows a notification once, until the quest can no longer be moved. Not for a step that the player can leave out, while the one of the
    /// objective is near or follows them.
    /// </summary>
    public void NotifyIfAvailable(int questId)
    {
        var wasShown = isNotificationShown;
        isNotificationShown = FarPoints(questId).Any(IsNeeded) && IsRelocatable(questId);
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
    /// Moves a quest that has no button for it. It may return to an earlier cell. The new giver must be less than half as far away as
    /// the step, so the step never moves twice for the same player position.
    /// </summary>
    public void MoveAutomatically(int questId, Action<RelocateQuestResponse> onMoved)
    {
        if (Host.Current.Clock.RealTime >= nextAutomaticRequest
            && FarPoints(questId).FirstOrDefault() is { } point && NearestGiver(questId) is { } giver
            && giver.IsWithin(Vector3.Distance(playerPosition(), point.Position) / 2, playerPosition()))
            Request(questId, onMoved, OnAutomaticRequestRefused);
    }

    /// <summary>Moves a quest because the player asked for it. Does nothing without a giver near the player.</summary>
    /// <param name="onMoved">Called with a successful response.</param>
    public void Move(int questId, Action<RelocateQuestResponse> onMoved) => Request(questId, onMoved, () => NotifyRefused(wasAsked: true));

    public void RememberGiver(int questId, long giverInstanceId)
    {
        if (poiModule.Instances.GetValueOrDefault(giverInstanceId) is QuestPoiInstance giver)
            preferences.SaveKey(SettingsProperty.GetQuestGiverCellKey(questId), giver.CellID);
        else
            signalBus.SafeFire(new LogSignal($"PoiModule does not have instance with id: {giverInstanceId}!"));
    }

    public void ForgetGiver(int questId) => preferences.ClearKey(SettingsProperty.GetQuestGiverCellKey(questId));

    private void Request(int questId, Action<RelocateQuestResponse> onMoved, Action onRefused)
    {
        if (isWaitingForResponse || NearestGiver(questId) is not { } giver)
            return;
        isWaitingForResponse = true;
        client.Send<RelocateQuestResponse>(new RelocateQuestRequest(giver.Id), signalBus, OnResponse, blockInput: true);

        void OnResponse(RelocateQuestResponse response)
        {
            isWaitingForResponse = false;
            if (!response.Success)
            {
                onRefused();
                return;
            }

            retryDelay = 0;
            nextAutomaticRequest = 0;
            onMoved(response);
            if (NearestGiver(questId) is { } nearest)
                preferences.SaveKey(SettingsProperty.GetQuestGiverCellKey(questId), nearest.CellID);
            AllowNotification();
        }
    }

    /// <summary>Tells the player only once, and waits longer after each refusal.</summary>
    private void OnAutomaticRequestRefused()
    {
        if (retryDelay == 0)
            NotifyRefused(wasAsked: false);
        retryDelay = Math.Clamp(retryDelay * 2, FirstRetryDelay, MaxRetryDelay);
        nextAutomaticRequest = Host.Current.Clock.RealTime + retryDelay;
    }

    private void NotifyRefused(bool wasAsked) => signalBus.SafeFire(new ShowNotification(
        new HeadsUpNotificationData(Texts.Translate("NOTIFICATIONS/RELOCATE_REFUSED"))
        {
            Type = NotificationType.Diary,
            ForceShowOnPopup = true,
            IsAnswer = wasAsked,
        }));

    /// <summary>
    /// Returns the active steps that are far from the player. Points in other display modes follow the player. Givers of a quest that has just
    /// begun stay until the server has answered, which takes long without a connection.
    /// </summary>
    private IEnumerable<QuestPoiInstance> FarPoints(int questId) => PointsOf(questId).Where(point =>
        point is { Activated: true, IsQuestGiver: false, DisplayMode: PoiDisplayMode.Normal or PoiDisplayMode.Hunt }
        && !point.IsWithin(poiSettings.AllowRelocateQuestMinDistance, playerPosition()));

    private bool IsNeeded(QuestPoiInstance point) => storyGraph.TryGetQuestNode(point.QuestNodeId, out var node) && node.IsNeeded;

    private bool IsRelocatable(int questId) => NearestGiver(questId) is { } giver
        && (!preferences.GetKey<ulong>(SettingsProperty.GetQuestGiverCellKey(questId), out var cell) || cell != giver.CellID);

    private QuestPoiInstance? NearestGiver(int questId) =>
        PointsOf(questId).Where(point => point.IsQuestGiver).MinBy(point => Vector3.DistanceSquared(point.Position, playerPosition()));

    private IEnumerable<QuestPoiInstance> PointsOf(int questId) => poiModule.Instances.Values.OfType<QuestPoiInstance>()
        .Where(point => storyGraph.TryGetQuestIdByQuestNodeId(point.QuestNodeId, out var id) && id == questId);
}
