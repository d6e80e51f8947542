/*
 * Runs small graphs with comics and an investigation inside the whole game, and checks that they
 * wait when they should and hand the map back afterwards. Each test builds its graph with Start,
 * drives it with the pointer and compares Ends, where an entry is the graph's name, a colon and
 * the exit. SkipComic and Examine return only when their scene has reacted, so they can be called
 * one after the other.
 */
using MorvaneWorld.Comics;
using MorvaneWorld.Content.Comics;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Content.Investigations;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.Investigations;
using MorvaneWorld.Player;
using MorvaneWorld.World;
using static MorvaneWorld.Graphs.TransitionEffects;

namespace MorvaneWorld.Tests.Play;

public sealed class ScenesInGameTests : GraphGame
{
    [Fact]
    public void A_comic_on_the_map_gives_the_map_back()
    {
        Start(g => g.HideGUI().Comic(DemoStrips.Sexton).ShowGUI().Stage(FadeInEffect()).End("Done"));

        SkipComic();
        Game.UntilBackOnMap();

        Assert.Equal(["test:Done"], Ends);
        Assert.Equal(PlayerState.Map, Game.Get<PlayerStates>().State);
        // The comic has a camera of its own, so the current one must be usable again after it.
        Assert.True(Game.Get<ICameraSource>().CurrentCamera.IsActiveAndEnabled);
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void A_comic_waits_for_a_player_in_another_window_and_behind_a_popup()
    {
        Start(g => g.HideGUI().Comic(DemoStrips.Sexton).ShowGUI().Stage(FadeInEffect()).End("Done"));
        Game.Until(() => Game.Host.Scenes.Find<CutsceneTextPanel>() is not null);
        var director = Game.Host.Scenes.Find<CutsceneDirector>()!;
        // The duration in seconds becomes frames at 60 a second, plus one second: 10 seconds give
        // 660 frames. A comic that failed to wait would run to its end in that time.
        var length = (int)(director.PlayableDirector.Duration * 60) + 60;

        Game.Host.SetWindowFocus(false);
        AssertWaits();
        Game.Host.SetWindowFocus(true);
        Game.Frames(30);
        var popup = Game.Get<IPreGamePopup>();
        popup.Show(new("Nobody answers", "", "Try again", popup.Close));
        AssertWaits();
        popup.Close();

        // Nothing is skipped here: the rest of the comic plays out by itself, which shows that it
        // goes on after both interruptions.
        Game.Frames(length);
        Game.UntilBackOnMap();
        Assert.Equal(["test:Done"], Ends);

        void AssertWaits()
        {
            // Two frames let the pause take effect before the place is noted. Camera and timeline
            // must then both stand still for longer than the whole comic.
            Game.Frames(2);
            var place = (director.CutsceneCamera.Transform.Position, director.PlayableDirector.Time);
            Game.Frames(length);
            Assert.Equal(place, (director.CutsceneCamera.Transform.Position, director.PlayableDirector.Time));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_investigation_after_a_comic_is_played_to_its_button_or_given_up(bool givesUp)
    {
        Start(g => g.HideGUI().Comic(DemoStrips.Miller).Enter(DemoScenes.Cart, new NonPoiInstanceData("orvik")).Investigate(DemoScenes.Cart)
            .Stage(FadeOutEffect()).BackToMap().End("Done"));
        SkipComic();
        // Counted from after the comic, so only sounds of the investigation matter. Two clues must
        // give one jingle, not one each.
        var jingles = 0;
        // A request without an id is ignored.
        Game.Signals.Subscribe<PlayAudioSignal>(sound =>
            jingles += sound is { Id: not null, PlayableAudio.BaseId: nameof(AudioEventTag.QuestUpdated) } ? 1 : 0);

        Examine("sack");
        Examine("tracks");
        Assert.Equal(1, jingles);
        if (givesUp)
            Game.Surrender();
        else
            Game.ClickWhenShown(Game.Host.Scenes.Find<InvestigationCanvasReferenceKeeper>()!.EndButton);
        Game.UntilBackOnMap();

        // Giving up ends the graph before it reaches End("Done"), so nothing follows the colon.
        Assert.Equal([givesUp ? "test:" : "test:Done"], Ends);
        Assert.Null(Game.Host.Scenes.Find<InvestigationCanvasReferenceKeeper>());
        Assert.Empty(Game.Problems);
    }

    private void SkipComic()
    {
        Game.Until(() => Game.Host.Scenes.Find<CutsceneTextPanel>() is not null);
        var skip = Game.Host.Scenes.Find<CutsceneSkipPanel>()!;
        var place = skip.Rect.ScreenRect.Center;
        // The pointer stays down until the indicator is full, since skipping needs a hold and not
        // a click. It is released at the same place so that later clicks start afresh.
        Game.Host.Input.PressPointer(place);
        Game.Until(() => skip.SkipIndicator.FillAmount >= 1);
        Game.Host.Input.ReleasePointer(place);
    }

    private void Examine(string clue)
    {
        // The clue is clicked where the camera projects it, so the scene must exist and the fade
        // must be gone first.
        Game.Until(() => Game.Host.Scenes.Find<InvestigationGameWorldDirector>() is not null && !Game.Get<FadeController>().Canvas.Enabled);
        var director = Game.Host.Scenes.Find<InvestigationGameWorldDirector>()!;
        var point = director.Object.GetComponentsInChildren<InvestigationPoint>().Single(known => known.Object.Name == clue);
        Game.ClickAt(Game.Get<ICameraSource>().CurrentCamera.WorldToScreen(point.Transform.Position).AsVector2());
        // The dialogue has to be open before the next wait, which would otherwise end at once if
        // CameraBlock were not set yet.
        Game.Until(() => Game.Host.Scenes.Find<DialogPanel>() is { Root.Alpha: 1 });
        Game.Until(() =>
        {
            // Clicks once per check until the dialogue lets go of the camera. On a screen of 1000
            // by 500 the place is (500, 400).
            if (director.CameraBlock)
                Game.ClickAt(Game.Host.Screen.Size * new Vector2(0.5f, 0.8f));
            return !director.CameraBlock;
        });
        Game.Frames(40);
    }
}
