namespace MorvaneWorld.Engine;

/// <summary>
/// Builds an object tree and wires its parts: what an editor would have saved in a file. The method runs anew for
/// each copy.
/// </summary>
public delegate SceneObject Template();

/// <summary>Instantiates templates. Component callbacks run after the whole tree is built and injected.</summary>
public static class TemplateExtensions
{
    [ThreadStatic]
    private static int building;

    internal static bool IsBuilding => building > 0;

    /// <summary>
    /// A new copy below <paramref name="parent"/>, named after the template and "(Clone)". With a container, every
    /// component of it is injected, inactive ones included.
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
