using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>
/// Samples the walker's position like a phone's GPS: about once per second, more often at high speed, and once after stopping. More
/// frequent readings would distort the speed calculation.
/// </summary>
public sealed class WalkerGps(Walker walker, LocationSettings settings, StartPlace start, MyCustomNative native) : ITickable
{
    private const double SecondsBetweenReadings = 1;
    private const double MinStep = 0.2;

    /// <summary>
    /// The avatar needs this many readings before it moves. They are sent immediately, to avoid a delay after a key press.
    /// </summary>
    private const int FirstReadings = 2;

    private S2LatLng? last;
    private double lastTime;
    private int sinceStanding;

    public void Tick()
    {
        if (!walker.IsPlaced)
            return;
        var place = walker.Place;
        var now = Host.Current.Clock.RealTime;
        var isStanding = walker.ForwardPush == 0;
        var moved = last?.DistanceTo(place) ?? double.PositiveInfinity;
        var isDue = isStanding || sinceStanding < FirstReadings || now - lastTime >= SecondsBetweenReadings;
        if (moved >= settings.UpdateDistance || moved >= MinStep && isDue)
        {
            last = place;
            lastTime = now;
            sinceStanding++;
            start.Remember(place);
            native.ReportLocation(place);
        }

        if (isStanding)
            sinceStanding = 0;
    }
}
