/*
 * Finds by reflection which callbacks a component class overrides and caches the answer by type,
 * so that ComponentLoop lists a component only for those.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace MorvaneWorld.Engine;

/// <summary>Which of the callbacks a component class overrides; looked up once per class.</summary>
internal sealed record ComponentCallbacks(
    bool Starts, bool Updates, bool Animates, bool LateUpdates, bool FixedUpdates, bool Follows, bool Quits)
{
    private static readonly ConcurrentDictionary<Type, ComponentCallbacks> Known = new();

    /// <summary>
    /// The arguments follow the order of the record's parameters; all are bool, so a swap would
    /// still compile.
    /// </summary>
    public static ComponentCallbacks Of(Type type) => Known.GetOrAdd(type, static t => new ComponentCallbacks(
        Overrides(t, nameof(Component.OnStarted)),
        Overrides(t, nameof(Component.OnUpdate)),
        Overrides(t, nameof(Component.OnAnimate)),
        Overrides(t, nameof(Component.OnLateUpdate)),
        Overrides(t, nameof(Component.OnFixedUpdate)),
        Overrides(t, nameof(Component.OnFollowPicture)),
        Overrides(t, nameof(Component.OnQuit))));

    /// <summary>
    /// The empty type array selects the parameterless method, so overloads in a subclass do not
    /// make the lookup ambiguous.
    /// </summary>
    private static bool Overrides(Type type, string name) =>
        type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [])!.DeclaringType
        != typeof(Component);
}
