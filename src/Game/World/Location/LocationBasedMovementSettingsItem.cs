namespace MorvaneWorld.World;

/// <summary>A named value in a field, for a developer who tunes the avatar's walk.</summary>
public sealed class LocationBasedMovementSettingsItem : Component
{
    public required TextField ValueInputField { get; init; }

    public required Label ValueNameLabel { get; init; }

    public void InitializeSettingsItem(string defaultValue, string valueName, Action<string> onValueChange)
    {
        ValueNameLabel.Text = valueName;
        ValueInputField.SetQuietly(defaultValue);
        ValueInputField.Changed += onValueChange;
    }
}
