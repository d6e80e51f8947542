/*
 * Checks what a location does to the picture. A place is copied from Places.All, its PlaceLook is
 * set, and the lighting object and shader globals of the host's RenderScene are read back. Tests
 * that render own a TestGame and create it before copying the place, while the palette test only
 * computes values. Colours are mostly judged by the ratio of red to blue.
 */
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Tests.Content.Scenery;

public sealed class PlaceTests
{
    [Fact]
    public void Location_sets_its_lighting_and_restores_the_previous_one()
    {
        using var game = new TestGame();
        var picture = game.Host.RenderScene;
        var ofTheMap = picture.Lighting;
        // Kept beside the reference, because the same object could come back with its colour
        // overwritten while the place was active.
        var sunOfTheMap = picture.Lighting.SunColor;
        var place = Places.All["shore"].Copy();
        place.Require<PlaceLook>().Set(TimeOfDay.Night, SelWeather.Thunderstorm);
        game.Frames(2);
        Assert.NotSame(ofTheMap, picture.Lighting);

        // Switching the place off is enough to put the old lighting back; no frame runs before the
        // check.
        place.ActiveSelf = false;
        Assert.Same(ofTheMap, picture.Lighting);
        Assert.Equal(sunOfTheMap, ofTheMap.SunColor);
        Assert.True(ofTheMap.SunIntensity > 0);
    }

    [Fact]
    public void Light_of_a_location_gets_warmer_in_the_late_afternoon()
    {
        using var game = new TestGame();
        var look = Places.All["meadow"].Copy().Require<PlaceLook>();
        var (noon, late) = (WarmthAt(12), WarmthAt(17.5f));
        Assert.True(late.Scenery > noon.Scenery * 1.3f && late.Actors > noon.Actors * 1.1f, $"{noon} {late}");

        (float Scenery, float Actors) WarmthAt(float hour)
        {
            // The tint is looked up by the fraction of the day: 12 gives 0.5 and 17.5 about 0.73.
            // Dividing red by blue below cancels brightness, so a dimmer evening still counts as
            // warmer.
            look.Set(TimeOfDay.Day, SelWeather.Default, DayLight.TintOfPlaces.Evaluate(hour / 24));
            var scenery = game.Host.RenderScene.Globals.Get(MorvaneWorld.Engine.Drawing.ShaderProperty.Id("_PlaceSun"));
            var actors = game.Host.RenderScene.Lighting.SunColor;
            return (scenery.X / scenery.Z, actors.R / actors.B);
        }
    }

    [Theory]
    [InlineData(TimeOfDay.Day)]
    [InlineData(TimeOfDay.Night)]
    public void Sun_of_a_scene_colours_horizon_and_ground_at_every_hour(TimeOfDay time)
    {
        using var game = new TestGame();
        var look = Places.All["meadow"].Copy().Require<PlaceLook>();
        look.Set(time, SelWeather.Default);
        // This colour has 255 red to 120 blue, a ratio of about 2.1. The globals need only 1.2,
        // which leaves room for mixing with the look's own colours.
        look.SetSun(Color.FromHex("FFB478"));
        foreach (var name in (string[])["_PlaceSun", "_PlaceHaze"])
        {
            var color = game.Host.RenderScene.Globals.Get(MorvaneWorld.Engine.Drawing.ShaderProperty.Id(name));
            Assert.True(color.X > color.Z * 1.2f, $"{name} {color}");
        }
    }

    [Fact]
    public void Ground_texture_follows_rotated_and_moved_scenery()
    {
        using var game = new TestGame();
        var scenery = Places.All["street"].Copy().FindByTag("Background")!.Transform;
        scenery.EulerAngles = new(0, 90, 0);
        scenery.Position = new(0, 0, 2);
        game.Frames(2);
        var pose = game.Host.RenderScene.Globals.Get(MorvaneWorld.Engine.Drawing.ShaderProperty.Id("_PlacePose"));
        // The expected values match the cosine and negative sine of 90 degrees, followed by x and
        // z of the position. A distance is compared because the cosine is not exactly zero in
        // floating point.
        Assert.Equal(0, Vector4.Distance(new(0, -1, 0, 2), pose), 0.001f);
    }

    [Fact]
    public void Colours_differ_by_time_and_weather_and_actors_remain_visible()
    {
        var palettes = (
            from time in Enum.GetValues<TimeOfDay>().Except([TimeOfDay.None])
            from weather in Enum.GetValues<SelWeather>()
            select PlacePalette.Of(time, weather)).ToList();
        Assert.Distinct(palettes);
        // The glow has to exceed the far colour by 0.3 in green: with 0.5 far away it must be
        // above 0.8.
        Assert.All(palettes, palette => Assert.True(palette.Key.G > 0.75f && palette.Glow.G > palette.Far.G + 0.3f, palette.ToString()));
    }
}
