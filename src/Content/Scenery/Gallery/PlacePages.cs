/*
 * Makes one gallery page for each key of `Places.All`. Opening a page copies its place and puts a
 * `Tour` on the camera, which turns the camera every frame while a routine steps the look of the
 * place through weathers and times of day.
 */
using System.Collections;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.World;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Scenery;

/// <summary>Shows each location. The camera rotates once while all times of day and weather types are shown.</summary>
public sealed class PlacePages : GalleryEntry
{
    private readonly string place;

    /// <summary>
    /// Without a name the page shows the meadow, so that key has to stay in `Places.All`.
    /// </summary>
    public PlacePages() : this("meadow")
    {
    }

    private PlacePages(string place) => this.place = place;

    public override string Name => $"place-{place}";

    public override string About => "A place of fights and dialogues, all round, at every hour and in every weather";

    protected override IEnumerable<GalleryEntry> Entries => Places.All.Keys.Select(name => new PlacePages(name));

    public override void Open() => Framing.CreateCamera().Object.Add(new Tour(Places.All[place].Copy().Require<PlaceLook>()));

    private sealed class Tour(PlaceLook look) : Component
    {
        private const float SecondsPerView = 3;
        /// <summary>
        /// One turn takes 45 seconds, which is 15 views of 3 seconds.
        /// </summary>
        private const float DegreesPerSecond = 8;

        protected override void OnStarted() => StartRoutine(ChangeConditions());

        protected override void OnUpdate() => Transform.Rotate(new(0, DegreesPerSecond * Host.Current.Clock.FrameTime, 0));

        private IEnumerator ChangeConditions()
        {
            // `Distinct` keeps first occurrences, so Default and then RainHeavy lead and don't
            // come again within a round. The wait inside is what lets frames pass in this endless
            // loop.
            while (true)
                foreach (var weather in Enum.GetValues<SelWeather>().Prepend(SelWeather.RainHeavy).Prepend(SelWeather.Default).Distinct())
                    foreach (var time in (TimeOfDay[])[TimeOfDay.Day, TimeOfDay.Sunset, TimeOfDay.Night, TimeOfDay.Sunrise])
                    {
                        look.Set(time, weather);
                        yield return Wait.Seconds(SecondsPerView);
                    }
        }
    }
}
