namespace MorvaneWorld.Dialogues;

public enum UpdateMode { Automatic, Manual }

/// <param name="Effect">0 keeps the direction that the joint had before the bending; 1 lets it follow the bending.</param>
public sealed record NonAffectedJoints(Transform ExcludedJoint, float Effect = 0);

/// <summary>Turns upper body and head towards a target, in addition to the animation.</summary>
public sealed class LookAtSystem(params BendingSegment[] segments) : Component
{
    private Vector3[] directionsBefore = [];
    private Transform? target;
    private bool isInitialized;
    private int bentInFrame = -1;

    /// <summary>Whether to replace the animation of the chains instead of adding to it.</summary>
    public bool OverrideAnimation { get; set; }

    /// <summary>0 to 1.</summary>
    public float Effect { get; set; } = 1;

    public IReadOnlyList<NonAffectedJoints> ExcludedJoints { get; init; } = [];

    public Transform RootNode
    {
        get => field ?? Transform;
        init;
    }

    public Vector3 RootForwardVector { get; init; } = Vector3.UnitZ;

    public Vector3 RootUpVector { get; init; } = Vector3.UnitY;

    public UpdateMode UpdateMode { get; set; }

    /// <summary>Factor of the speed of all segments.</summary>
    public float Responsiveness { get; set; } = 1;

    /// <summary>Returns the signed angle between two directions around an axis.</summary>
    public static float AngleAroundAxis(Vector3 dirA, Vector3 dirB, Vector3 axis)
    {
        var a = dirA.Across(axis);
        var b = dirB.Across(axis);
        return Angles.Between(a, b) * (Vector3.Dot(axis, Vector3.Cross(a, b)) < 0 ? -1 : 1);
    }

    /// <param name="useForcedPrecision">
    /// Whether the default rotation of the last segment is the identity instead of its current rotation.
    /// </param>
    public void Initialize(bool useForcedPrecision)
    {
        var forward = Vector3.Transform(Vector3.Normalize(RootForwardVector), RootNode.Rotation);
        var up = Vector3.Transform(Vector3.Normalize(RootUpVector), RootNode.Rotation);
        foreach (var segment in segments)
            segment.Initialize(forward, up, useForcedPrecision && segment == segments[^1]);
        directionsBefore = new Vector3[ExcludedJoints.Count];
        isInitialized = true;
    }

    public void LookAtTarget(Transform? newTarget) => target = newTarget;

    /// <summary>Has an effect only once per frame. A second call would add to the bending.</summary>
    public void UpdateLookAtSystem()
    {
        var clock = Host.Current.Clock;
        if (!isInitialized || target is not { Object.IsDestroyed: false } || bentInFrame == clock.FrameNumber)
            return;
        bentInFrame = clock.FrameNumber;
        for (var i = 0; i < directionsBefore.Length; i++)
            directionsBefore[i] = Direction(ExcludedJoints[i].ExcludedJoint);
        foreach (var segment in segments)
            segment.Bend(target.Position, this, clock.FrameTime);
        for (var i = 0; i < directionsBefore.Length; i++)
        {
            var (joint, effect) = ExcludedJoints[i];
            if (Direction(joint) is var now && now != Vector3.Zero)
                joint.Rotation = Quaternion.Slerp(Angles.FromTo(now, directionsBefore[i]), Quaternion.Identity, effect) * joint.Rotation;
        }
    }

    protected override void OnStarted()
    {
        // Already done for dialogue actors, before the first animation frame.
        if (!isInitialized)
            Initialize(useForcedPrecision: false);
    }

    protected override void OnLateUpdate()
    {
        if (UpdateMode == UpdateMode.Automatic)
            UpdateLookAtSystem();
    }

    private static Vector3 Direction(Transform joint) => joint.Children.Count > 0 ? joint.Children[0].Position - joint.Position : Vector3.Zero;
}
