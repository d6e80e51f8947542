/*
 * Adds up walked distance in the instance and compares it with the threshold on each UpdateView,
 * which requests or destroys the view to match. A click that starts the quest graph sets the total
 * back to zero, so the next update hides the point until enough is walked again.
 */
namespace MorvaneWorld.Poi;

/// <summary>Appears near the player after they have walked some distance, and again after it was collected.</summary>
public sealed class CollectingQuestPoi : FarFollowQuestPoi
{
    /// <summary>Metres.</summary>
    private const int TRAVEL_RATE = 50;

    private readonly CollectingQuestPoiInstance point;

    public CollectingQuestPoi(CollectingQuestPoiInstance instance, QuestNodeSettings nodeSettings, QuestViewContext context)
        : base(instance, nodeSettings, context)
    {
        point = instance;
        SignalBus.Subscribe<DistanceWalkedSignal>(OnDistanceWalked);
    }

    public override void UpdateView()
    {
        // A total of 49 keeps the view away, 50 brings it up.
        var isDue = point.TraveledDistance >= TRAVEL_RATE;
        if (isDue && !IsViewRequested)
            RestoreDefaultView();
        else if (!isDue && IsViewRequested)
            DestroyView();
        // The plate signal goes out only when the state changes, not on every update.
        if (isDue != point.IsVisible)
        {
            point.IsVisible = isDue;
            SignalBus.SafeFire(new ToggleCustomQuestPlate(isDue, this));
        }

        base.UpdateView();
    }

    protected override void OnClicked()
    {
        // While another graph is running this returns false, and the distance is kept so that the
        // point stays clickable.
        if (!QuestNodePressed())
            return;
        point.TraveledDistance = 0;
        SignalBus.SafeFire(new PlayAudioSignal(Settings.HerbCollectSFX));
    }

    private void OnDistanceWalked(DistanceWalkedSignal walked) => point.TraveledDistance += walked.Distance;
}
