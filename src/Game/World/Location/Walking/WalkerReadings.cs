using MorvaneWorld.Geo;
using MorvaneWorld.Platform;

namespace MorvaneWorld.World;

/// <summary>
/// Senses the walker's place as a phone would sense its own: about once a second, more often on a fast way, and once more
/// when they stop. Finer steps would tell nothing and make every speed wrong.
/// </summary>
public sealed class WalkerReadings(Walker walker, LocationSettings settings, StartPlace start, MyCustomNative native) : ITickable
{
    private const double SecondsBetweenReadings = 1;
    private const double SmallestStep = 0.2;

    /// <summary>The avatar waits for so many before it sets out: they come at once, or every key would seem to stick.</summary>
    private const int FirstReadings = 2;

    private S2LatLng? last;
    private double lastTime;
    private int sinceStanding;

    public void Tick()
    {
        if (!walker.IsPlaced)
            return;
        var (place, now) = (walker.Place, Host.Current.Clock.RealTime);
        var isStanding = walker.ForwardPush == 0;
        var moved = last?.DistanceTo(place) ?? double.PositiveInfinity;
        var isDue = isStanding || sinceStanding < FirstReadings || now - lastTime >= SecondsBetweenReadings;
        if (moved >= settings.UpdateDistance || moved >= SmallestStep && isDue)
        {
            (last, lastTime) = (place, now);
            sinceStanding++;
            start.Remember(place);
            native.ReportLocation(place);
        }

        if (isStanding)
            sinceStanding = 0;
    }
}
