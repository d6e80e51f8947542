/*
 * Draws one segment of the weather wheel: a main icon, an additional weather icon, and an active
 * or inactive look. The data setters must run first, because SetWeather and SetMoonPhase only
 * search the lists stored there, and ShowAlone hides the additional icon again. Toggle changes
 * only colour, scale and opacity, not the sprites.
 */
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

/// <summary>One of the four times of day on the wheel. The current one is larger and shows the weather.</summary>
public sealed class WeatherDecor : Component
{
    private IReadOnlyList<WeatherIconData> weatherData = [];
    private IReadOnlyList<NightIconData> nightData = [];

    public required Graphic Background { get; init; }

    public required Image Icon { get; init; }

    public required Image AdditionalIcon { get; init; }

    /// <summary>The element that is scaled.</summary>
    public required RectTransform Root { get; init; }

    public Color Active { get; init; } = new(0.38f, 0.32f, 0.22f);

    public Color Inactive { get; init; } = new(0.64f, 0.59f, 0.51f);

    public float ActiveScale { get; init; } = 2;

    public float InactiveScale { get; init; } = 0.7f;

    public float InactiveAlpha { get; init; } = 0.4f;

    public void SetTimeOfDayData(TimeOfDayIconData entry) => ShowAlone(entry.Icon);

    public void SetNightData(IReadOnlyList<NightIconData> entries)
    {
        nightData = entries;
        // Shows the first icon that is not a full moon until SetMoonPhase picks one. Without such
        // an entry both icons stay unchanged.
        if (entries.FirstOrDefault(entry => entry.MoonPhase != MoonPhase.FullMoon) is { } usual)
            ShowAlone(usual.Icon);
    }

    public void SetWeatherData(IReadOnlyList<WeatherIconData> entries) => weatherData = entries;

    public void SetWeather(WeatherCode code)
    {
        // A missing entry and an entry without an icon both give null, which hides the additional
        // icon.
        var icon = weatherData.FirstOrDefault(entry => entry.WeatherCode == code)?.Icon;
        AdditionalIcon.Enabled = icon is not null;
        if (icon is not null)
            AdditionalIcon.Sprite = icon;
    }

    public void SetMoonPhase(MoonPhase phase)
    {
        // Without night data the list is empty and nothing changes, so the wheel can call this on
        // any segment.
        if (nightData.LastOrDefault(entry => entry.MoonPhase == phase) is { } moon)
            Icon.Sprite = moon.Icon;
    }

    /// <summary>A duration of 0 applies the change immediately.</summary>
    public void Toggle(bool enable, float duration)
    {
        Background.ColorTo(enable ? Active : Inactive, duration);
        Root.ScaleTo(enable ? ActiveScale : InactiveScale, duration).Unscaled();
        Icon.FadeTo(enable ? 1 : InactiveAlpha, duration);
        AdditionalIcon.FadeTo(enable ? 1 : 0, duration);
    }

    private void ShowAlone(Sprite icon)
    {
        Icon.Sprite = icon;
        AdditionalIcon.Enabled = false;
    }
}
