using MorvaneWorld.Combat;

namespace MorvaneWorld.Encounter;

/// <summary>
/// The finisher indicator: it moves from the top of the screen into a ring on the monster, and the player taps when it arrives.
/// </summary>
public sealed class FinisherController : FollowingEncounterUIComponent
{
    /// <summary>Rotation of the indicator on arrival, in degrees.</summary>
    private const float TargetRotation = 10f;

    /// <summary>Part of the way beyond the ring after which the indicator has disappeared. Instructions are below the ring.</summary>
    private const float FadeWay = 0.25f;

    [Inject] private EncounterUISettings settings = null!;
    [Inject] private FightSettings fightSettings = null!;
    [Inject] private IInputController input = null!;
    [Inject] private SignalBus signalBus = null!;
    private SwordModule? sword;
    private Vector2 start;
    private double blockedUntil;

    /// <summary>Needs the states "Aim", "Perfect", "Normal" and "Fail". The last three end with a call of <see cref="Hide"/>.</summary>
    public required Animator Animator { get; init; }
    public required CanvasGroup Indicator { get; init; }
    public bool IsAiming { get; private set; }
    public bool TappedAnimationRunning { get; private set; }

    public override void Init(Enemy enemy, PlayerCharacter player)
    {
        base.Init(enemy, player);
        sword = player.SwordModule;
    }

    public override void Show()
    {
        base.Show();
        IsAiming = true;
        TappedAnimationRunning = false;
        BlockInput();
        var chance = Host.Current.Chance;
        var screen = Host.Current.Screen.Size;
        var unit = Host.Current.Ui.UnitSize;
        var belowTop = settings.FinisherIndicatorYOffset - chance.Next() * settings.FinisherIndicatorYMaxPosition;
        start = new Vector2(chance.Next() * screen.X, screen.Y - belowTop * unit);
        Animator.Play("Aim");
        Follow();
        MoveIndicator(0f);
    }

    public override void Hide()
    {
        base.Hide();
        IsAiming = false;
        TappedAnimationRunning = false;
    }

    public override void Cleanup()
    {
        base.Cleanup();
        Hide();
        sword = null;
    }

    protected override void OnCreated()
    {
        Hide();
        signalBus.Subscribe<FinisherTimed>(OnTimed);
        signalBus.Subscribe<FinisherTimedOut>(() => OnTimed(new FinisherTimed(Succeeded: false, Perfect: false)));
        signalBus.Subscribe<PlayerDefeated>(Hide);
        // The hint appears while many players still swing. Without a pause, the next swing would land the finisher before they have read it.
        signalBus.Subscribe<ShowFinisherTutorial>(BlockInput);
    }

    protected override void OnUpdate()
    {
        if (IsAiming && input.PointerPressedIgnoreUI && Host.Current.Clock.RealTime > blockedUntil)
            signalBus.SafeFire(new FinisherTapped());
    }

    protected override void OnFollowPicture()
    {
        if (!IsAiming)
            return;
        base.OnFollowPicture();
        MoveIndicator(sword!.GetFinisherProgress() / fightSettings.FinisherSettings.Duration);
    }

    private void BlockInput() => blockedUntil = Host.Current.Clock.RealTime + (sword?.Settings.FinisherInputTimeBlock ?? 0f);

    /// <summary>After the ideal moment the indicator moves beyond the ring.</summary>
    private void MoveIndicator(float progress)
    {
        var way = sword!.Settings.FinisherCurve.Evaluate(Math.Min(progress, 1f)) + Math.Max(0f, progress - 1f);
        Indicator.Transform.Position = Vector3.Lerp(new Vector3(start, 0), Transform.Position, way);
        Indicator.Transform.LocalEulerAngles = new(0, 0, TargetRotation * Math.Clamp(progress, 0f, 1f));
        Indicator.Alpha = 1f - Math.Clamp((progress - 1f) / FadeWay, 0f, 1f);
    }

    private void OnTimed(FinisherTimed result)
    {
        if (!IsAiming)
            return;
        IsAiming = false;
        TappedAnimationRunning = true;
        Animator.Play(!result.Succeeded ? AnimatorHashes.Fail : result.Perfect ? AnimatorHashes.Perfect : AnimatorHashes.Normal);
    }
}
