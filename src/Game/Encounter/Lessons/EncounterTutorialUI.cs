using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>Additional HUD elements of a tutorial fight. Visible only between <see cref="Init"/> and <see cref="Cleanup"/>.</summary>
public sealed class EncounterTutorialUI : EncounterUIComponent
{
    [Inject] private SignalBus signalBus = null!;
    private bool teachesParrying;
    private bool pointsAtBombs;
    private bool pointsAtSigns;

    public required EncounterObjectives Objectives { get; init; }
    public required TempoMeter TempoMeter { get; init; }
    public required TutorialHints Hints { get; init; }

    /// <summary>Shown in the parry lesson, unless the hints say the same in their place beside the monster.</summary>
    public required SceneObject AdditionalText { get; init; }

    /// <summary>Names the button below it, and is only visible together with it.</summary>
    public required SceneObject BombsText { get; init; }
    public required SceneObject SignsText { get; init; }

    public required Button BombButton { get; init; }
    public required Button SignsButton { get; init; }

    public bool IsInLesson { get; private set; }

    public void Init(TutorialMode mode)
    {
        IsInLesson = true;
        pointsAtBombs = mode is TutorialMode.Parry or TutorialMode.None;
        pointsAtSigns = mode == TutorialMode.None;
        teachesParrying = mode == TutorialMode.Parry;
        Objectives.Group.Alpha = 1f;
        Objectives.Init();
        TempoMeter.Init(mode);
        Hints.Init(mode);
    }

    public override void Show()
    {
        if (IsInLesson)
            base.Show();
    }

    /// <summary>Leaves only the goals, so that the player sees that the last one is reached.</summary>
    public void EndHints()
    {
        teachesParrying = false;
        TempoMeter.CleanUp();
        Hints.CleanUp();
    }

    public override void Cleanup()
    {
        IsInLesson = false;
        Hide();
        Objectives.CleanUp();
        EndHints();
    }

    protected override void OnCreated() => signalBus.Subscribe<SignsModuleToggledSignal>(signal =>
    {
        var isCasting = signal.IsEnabled;
        Objectives.Group.Alpha = isCasting ? 0f : 1f;
        pointsAtSigns = !isCasting;
        pointsAtBombs = !isCasting;
    });

    protected override void OnUpdate()
    {
        AdditionalText.ActiveSelf = teachesParrying && !ScreenMetrics.IsWide;
        SignsText.ActiveSelf = pointsAtSigns && IsVisible(SignsButton);
        BombsText.ActiveSelf = pointsAtBombs && IsVisible(BombButton);
    }

    private static bool IsVisible(Button button) => button.IsActiveAndEnabled && UserInterface.IsShown(button.Rect, out _);
}
