/*
 * Controls a virtual camera that either aims at its target or rests with a slight idle movement,
 * and adds shaking, field of view effects and a knockout animation. Init must run first, since the
 * other methods use the settings and components it stores. ResumeTracking and PauseTracking switch
 * between the two states; the smooth, forced and requested variants build on them. These variants
 * depend on the brain's Enabled flag: the smooth turn switches it off while it rotates the camera
 * itself, and a requested pause waits until it is on.
 */
using System.Collections;
using MorvaneWorld.Combat;

namespace MorvaneWorld.World;

/// <summary>
/// The camera of fights, dialogues and investigations. Follows its target or stays at rest with a slight idle movement. Includes shaking,
/// the parry effect and the player's knockout.
/// </summary>
public sealed class EnviroCamera : Component
{
    private const float BounceFadeTime = 0.5f;
    private const float TurnTime = 1;

    private EncounterCameraSettings settings = null!;
    private CameraBrain? brain;
    private VirtualCamera virtualCamera = null!;
    private CameraShaker? shaker;
    private CameraBounce? bounce;
    private Animator? animator;
    private Routine? pauseTracking;
    private Routine? smoothing;
    private Tween? bounceTween;
    private Tween? resetTween;
    private Tween? pauseTween;
    private float targetShakeIntensity;
    private double noiseStartTime = double.NegativeInfinity;

    public float FieldOfView
    {
        get => virtualCamera.FieldOfView;
        set => virtualCamera.FieldOfView = value;
    }

    public Transform? LookAt
    {
        get => virtualCamera.LookAt;
        set => virtualCamera.LookAt = value;
    }

    private static double Now => Host.Current.Clock.GameTime;

    public void Init(EncounterCameraSettings cameraSettings, CameraBrain? cameraBrain)
    {
        settings = cameraSettings;
        brain = cameraBrain;
        virtualCamera = Object.Require<VirtualCamera>();
        shaker = GetComponent<CameraShaker>();
        bounce = GetComponent<CameraBounce>();
        animator = GetComponent<Animator>();
        // The animator runs only from a knockout until the next mechanic starts, so it is off at
        // first.
        if (animator is not null)
            animator.Enabled = false;
        virtualCamera.NoiseAmplitude = 0;
    }

    public Transform GetTransform() => virtualCamera.Transform;

    public void Tick() => UpdateNoise();

    public void UpdateNoise()
    {
        // The amplitude is 0 during the delay and then falls evenly from the intensity to 0. With
        // an intensity of 2 and a duration of 0.5, it is 2 at the start time and 1 after 0.25
        // seconds. The initial start time of negative infinity makes the remaining time negative,
        // so nothing shakes before the first request.
        var left = noiseStartTime + settings.NoiseDuration - Now;
        virtualCamera.NoiseAmplitude = Now < noiseStartTime || left < 0 ? 0 : (float)(targetShakeIntensity * left / settings.NoiseDuration);
    }

    public void Shake(CameraShake shake)
    {
        virtualCamera.Noise = settings.NoiseSettings;
        noiseStartTime = Now + shake.Delay;
        targetShakeIntensity = shake.Intensity;
    }

    public void RequestFovChange(float endValue, float duration, Action? onComplete) =>
        virtualCamera.FieldOfViewTo(endValue, duration).OnComplete(() => onComplete?.Invoke());

    /// <summary>Reduces the field of view immediately, widens it slightly and then resets it.</summary>
    public void ParryEffect()
    {
        // With the default settings the view goes to 55 degrees in 0.1 seconds, to 57.5 in 0.3 and
        // to 70 in 0.4, each step starting in the callback of the one before. The last value comes
        // from the settings, not from the view before the effect.
        var effect = settings.ParryEffectSettings;
        RequestFovChange(effect.FirstStepFov, effect.FirstStepDuration, () =>
            RequestFovChange(effect.SecondStepFov, effect.SecondStepDuration, () =>
                RequestFovChange(effect.StartFov, effect.ThirdStepDuration, null)));
    }

