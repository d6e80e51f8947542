/*
 * Ends the prologue by force at three different kinds of place and checks that a narrow screen
 * then shows enough to do. The position is set first and the game restarted, so that the map
 * starts there. Only then is the tutorial finished and the map given time to fill.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class MapStartTests() : StoryGame(playsPrologue: true)
{
    /// <summary>A town, the border of a cell, and a wood without streets.</summary>
    [Theory]
    [InlineData(48.2, 16.37)]
    [InlineData(50, 30.5)]
    [InlineData(47.53, 100.2)]
    public void Narrow_window_shows_monsters_a_herb_and_a_quest_giver_after_the_prologue(double latitude, double longitude)
    {
        // The first graph must be running before the jump, so that the start is complete.
        Game.Until(() => Graphs.IsBusy);
        Game.Get<WalkerControls>().JumpTo(S2LatLng.FromDegrees(latitude, longitude));
        Game.Frames(60);
        StartAgain();
        Game.Host.Screen.Resize(1125, 2000);

        Game.Signals.Fire(new ForceTutorialFinishedSignal());
        Game.Until(() => Game.Get<Tutorial>().IsTutorialFinished);
        Game.UntilBackOnMap();
        Game.CloseWindows();
        Game.UntilMapIsFilled();
        Game.Frames(120);

        var camera = Game.Get<ICameraSource>().CurrentCamera;
        var visible = Game.Pois<PoiInstance>().Where(poi => poi.Controller is { IsInRange: true } && IsOnScreen(poi.Position)).ToList();
        Assert.InRange(visible.OfType<MonsterInstance>().Count(), 3, 6);
        Assert.NotEmpty(visible.OfType<HerbInstance>());
        Assert.Contains(visible, poi => poi is QuestPoiInstance { IsQuestGiver: true, Activated: true });

        // Leaves out the margins: on 1125 by 2000, x must lie between about 56 and 1069, and y
        // between 240 and 1800.
        bool IsOnScreen(Vector3 position) =>
            camera.WorldToScreen(position).AsVector2() / Game.Host.Screen.Size is { X: > 0.05f and < 0.95f, Y: > 0.12f and < 0.9f };
    }
}
