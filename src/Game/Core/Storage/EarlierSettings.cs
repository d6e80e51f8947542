namespace MorvaneWorld.Core;

/// <summary>Earlier versions stored the settings for each world, with its other preferences.</summary>
public static class EarlierSettings
{
    /// <param name="settings">The settings of all worlds.</param>
    /// <param name="ownFile">The preferences of the player's own world. Its settings count most.</param>
    /// <param name="current">The preferences of the world that is about to be played, which may be the own one.</param>
    public static void MoveTo(Preferences settings, string ownFile, Preferences current)
    {
        if (settings.IsNew)
        {
            settings.CopyMissing(new Preferences(ownFile), DevicePrefsDataController.SettingKeys);
            settings.CopyMissing(current, DevicePrefsDataController.SettingKeys);
        }

        // A refusal in one world counts for all, but only once, because the player may change their mind.
        if (current.Has(SettingsProperty.ANALYTICS) && current.Get<int>(SettingsProperty.ANALYTICS) == 0)
            settings.Set(SettingsProperty.ANALYTICS, 0);
        current.Remove(SettingsProperty.ANALYTICS);
    }
}
