/*
 * Tests the Presentation mechanic, which shows a monster or a character in a loaded scene,
 * together with the buttons of EnviroUI. Present and Run start the mechanic, and ClickAt turns a
 * point in the world into a click on the screen. Leaving goes through a confirmation, which Answer
 * replies to by its text key, or directly through Abort.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class PresentationTests : EnviroGame
{
    private EnviroUI Hud => Game.Get<EnviroUI>();

    [Fact]
    public void Presented_monster_taunts_on_a_click_and_the_exit_button_returns_to_the_map()
    {
        Enter();
        var model = Present("Bridge_Lout").Model!;
        var animator = model.GetComponentInChildren<Animator>()!;
        // A click during the fade or another animation would prove nothing, so both must have
        // settled first.
        Game.Until(() => animator.GetState().Name == "idle" && !Fade.Canvas.Enabled);

        // Four units above the model's origin is a miss and must leave it idle; one unit above it
        // is a hit.
        ClickAt(model.Transform.Position + new Vector3(0, 4, 0));
        Assert.Equal("idle", animator.GetState().Name);
        ClickAt(model.Transform.Position + new Vector3(0, 1, 0));
        Assert.Equal("taunt", animator.GetState().Name);

        Game.Click(Hud.SurrenderButton.FleeButton);
        Answer("COMMON/LEAVE");
        AssertBackOnMap();
        Assert.True(model.IsDestroyed);
        Assert.False(Hud.Group.Object.ActiveSelf);
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void Escape_asks_for_confirmation_once_and_cancel_restores_the_buttons()
    {
        Enter();
        Run(new StillMechanic());
        Game.Frames(60);
        Hold(Key.Escape, 1);
        // A second request while the question is already open. The single cancel below must leave
        // no window, so only one may have been opened.
        Game.Signals.Fire(new SurrenderClickSignal());
        Game.Frames(30);
        Assert.Equal(0, Hud.Group.Alpha);

        Answer("COMMON/CANCEL");
        Game.Frames(60);
        Assert.Equal(0, Game.Host.Scenes.Find<WindowsManager>()!.GetOpenedWindowsCount());
        Assert.Equal((1, true, true), (Hud.Group.Alpha, Hud.Group.BlocksPointer, Enviro.IsActive));
    }

    [Fact]
    public void A_character_is_presented_in_front_of_the_camera()
    {
        Enter();
        var model = Run(Game.Boot.GameScope!.Create<Presentation>(new NonPoiInstanceData("orvik"))).Model!;
        Game.Frames(60);

        // The viewport's middle is 0.5, so the point 1.2 units above the ground must lie near it,
        // and a Z above 1 puts it more than one unit in front of the camera.
        var chest = Game.Get<CameraModule>().CurrentCamera.WorldToViewport(model.Transform.Position with { Y = 1.2f });
        Assert.True(chest is { X: > 0.3f and < 0.7f, Y: > 0.3f and < 0.7f, Z: > 1 }, chest.ToString());
        Enviro.Abort();
        AssertBackOnMap();
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void A_presentation_without_a_model_ends_at_its_start()
    {
        // Subscribed before the start, because the mechanic ends while it is being started.
        var ends = 0;
        Game.Signals.Subscribe<EnviroMechanicEnded>(() => ends++);
        Enter();
        Present("nobody");
        Assert.Equal(1, ends);
        Enviro.Abort();
        AssertBackOnMap();
    }

    private Presentation Present(string slug) => Run(Game.Boot.GameScope!.Create<Presentation>(new PresentedMonster(slug)));

    private void ClickAt(Vector3 point)
    {
        // The screen point also has a depth, which a click does not need.
        var onScreen = Game.Get<CameraModule>().CurrentCamera.WorldToScreen(point);
        Game.ClickAt(new(onScreen.X, onScreen.Y));
        Game.Frames(30);
    }
}
