/*
 * Turns a clip event into calls on an object. Raise runs the event's own action if it has one;
 * otherwise it asks Known for each component's receiver, which Find looks up by reflection on a
 * first request. Receiver then converts the argument to the parameter's type and invokes the
 * method. Raise only reports by its result that nothing matched; logging that is left to
 * ReportMissing.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace MorvaneWorld.Engine.Animation;

/// <summary>Invokes the method that a clip event names, on every component of an object that has one.</summary>
internal static class EventCalls
{
    private const BindingFlags Methods =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Null is stored too, so a type without the method is not searched again.
    /// </summary>
    private static readonly ConcurrentDictionary<(Type, string), Receiver?> Known = new();

    /// <summary>Names of objects and of methods that they lack. Each is logged once.</summary>
    private static readonly ConcurrentDictionary<(string, string), bool> Missing = new();

    /// <summary>Returns false if no component has the method.</summary>
    public static bool Raise(SceneObject on, ClipEvent raised)
    {
        if (raised.Action is { } action)
        {
            Guard.Run(action, $"an event of the animator on {on}");
            return true;
        }

        // By index: a receiver may add or remove components.
        var components = on.Components;
        var isHandled = false;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (Known.GetOrAdd((component.GetType(), raised.Method), static key => Find(key.Item1, key.Item2)) is not { } receiver)
                continue;
            // Set before the call, so a method that throws still counts as found.
            isHandled = true;
            // Caught per component, so that one failure does not keep the rest from being called.
            try
            {
                receiver.Call(component, raised.Argument);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{raised.Method} of {component}, called by its animator");
            }
        }

        return isHandled;
    }

    public static void ReportMissing(SceneObject on, ClipEvent raised)
    {
        // The key holds the object's name, so objects that share a name share one warning.
        if (Missing.TryAdd((on.Name, raised.Method), true))
            Log.Warning($"No component on \"{on.Name}\" has a method {raised.Method}, which its animator calls.");
    }

    private static Receiver? Find(Type type, string name)
    {
        // Goes from the most derived type upwards, since DeclaredOnly hides inherited methods;
        // this also reaches private methods of base classes.
        for (var at = type; at is not null && at != typeof(Component); at = at.BaseType)
        {
            // Among overloads of one type, the one that takes an argument wins over the one
            // without.
            var found = at.GetMethods(Methods).Where(method => method.Name == name && method.GetParameters().Length < 2)
                .MaxBy(method => method.GetParameters().Length);
            if (found is not null)
                return new Receiver(MethodInvoker.Create(found), found.GetParameters().FirstOrDefault()?.ParameterType);
        }

        return null;
    }

    private sealed record Receiver(MethodInvoker Method, Type? Takes)
    {
        public void Call(Component component, object? argument)
        {
            if (Takes is null)
                Method.Invoke(component);
            else
                Method.Invoke(component, Fit(argument, Takes));
        }

        /// <summary>
        /// Null becomes the default of a value type, such as 0 for int. Enums come before
        /// ChangeType, which cannot convert to them.
        /// </summary>
        private static object? Fit(object? argument, Type to) => argument switch
        {
            null => to.IsValueType ? Activator.CreateInstance(to) : null,
            _ when to.IsInstanceOfType(argument) => argument,
            string text when to.IsEnum => Enum.Parse(to, text, ignoreCase: true),
            _ when to.IsEnum => Enum.ToObject(to, argument),
            _ => Convert.ChangeType(argument, to, CultureInfo.InvariantCulture),
        };
    }
}
