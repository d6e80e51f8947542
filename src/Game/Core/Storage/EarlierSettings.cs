namespace MorvaneWorld.Core;

/// <summary>Earlier versions stored the settings for each world, with its other preferences.</summary>
public static class EarlierSettings
{
    /// <summary>In the settings: analytics were off at a start, so whoever enabled them later did so on purpose.</summary>
    private const string HasRefused = "HasRefusedAnalytics";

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

        // A refusal in one world counts for all, until the player changes their mind. That of the own world was copied when the settings were
        // new: if they differ by now, the player has chosen since.
        if (Refuses(current) && !settings.Has(HasRefused) && !Refuses(new Preferences(ownFile)))
            settings.Set(SettingsProperty.ANALYTICS, 0);
        if (Refuses(settings))
            settings.Set(HasRefused, 1);
    }

    private static bool Refuses(Preferences file) => file.Has(SettingsProperty.ANALYTICS) && file.Get<int>(SettingsProperty.ANALYTICS) == 0;
}
