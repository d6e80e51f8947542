/*
 * Keeps one list per kind of callback and calls the components in it. A component enters and
 * leaves the lists through Add and Remove when Component.Refresh or Die changes its running state.
 * An exception in one callback is logged, and the pass goes on with the next component. First
 * starts are queued and run at the head of Update and LateUpdate. Destruction is deferred as well:
 * marks and timed requests collect in lists until DestroyMarked carries them out.
 */
namespace MorvaneWorld.Engine;

/// <summary>Runs component callbacks, and destroys the objects that were marked for it.</summary>
public sealed class ComponentLoop
{
    private readonly LiveList<Component> updates = new();
    private readonly LiveList<Component> animations = new();
    private readonly LiveList<Component> lateUpdates = new();
    private readonly LiveList<Component> fixedUpdates = new();
    private readonly LiveList<Component> followers = new();
    private readonly LiveList<Component> quitListeners = new();
    /// <summary>
    /// Holds running components whose OnStarted is still due; RunStarts empties it.
    /// </summary>
    private readonly List<Component> starting = [];
    private readonly List<Component> markedComponents = [];
    private readonly List<SceneObject> markedObjects = [];
    private readonly List<(double Time, SceneObject Object)> later = [];

    internal void Add(Component component)
    {
        var callbacks = component.Callbacks;
        if (callbacks.Starts && !component.WasStarted)
            starting.Add(component);
        if (callbacks.Updates)
            updates.Add(component);
        if (callbacks.Animates)
            animations.Add(component);
        if (callbacks.LateUpdates)
            lateUpdates.Add(component);
        if (callbacks.FixedUpdates)
            fixedUpdates.Add(component);
        if (callbacks.Follows)
            followers.Add(component);
        if (callbacks.Quits)
            quitListeners.Add(component);
    }

    /// <summary>
    /// Must test the same conditions as Add, or a component would stay in a list after it stopped
    /// running.
    /// </summary>
    internal void Remove(Component component)
    {
        var callbacks = component.Callbacks;
        if (callbacks.Starts && !component.WasStarted)
            starting.Remove(component);
        if (callbacks.Updates)
            updates.Remove(component);
        if (callbacks.Animates)
            animations.Remove(component);
        if (callbacks.LateUpdates)
            lateUpdates.Remove(component);
        if (callbacks.FixedUpdates)
            fixedUpdates.Remove(component);
        if (callbacks.Follows)
            followers.Remove(component);
        if (callbacks.Quits)
            quitListeners.Remove(component);
    }

    internal void Update()
    {
        RunStarts();
        // Callbacks may enable or disable components, which changes this list during the loop, so
        // the list type has to allow that.
        foreach (var component in updates)
        {
            try
            {
                component.OnUpdate();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"update of {component}");
            }
        }
    }

    internal void Animate()
    {
        foreach (var component in animations)
        {
            try
            {
                component.OnAnimate();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"animation of {component}");
            }
        }
    }

    internal void LateUpdate()
    {
        // Catches components enabled since the starts in Update, so that OnStarted comes before
        // their first OnLateUpdate.
        RunStarts();
        foreach (var component in lateUpdates)
        {
            try
            {
                component.OnLateUpdate();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"late update of {component}");
            }
        }
    }

    internal void FixedUpdate()
    {
        foreach (var component in fixedUpdates)
        {
            try
            {
                component.OnFixedUpdate();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"fixed update of {component}");
            }
        }
    }

    internal void FollowPicture()
    {
        foreach (var component in followers)
        {
            try
            {
                component.OnFollowPicture();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"following of {component}");
            }
        }
    }

    internal void Quit()
    {
        foreach (var component in quitListeners)
            component.Call(component.OnQuit, nameof(component.OnQuit));
    }

    internal void MarkDestroyed(Component component) => markedComponents.Add(component);

    internal void MarkDestroyed(SceneObject sceneObject) => markedObjects.Add(sceneObject);

    /// <summary>
    /// With a game time of 10 and 2.5 seconds, the entry falls due at 12.5 and is handled by the
    /// first DestroyMarked from then on.
    /// </summary>
    internal void DestroyLater(SceneObject sceneObject, float seconds) =>
        later.Add((Host.Current.Clock.GameTime + seconds, sceneObject));

    internal void DestroyMarked()
    {
        var now = Host.Current.Clock.GameTime;
        // Runs backwards, so that RemoveAt does not shift entries still to be visited.
        for (var i = later.Count - 1; i >= 0; i--)
        {
            // Entries of objects destroyed in the meantime leave the list early; DestroyNow
            // returns at once for them.
            if (later[i].Time > now && !later[i].Object.IsDestroyed)
                continue;
            markedObjects.Add(later[i].Object);
            later.RemoveAt(i);
        }

        // Loops by index, because callbacks may mark further components and objects.
        for (var i = 0; i < markedComponents.Count; i++)
            markedComponents[i].Object.Remove(markedComponents[i]);
        markedComponents.Clear();
        // Objects marked by the component callbacks above are still destroyed in this call;
        // components marked from here on wait for the next one.
        for (var i = 0; i < markedObjects.Count; i++)
            markedObjects[i].DestroyNow();
        markedObjects.Clear();
    }

    private void RunStarts()
    {
        // Loops by index, because starting a component may add others, which are started in the same pass.
        for (var i = 0; i < starting.Count; i++)
        {
            var component = starting[i];
            if (component.WasStarted || !component.IsRunning)
                continue;
            // Set before the call: if OnStarted disables its own component, Remove then leaves
            // this list alone. Otherwise the entry would vanish under the index, and the next
            // component would be skipped and then cleared without a start.
            component.WasStarted = true;
            component.Call(component.OnStarted, nameof(component.OnStarted));
        }

        starting.Clear();
    }
}
