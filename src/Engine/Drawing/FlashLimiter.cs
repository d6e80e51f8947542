namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// Limits how often a large part of the screen flashes, whatever causes it. More than three such flashes a second can cause seizures.
/// </summary>
public sealed class FlashLimiter(Clock clock)
{
    /// <summary>In real seconds. Two flashes a second leave room for one that is always shown.</summary>
    private const double Interval = 0.5;

    private double last = double.NegativeInfinity;

    /// <summary>To be called for each flash that can be left out. Returns whether it may be shown.</summary>
    public bool TryFlash()
    {
        if (clock.RealTime - last < Interval)
            return false;
        Count();
        return true;
    }

    /// <summary>To be called for each flash that is always shown, such as an explosion.</summary>
    public void Count() => last = clock.RealTime;
}
