/*
 * Shows the camp fire in the gallery under changing conditions. Open sets up the camera, the fire,
 * its particles and the meadow once, then hands the look of the meadow to a routine. From then on
 * ChangeConditions only switches that look, while the fire stays where it is.
 */
using System.Collections;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Effects;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Story;

public sealed class CampfirePage : GalleryEntry
{
    private const float SecondsPerView = 2;

    public override string Name => "campfire";

    public override string About => "The camp fire in the meadow, at every hour and in every weather";

    public override void Open()
    {
        Framing.CreateCamera();
        var fire = QuestProps.Campfire().Copy();
        fire.Transform.Position = new(-0.85f, 0, 2.6f);
        ParticleEffects.Campfire.Copy().Transform.Position = new(0, 0.1f, 2.85f);
        RoutineRunner.PlayRoutine(ChangeConditions(Places.All["meadow"].Copy().Require<PlaceLook>()));
    }

    private static IEnumerator ChangeConditions(PlaceLook look)
    {
        // Never ends by itself. One round has 3 weathers with 4 hours each, so 12 views in 24
        // seconds.
        while (true)
            foreach (var weather in (SelWeather[])[SelWeather.Snow, SelWeather.Default, SelWeather.RainHeavy])
                foreach (var time in (TimeOfDay[])[TimeOfDay.Sunset, TimeOfDay.Day, TimeOfDay.Night, TimeOfDay.Sunrise])
                {
                    look.Set(time, weather);
                    yield return Wait.Seconds(SecondsPerView);
                }
    }
}
