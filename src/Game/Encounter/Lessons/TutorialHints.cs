using MorvaneWorld.Combat;
using MorvaneWorld.Core;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Encounter;

/// <summary>
/// Animated gestures with instructions. The current lesson's hint is repeated; others are shown when the fight requests them.
/// </summary>
public sealed class TutorialHints : Component
{
    public const string IdleState = "HintIdle";

    private const float REPEAT_DELAY = 8f;
    private const float START_HEAD_TIME = 1f;
    private const float FADE_TIME = 0.25f;

    /// <summary>Time in seconds for which the verdict on a finisher is shown.</summary>
    private const float VerdictTime = 0.8f;

    private const int HIDE_HINT_ATTACKS = 2;
    private const int FINISHERS_PER_STEP = 2;

    [Inject] private SignalBus signalBus = null!;
    private TutorialMode? mode;
    private bool isRepeating;
    private bool showTryAgain;
    private float timePassed;
    private int correctAttacksCount;
    private int finishersCount;

    /// <summary>Needs the states "Fast", "Strong", "Parry", "Signs" and "Finisher", which all return to <see cref="IdleState"/>.</summary>
    public required Animator Animator { get; init; }
    public required CanvasGroup InstructionsGroup { get; init; }
    public required Label InstructionsText { get; init; }
    public required SceneObject TryAgain { get; init; }

    public void Init(TutorialMode lesson)
    {
        CleanUp();
        mode = lesson;
        isRepeating = true;
        timePassed = REPEAT_DELAY - START_HEAD_TIME;
    }

    public void CleanUp()
    {
        mode = null;
        isRepeating = false;
        showTryAgain = false;
        correctAttacksCount = 0;
        finishersCount = 0;
        HideHint();
        Host.Current.Tweens.Kill(InstructionsGroup);
        InstructionsGroup.Alpha = 0f;
    }

    protected override void OnCreated()
    {
        InLesson<AttackAdded>(attack => OnAttack(attack.Value));
        InLesson<Parried>(_ => OnParried());
        InLesson<ShowParryTutorial>(_ => ShowHint(AnimatorHashes.Parry, "HINT_PARRY"));
        InLesson<ShowDrawingTutorial>(_ => ShowHint(AnimatorHashes.Signs, "HINT_SIGNS"));
        InLesson<SignsDrawingFailed>(_ => Animator.Play(AnimatorHashes.Signs));
        InLesson<HideDrawingTutorial>(_ => StopRepeating());
        InLesson<ShowFinisherTutorial>(_ => ShowHint(AnimatorHashes.HintFinisher, "HINT_FINISHED"));
        InLesson<FinisherStarted>(_ => ShowInstruction("HINT_FINISHED"));
        InLesson<FinisherTimed>(_ => finishersCount++);
        InLesson<FinisherEnded>(_ => OnFinisherEnded());
        InLesson<FinisherTimedOut>(_ => OnFinisherEnded());
    }

    protected override void OnUpdate()
    {
        if (!isRepeating || !Animator.GetState().Is(IdleState))
            return;
        TryAgain.ActiveSelf = false;
        timePassed += Host.Current.Clock.FrameTime;
        if (timePassed > REPEAT_DELAY)
            TriggerHint();
    }

    private void InLesson<T>(Action<T> handler) where T : notnull => signalBus.Subscribe<T>(signal =>
    {
        if (mode is not null)
            handler(signal);
    });

    private void OnAttack(HitType hit)
    {
        var isCorrect = (mode, hit) is (TutorialMode.Strong, HitType.Strong) or (TutorialMode.Fast, HitType.Fast);
        correctAttacksCount = isCorrect ? correctAttacksCount + 1 : 0;
        if (correctAttacksCount < HIDE_HINT_ATTACKS)
            return;

        // Correct attacks restart the timer of the "try again" hint.
        correctAttacksCount = 0;
        timePassed = 0f;
        HideHint();
    }

    private void OnParried()
    {
        if (mode == TutorialMode.Parry)
            HideHint();
    }

    private void OnFinisherEnded()
    {
        HideHint();
        FadeInstruction(0f);
        if (finishersCount < FINISHERS_PER_STEP)
            TriggerHint(afterVerdict: true);
    }

    private void StopRepeating()
    {
        isRepeating = false;
        HideHint();
        FadeInstruction(0f);
    }

    private void TriggerHint(bool afterVerdict = false)
    {
        timePassed = 0f;
        if (mode is not (TutorialMode.Fast or TutorialMode.Strong))
            return;
        if (mode == TutorialMode.Fast)
            ShowHint(AnimatorHashes.HintFast, "HINT_FAST");
        else
            ShowHint(AnimatorHashes.HintStrong, "HINT_STRONG");
        if (afterVerdict)
        {
            // The verdict on the finisher appears in the same place.
            InstructionsGroup.Alpha = 0f;
            FadeInstruction(1f, delay: VerdictTime);
        }

        TryAgain.ActiveSelf = showTryAgain;
        showTryAgain = true;
    }

    private void ShowHint(int gesture, string instruction)
    {
        timePassed = 0f;
        Animator.Play(gesture);
        ShowInstruction(instruction);
    }

    private void HideHint()
    {
        Animator.Play(IdleState);
        TryAgain.ActiveSelf = false;
    }

    private void ShowInstruction(string term)
    {
        InstructionsText.Text = Texts.Translate("UI/TUTORIAL/" + term);
        FadeInstruction(1f);
    }

    private void FadeInstruction(float alpha, float delay = 0f)
    {
        Host.Current.Tweens.Kill(InstructionsGroup);
        InstructionsGroup.FadeTo(alpha, FADE_TIME).Delay(delay);
    }
}
