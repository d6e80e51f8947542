using MorvaneWorld.Combat;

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

    private const string FinisherGoal = "UI/TUTORIAL/PROPER_FINISHER";

    /// <summary>Goals that are reached with a button of the HUD, and the text that explains the button. They are taught in this order.</summary>
    private static readonly (string Goal, string Hint)[] ButtonGoals =
        [("UI/TUTORIAL/SIGN_CAST", "HINT_SIGNS_BUTTON"), ("UI/TUTORIAL/BOMB_THROW", "HINT_BOMB")];

    private readonly HashSet<string> openGoals = [];
    [Inject] private SignalBus signalBus = null!;
    private TutorialMode? mode;
    private LessonMistakes? mistakes;
    private bool isRepeating;
    private bool showTryAgain;

    /// <summary>Whether the instruction says what was wrong, or right. It then stays after the attack that it is about.</summary>
    private bool isExplanation;
    private float timePassed;
    private int correctAttacksCount;
    private int finishersCount;

    /// <summary>Needs the states "Fast", "Strong", "Parry", "Signs" and "Finisher", which all return to <see cref="IdleState"/>.</summary>
    public required Animator Animator { get; init; }
    public required CanvasGroup InstructionsGroup { get; init; }
    public required Label InstructionsText { get; init; }
    public required SceneObject TryAgain { get; init; }
    public required HintPlace Place { get; init; }

    public void Init(TutorialMode lesson)
    {
        CleanUp();
        mode = lesson;
        mistakes = new(lesson);
        isRepeating = true;
        timePassed = REPEAT_DELAY - START_HEAD_TIME;
        ShowParryNote();
    }

    public void CleanUp()
    {
        mode = null;
        openGoals.Clear();
        isRepeating = false;
        showTryAgain = false;
        correctAttacksCount = 0;
        finishersCount = 0;
        HideHint();
        Host.Current.Tweens.Kill(InstructionsGroup);
        InstructionsGroup.Alpha = 0f;
    }

    private static string Term(string name) => Texts.Translate("UI/TUTORIAL/" + name);

    protected override void OnCreated()
    {
        InLesson<FightObjectiveCreated>(goal => openGoals.Add(goal.Key));
        InLesson<FightObjectiveUpdated>(OnProgress);
        InLesson<OnPlayerEngaged>(_ => ExplainButtons());
        InLesson<OnHit>(OnHit);
        InLesson<AttackAdded>(attack => OnAttack(attack.Value));
        InLesson<Parried>(_ => OnParried());
        InLesson<ShowParryTutorial>(_ => ShowHint(AnimatorHashes.Parry, "HINT_PARRY"));
        InLesson<ShowDrawingTutorial>(_ => ShowHint(AnimatorHashes.Signs, "HINT_SIGNS"));
        InLesson<SignsDrawingFailed>(_ => OnDrawingFailed());
        InLesson<SignsModuleToggledSignal>(signs => OnSignsToggled(signs.IsEnabled));
        InLesson<HideDrawingTutorial>(_ => StopRepeating());
        InLesson<ShowFinisherTutorial>(_ => ShowHint(AnimatorHashes.HintFinisher, "HINT_FINISHED"));
        InLesson<FinisherStarted>(_ => OnFinisherStarted());
        InLesson<FinisherTimed>(OnFinisherTimed);
        InLesson<FinisherEnded>(_ => OnFinisherEnded());
        InLesson<FinisherTimedOut>(_ => OnFinisherEnded());
    }

    protected override void OnUpdate()
    {
        // The HUD is hidden until the monster's entrance has ended.
        if (!isRepeating || !Animator.GetState().Is(IdleState) || !UserInterface.IsShown(this.Rect, out var alpha) || alpha < 1)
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

    private void OnProgress(FightObjectiveUpdated goal)
    {
        if (isExplanation && mode is (TutorialMode.Fast or TutorialMode.Strong))
            FadeInstruction(0f);
        if (goal.Value >= goal.Target && openGoals.Remove(goal.Key))
            ExplainButtons();
    }

    /// <summary>Explains the button of the next goal as soon as the player can see it, and nothing in lessons without such a goal.</summary>
    /// <param name="signsFirst">False after signs have been drawn: a next attempt has to wait, but a bomb does not.</param>
    private void ExplainButtons(bool signsFirst = true)
    {
        if (mode != TutorialMode.None)
            return;
        var open = ButtonGoals.Where(button => openGoals.Contains(button.Goal));
        var next = signsFirst ? open.FirstOrDefault() : open.LastOrDefault();
        if (next.Hint is null)
        {
            FadeInstruction(0f);
            return;
        }

        ShowInstruction(next.Hint);
        Place.IsAboutButtons = true;
    }

    private void OnHit(OnHit hit)
    {
        if (mistakes?.Judge(hit) is { } explanation)
            ShowInstruction(explanation, isExplanation: true);
    }

    /// <summary>Beside the monster there is room for one text. In front of it, the note is always visible in a place of its own.</summary>
    private void ShowParryNote()
    {
        if (mode == TutorialMode.Parry && ScreenMetrics.IsWide)
            ShowInstruction("PARRY_NOTE", isExplanation: true);
    }

    private void OnSignsToggled(bool isDrawing)
    {
        if (!isDrawing)
            ExplainButtons(signsFirst: false);
    }

    private void OnDrawingFailed()
    {
        Animator.Play(AnimatorHashes.Signs);
        ShowInstruction("NO_SIGN");
    }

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
        mistakes?.OnParried();
        if (mode == TutorialMode.Parry)
            HideHint();
        ShowParryNote();
    }

    private void OnFinisherStarted()
    {
        // Otherwise the repeated hint could replace the instruction.
        timePassed = 0f;
        ShowInstruction("HINT_FINISHED");
    }

    private void OnFinisherEnded()
    {
        HideHint();
        FadeInstruction(0f);
        if (finishersCount < FINISHERS_PER_STEP)
            TriggerHint(afterVerdict: true);
    }

    private void OnFinisherTimed(FinisherTimed finisher)
    {
        finishersCount++;
        // The hint after the verdict has been chosen already.
        if (!finisher.Perfect && openGoals.Contains(FinisherGoal))
            InstructionsText.Text = Term("MISSED_RING");
    }

    private void StopRepeating()
    {
        isRepeating = false;
        HideHint();
        if (!isExplanation)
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
            ShowHint(AnimatorHashes.HintStrong, openGoals.Contains(FinisherGoal) ? "HINT_FILL_BAR" : "HINT_STRONG");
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

    private void ShowInstruction(string term, bool isExplanation = false)
    {
        this.isExplanation = isExplanation;
        Place.IsAboutButtons = false;
        InstructionsText.Text = Term(term);
        FadeInstruction(1f);
    }

    private void FadeInstruction(float alpha, float delay = 0f)
    {
        Host.Current.Tweens.Kill(InstructionsGroup);
        InstructionsGroup.FadeTo(alpha, FADE_TIME).Delay(delay);
    }
}
