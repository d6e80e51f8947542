namespace MorvaneWorld.Dialogues;

/// <summary>Says what a character looks at, by moving the one pointer that their head and eyes always follow.</summary>
public sealed class LookAtHub(LookAtSystem system, Transform pointer) : Component
{
    private const float RestHeight = 0.5f;

    private bool isDrifting;

    public LookAtSystem System => system;

    public Transform InternalPointerTransform => pointer;

    public Transform LookAtRoot => system.RootNode;

    /// <summary>What the character returns to after looking elsewhere.</summary>
    public Transform? MainTarget { get; set; }

    /// <summary>Where the pointer sits on a focused target.</summary>
    public Vector3 EyesSpacingOffset { get; init; } = new(0.15f, 0, 0);

    public void InitializeLookAtSystem() => system.Initialize(useForcedPrecision: true);

    public void SetLookAtSystemActive(bool active) => system.Object.ActiveSelf = active;

    public void UpdateLookAtSystem()
    {
        if (system.UpdateMode != UpdateMode.Automatic)
            system.UpdateLookAtSystem();
    }

    public void FocusOnTheTarget(Transform? target)
    {
        if (target is { Object.IsDestroyed: false } && Hang(target))
            pointer.LocalPosition = EyesSpacingOffset;
    }

    public void LookAtPosition(Vector3 position)
    {
        if (Hang(Transform))
            pointer.Position = position;
    }

    /// <summary>The pointer drifts to its resting point above <see cref="LookAtRoot"/>.</summary>
    public void DisableLookAt() => isDrifting = Hang(Transform.Parent);

    protected override void OnCreated() => system.LookAtTarget(pointer);

    protected override void OnUpdate()
    {
        if (!isDrifting)
            return;
        var rest = LookAtRoot.Position + RestHeight * (LookAtRoot.Parent?.Up ?? Vector3.UnitY);
        pointer.Position = Vector3.Lerp(pointer.Position, rest, Host.Current.Clock.FrameTime);
    }

    /// <summary>The pointer may hang on something else.</summary>
    protected override void OnDestroyed() => pointer.Object.Destroy();

    /// <returns>False when the pointer has gone with its last target.</returns>
    private bool Hang(Transform? parent)
    {
        isDrifting = false;
        if (!pointer.Object.IsDestroyed)
            pointer.SetParent(parent);
        return !pointer.Object.IsDestroyed;
    }
}
