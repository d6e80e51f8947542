using MorvaneWorld.World;

namespace MorvaneWorld.Dialogues;

/// <summary>
/// Frames the speaking character, with the face above the text, and moves smoothly between shots. The camera only rotates and zooms.
/// </summary>
public sealed class DialogCamera
{
    /// <summary>A fraction of the picture's height. Close-ups place the eyes lower, so that hats are not cut off.</summary>
    private const float EyesAboveMiddle = 0.29f;
    private const float MetresAboveEyes = 0.29f;

    private const float GlideSeconds = 0.55f;

    /// <summary>
    /// With two characters, the picture is wider by this factor, and its centre is moved towards the listener by this fraction.
    /// </summary>
    private const float PairZoom = 1.2f, PairLean = 0.36f;

    private readonly EnviroCamera rig;
    private readonly Transform[] actors;
    private readonly DialogSettings settings;
    private readonly IDisposable shots;
    private readonly (float FieldOfView, Quaternion Rotation) before;
    private DialogShotSignal shot;
    private Vector3 focus;
    private Vector3 focusSpeed;
    private float span;
    private float spanSpeed;

    /// <param name="actors">The eye positions of all characters.</param>
    public DialogCamera(EnviroCamera rig, Transform[] actors, DialogSettings settings, SignalBus signalBus)
    {
        this.rig = rig;
        this.actors = actors;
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
        (focus, span) = Goal();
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
        }

        rig.Transform.LookAt(focus - Vector3.UnitY * MathF.Min(span * EyesAboveMiddle, span / 2 - MetresAboveEyes));
        rig.FieldOfView = 2 * MathF.Atan2(span / 2, Vector3.Distance(rig.Transform.Position, focus)) / Rotation.Radians;
    }

    public void CleanUp()
    {
        shots.Dispose();
        if (!rig.IsDestroyed)
            (rig.FieldOfView, rig.Transform.Rotation) = before;
    }

    private (Vector3 Focus, float Span) Goal()
    {
        if (actors is not [var first, var second] || shot.Span < DialogSettings.WaistUp)
            return (shot.Subject.Position, shot.Span);
        var speaker = shot.Subject.Position;
        var listener = (shot.Subject == first ? second : first).Position;
        // Uses the height of the taller character, so that the picture does not move when the other one speaks.
        return (Vector3.Lerp(speaker, listener, PairLean) with { Y = MathF.Max(speaker.Y, listener.Y) }, shot.Span * PairZoom);
    }
}
