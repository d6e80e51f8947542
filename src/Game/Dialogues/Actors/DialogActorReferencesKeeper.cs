using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.People;

namespace MorvaneWorld.Dialogues;

/// <param name="ReferenceId">The name of an actor group in sequences.</param>
public readonly record struct SequenceActorReference(string ReferenceId, SceneObject Actor);

/// <summary>References to the parts of a speaking character that dialogues and sequences control. Belongs on the root.</summary>
public class DialogActorReferencesKeeper : Component, IPresentableActor
{
    public const string ACTOR_BODY_ID = "actor_body";
    public const string LOOK_AT_POINTER_ID = "look_at_pointer";

    public required Animator CharacterAnimator { get; init; }

    public required LookAtHub LookAtHub { get; init; }

    public required PersonFace EyeController { get; init; }

    /// <summary>The position between the eyes in the idle pose. It does not follow the head.</summary>
    public required Transform Eyes { get; init; }

    public required SoundSource AudioSource { get; init; }

    /// <summary>The sounds of the voice, one for each <see cref="Syllable.Vowel"/>: first with a consonant, then without one.</summary>
    public IReadOnlyList<SoundClip> Vowels { get; init; } = [];

    public List<FxController> FxControllers { get; private set; } = [];

    public IReadOnlyList<SequenceActorReference> SequenceActorReferences =>
        [new(ACTOR_BODY_ID, CharacterAnimator.Object), new(LOOK_AT_POINTER_ID, LookAtHub.Object)];

    public void Present(Transform viewer, IReadOnlyList<string> props)
    {
        LookAtHub.MainTarget = viewer;
        LookAtHub.FocusOnTheTarget(viewer);
        if (props.Count == 0 || GetComponent<PropHub>() is not { } hub)
            return;
        hub.Initialize();
        hub.QueueProps(props);
        if (Enum.TryParse<Hold>(props[0], ignoreCase: true, out var hold))
            GetComponent<PersonGestures>()?.SetHold(hold);
    }

    protected override void OnCreated() => FxControllers = Object.GetComponentsInChildren<FxController>();
}

/// <summary>For the shopkeeper, who looks at a fixed target instead of a dialogue camera.</summary>
public sealed class ShopDialogActorReferencesKeeper : DialogActorReferencesKeeper
{
    public required Transform LookAtTarget { get; init; }
}
