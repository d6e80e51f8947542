using MorvaneWorld.World;

namespace MorvaneWorld.Dialogues;

/// <summary>
/// Frames the speaking character, with all faces above the text, and moves smoothly between shots. The camera only rotates and zooms.
/// </summary>
public sealed class DialogCamera
{
    /// <summary>A fraction of the picture's height. Close-ups place the eyes lower, so that hats are not cut off.</summary>
    private const float EyesAboveMiddle = 0.29f;
    private const float MetresAboveEyes = 0.29f, MetresBelowEyes = 0.17f;

    /// <summary>Part of the picture's height that heads may use, and how much wider the picture becomes for it.</summary>
    private const float UsedHeight = 0.95f, Widening = 1.12f;

    private const float GlideSeconds = 0.55f;

    /// <summary>
    /// With two characters, the picture is wider by this factor, and its centre is moved towards the listener by this fraction.
    /// </summary>
    private const float PairZoom = 1.2f, PairLean = 0.36f;

    /// <summary>In a wide window the line is lower, and the part of a person above it stays the same.</summary>
    private const float WideZoom = 0.76f;

    private readonly EnviroCamera rig;
    private readonly Transform[] actors;
    private readonly Func<(float CoveredPart, bool IsWide)> window;
    private readonly DialogSettings settings;
    private readonly IDisposable shots;
    private readonly (float FieldOfView, Quaternion Rotation) before;
    private DialogShotSignal shot;
    private Vector3 focus;
    private Vector3 focusSpeed;
    private float span;
    private float spanSpeed;
    private float lift;
    private float liftSpeed;

    /// <param name="actors">The eye positions of all characters.</param>
    /// <param name="window">How much of the picture's height is behind the text and the responses, and whether these stand beside it.</param>
    public DialogCamera(EnviroCamera rig, Transform[] actors, Func<(float CoveredPart, bool IsWide)> window, DialogSettings settings, SignalBus signalBus)
    {
        this.rig = rig;
        this.actors = actors;
        this.window = window;
        this.settings = settings;
        before = (rig.FieldOfView, rig.Transform.Rotation);
        shot = new(actors[0], DialogSettings.WaistUp);
        shots = signalBus.Subscribe<DialogShotSignal>(next => shot = next);
    }

    /// <summary>Applies the current shot without a transition.</summary>
    public void Cut()
    {
        rig.SetBounce(settings.CameraBounce);
        rig.PauseTracking();
        (focus, span, lift) = Goal();
        Tick(0);
    }

    public void Tick(float seconds)
    {
        if (span == 0 || rig.IsDestroyed)
            return;
        var goal = Goal();
        if (seconds > 0)
        {
            focus = Smooth.Follow(focus, goal.Focus, ref focusSpeed, GlideSeconds, seconds);
            span = Smooth.Follow(span, goal.Span, ref spanSpeed, GlideSeconds, seconds);
            lift = Smooth.Follow(lift, goal.Lift, ref liftSpeed, GlideSeconds, seconds);
        }

        rig.Transform.LookAt(focus - Vector3.UnitY * lift);
        rig.FieldOfView = 2 * MathF.Atan2(span / 2, Vector3.Distance(rig.Transform.Position, focus)) / Rotation.Radians;
    }

    public void CleanUp()
    {
        shots.Dispose();
        if (!rig.IsDestroyed)
            (rig.FieldOfView, rig.Transform.Rotation) = before;
    }

    /// <summary>Lift is the distance of the eyes from the middle of the picture, in metres. Many responses need a wider picture.</summary>
    private (Vector3 Focus, float Span, float Lift) Goal()
    {
        var (eyes, width, lowest) = Subject();
        var (covered, isWide) = window();
        // A smaller listener would be cut off in an even closer shot.
        if (isWide && shot.Span >= DialogSettings.WaistUp)
            width *= WideZoom;
        var below = eyes.Y - lowest + MetresBelowEyes;
        width = MathF.Max(width, Widening * (MetresAboveEyes + below) / (1 - covered));
        // The camera looks down, so what is higher than the eyes appears larger.
        var stretch = width / 2 * MetresAboveEyes / Vector3.DistanceSquared(rig.Transform.Position, eyes);
        var highest = (width / 2 * UsedHeight - MetresAboveEyes) / (1 + stretch);
        var wanted = MathF.Max(width * EyesAboveMiddle, width * (covered - 0.5f) + below);
        return (eyes, width, MathF.Min(wanted, highest));
    }

    /// <summary>Lowest is the height of the lowest eyes.</summary>
    private (Vector3 Eyes, float Span, float Lowest) Subject()
    {
        var speaker = shot.Subject.Position;
        if (actors is not [var first, var second] || shot.Span < DialogSettings.WaistUp)
            return (speaker, shot.Span, speaker.Y);
        var listener = (shot.Subject == first ? second : first).Position;
        // Uses the height of the taller character, so that the picture does not move when the other one speaks.
        var eyes = Vector3.Lerp(speaker, listener, PairLean) with { Y = MathF.Max(speaker.Y, listener.Y) };
        return (eyes, shot.Span * PairZoom, MathF.Min(speaker.Y, listener.Y));
    }
}
