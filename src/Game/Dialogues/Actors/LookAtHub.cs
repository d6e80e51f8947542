namespace MorvaneWorld.Dialogues;

/// <summary>Controls the gaze of a character by moving the pointer that head and eyes follow.</summary>
public sealed class LookAtHub(LookAtSystem system, Transform pointer) : Component
{
    private const float RestHeight = 0.5f;

    private bool isDrifting;

    public LookAtSystem System => system;

    public Transform InternalPointerTransform => pointer;

    public Transform LookAtRoot => system.RootNode;

    /// <summary>The target that the character looks at by default.</summary>
    public Transform? MainTarget { get; set; }

    /// <summary>The pointer's offset from the current target.</summary>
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
        if (target is { Object.IsDestroyed: false } && SetPointerParent(target))
            pointer.LocalPosition = EyesSpacingOffset;
    }

    public void LookAtPosition(Vector3 position)
    {
        if (SetPointerParent(Transform))
            pointer.Position = position;
    }

    /// <summary>Moves the pointer slowly to its default position above <see cref="LookAtRoot"/>.</summary>
    public void DisableLookAt() => isDrifting = SetPointerParent(Transform.Parent);

    protected override void OnCreated() => system.LookAtTarget(pointer);

    protected override void OnUpdate()
    {
        if (!isDrifting)
            return;
        var rest = LookAtRoot.Position + RestHeight * (LookAtRoot.Parent?.Up ?? Vector3.UnitY);
        pointer.Position = Vector3.Lerp(pointer.Position, rest, Host.Current.Clock.FrameTime);
    }

    /// <summary>The pointer can be a child of another object, which would not destroy it.</summary>
    protected override void OnDestroyed() => pointer.Object.Destroy();

    /// <returns>False if the pointer was destroyed together with its last parent.</returns>
    private bool SetPointerParent(Transform? parent)
    {
        isDrifting = false;
        if (!pointer.Object.IsDestroyed)
            pointer.SetParent(parent);
        return !pointer.Object.IsDestroyed;
    }
}
