/*
 * Ties a name, a Transform and a list of components together and drives the life of those
 * components. The tree itself is kept by Transform, and the searches here walk its parents or
 * children. A change of activity runs down the branch through RefreshActivity, where each
 * component decides whether its callbacks run. While a template is being built only the flags are
 * updated, and the callbacks follow when Copy refreshes the finished tree. Destroy only marks the
 * object, whereas DestroyNow takes the branch apart at once, children first.
 */
namespace MorvaneWorld.Engine;

/// <summary>An object of a scene: a name, a transform and components.</summary>
public sealed class SceneObject
{
    private readonly List<Component> components = [];
    private bool activeSelf = true;

    public SceneObject(string name, SceneObject? parent = null)
        : this(name, new Transform(), parent)
    {
    }

    /// <summary>An object with a special transform, such as the rectangle of an interface element.</summary>
    public SceneObject(string name, Transform transform, SceneObject? parent = null)
    {
        Name = name;
        Transform = transform;
        // SetParent reads the transform's Object, so this link has to exist before it.
        transform.Attach(this);
        if (parent is not null)
            transform.SetParent(parent.Transform, keepWorldPose: false);
        else
            Host.Current.Scenes.Active.Add(this);
        ActiveInHierarchy = parent?.ActiveInHierarchy ?? true;
    }

    public int Id { get; } = Identity.Next();

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>From 0 to 31. Cameras and physics queries filter by layer.</summary>
    public int Layer { get; set; }

    public Transform Transform { get; }

    /// <summary>The scene that this object is unloaded with.</summary>
    public Scene Scene => Transform.Root.Object.rootScene!;

    /// <summary>
    /// Set on root objects only, by Scene.Add and Scene.Remove; a child finds its scene through its
    /// root.
    /// </summary>
    internal Scene? rootScene;

    public bool IsDestroyed { get; private set; }

    public IReadOnlyList<Component> Components => components;

    /// <summary>Whether this object itself is active. See also <see cref="ActiveInHierarchy"/>.</summary>
    public bool ActiveSelf
    {
        get => activeSelf;
        set
        {
            if (activeSelf == value || IsDestroyed)
                return;
            activeSelf = value;
            RefreshActivity();
        }
    }

    /// <summary>
    /// Cached result of ActiveSelf here and in all ancestors, so RefreshActivity has to run after a
    /// change to any of them.
    /// </summary>
    public bool ActiveInHierarchy { get; private set; }

    public SceneObject? Parent => Transform.Parent?.Object;

    public override int GetHashCode() => Id;

    public T Add<T>()
        where T : Component, new() => Add(new T());

    public T Add<T>(T component)
        where T : Component
    {
        if (IsDestroyed)
            throw new InvalidOperationException($"\"{Name}\" is destroyed.");
        component.Attach(this);
        // The component is in the list before its first callback, so OnCreated can already find it
        // with GetComponent.
        components.Add(component);
        // During a template build OnCreated would run before injection, so the refresh is left to
        // Copy.
        if (!TemplateExtensions.IsBuilding)
            component.Refresh();
        return component;
    }

    /// <summary>
    /// T may be a base class or an interface; with several matches, the one added first wins.
    /// </summary>
    public T? GetComponent<T>()
        where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    /// <summary>Returns the component, or throws if there is none.</summary>
    public T Require<T>()
        where T : class => GetComponent<T>() ?? throw new InvalidOperationException($"\"{Name}\" has no {typeof(T).Name}.");

    public T? GetComponentInParents<T>()
        where T : class
    {
        // Starts at this object itself and looks at inactive objects too.
        for (var at = Transform; at is not null; at = at.Parent)
        {
            if (at.Object.GetComponent<T>() is { } found)
                return found;
        }

        return null;
    }

    public T? GetComponentInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        foreach (var child in Transform.Children)
        {
            if (child.Object.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Components of this object and its descendants, depth first.</summary>
    public List<T> GetComponentsInChildren<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        foreach (var sceneObject in SelfAndDescendants(includeInactive))
        {
            foreach (var component in sceneObject.components)
            {
                if (component is T wanted)
                    found.Add(wanted);
            }
        }

        return found;
    }

    /// <summary>
    /// Walks lazily over the live child lists, so adding, moving or destroying children during the
    /// enumeration can make it throw; copy the result to a list first. An inactive object ends its
    /// whole branch, as nothing below it can be active.
    /// </summary>
    public IEnumerable<SceneObject> SelfAndDescendants(bool includeInactive = false)
    {
        if (!includeInactive && !ActiveInHierarchy)
            yield break;
        yield return this;
        foreach (var child in Transform.Children)
        {
            foreach (var sceneObject in child.Object.SelfAndDescendants(includeInactive))
                yield return sceneObject;
        }
    }

    /// <summary>The first object with exactly this name, here or below, depth first. Includes inactive objects.</summary>
    public SceneObject? Find(string name) =>
        SelfAndDescendants(includeInactive: true).FirstOrDefault(sceneObject => sceneObject.Name == name);

    public SceneObject? FindByTag(string tag, bool includeInactive = false) =>
        SelfAndDescendants(includeInactive).FirstOrDefault(sceneObject => sceneObject.Tag == tag);

    /// <summary>Destroys the object at the end of this frame.</summary>
    public void Destroy()
    {
        if (!IsDestroyed)
            Host.Current.Components.MarkDestroyed(this);
    }

    /// <summary>Destroys the object after some seconds of game time.</summary>
    public void Destroy(float seconds) => Host.Current.Components.DestroyLater(this, seconds);

    public void DestroyNow()
    {
        if (IsDestroyed)
            return;
        // Each child detaches itself, which shrinks the list until the loop ends.
        while (Transform.Children.Count > 0)
            Transform.Children[^1].Object.DestroyNow();
        // Uses a copy, because OnDisabled and OnDestroyed may change the list.
        foreach (var component in components.ToArray())
            component.Die();
        IsDestroyed = true;
        components.Clear();
        Transform.Detach();
        rootScene?.Remove(this);
    }

    public override string ToString() => $"\"{Name}\"";

    internal void Remove(Component component)
    {
        // Die comes first, so the callbacks still find the component on its object. A component
        // marked twice comes here again without effect.
        component.Die();
        components.Remove(component);
    }

    /// <summary>Updates the activity of all components in this branch, parents first.</summary>
    internal void RefreshActivity()
    {
        if (IsDestroyed)
            return;
        // An object with ActiveSelf set below an inactive parent gets false. The parent's value
        // must already be up to date, hence parents first.
        ActiveInHierarchy = activeSelf && (Parent?.ActiveInHierarchy ?? true);
        if (!TemplateExtensions.IsBuilding)
        {
            if (!ActiveInHierarchy)
                Host.Current.Routines.StopOf(this);
            // Loops by index, because callbacks may add components. One added meanwhile has
            // already refreshed itself, and a second Refresh finds nothing to change.
            for (var i = 0; i < components.Count; i++)
                components[i].Refresh();
            Transform.OnActivityChanged();
        }

        for (var i = 0; i < Transform.Children.Count; i++)
        {
            var child = Transform.Children[i].Object;
            // A child that is switched off itself stays inactive whatever its parents do, so its
            // branch is left alone.
            if (child.activeSelf)
                child.RefreshActivity();
        }
    }
}
