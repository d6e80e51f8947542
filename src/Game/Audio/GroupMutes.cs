namespace MorvaneWorld.Audio;

/// <summary>
/// Tracks muted mixer parameters and the values to restore. The player's settings and the game mute independently: a group is audible
/// only when neither mutes it.
/// </summary>
internal sealed class GroupMutes(Mixer mixer)
{
    [Flags]
    public enum By
    {
        Game = 1,
        Setting = 2,
    }

    private readonly Dictionary<string, (By Reasons, float Restore)> muted = [];

    public bool IsMuted(string name) => muted.ContainsKey(name);

    public void Mute(IEnumerable<string> names, By reason)
    {
        foreach (var name in names)
        {
            if (muted.TryGetValue(name, out var known))
            {
                muted[name] = (known.Reasons | reason, known.Restore);
            }
            else if (mixer.TryGet(name, out var decibels))
            {
                muted[name] = (reason, decibels);
                mixer.Set(name, Decibels.Silence);
            }
        }
    }

    public void Unmute(IEnumerable<string> names, By reason)
    {
        foreach (var name in names)
        {
            if (!muted.TryGetValue(name, out var known))
                continue;
            var left = known.Reasons & ~reason;
            if (left != 0)
            {
                muted[name] = (left, known.Restore);
                continue;
            }

            muted.Remove(name);
            mixer.Set(name, known.Restore);
        }
    }

    /// <summary>Sets the volume to restore when the group is unmuted.</summary>
    public void SetRestore(string name, float decibels) => muted[name] = (muted[name].Reasons, decibels);
}
