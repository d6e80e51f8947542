using System.Collections;

namespace MorvaneWorld.Engine;

/// <summary>
/// A behaviour of a scene object. Its callbacks are called in this order: created (once, when first active), enabled, started (once, before
/// its first update), updates, disabled, destroyed. Callbacks that a class does not override cost nothing.
/// <para>A component declares its dependencies as fields marked with <see cref="InjectAttribute"/>. The container fills them before
/// <see cref="OnCreated"/>, also on inactive objects, and then calls its <c>Construct</c> method if it has one.</para>
/// </summary>
public abstract class Component
{
    private bool isEnabled = true;
    private List<IDisposable>? owned;

    protected Component() => Callbacks = ComponentCallbacks.Of(GetType());

    public int Id { get; } = Identity.Next();

    public SceneObject Object { get; private set; } = null!;

    public Transform Transform => Object.Transform;

    public bool IsDestroyed { get; private set; }

    /// <summary>Enables or disables the callbacks of this component. Its routines and subscriptions are not affected.</summary>
    public bool Enabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value)
                return;
            isEnabled = value;
            if (Object is not null)
                Refresh();
        }
    }

    public bool IsActiveAndEnabled => isEnabled && !IsDestroyed && Object is { ActiveInHierarchy: true };

    internal ComponentCallbacks Callbacks { get; }

    internal bool WasCreated { get; private set; }

    internal bool WasStarted { get; set; }

    internal bool IsRunning { get; private set; }

    public sealed override int GetHashCode() => Id;

    public sealed override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public T? GetComponent<T>()
        where T : class => Object.GetComponent<T>();

    /// <summary>Disposes something together with this component, such as a subscription, a loaded asset or a tween.</summary>
    public void Own(IDisposable thing)
    {
        if (IsDestroyed)
            thing.Dispose();
        else
            (owned ??= []).Add(thing);
    }

    /// <summary>Starts a routine that stops when this component is destroyed or its object is deactivated.</summary>
    public Routine StartRoutine(IEnumerator steps) => Host.Current.Routines.Start(steps, this);

    public void Destroy() => Host.Current.Components.MarkDestroyed(this);

    public override string ToString() => Object is null ? GetType().Name : $"{GetType().Name} on \"{Object.Name}\"";

    protected internal virtual void OnCreated()
    {
    }

    protected internal virtual void OnEnabled()
    {
    }

    protected internal virtual void OnStarted()
    {
    }

    protected internal virtual void OnUpdate()
    {
    }

    /// <summary>Called after routines and tweens and before late updates. Animators run here.</summary>
    protected internal virtual void OnAnimate()
    {
    }

    protected internal virtual void OnLateUpdate()
    {
    }

    /// <summary>Called with each physics step, in game time.</summary>
    protected internal virtual void OnFixedUpdate()
    {
    }

    /// <summary>Called after the cameras have moved, for interface elements that follow an object in the 3D picture.</summary>
    protected internal virtual void OnFollowPicture()
    {
    }

    protected internal virtual void OnDisabled()
    {
    }

    protected internal virtual void OnDestroyed()
    {
    }

    /// <summary>The game is about to quit. All components are still enabled.</summary>
    protected internal virtual void OnQuit()
    {
    }

    /// <summary>The size of the interface element has changed.</summary>
    protected internal virtual void OnRectChanged()
    {
    }

    internal void Attach(SceneObject to) => Object = to;

    /// <summary>Enables or disables the callbacks according to the current state of component and object.</summary>
    internal void Refresh()
    {
        var shouldRun = IsActiveAndEnabled;
        if (Object.ActiveInHierarchy && !WasCreated && !IsDestroyed)
        {
            WasCreated = true;
            Call(OnCreated, nameof(OnCreated));
            // OnCreated may have deactivated the object.
            shouldRun = IsActiveAndEnabled;
        }

        if (shouldRun == IsRunning)
            return;
        IsRunning = shouldRun;
        var loop = Host.Current.Components;
        if (shouldRun)
        {
            loop.Add(this);
            Call(OnEnabled, nameof(OnEnabled));
        }
        else
        {
            loop.Remove(this);
            Call(OnDisabled, nameof(OnDisabled));
        }
    }

    internal void Die()
    {
        if (IsDestroyed)
            return;
        if (IsRunning)
        {
            IsRunning = false;
            Host.Current.Components.Remove(this);
            Call(OnDisabled, nameof(OnDisabled));
        }

        IsDestroyed = true;
        Host.Current.Routines.StopOf(this);
        if (WasCreated)
            Call(OnDestroyed, nameof(OnDestroyed));
        if (owned is null)
            return;
        foreach (var thing in owned)
            Guard.Run(thing.Dispose, ToString());
        owned = null;
    }

    internal void Call(Action callback, string name)
    {
        try
        {
            callback();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"{name} of {this}");
        }
    }
}
