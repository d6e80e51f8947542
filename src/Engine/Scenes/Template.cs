namespace MorvaneWorld.Engine;

/// <summary>Builds an object tree and connects its parts, like a prefab. It is called again for each copy.</summary>
public delegate SceneObject Template();

/// <summary>Instantiates templates. Component callbacks run after the whole tree is built and injected.</summary>
public static class TemplateExtensions
{
    [ThreadStatic]
    private static int building;

    internal static bool IsBuilding => building > 0;

    /// <summary>
    /// Creates a copy below <paramref name="parent"/>, named after the template with the suffix "(Clone)". With a container, all of its
    /// components are injected, including inactive ones.
    /// </summary>
    public static SceneObject Copy(this Template template, Transform? parent = null, Container? container = null)
    {
        building++;
        SceneObject copy;
        try
        {
            copy = template();
            copy.Name += "(Clone)";
            if (parent is not null)
                copy.Transform.SetParent(parent, keepWorldPose: false);
            if (container is not null)
                container.InjectTree(copy);
        }
        finally
        {
            building--;
        }

        if (building == 0)
            copy.RefreshActivity();
        return copy;
    }
}
