/*
 * Adds a component to the camera that reads the game clock each frame, takes one second as one
 * hour, and passes the matching time of day and tint to the look of the meadow.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.World;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Scenery;

/// <summary>Shows a place from midnight to midnight, with one hour per second.</summary>
public sealed class PlaceDayPage : GalleryEntry
{
    public override string Name => "place-day";

    public override string About => "A whole day in the meadow, an hour a second";

    public override void Open() => Framing.CreateCamera().Object.Add(new Passing(Places.All["meadow"].Copy().Require<PlaceLook>()));

    private sealed class Passing(PlaceLook look) : Component
    {
        protected override void OnUpdate()
        {
            var hour = (float)(Host.Current.Clock.GameTime % 24);
            // The night arm has to come first, or hour 3 would count as sunrise and hour 22 as
            // sunset. Hour 19 itself is still sunset.
            var time = hour switch
            {
                < 5 or > 19 => TimeOfDay.Night,
                < 6 => TimeOfDay.Sunrise,
                > 18 => TimeOfDay.Sunset,
                _ => TimeOfDay.Day,
            };
            look.Set(time, WeatherControl.SelWeather.Default, WorldFeature.WeatherSettings.TimeBasedEnviroColor.Evaluate(hour / 24));
        }
    }
}
