namespace MorvaneWorld.Audio;

/// <summary>The vibration hardware. Desktop computers have none.</summary>
public interface IHapticDevice
{
    void Play(HapticTypes kind, bool defaultToRegularVibrate);
}

public sealed class NoHapticDevice : IHapticDevice
{
    public void Play(HapticTypes kind, bool defaultToRegularVibrate)
    {
    }
}
