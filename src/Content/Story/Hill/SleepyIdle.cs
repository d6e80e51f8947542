namespace MorvaneWorld.Content.Story;

/// <summary>
/// The idle animation of a monster that is sung to sleep: it breathes at half speed, and its head sinks and is raised again.
/// </summary>
public static class SleepyIdle
{
    private const float Seconds = 6.8f;
    private const int Nods = 2;

    /// <summary>The range of the head's rotation, as fractions of the pose.</summary>
    private const float MinWeight = 0.35f, MaxWeight = 1;

    /// <summary>Replaces "idle". Each monster needs its own instance, because it stores that monster's clips.</summary>
    public static Clip Create()
    {
        (Clip Idle, Clip Bowed)? known = null;
        return new Clip("half_asleep", Seconds, loops: true).Add(new ScriptedMotion((animator, time, weight) =>
        {
            var (idle, bowed) = known ??= (Find(animator, "idle"), Find(animator, "down_pose"));
            idle.Apply(animator, time / Seconds * idle.Length, weight);
            bowed.Apply(animator, 0, weight * float.Lerp(MinWeight, MaxWeight, Ease.InOutCubic(Sinking(time * Nods / Seconds % 1))));
        }));
    }

    /// <returns>From 0 to 1.</returns>
    private static float Sinking(float part) => part < 0.8f ? part / 0.8f : (1 - part) / 0.2f;

    private static Clip Find(Animator animator, string name) => animator.Plan!.Clips.First(clip => clip.Name == name);
}
