/*
 * Starts presentations of monsters and people from the map and checks the surroundings:
 * background, gestures, sound, colour grading, weather and whether the map is frozen. Run sends
 * text commands to set up weather and time, Graphs starts the presentation, and Surrender with
 * UntilBackOnMap leads back. Tests that count signals subscribe just before the step they examine,
 * so that earlier signals stay out of the result. The last tests open windows over the map and
 * resize the screen instead.
 */
using MorvaneWorld.Audio;
using MorvaneWorld.Bestiary;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Options;
using MorvaneWorld.People;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class BackgroundTests() : GraphGame(isDeveloper: true)
{
    [Fact]
    public void Selected_background_replaces_the_default_one()
    {
        Game.Signals.Fire(new ShowWindow(new SettingsData()));
        var selector = Game.UntilWindow<SettingsWindow>().Object.GetComponentInChildren<BackgroundSelector>()!;
        Game.Click(selector.RightButton);
        // The choice has to be confirmed before the windows close and the presentation starts,
        // because the background is checked on the next place that loads.
        Game.Click(selector.ConfirmButton!);
        Game.CloseWindows();

        Graphs.StartPresentation(new PresentedMonster("mossjaw"));
        var backgrounds = Game.Get<IBackgroundManager>();
        Game.Until(() => backgrounds.CurrentBackground is not null);
        Assert.StartsWith("forest", backgrounds.CurrentBackground!.RootObjects[0].Name, StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public void A_presented_person_holds_their_thing_and_answers_a_click_with_a_gesture()
    {
        Graphs.StartPresentation(new NonPoiInstanceData("flautist"));
        Game.Until(() => Game.Host.Scenes.Find<PersonGestures>() is { Holding: Hold.Flute });
        var person = Game.Host.Scenes.Find<PersonGestures>()!;
        // Two seconds' worth of frames at 60 per second pass without a gesture, so the one that
        // follows can be put down to the click.
        Game.Frames(120);
        Assert.False(person.IsGesturing);
        Game.ClickAt(Game.Host.Screen.Size / 2);
        Assert.True(person.IsGesturing);
        Game.Surrender();
        Game.UntilBackOnMap();
    }

    /// <summary>The audio device gets its short buffer then, at the latest. Otherwise all sounds of a fight would be late.</summary>
    [Fact]
    public void Sound_can_be_interrupted_on_the_way_to_another_scene()
    {
        var changes = 0;
        // The handler is attached before the presentation starts, and the wait ends as soon as a
        // background exists. By then the event must have come exactly once.
        Game.Host.Sound.SceneChanging += () => changes++;
        Graphs.StartPresentation(new PresentedMonster("mossjaw"));
        var backgrounds = Game.Get<IBackgroundManager>();
        Game.Until(() => backgrounds.CurrentBackground is not null);
        Assert.Equal(1, changes);
    }

    [Fact]
    public void Night_colour_grading_applies_until_the_map_returns()
    {
        Run("SetWeather(6)");
        Run("SetTimeOfDay(1)");
        var isGraded = new List<bool>();
        // Subscribed after the two commands, so a toggle they cause is not recorded. What remains
        // is one switch on for the encounter and one switch off on the way back.
        Game.Signals.Subscribe<ToggleLUTSignal>(toggle => isGraded.Add(toggle.Value));
        Graphs.StartPresentation(new PresentedMonster("mossjaw"));
        Game.Surrender();
        Game.UntilBackOnMap();
        Assert.Equal([true, false], isGraded);
    }

    [Fact]
    public void Weather_that_changes_during_an_encounter_waits_for_the_map()
    {
        Run("SetWeather(6)");
        Graphs.StartPresentation(new PresentedMonster("mossjaw"));
        Game.Until(() => Game.Host.Scenes.Find<PlaceLook>() is not null);
        Game.Frames(60);
        // Recording starts when the place has been up for 60 frames, past any toggle from entering
        // it. The list must stay empty after the command and get its single entry on the map.
        var isGraded = new List<bool>();
        Game.Signals.Subscribe<ToggleLUTSignal>(toggle => isGraded.Add(toggle.Value));
        Run("SetWeather(3)");
        Game.Frames(10);
        Assert.Empty(isGraded);
        // The absence of the follower shows that the new weather has not been applied to the
        // encounter. It must exist once the map is back.
        Assert.Null(Game.Host.Scenes.Find<PrecipitationFollower>());

        Game.Surrender();
        Game.UntilBackOnMap();
        Assert.Equal([true], isGraded);
        Assert.NotNull(Game.Host.Scenes.Find<PrecipitationFollower>());
    }

    [Theory]
    [InlineData(6, true)]
    [InlineData(1, false)]
    public void Birds_are_silent_in_a_thunderstorm(int weather, bool sings)
    {
        Run("SetTimeOfDay(0)");
        Run($"SetWeather({weather})");
        Graphs.StartPresentation(new PresentedMonster("mossjaw"));
        AmbientPlayback? place = null;
        // HasFlag with two combined flags demands both of them. Objects without the component give
        // null, which is not equal to true, so they are passed over.
        Game.Until(() => (place = Game.Host.Scenes.AllObjects().Select(found => found.GetComponent<AmbientPlayback>())
            .FirstOrDefault(found => found?.TrackToPlay.Category.HasFlag(TrackCategory.Enviro | TrackCategory.Day) == true)) is not null);
        // The check covers the clips that all layers may play, not what is sounding at the moment,
        // so its result does not depend on timing.
        var clips = ((AmbientTrack)place!.TrackToPlay).LayersToPlay.SelectMany(layer => layer.Clips);
        Assert.Equal(sings, clips.Any(clip => clip.ClipToPlay.Name.StartsWith("bird", StringComparison.Ordinal)));
    }

    [Fact]
    public void The_map_moves_again_after_a_presentation_that_replaced_a_panel()
    {
        Game.OpenFromMenu<BestiaryPanel>(GUIPanelIdentifier.Bestiary);
        Assert.True(Game.Host.RenderScene.IsFrozen);
        // The presentation takes over while the panel still holds the map frozen, so the freeze
        // must be released without the player closing the panel.
        Run("ShowPresentation(mossjaw)");
        Game.Surrender();
        Game.UntilBackOnMap();
        Assert.False(Game.Host.RenderScene.IsFrozen);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_map_stops_behind_a_window_where_much_of_it_is_visible(bool isWide)
    {
        Game.Host.Screen.Resize(Screen.DefaultWidth, 2000, isWide ? 3.16f : 1);
        Game.Signals.Fire(new ShowWindow(new WeatherDetailsWindowData()));
        Game.Frames(120);
        // The same window freezes the map at a widening of 3.16 and leaves it moving at 1. After
        // Escape it must move in both cases.
        Assert.Equal(isWide, Game.Host.RenderScene.IsFrozen);
        Game.Press(Key.Escape);
        Game.Frames(30);
        Assert.False(Game.Host.RenderScene.IsFrozen);
    }

    [Fact]
    public void The_map_behind_a_window_is_drawn_again_in_the_shape_of_a_resized_window()
    {
        var scene = Game.Host.RenderScene;
        Game.Signals.Fire(new ShowWindow(new WeatherDetailsWindowData()));
        Game.Frames(120);
        Game.Host.Screen.Resize(Screen.DefaultWidth, 2000, 3.16f);
        Game.Frames(5);
        // Five frames after the resize the blur is still on but the freeze is lifted, which lets
        // the picture be drawn in the new shape. The later check makes sure that the freeze
        // returns.
        Assert.Equal((true, false), (scene.IsBlurred, scene.IsFrozen));
        Game.Frames(120);
        Assert.True(scene.IsFrozen);
    }
}
