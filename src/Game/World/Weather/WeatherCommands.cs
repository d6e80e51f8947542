/*
 * Console commands that write debug weather settings. The setters go through Force, which also
 * turns on the Weather setting that RealWeather turns off.
 */
namespace MorvaneWorld.World;

/// <summary>Console commands that set the weather.</summary>
public sealed class WeatherCommands(IDebugSettingsProvider settings)
{
    [Command("SetWeather", "1 thunderstorm, 2 drizzle, 3 rain, 4 snow, 5 fog, 6 clear, 7 clouds.")]
    public void SetWeather(int code) => Force(() => settings.WeatherType.Set(code));

    /// <summary>
    /// Values outside the range are clamped, so 7 becomes 3, sunset.
    /// </summary>
    [Command("SetTimeOfDay", "0 day, 1 night, 2 sunrise, 3 sunset.")]
    public void SetTimeOfDay(int time) => Force(() => settings.TimeOfDay.Set(Math.Clamp(time, 0, 3)));

    [Command("SetFullMoon", "1 full, 0 as it is.")]
    public void SetFullMoon(int isFull) => Force(() => settings.FullMoon.Set(isFull != 0));

    [Command("RealWeather", "Back to what the sky says.")]
    public void RealWeather() => settings.Weather.Set(false);

    private void Force(Action change)
    {
        // Switched on before the change, so listeners to the change already find it set.
        settings.Weather.Set(true);
        change();
    }
}
