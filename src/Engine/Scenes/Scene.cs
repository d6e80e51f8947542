/*
 * Keeps the list of root objects in step with each root's rootScene field, so that adding a root
 * here takes it out of its former scene, and unloading destroys whole trees.
 */
namespace MorvaneWorld.Engine;

/// <summary>A set of root objects that is loaded and unloaded together.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> roots = [];

    public IReadOnlyList<SceneObject> Roots => roots;

    public T? Find<T>(bool includeInactive = false)
        where T : class =>
        roots.Select(root => root.GetComponentInChildren<T>(includeInactive)).FirstOrDefault(found => found is not null);

    internal void Add(SceneObject root)
    {
        root.rootScene?.Remove(root);
        root.rootScene = this;
        roots.Add(root);
    }

    internal void Remove(SceneObject root)
    {
        roots.Remove(root);
        if (root.rootScene == this)
            root.rootScene = null;
    }

    internal void Unload()
    {
        // DestroyNow takes the root out of this list, which ends the loop; roots added by
        // callbacks meanwhile are destroyed as well.
        while (roots.Count > 0)
            roots[^1].DestroyNow();
    }
}
