namespace MorvaneWorld.Combat;

/// <summary>The instantiated first-person rig with the sword: animation triggers, speed and attachment.</summary>
public sealed class SwordView
{
    public const int LayerIndex = 0;
    public const string IdleStateName = "Idle";

    private const int AnticipationLayer = 1;

    private readonly SwordSettings settings;
    private readonly Transform camera;
    private readonly SceneObject rig;
    private readonly Animator animator;
    private readonly SwordMonoBehaviour swordMono;
    private Tween? hitStop;
    private Tween? attachTween;
    private bool isDetached;
    private bool paused;

    /// <summary>Creates the rig, which stays invisible until <see cref="ActivateSword"/>.</summary>
    public SwordView(SwordSettings settings, Template arm, Template model, Transform camera, SignalBus signalBus, Action onAnticipationEnded)
    {
        this.settings = settings;
        this.camera = camera;
        rig = arm.Copy(camera);
        animator = rig.Require<Animator>();
        swordMono = rig.Require<SwordMonoBehaviour>();
        ResetPose();
        swordMono.Init(signalBus, settings);
        swordMono.SetCreatedObject(model.Copy(swordMono.LastChild));
        Anticipator =
            new(swordMono.AnticipationPositionRoot, swordMono.AnticipationRotationRoot, settings.AnticipateSettings, onAnticipationEnded);
        rig.ActiveSelf = false;
    }

    public Anticipator Anticipator { get; }

    public BladeLight Light => swordMono.Light;

    /// <summary>False as soon as the transition to a swing starts.</summary>
    public bool IsIdle => (animator.GetNextState(LayerIndex) ?? animator.GetState(LayerIndex)).Is(IdleStateName);

    public void ActivateSword()
    {
        rig.ActiveSelf = true;
        RiseIntoView();
    }

    public void SetVisible(bool isVisible)
    {
        swordMono.SetVisible(isVisible);
        if (isVisible)
            RiseIntoView();
    }

    public void SetLowered(bool isLowered) => animator.SetBool(AnimatorHashes.Lower, isLowered);

    public void Swing(SwipeDirection direction, SwingKind kind)
    {
        Play(AnimatorHashes.HashByDirection[direction]);
        swordMono.OnSwing(kind, direction);
    }

    public void PlayFinisher()
    {
        Play(AnimatorHashes.FinisherTriggerName);
        swordMono.OnSwing(SwingKind.Finisher, SwipeDirection.None);
    }

    /// <summary>Enters the state directly. A trigger of the same name would wait until a running cross-fade has ended.</summary>
    public void Play(int state)
    {
        var change = animator.Plan!.Layers[LayerIndex].FromAnywhere.First(change => Animator.Hash(change.Target) == state);
        animator.CrossFade(state, change.Fade, LayerIndex);
    }

    public void PlayParry(bool isPerfect)
    {
        if (!animator.GetState(AnticipationLayer).Is("Parry"))
            animator.SetTrigger(AnimatorHashes.Parry);
        swordMono.OnParried(isPerfect);
    }

    /// <summary>Slows the rig down almost to a stop for some real seconds.</summary>
    public void HitStop(float seconds)
    {
        hitStop?.Kill();
        hitStop = Tween.Call(seconds, () => SetSpeed(settings.SwordAnimationSpeedAfterHit)).Unscaled().Of(animator);
        hitStop.IsPaused = paused;
        SetSpeed(settings.AnimatorPauseSpeed);
    }

    public void SetPaused(bool isPaused)
    {
        paused = isPaused;
        hitStop?.IsPaused = isPaused;
        attachTween?.IsPaused = isPaused;
        SetSpeed(hitStop is { IsDone: false } ? settings.AnimatorPauseSpeed : 1);
    }

    /// <summary>Places the rig at the monster. In AR a swing stays there even if the player turns the camera.</summary>
    public void Detach(Transform target, Vector3 lookAt)
    {
        if (isDetached)
            return;
        attachTween?.Kill();
        ResetPose();
        isDetached = true;
        rig.Transform.SetParent(target);
        rig.Transform.LookAt(lookAt);
    }

    /// <summary>Moves the rig smoothly back to the camera.</summary>
    public void Attach()
    {
        if (!isDetached)
            return;
        isDetached = false;
        var transform = rig.Transform;
        transform.SetParent(camera);
        var seconds = settings.AttachCurve.Length;
        attachTween = Tween.To(() => 0, Step, 1, seconds).Ease(share => settings.AttachCurve.Evaluate(share * seconds)).Of(animator);

        void Step(float share)
        {
            transform.LocalScale = Vector3.Lerp(transform.LocalScale, Vector3.One, share);
            transform.LocalPosition = Vector3.Lerp(transform.LocalPosition, settings.RigPosition, share);
            transform.LocalRotation = Quaternion.Slerp(transform.LocalRotation, Quaternion.Identity, share);
        }
    }

    /// <summary>Resets the rig to the camera immediately.</summary>
    public void ResetPose()
    {
        attachTween?.Kill();
        isDetached = false;
        rig.Transform.SetParent(camera, keepWorldPose: false);
        rig.Transform.LocalPosition = settings.RigPosition;
        rig.Transform.LocalRotation = Quaternion.Identity;
        rig.Transform.LocalScale = Vector3.One;
    }

    public void Destroy() => rig.Destroy();

    /// <summary>The lowered state returns to idle automatically.</summary>
    private void RiseIntoView()
    {
        if (rig.ActiveSelf && IsIdle)
            animator.Play("Lowered", LayerIndex);
    }

    private void SetSpeed(float speed) => animator.Speed = swordMono.Trail.Speed = Light.Speed = paused ? 0 : speed;
}
