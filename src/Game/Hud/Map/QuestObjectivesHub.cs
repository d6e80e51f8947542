using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Hud;

/// <summary>
/// Shows the tracked quest's objective on the map. The animation runs only while the HUD is visible, so a change during a window
/// or dialogue is animated when the player returns.
/// </summary>
public sealed class QuestObjectivesHub : SubPanel
{
    private const float FadeTime = 0.25f;
    private const float GlowTime = 1.6f;
    private const float SlideDistance = 36;

    [Inject] private IFactDatabaseModule facts = null!;
    [Inject] private IStoryModule story = null!;
    [Inject] private SignalBus signalBus = null!;
    private string newDescription = "";

    /// <summary>
    /// The objective to check off. A quest clears its objective just before it ends. Empty if it has never been on the map.
    /// </summary>
    private string lastDescription = "";
    private bool isRunning;

    /// <summary>Seconds into the animation of the current state.</summary>
    private float time;

    private enum ObjectiveState
    {
        /// <summary>Highlighted with a check mark, then hidden.</summary>
        Complete,

        /// <summary>The old text fades out, then the new one appears as in <see cref="New"/>.</summary>
        Update,
        New,
        Shown,
        Hidden,
    }

    public required CanvasGroup Group { get; init; }

    public required Label ObjectiveLabel { get; init; }

    public required CanvasGroup Glow { get; init; }

    public required SceneObject CheckMark { get; init; }

    private ObjectiveState State
    {
        get;
        set
        {
            field = value;
            time = 0;
        }
    } = ObjectiveState.Hidden;

    public override void OnInitialize()
    {
        Group.Alpha = 0;
        Glow.Alpha = 0;
        ObjectiveLabel.Text = "";
        signalBus.Subscribe<AddQuestObjective>(objective => SetObjective(objective.Description));
        signalBus.Subscribe<UpdateQuestObjective>(objective => SetObjective(objective.Description, objective.IsRestated));
        signalBus.Subscribe<CompleteQuestObjective>(Complete);
        signalBus.Subscribe<TrackingUpdate>(OnTrackingUpdate);
        signalBus.Subscribe<OnGameStarted>(() => SetObjective(story.TrackedObjective));
    }

    /// <summary>Called when the HUD has appeared.</summary>
    public void Resume() => isRunning = true;

    /// <summary>Pauses the animation while the HUD is hidden.</summary>
    public void DisableAnimator() => isRunning = false;

    protected override void OnUpdate()
    {
        if (!isRunning)
            return;
        var step = Host.Current.Clock.UnscaledFrameTime;
        if (State == ObjectiveState.New && time == 0)
            Announce();
        time += step;

        var isVisible = State is ObjectiveState.New or ObjectiveState.Shown or ObjectiveState.Complete;
        var isGlowing = State is ObjectiveState.New or ObjectiveState.Complete;
        Group.Alpha = Math.Clamp(Group.Alpha + (isVisible ? step : -step) / FadeTime, 0, 1);
        Group.Rect.Shift = new(0, SlideDistance * (1 - Ease.OutCubic(Group.Alpha)));
        Glow.Alpha = isGlowing ? MathF.Sin(MathF.PI * Math.Min(time / GlowTime, 1)) : 0;

        if (State == ObjectiveState.Update && Group.Alpha == 0)
            State = ObjectiveState.New;
        else if (isGlowing && time >= GlowTime)
            State = State == ObjectiveState.New ? ObjectiveState.Shown : ObjectiveState.Hidden;
        else if (State == ObjectiveState.Hidden)
            lastDescription = "";
    }

    private string TextOf(string term) => term.Length > 0 ? facts.ReplaceFactTag(Texts.Translate(term)) ?? "" : "";

    private void SetObjective(string term, bool isRestated = false)
    {
        var text = TextOf(term);
        if (text == newDescription)
            return;
        newDescription = text;
        if (text.Length == 0)
        {
            Hide();
            return;
        }

        if (!isRunning)
        {
            // The previous one was reached in the meantime, and would only appear again to fade out.
            Group.Alpha = 0;
            if (!isRestated)
                lastDescription = "";
        }

        State = Group.Alpha > 0 ? ObjectiveState.Update : ObjectiveState.New;
    }

    private void Complete()
    {
        if (lastDescription.Length == 0)
            return;
        State = ObjectiveState.Complete;
        ObjectiveLabel.Text = lastDescription;
        newDescription = lastDescription = "";
        CheckMark.ActiveSelf = true;
    }

    private void OnTrackingUpdate(TrackingUpdate update)
    {
        if (!update.ManualToggle)
            return;
        newDescription = TextOf(update.Description);
        if (newDescription.Length == 0)
        {
            // The completed objective hides after its animation.
            if (State != ObjectiveState.Complete)
                Hide();
            return;
        }

        SwapObjectiveDescription();
        State = ObjectiveState.Shown;
    }

    private void Hide()
    {
        State = ObjectiveState.Hidden;
        if (!isRunning)
            Group.Alpha = 0;
    }

    private void SwapObjectiveDescription()
    {
        ObjectiveLabel.Text = newDescription;
        lastDescription = newDescription;
        CheckMark.ActiveSelf = false;
    }

    private void Announce()
    {
        SwapObjectiveDescription();
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.WelcomeMessages));
        signalBus.SafeFire(new TargetCompassPulseSignal());
    }
}
