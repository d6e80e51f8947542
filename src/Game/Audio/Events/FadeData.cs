namespace MorvaneWorld.Audio;

/// <param name="VolumePercent">The quiet end of the fade, as a part of the sound's volume.</param>
/// <param name="Duration">Seconds.</param>
/// <param name="UseUnscaledTime">Runs in real time, not slowed down with the game.</param>
public sealed record FadeData(float VolumePercent, float Duration, bool UseUnscaledTime = false, bool IsOn = true)
{
    public bool Enabled => IsOn && Duration > 0f;
}
