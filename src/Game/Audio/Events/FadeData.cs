namespace MorvaneWorld.Audio;

/// <param name="VolumePercent">The volume at the quiet end of the fade, as a fraction of the sound's volume.</param>
/// <param name="Duration">Seconds.</param>
/// <param name="UseUnscaledTime">Whether the fade ignores the game's time scale.</param>
public sealed record FadeData(float VolumePercent, float Duration, bool UseUnscaledTime = false, bool IsOn = true)
{
    public bool Enabled => IsOn && Duration > 0f;
}
