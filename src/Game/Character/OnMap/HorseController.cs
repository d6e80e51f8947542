namespace MorvaneWorld.Character;

/// <summary>Shows the player's horse while they move fast.</summary>
public sealed class HorseController : Component
{
    [Inject] private SignalBus? signalBus = null;
    [Inject] private PlayerAnimationHandler? playerAnimationHandler = null;

    /// <summary>Shown only while the player rides.</summary>
    public required IReadOnlyList<SceneObject> HorseElements { get; init; }

    public required Animator Horse { get; init; }

    /// <summary>The bone that the rider sits on, and the position relative to it.</summary>
    public required Transform Saddle { get; init; }

    public Vector3 Seat { get; init; }

    /// <summary>The root of the rider.</summary>
    public required Transform Rider { get; init; }

    public required Animator RiderAnimator { get; init; }

    public IPlayableAudio? Disappear { get; init; }

    public IPlayableAudio? HorseAppear { get; init; }

    public IPlayableAudio? HorseDisappear { get; init; }

    public bool IsActive { get; private set; }

    public void SetHorseActive(bool active)
    {
        IsActive = active;
        foreach (var element in HorseElements)
            element.ActiveSelf = active;
        if (!active)
        {
            Rider.LocalPosition = Vector3.Zero;
            Rider.LocalRotation = Quaternion.Identity;
        }

        Play(Disappear);
        Play(active ? HorseAppear : HorseDisappear);
    }

    /// <summary>Runs after the horse's animation: the rider follows the saddle, but tilts only half as much.</summary>
    protected override void OnLateUpdate()
    {
        if (!IsActive)
            return;
        Horse.SetFloat(AnimatorHashes.PlayerSpeed, RiderAnimator.GetFloat(AnimatorHashes.PlayerSpeed));
        Rider.Position = Saddle.ToWorld(Seat);
        Rider.LocalRotation = Quaternion.Slerp(Quaternion.Identity, Quaternion.Conjugate(Transform.Rotation) * Saddle.Rotation, 0.5f);
    }

    protected override void OnDisabled() => playerAnimationHandler?.ForceLocomotionMode(horseActive: false);

    private void Play(IPlayableAudio? audio)
    {
        if (audio is not null)
            signalBus?.SafeFire(new PlayAudioSignal(this, audio));
    }
}
