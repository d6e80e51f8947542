using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>
/// The player's sign drawing state. The game slows down and strokes are compared until one matches a sign or time runs out. After a short
/// delay the recognised sign is cast.
/// </summary>
public class SignsDrawAction(PlayerCharacter player, FightSettings fightSettings, SignalBus signalBus) : StateAction, IInputModule
{
    private const float ChangeTime = 0.5f;
    private const float MinTimeScale = 0.02f;

    private readonly SignsSettings settings = fightSettings.SignsSettings;
    private IReadOnlyList<Vector2> path = [];
    private EncounterSign? foundSign;
    private bool isDrawing;
    private float waitTime;

    /// <summary>Screen time at which the drawing ends, or null while strokes are accepted.</summary>
    private double? resolveTime;

    protected SignalBus SignalBus => signalBus;

    protected SignsModule Signs => player.SignsModule;

    private SignStroke Stroke => Signs.DrawingRenderer;

    public override void OnEnter()
    {
        ChangeTimeScale();
        player.SwordModule.Hide();
        player.Input.CurrentInputModule = this;
        foundSign = null;
        isDrawing = false;
        resolveTime = null;
        Signs.OnDrawStart();
    }

    public override void OnExit()
    {
        signalBus.SafeFire(new RemoveTimeScaleEffect(this));
        player.SwordModule.Show();
        player.Input.CurrentInputModule = null;
        Stroke.Clear();
    }

    public override void OnUpdate()
    {
        if (resolveTime is null && !Signs.CanDraw())
        {
            if (isDrawing)
                CheckDrawing(timedOut: true);
            if (resolveTime is null)
                StopAccepting();
        }

        if (!Signs.IsEnabled || resolveTime is not { } time || Host.Current.Clock.ScreenTime < time)
            return;
        HandleDrawnSign();
        Signs.ToggleCasting(false);
        signalBus.SafeFire(new SignsDrawingResolved());
    }

    public void UpdateInput(IReadOnlyList<Vector2> path) => this.path = path;

    public virtual void OnInputPressed()
    {
    }

    public void OnInputHeldDown()
    {
        if (resolveTime is not null)
            return;
        if (!isDrawing)
        {
            isDrawing = true;
            Stroke.Begin();
        }

        signalBus.SafeFire(new SignsDrawing());
        Stroke.Add(path);
    }

    public void OnInputReleased()
    {
        if (!isDrawing)
            return;
        Stroke.Add(path);
        CheckDrawing(timedOut: false);
    }

    public void OnInputCanceled()
    {
        if (!isDrawing)
            return;
        isDrawing = false;
        Stroke.Clear();
    }

    protected virtual void ChangeTimeScale()
    {
        var speed = MathF.Max(MinTimeScale, settings.TimeScaleValue - Signs.SignsModifiers.CastSlowMo.Value);
        signalBus.SafeFire(new ChangeTimeScale(TimeScaleController.SIGNS_PRIORITY, new(this, speed, ChangeTime)));
    }

    private void CheckDrawing(bool timedOut)
    {
        isDrawing = false;
        if (GestureData.FromPoints(Stroke.Points) is { } gesture && AssureSize())
        {
            foundSign = Find(Signs.Recognizer.Recognize(gesture));
            waitTime = foundSign is null ? settings.FailWaitTime : settings.SuccessWaitTime;
        }

        Stroke.End(isSign: foundSign is not null);
        if (foundSign is null)
        {
            signalBus.SafeFire(new SignsDrawingFailed(timedOut));
            return;
        }

        signalBus.SafeFire(new VibrateSignal(HapticKind.Success));
        StopAccepting();
    }

    private bool AssureSize()
    {
        var (min, max) = GestureNormalizer.CalcRect(Stroke.Points);
        return max.X - min.X >= settings.MinimumXSize && max.Y - min.Y >= settings.MinimumYSize;
    }

    /// <summary>The search stops at the first sign that requires a higher score, whichever sign was drawn.</summary>
    private EncounterSign? Find(RecognitionResult result) =>
        Signs.Signs.TakeWhile(sign => result.Score.ScoreValue >= sign.RequiredScore).FirstOrDefault(sign => sign.Name == result.Gesture?.Id);

    private void StopAccepting()
    {
        resolveTime = Host.Current.Clock.ScreenTime + waitTime;
        signalBus.SafeFire(new SignsDrawingResolved());
    }

    private void HandleDrawnSign()
    {
        if (foundSign is null)
            return;
        // Slow motion lowers the volume, and this may be the sign that kills.
        signalBus.SafeFire(new RemoveTimeScaleEffect(this));
        foundSign.OnTrigger();
        signalBus.SafeFire(new SignCasted());
    }
}

/// <summary>
/// Slows the game down almost to a stop, and shows a hint until the first press. The time limit begins with that press and again with each
/// further one, so that a new player can read the hint and compare the shapes.
/// </summary>
public sealed class TutorialSignsDrawAction(PlayerCharacter player, FightSettings fightSettings, SignalBus signalBus)
    : SignsDrawAction(player, fightSettings, signalBus)
{
    private const float SpeedValue = 0.001f;
    private const float ChangeTime = 0.3f;

    private bool hasPressed;

    public override void OnEnter()
    {
        hasPressed = false;
        base.OnEnter();
        SignalBus.SafeFire(new ShowDrawingTutorial());
    }

    public override void OnUpdate()
    {
        if (!hasPressed)
            Signs.OnDrawStart();
        base.OnUpdate();
    }

    public override void OnInputPressed()
    {
        hasPressed = true;
        Signs.OnDrawStart();
        SignalBus.SafeFire(new HideDrawingTutorial());
    }

    protected override void ChangeTimeScale() =>
        SignalBus.SafeFire(new ChangeTimeScale(TimeScaleController.TUTORIAL_SIGNS_PRIORITY, new(this, SpeedValue, ChangeTime)));
}