    public void ResumeTracking()
    {
        // A running fade in of the idle movement would raise the scale again after it is set to 0.
        bounceTween?.Kill();
        if (bounce is not null)
            bounce.Scale = 0;
        // With the default settings, a target that rises by 2 m between two evaluations moves the
        // damping 20 percent of the way towards 5, while a fall of 0.1 m sets it to 0.5 at once.
        virtualCamera.Aim = new DirectionalComposer(
            settings.EnviroCameraUpMaxDamping, settings.EnviroCameraDownMaxDamping, settings.EnviroUpDampingSpeed,
            settings.EnviroDownDampingSpeed);
    }

    public void SmoothResumeTracking()
    {
        SetBrain(false);
        smoothing?.Stop();
        smoothing = StartRoutine(TurnSmoothly());
        ResumeTracking();
    }

    public void PauseTracking()
    {
        virtualCamera.Aim = null;
        if (bounce is null)
            return;
        bounceTween?.Kill();
        bounceTween = Tween.To(() => bounce.Scale, scale => bounce.Scale = scale, 1, BounceFadeTime).Of(this);
    }

    /// <summary>Stops tracking. Once this camera is active, it first rotates to the given orientation.</summary>
    public void RequestPauseTracking(Quaternion endRotation)
    {
        pauseTracking?.Stop();
        pauseTracking = StartRoutine(PauseWhenSeen(endRotation));
    }

    public void ResetYzRotation(Action? onRotationEnd)
    {
        // Only the rotation around X is kept: angles of (10, 35, 5) become (10, 0, 0).
        var level = Rotation.Euler(Transform.LocalRotation.ToEuler().X, 0, 0);
        resetTween = Transform.TurnLocallyTo(level, TurnTime).OnComplete(() => onRotationEnd?.Invoke());
    }

    public void ForceResumeTracking()
    {
        pauseTracking?.Stop();
        smoothing?.Stop();
        // A stopped smooth turn no longer reaches its own SetBrain call, so the brain is switched
        // on here.
        SetBrain(true);
        ResumeTracking();
    }

    public void OnAttack(SwipeDirection direction) => shaker?.OnHitReceived(direction);

    public void OnDefeated()
    {
        PauseTracking();
        if (animator is null)
            return;
        animator.Enabled = true;
        animator.SetTrigger(AnimatorHashes.Knockout);
    }

    public void OnEnviroMechanicStart()
    {
        ResumeTracking();
        if (animator is not null)
            animator.Enabled = false;
    }

    public void SetBounce(NoiseProfile profile)
    {
        if (bounce is not null)
            bounce.Noise = profile;
    }

    protected override void OnDisabled()
    {
        // The camera brain must be enabled again even if the smooth rotation is cancelled.
        if (smoothing is { IsDone: false })
            SetBrain(true);
    }

    protected override void OnDestroyed()
    {
        bounceTween?.Kill();
        resetTween?.Kill();
        pauseTween?.Kill();
    }

    private void SetBrain(bool enabled)
    {
        if (brain is { IsDestroyed: false })
            brain.Enabled = enabled;
    }

    private IEnumerator TurnSmoothly()
    {
        yield return null;
        if (brain is null)
            yield break;
        var eye = brain.Transform;
        var from = eye.Rotation;
        var start = Now;
        for (var elapsed = 0.0; elapsed <= settings.EnviroCameraSmoothTime;)
        {
            elapsed = Now - start;
            // Leaving the loop, rather than the routine, still switches the brain on again when
            // the target is missing or destroyed.
            if (brain.IsDestroyed || LookAt is not { Object.IsDestroyed: false } target)
                break;
            var share = Math.Clamp((float)elapsed / settings.EnviroCameraSmoothTime, 0, 1);
            // The goal is computed anew in each pass, so the turn ends on a moving target, while
            // the starting rotation stays fixed.
            eye.Rotation = Quaternion.Slerp(from, Rotation.Look(target.Position - eye.Position), share);
            yield return null;
        }

        SetBrain(true);
        smoothing = null;
    }

    private IEnumerator PauseWhenSeen(Quaternion endRotation)
    {
        var isSeen = false;
        while (!isSeen)
        {
            // A smooth turn keeps the brain off, so a pause requested meanwhile waits for its end.
            isSeen = brain is { Enabled: true };
            yield return null;
        }

        pauseTween = Transform.TurnLocallyTo(endRotation, TurnTime).Ease(Ease.OutCubic).OnComplete(PauseTracking);
        pauseTracking = null;
    }
}
