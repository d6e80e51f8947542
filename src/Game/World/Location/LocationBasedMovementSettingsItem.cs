namespace MorvaneWorld.World;

/// <summary>Developer tool: an input field for a named movement setting of the avatar.</summary>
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
