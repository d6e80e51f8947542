/*
 * Tests the nest window: its guardians, the way into a fight, lures, locked nests and its fit on
 * short screens. Nest builds the data for a given state, Show opens the window with it, and the
 * tests then press its controls or those of the preparation panel inside it. Recorded signals tell
 * whether a fight was started, ended or interrupted and whether a lure was applied.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Tests.Play.Encounter;

public sealed class NestWindowTests : EncounterGame
{
    [Fact]
    public void Nest_window_shows_static_guardians_and_handles_escape()
    {
        var started = Record<StartFakeNestSignal>();
        var ended = Record<CombatPreparationEndedSignal>();
        var window = Show<NestWindow>(Nest(NestState.Default));
        Assert.Equal(3, window.MonstersPanel.Monsters.Count(guardian => guardian.Portrait.GetComponent<RawImage>()!.Texture is not null));
        // Portraits that are rendered live would need cameras of their own, so their absence shows
        // that the textures are static.
        Assert.Empty(PortraitCameras());

        Press(window.PrepareButton);
        Press(window.Controller.SwordSlot);
        // Escape goes back one level at a time: first it closes the list of swords, then the
        // preparation, while the nest window stays open.
        Escape();
        Assert.True(window.Controller.IsVisible && !window.Controller.ItemsList.IsOpen);
        Escape();
        Assert.True(window.IsShown() && !window.Controller.IsVisible);

        Press(window.PrepareButton);
        Press(window.Controller.FightButton);
        Assert.Equal(3, Assert.Single(started).Monsters.Count);
        window.ForceClose();
        Game.Frames(2);
        Assert.Empty(PortraitCameras());

        Show<NestWindow>(Nest(NestState.Default));
        Escape();
        // The fight gives the first signal and Escape on the nest window the second. Going back
        // from the preparation to the nest window gives none, and neither does ForceClose.
        Assert.Equal([false, true], ended.Select(signal => signal.IsInterrupted));
    }

    [Fact]
    public void Nest_that_was_requested_twice_is_fought_once()
    {
        var ended = Record<CombatPreparationEndedSignal>();
        // Both requests are made before a frame passes, so the second arrives while the window of
        // the first is not open yet.
        Game.Get<GraphCommands>().ShowNestWindow();
        Game.Get<GraphCommands>().ShowNestWindow();
        var window = Shown<NestWindow>();
        Press(window.PrepareButton);
        Press(window.Controller.FightButton);

        Game.Until(() => Game.Get<EnviroMechanicModule>().HasMechanic);
        Game.Frames(Settle);

        Assert.True(Game.Get<IBehaviourGraphModule>().IsBusy);
        Assert.False(Assert.Single(ended).IsInterrupted);
    }

    [Fact]
    public void Lantern_follows_the_player_after_a_scene_that_closed_the_nest_window()
    {
        // This is the lighting of the map. The scene brings its own, so the reference is kept to
        // tell the two apart and to check the map's lantern after the return.
        var lighting = Game.Host.RenderScene.Lighting;
        // The lantern is lit only at some hours. Time is moved on by an hour until it appears, for
        // one day at most.
        for (var hours = 0; hours < 24 && lighting.PointLights.Count == 0; hours++)
        {
            Game.SkipTime(TimeSpan.FromHours(1));
            Game.Frames(Settle);
        }

        // The window of a quest's nest stays open until the screen is black.
        Show<NestWindow>(Nest(NestState.Default));
        var scenes = Game.Get<EnviroModule>();
        scenes.LoadEnviro(Vector3.Zero, "meadow");
        Game.Until(() => Game.Host.RenderScene.Lighting != lighting);
        Game.Frames(Settle);
        Assert.Empty(Game.Host.RenderScene.Lighting.PointLights);

        scenes.ExitEnviro();
        // A lantern that no longer follows would stay about 60 units behind, far outside the
        // accepted distance of 10.
        Game.JumpTo(Game.AvatarPosition + Vector3.UnitZ * 60);
        Game.Frames(Settle);
        var lantern = Assert.Single(lighting.PointLights);
        Assert.InRange(Vector3.Distance(Game.AvatarPosition, lantern.Position), 0, 10);
    }

    [Fact]
    public void Low_window_gets_the_variants_for_short_screens()
    {
        Game.Host.Screen.Resize(1125, 2000, widening: 3);
        var window = Show<NestWindow>(Nest(NestState.Default));
        // Dividing the width on the screen by the width in the layout gives the scale of the
        // button, which is expected to be about 0.94 here.
        Assert.Equal(0.94f, window.PrepareButton.Rect.ScreenRect.Width / window.PrepareButton.Rect.Width, 0.01f);

        Press(window.PrepareButton);
        // The panel is lower than in other windows, but its lower edge stays visible.
        Assert.InRange(window.Controller.View.Panel.ScreenRect.Y, 5, 30);
    }

    [Fact]
    public void Lure_is_kept_after_escape_or_a_refusal()
    {
        var applied = Record<AppliedLureToNestSignal>();
        var lure = All.Lures.Records.First();
        Inventory.AddItem(lure, 1);
        var lures = Show<NestWindow>(Nest(NestState.DefaultClear)).LureController;
        Press(lures.LureButton);
        Press(lures.Entries.Shown[0]);
        // Choosing a lure does not apply it yet. Without the confirm button no signal may be
        // fired.
        Escape();
        Assert.Empty(applied);

        // The nest does not exist on the server.
        Press(lures.LureButton);
        Press(lures.Entries.Shown[0]);
        Press(lures.ConfirmButton);
        Game.Until(() => lures.RefusedText.ActiveSelf);
        Game.Frames(Settle);
        // The request was made once, but the single lure is still in the inventory because it was
        // refused.
        Assert.Equal((1, 1), (applied.Count, Inventory.GetItemAmount(ItemTypeIds.Lures, lure.Id)));
        Press(lures.CloseButton);
        Assert.True(IsOnMap);
    }

    [Fact]
    public void Locked_nest_shows_its_level_and_an_unknown_state_is_ignored()
    {
        Assert.Equal("3", Show<NestWindow>(Nest(NestState.NotAllowed)).LevelText.Text);
        Escape();
        // The number 9 stands for no known state. The window must not open, or it would keep the
        // map busy.
        Game.Signals.Fire(new ShowWindow(Nest((NestState)9)));
        Game.Frames(Settle);
        Assert.True(IsOnMap);
    }

    private IEnumerable<Camera> PortraitCameras() =>
        Game.Host.Scenes.Active.Roots.Where(root => root.Name == "Portrait").SelectMany(root => root.GetComponentsInChildren<Camera>());

    /// <summary>
    /// Of the four ids, 999 belongs to no monster and is dropped, which is why the tests expect
    /// three guardians.
    /// </summary>
    private NestData Nest(NestState state) => new(
        new NestInstance(),
        new EncounterNestResponse
        {
            State = state,
            Monsters = [Monster("ditch_hound").Id, 999, Monster("cellar_clicker").Id, Monster("gravegnaw").Id],
        },
        StandardNest: false);
}
