/*
 * Stores a pose relative to the parent and derives world values from it on demand. Setters of
 * world values convert to local ones through the parent, so only local values are stored. The
 * World matrix is cached, and a change of a local value or of the parent drops it through
 * Invalidate. The child lists are kept here too: SetParent moves an object between parents and
 * scene roots, then updates its activity. Subclasses react through the On methods.
 */
namespace MorvaneWorld.Engine;

/// <summary>The pose of a scene object relative to its parent, and its parent and children.</summary>
public class Transform
{
    private readonly List<Transform> children = [];
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 world = Matrix4x4.Identity;
    /// <summary>
    /// When true, the matrices of all ancestors are known as well, because computing World reads
    /// the parent's. Invalidate relies on this.
    /// </summary>
    private bool isWorldKnown;

    public SceneObject Object { get; private set; } = null!;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => children;

    public Transform Root
    {
        get
        {
            var at = this;
            while (at.Parent is { } parent)
                at = parent;
            return at;
        }
    }

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            Invalidate();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;
            // Kept at unit length, since the Rotation setter uses the conjugate as the inverse,
            // which holds for unit quaternions only.
            localRotation = Quaternion.Normalize(value);
            Invalidate();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;
            localScale = value;
            Invalidate();
        }
    }

    public Vector3 LocalEulerAngles
    {
        get => localRotation.ToEuler();
        set => LocalRotation = Engine.Rotation.Euler(value);
    }

    public Vector3 Position
    {
        get => World.Translation;
        // With an unrotated, unscaled parent at (10, 0, 0), a value of (12, 0, 0) becomes the
        // local position (2, 0, 0).
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => Parent is null ? localRotation : Parent.Rotation * localRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Conjugate(Parent.Rotation) * value;
    }

    public Vector3 EulerAngles
    {
        get => Rotation.ToEuler();
        set => Rotation = Engine.Rotation.Euler(value);
    }

    /// <summary>The product of its own scale and those of all parents.</summary>
    public Vector3 WorldScale => Parent is null ? localScale : Parent.WorldScale * localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>Transformation from object space to world space, for row vectors.</summary>
    public Matrix4x4 World
    {
        get
        {
            if (isWorldKnown)
                return world;
            var local = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
            // Set after the product, so the offset is neither scaled nor rotated by this object:
            // with scale 2, no rotation and position (5, 0, 0), the point (1, 0, 0) goes to (7, 0,
            // 0) in the parent's space.
            local.Translation = localPosition;
            world = Parent is null ? local : local * Parent.World;
            isWorldKnown = true;
            return world;
        }
    }

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent)
                return;
            parent.children.Remove(this);
            // The count is taken after the removal: of three children two remain, and any value
            // from 2 up puts this one last.
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            parent.OnChildrenChanged();
        }
    }

    public void SetParent(Transform? parent, bool keepWorldPose = true)
    {
        // A null parent is still processed if the object is in no scene, so that it is added to
        // one.
        if (parent == Parent && (parent is not null || Object.rootScene is not null))
            return;
        for (var at = parent; at is not null; at = at.Parent)
        {
            if (at == this)
                throw new InvalidOperationException($"{Object} cannot be its own ancestor.");
        }

        // The world values are read before the parent changes, since they depend on it.
        var position = Position;
        var rotation = Rotation;
        var scale = WorldScale;
        // Remembered so that an object losing its parent stays in the scene of its former root
        // instead of moving to the active one.
        var scene = Parent is null && Object.rootScene is null ? null : Object.Scene;
        if (Parent is { } old)
        {
            old.children.Remove(this);
            old.OnChildrenChanged();
        }

        Parent = parent;
        if (parent is not null)
        {
            Object.rootScene?.Remove(Object);
            parent.children.Add(this);
            parent.OnChildrenChanged();
        }
        else
        {
            (scene ?? Host.Current.Scenes.Active).Add(Object);
        }

        // Needed even when the pose is restored below, because a setter whose local value comes
        // out unchanged skips its own invalidation.
        Invalidate();
        if (keepWorldPose)
        {
            Position = position;
            Rotation = rotation;
            var above = parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Divide(scale.X, above.X), Divide(scale.Y, above.Y), Divide(scale.Z, above.Z));
        }

        OnParentChanged(keepWorldPose);
        if (Object.ActiveInHierarchy != (Object.ActiveSelf && (parent?.Object.ActiveInHierarchy ?? true)))
            Object.RefreshActivity();

        // A world scale of 6 under a parent scale of 2 gives 3; under 0 no local scale can restore
        // it, so the value is kept undivided.
        static float Divide(float value, float by) => by == 0f ? value : value / by;
    }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, World);

    /// <summary>
    /// A scale of zero, for instance, leaves World without an inverse; then the plain offset from
    /// Position is returned.
    /// </summary>
    public Vector3 ToLocal(Vector3 point) =>
        Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(point, inverse) : point - Position;

    public void LookAt(Vector3 target, Vector3? up = null)
    {
        var direction = target - Position;
        if (direction != Vector3.Zero)
            Rotation = Engine.Rotation.Look(direction, up);
    }

    /// <summary>
    /// The new rotation is the right factor and applies first, so it turns about the object's own
    /// axes.
    /// </summary>
    public void Rotate(Vector3 degrees) => LocalRotation *= Engine.Rotation.Euler(degrees);

    public void SetAsFirst() => SiblingIndex = 0;

    public void SetAsLast() => SiblingIndex = int.MaxValue;

    public Transform? Find(string childName) => children.Find(child => child.Object.Name == childName);

    internal void Attach(SceneObject to) => Object = to;

    internal void Detach()
    {
        if (Parent is not { } parent)
            return;
        parent.children.Remove(this);
        Parent = null;
        parent.OnChildrenChanged();
    }

    protected virtual void OnParentChanged(bool keptWorldPose)
    {
    }

    /// <summary>
    /// Runs on the parent after its child list changed. When SetParent moves a child away, that
    /// child's Parent still names the old parent during this call.
    /// </summary>
    protected virtual void OnChildrenChanged()
    {
    }

    /// <summary>The activity of the object in its hierarchy has changed.</summary>
    protected internal virtual void OnActivityChanged()
    {
    }

    /// <summary>The world pose of this transform or one of its parents has changed.</summary>
    protected virtual void OnPoseChanged()
    {
    }

    /// <summary>Invalidates the world pose of this transform and all descendants.</summary>
    protected void Invalidate()
    {
        OnPoseChanged();
        // If this matrix is unknown, those of all descendants are too, so there is nothing below
        // to drop.
        if (!isWorldKnown)
            return;
        isWorldKnown = false;
        foreach (var child in children)
            child.Invalidate();
    }
}
