/*
 * Toggles overlay panels by name, keeping the open ones in a dictionary so that a second call
 * destroys the copy that the first one made.
 */
namespace MorvaneWorld.Core;

/// <summary>Panels with internal values, which the console shows by name.</summary>
public sealed class DeveloperOverlays(DeveloperOverlays.Templates templates, Container container)
{
    private readonly Dictionary<string, SceneObject> shown = [];

    public sealed record Templates(IReadOnlyDictionary<string, Template> ByName);

    [Command("ToggleOverlay", "Shows or hides internal values: Volumes or Movement")]
    public string Toggle(string name)
    {
        // Removing comes first: a name that was open is closed, and only otherwise is its template
        // looked up.
        if (shown.Remove(name, out var overlay))
            overlay.Destroy();
        else if (templates.ByName.TryGetValue(name, out var template))
            shown[name] = template.Copy(null, container);
        else
            return $"There are only {string.Join(", ", templates.ByName.Keys)}.";
        return "";
    }
}
