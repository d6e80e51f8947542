/*
 * Holds the callbacks behind members such as Button.Clicked and ScrollView.Scrolled, in one class
 * without an argument and one with. Both keep them in a LiveList, which Invoke walks, logging
 * whatever a callback throws. The operators let a property be used like an event, with += and -=.
 */
namespace MorvaneWorld.Engine.Ui;

/// <summary>A list of callbacks, called in order.</summary>
public sealed class Listeners
{
    private readonly LiveList<Action> actions = new();

    public int Count => actions.Count;

    public void Add(Action action) => actions.Add(action);

    public void Remove(Action action) => actions.Remove(action);

    public void RemoveAll() => actions.Clear();

    public void Invoke()
    {
        foreach (var action in actions)
        {
            // The try is inside the loop, so that after a callback throws the next ones still run
            // and the caller sees no exception.
            try
            {
                action();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"listener {action.Method.DeclaringType?.Name}.{action.Method.Name}");
            }
        }
    }

    /// <summary>
    /// Changes the left operand and returns it, so += on a property assigns the same instance back
    /// and needs a setter.
    /// </summary>
    public static Listeners operator +(Listeners listeners, Action action)
    {
        listeners.Add(action);
        return listeners;
    }

    public static Listeners operator -(Listeners listeners, Action action)
    {
        listeners.Remove(action);
        return listeners;
    }
}

/// <summary>A list of callbacks, called in order. A callback that is removed during a call is not called any more.</summary>
public sealed class Listeners<T>
{
    private readonly LiveList<Action<T>> actions = new();

    public int Count => actions.Count;

    public void Add(Action<T> action) => actions.Add(action);

    public void Remove(Action<T> action) => actions.Remove(action);

    public void RemoveAll() => actions.Clear();

    public void Invoke(T value)
    {
        foreach (var action in actions)
        {
            try
            {
                action(value);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"listener {action.Method.DeclaringType?.Name}.{action.Method.Name}");
            }
        }
    }

    /// <summary>
    /// Makes no copy: after b = a + f, a and b are one list that contains f.
    /// </summary>
    public static Listeners<T> operator +(Listeners<T> listeners, Action<T> action)
    {
        listeners.Add(action);
        return listeners;
    }

    public static Listeners<T> operator -(Listeners<T> listeners, Action<T> action)
    {
        listeners.Remove(action);
        return listeners;
    }
}
