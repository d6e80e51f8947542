namespace MorvaneWorld.Options;

/// <summary>Two-way bindings between controls and settings, for the lifetime of the control.</summary>
public static class SettingBindings
{
    public static void Follow(this Toggle toggle, BoolGameSetting setting)
    {
        toggle.SetQuietly(setting.Get());
        toggle.Changed.Add(setting.Set);
        setting.Changed += toggle.SetQuietly;
        toggle.Own(new ActionDisposable(() => setting.Changed -= toggle.SetQuietly));
    }

    /// <param name="write">Updates the description of the value, after it has been applied.</param>
    public static void Follow(this Slider slider, IntGameSetting setting, Action write)
    {
        slider.SetQuietly(setting.Get());
        write();
        slider.Changed.Add(value =>
        {
            setting.Set((int)value);
            write();
        });
    }
}
