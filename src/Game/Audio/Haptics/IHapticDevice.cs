namespace MorvaneWorld.Audio;

/// <summary>What the player can feel. A computer has nothing of the kind.</summary>
public interface IHapticDevice
{
    void Play(HapticKind kind, bool defaultToRegularVibrate);
}

public sealed class NoHapticDevice : IHapticDevice
{
    public void Play(HapticKind kind, bool defaultToRegularVibrate)
    {
    }
}
