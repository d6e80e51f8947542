/*
 * Edits the set of hidden tags in the game settings, which UITagBasedObject checks in
 * ShouldBeVisible; the commands touch no UI element themselves.
 */
namespace MorvaneWorld.Items;

/// <summary>Console commands that hide groups of UI elements, for pictures without them.</summary>
public sealed class UITagCommands(IGameSettingsProvider settings, UITagsManager tags)
{
    [Command("ToggleUI", "Hides or shows the UI elements with this tag: Map, Menu, Fight or Bomb")]
    public void Toggle(string tag)
    {
        var hidden = settings.HideUITags();
        // Ignores case but goes on with the listed spelling: "map" finds "Map", and "Map" is what
        // gets added or removed, so it matches the elements' tags.
        if (tags.UITags.FirstOrDefault(known => known.Equals(tag, StringComparison.OrdinalIgnoreCase)) is not { } found)
            Log.Warning($"There is no UI tag \"{tag}\". Known tags: {string.Join(", ", tags.UITags)}");
        else if (hidden.Get().Contains(found))
            hidden.Remove(found);
        else
            hidden.Add(found);
    }

    [Command("HideUI", "Hides the whole UI. ShowUI shows it again")]
    public void HideAll()
    {
        foreach (var tag in tags.UITags)
            settings.HideUITags().Add(tag);
    }

    [Command("ShowUI")]
    public void ShowAll() => settings.HideUITags().Reset();
}
