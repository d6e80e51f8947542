/*
 * Links the first-person rig to the fight: events from the animation clips leave as signals, while
 * swings, parries and deflects come in and become sounds, trail and particles. Init has to run
 * before SetCreatedObject, which passes on the bus and reads the settings stored there.
 * SetCreatedObject also collects the renderers that SetVisible switches.
 */
using Vector3 = System.Numerics.Vector3;

namespace MorvaneWorld.Combat;

/// <summary>The root of the first-person rig. Converts animation events into signals, and plays sounds and sparks.</summary>
public sealed class SwordMonoBehaviour : Component
{
    private SignalBus signalBus = null!;
    private SwordSettings settings = null!;
    private List<Renderer> renderers = [];

    /// <summary>Parent of the sword's model.</summary>
    public required Transform LastChild { get; init; }

    public required Transform Node { get; init; }

    public required Transform AnticipationPositionRoot { get; init; }

    public required Transform AnticipationRotationRoot { get; init; }

    public required BladeTrail Trail { get; init; }

    public required BladeLight Light { get; init; }

    /// <summary>
    /// Needs an entry for each kind that is swung, the finisher included, because OnSwing uses the
    /// indexer, which throws on a missing key.
    /// </summary>
    public required IReadOnlyDictionary<SwingKind, SwingLook> Swings { get; init; }

    public required ParryEffect Parry { get; init; }

    public required ParryEffect PerfectParry { get; init; }

    public required ParryEffect Deflect { get; init; }

    public void Init(SignalBus signalBus, SwordSettings settings)
    {
        this.signalBus = signalBus;
        this.settings = settings;
        signalBus.Subscribe<Deflected>(OnDeflected);
    }

    public void SetCreatedObject(SceneObject sword)
    {
        // The arm is hidden together with the sword. Sparks and trail control their own visibility.
        renderers = Node.Object.GetComponentsInChildren<Renderer>(includeInactive: true);
        // The light gets the sword's renderers before Place hangs the effects under the sword.
        // Afterwards the same search would cover the effects' objects as well.
        Light.Init(sword.GetComponentsInChildren<Renderer>(includeInactive: true), signalBus);
        Place(Parry, settings.ParryVFXLocalPosition);
        Place(PerfectParry, settings.DeflectVFXLocalPosition);
        Place(Deflect, settings.DeflectVFXLocalPosition);

        void Place(ParryEffect effect, Vector3 position)
        {
            effect.Particles.Transform.SetParent(sword.Transform, keepWorldPose: false);
            effect.Particles.Transform.LocalPosition = position;
        }
    }

    public void SetVisible(bool isVisible)
    {
        foreach (var renderer in renderers)
            renderer.Enabled = isVisible;
        if (!isVisible)
            Trail.Clear();
    }

    /// <summary>
    /// The finisher arrives here with SwipeDirection.None, so the panning has to cope with a swing
    /// that has no side.
    /// </summary>
    public void OnSwing(SwingKind kind, SwipeDirection direction)
    {
        signalBus.SafeFire(new PlayAudioSignal(Swings[kind].Sound.Panned(SwipePan.Of(direction)), playInParallel: true));
        Trail.Begin(Swings[kind]);
    }

    public void OnParried(bool isPerfect) => PlayFX(isPerfect ? PerfectParry : Parry);

    // Animation events

    public void Hit(SwipeDirection direction) => signalBus.Fire(new OnSwordHit(direction, LastChild.Position));

    /// <summary>
    /// After new, the name means the signal type and not this method.
    /// </summary>
    public void PlayHitAnimation(SwipeDirection direction) => signalBus.Fire(new PlayHitAnimation(direction));

    public void OpenWindow() => signalBus.Fire<OpenSwordWindow>();

    public void CloseWindow() => signalBus.Fire<CloseSwordWindow>();

    public void CriticalHit() => signalBus.Fire<OnFinisherHit>();

    /// <summary>
    /// Deflects come over the bus, unlike parries, which SwordView reports through OnParried.
    /// </summary>
    private void OnDeflected() => PlayFX(Deflect);

    private void PlayFX(ParryEffect effect)
    {
        signalBus.SafeFire(new PlayAudioSignal(this, effect.Sound));
        effect.Particles.Restart();
        // Moves the restarted effect on by one fixed step, so that it does not start from time
        // zero.
        effect.Particles.SkipAhead(Clock.FixedStep);
    }

    /// <param name="Particles">Played together with its children.</param>
    public sealed record ParryEffect(IPlayableAudio Sound, ParticleSystem Particles);
}
