/*
 * Tests how a scene is entered, holds a mechanic and is left again. Most tests load a scene, put a
 * StillMechanic into it with Run, advance the game by a number of frames and read the counters of
 * the mechanic or the state of fade, music and sunlight. Time moves on only through the game's
 * frame helpers, so a value read between two such calls is stable. Enter, Run, AssertBackOnMap and
 * ReadyCount are inherited from EnviroGame.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.Hud;
using MorvaneWorld.Player;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class EnviroTests : EnviroGame
{
    [Fact]
    public void Screen_is_black_until_a_mechanic_starts_and_surrender_returns_to_the_map()
    {
        Enter();
        // Sixty frames pass without a mechanic, so a cover that is still there cannot be a fade
        // that just needs more time.
        Game.Frames(60);
        Assert.True(Fade.IsCovering);

        var fight = Run(new StillMechanic());
        Game.Frames(60);
        Assert.False(Fade.Canvas.Enabled);
        Assert.Equal(PlayerState.Fight, Game.Get<PlayerStates>().State);

        // Fired twice on purpose: Interrupts must still be 1 afterwards, so the second surrender
        // may not reach the mechanic.
        Game.Signals.Fire(new OnEncounterSurrender());
        Game.Signals.Fire(new OnEncounterSurrender());
        AssertBackOnMap();
        Assert.Equal(1, fight.Interrupts);
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void An_abort_in_any_frame_of_entering_ends_on_the_map()
    {
        // With 0 the abort comes before any frame has run. The counts from 41 to 46 are tried one
        // by one, because a single frame can decide which step of entering is cut off. Each round
        // starts on the map, where the one before it ended.
        foreach (var frames in (int[])[0, 20, 41, 42, 43, 44, 45, 46, 60])
        {
            Enviro.LoadEnviro(Vector3.Zero, "street");
            Game.Frames(frames);
            // Read just before the abort, since the entry may already have become ready by then.
            // Only a rise after the abort fails the test.
            var ready = ReadyCount;
            Enviro.Abort();
            AssertBackOnMap();
            Assert.Equal(ready, ReadyCount);
        }

        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void An_entry_that_is_requested_during_an_abort_follows_it()
    {
        Enter();
        Enviro.Abort();
        // No frame runs between the two calls, so this request comes before the game has had a
        // frame to finish the abort.
        Enter("forest");
        Assert.StartsWith("forest", Game.Get<IBackgroundManager>().CurrentBackground!.RootObjects[0].Name, StringComparison.OrdinalIgnoreCase);
    }

    [Theory]
    [InlineData("nowhere")]
    [InlineData("meadow")]
    public void A_missing_background_or_a_mechanic_that_never_starts_fails_the_entry(string background)
    {
        var failures = 0;
        Game.Signals.Subscribe<EnviroLoadFailed>(() => failures++);
        // The name "nowhere" has no background. "meadow" can be loaded, but no mechanic is run in
        // it here, so the wait below ends only when the entry gives up.
        Enviro.LoadEnviro(Vector3.Zero, background);
        Game.Until(() => failures > 0);

        AssertBackOnMap();
        Assert.Equal(1, failures);
        // A failed entry must not block the next one.
        Enter();
    }

    [Theory]
    [InlineData(EnviroMechanicType.Fight, -1)]
    [InlineData(EnviroMechanicType.Dialog, 1)]
    [InlineData(EnviroMechanicType.Investigation, -1)]
    public void Sun_is_behind_monsters_and_clues_and_in_front_of_people(EnviroMechanicType mechanic, int way)
    {
        Enter();
        Run(new StillMechanic(mechanic));
        Game.Frames(2);
        // Only the sign of Z counts: a Z of -0.6 gives -1, as expected for a fight, and a Z of
        // exactly 0 would fail every case.
        Assert.Equal(way, MathF.Sign(Game.Host.RenderScene.Lighting.SunDirection.Z));
    }

    [Fact]
    public void Graph_can_override_the_sun_direction()
    {
        Enviro.LoadEnviro(Vector3.Zero, "meadow", loadParams: new() { SunOrientation = new(30, 90, 0) });
        Game.Until(() => ReadyCount > 0);
        Run(new StillMechanic());
        Game.Frames(2);
        // A turn of 90 degrees points the light along X, and the tilt of 30 degrees leaves cos 30,
        // about 0.87, of its length there. The limit of 0.8 is just below that.
        Assert.True(Game.Host.RenderScene.Lighting.SunDirection.X > 0.8f);
    }

    [Theory]
    [InlineData(0, new[] { TrackCategory.Enviro, TrackCategory.Combat })]
    [InlineData(1, new[] { TrackCategory.Enviro, TrackCategory.Combat, TrackCategory.Cursed })]
    public void Second_fight_in_the_same_scene_keeps_the_music(int curse, TrackCategory[] music)
    {
        var played = new List<TrackCategory[]>();
        Game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.IS_CURSED, curse);
        // The categories are copied into a new array, and a signal without categories is recorded
        // as an empty one.
        Game.Signals.Subscribe<PlayAmbientTrackSignal>(signal => played.Add([.. signal.Categories ?? []]));
        Enter();
        Run(new StillMechanic()).End();
        // The first mechanic is ended and cleaned up before the second one starts, with no new
        // entry in between, so both use the same scene.
        Slot.CleanUpMechanic();
        Run(new StillMechanic());

        // Two mechanics have run, but exactly one request may contain Combat. Its categories are
        // compared in order.
        Assert.Equal(music, Assert.Single(played, track => track.Contains(TrackCategory.Combat)));
    }

    [Fact]
    public void Mechanic_pauses_without_focus_and_its_keys_do_not_move_the_avatar()
    {
        Enter();
        var fight = Run(new StillMechanic());
        var place = Game.Get<Walker>().Place;
        Hold(Key.W, 60);
        Assert.Equal(place, Game.Get<Walker>().Place);

        Game.Host.SetWindowFocus(false);
        // Read after the focus is lost, so that the five frames below must add nothing.
        var ticks = fight.Ticks;
        Game.Frames(5);
        Assert.Equal((true, ticks), (fight.IsPaused, fight.Ticks));

        Game.Host.SetWindowFocus(true);
        Game.Frames(5);
        // One tick for each frame after the resume, with no catching up for the frames spent in
        // the pause.
        Assert.Equal((false, ticks + 5), (fight.IsPaused, fight.Ticks));
    }

    [Fact]
    public void Mechanic_pauses_behind_a_popup_about_the_connection()
    {
        Enter();
        var fight = Run(new StillMechanic());
        var popup = Game.Get<IPreGamePopup>();
        popup.Show(new("Nobody answers", "", "Try again", popup.Close));
        popup.Show(new("No time", "", "Try again", popup.Close) { DismissText = "Later" });
        var ticks = fight.Ticks;
        Game.Frames(5);
        Assert.Equal((true, ticks), (fight.IsPaused, fight.Ticks));

        // Only the second popup can be dismissed, and nothing behind them handles the key.
        Hold(Key.Escape, 5);
        // One Escape more than there are popups to dismiss. It must neither close the remaining
        // popup nor let the fight run on.
        Hold(Key.Escape, 5);
        Assert.Equal((true, ticks, true), (fight.IsPaused, fight.Ticks, popup.IsShowing));

        popup.Close();
        Game.Frames(5);
        Assert.Equal((false, ticks + 5, 0), (fight.IsPaused, fight.Ticks, Game.Get<GuiModule>().OpenedPopUpCount()));
    }
}
