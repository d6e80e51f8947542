namespace MorvaneWorld.Engine;

/// <summary>
/// The values that a routine may yield, besides null (the next frame), a nested routine, and any <see cref="IAwaitable"/>.
/// </summary>
public static class Wait
{
    public static readonly object EndOfFrame = new();

    /// <summary>Waits in game time, which is affected by slow motion.</summary>
    public static IAwaitable Seconds(float seconds)
    {
        var clock = Host.Current.Clock;
        var end = clock.GameTime + seconds;
        return new Condition(() => clock.GameTime >= end);
    }

    public static IAwaitable RealSeconds(float seconds)
    {
        var clock = Host.Current.Clock;
        var end = clock.RealTime + seconds;
        return new Condition(() => clock.RealTime >= end);
    }

    /// <summary>
    /// Checks the condition immediately and then once a frame. If it already holds, the routine continues without waiting.
    /// </summary>
    public static IAwaitable Until(Func<bool> condition) => new Condition(condition);

    public static IAwaitable For(Task task) => new Condition(() => task.IsCompleted);

    private sealed class Condition(Func<bool> condition) : IAwaitable
    {
        public bool IsDone => condition();
    }
}
