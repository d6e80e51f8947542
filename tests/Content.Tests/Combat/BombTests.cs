/*
 * Throws bombs in a sparring fight and checks the explosion, the interrupted monster, the supply,
 * the cooldown and the captions on the screen. Most tests ask for a throw with RequestThrow, let
 * time pass and read the hits from the fight's Dealt list; one calls Throw directly to choose the
 * mode, and one checks the ballistics without a fight. A request only starts the throw, so time
 * has to run before there is an effect to check.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Tests.Content.Combat;

public sealed class BombTests
{
    [Theory]
    [InlineData(1001, "ditch_hound", 60)]
    [InlineData(1002, "grandfather_hill", 10)]
    [InlineData(1003, "rain_widow", 60)]
    [InlineData(1004, "loomspinner", 60)]
    [InlineData(1005, "kilnback", 60)]
    public void Bomb_explodes_at_the_monster_and_interrupts_it(int bomb, string monster, int framesASecond)
    {
        // Three throws are requested with a supply of two, so the last request must change
        // nothing.
        using var fight = new Sparring(new(monster) { Bomb = bomb, Bombs = 2 }, framesASecond);
        var bombs = fight.Player.BombModule!;
        var used = 0;
        var interrupts = 0;
        fight.Signals.Subscribe<BombUsed>(() => used++);
        fight.Enemy.AttackModule.OnInterrupted += _ => interrupts++;
        for (var i = 0; i < 3; i++)
        {
            bombs.RequestThrow();
            fight.Wait(0.3);
            // After 0.3 seconds the bomb is still on its way: the first request shows 0
            // interrupts, the second 1, the third 2. An interrupt at the moment of the throw would
            // fail here.
            Assert.Equal(i, interrupts);
            fight.Wait(1.3);
        }

        Assert.Equal((2, 2, 2, 0), (used, interrupts, bombs.GetBombsUsedCount(), bombs.BombController.Quantity));
        var parts = bombs.BombController.Bomb.BombData.DmgByType;
        // Each explosion deals one hit for each damage type of the bomb, in the order of its data,
        // so two bombs give that list twice.
        Assert.Equal(parts.Concat(parts).Select(part => part.Type), fight.Dealt.Select(hit => (int)hit.Damage.Type));
    }

    [Fact]
    public void Nullsteel_bomb_makes_the_monster_vulnerable_to_everything_else()
    {
        using var fight = new Sparring(new("ditch_hound") { Bomb = 1005 });
        var health = fight.Enemy.HealthModule;
        var all = fight.Arena.Services.Resolve<IIntStorage<Vulnerability>>();
        var messages = 0;
        // The monster starts out vulnerable to nullsteel alone, which makes the swap caused by the
        // bomb visible.
        health.SetVulnerabilities([all.Get((int)Vulnerability.Type.Nullsteel)]);
        fight.Signals.Subscribe<ShowMessage>(() => messages++);
        for (var i = 0; i < 2; i++)
        {
            fight.Player.BombModule!.RequestThrow();
            fight.Wait(2);
        }

        // The second bomb finds the monster already changed, so there is still only one message.
        Assert.Equal((true, false, 1), (health.IsVulnerable(Vulnerability.Type.Fire), health.IsVulnerable(Vulnerability.Type.Nullsteel), messages));
    }

    [Theory]
    [InlineData(ThrowMode.Force, 0, 0.3, 2)]
    [InlineData(ThrowMode.Velocity, 40, 0.5, 2)]
    [InlineData(ThrowMode.Instant, 0, 0, 0.1)]
    public void Every_throw_mode_ends_with_one_explosion(ThrowMode mode, float roll, double earliest, double latest)
    {
        using var fight = new Sparring(new("ditch_hound") { Bomb = 1001 });
        var began = fight.Host.Clock.RealTime;

        // Calls Throw itself, as RequestThrow leaves no choice of mode. Force takes a strength of
        // 400 where the other modes take 5.
        fight.Player.BombModule!.Throw(40, mode == ThrowMode.Force ? 400 : 5, new(0, 1, 3), mode, roll);
        fight.Until(() => fight.Dealt.Count > 0);

        Assert.InRange(fight.Host.Clock.RealTime - began, earliest, latest);
        // The fight starts with three bombs unless told otherwise, and one throw leaves two.
        Assert.Equal(2, fight.Player.BombModule.BombController.Quantity);
    }

    [Fact]
    public void Pause_stops_a_flying_bomb()
    {
        using var fight = new Sparring(new("ditch_hound") { Bomb = 1001 });
        fight.Player.BombModule!.RequestThrow();
        fight.Wait(0.2);
        fight.Arena.Fight!.Pause();
        // Longer than the 5.5 seconds within which even a bomb that touches nothing explodes, so a
        // timer running on during the pause would be noticed.
        fight.Wait(8);
        Assert.Empty(fight.Dealt);
        fight.Arena.Fight.Resume();
        fight.Until(() => fight.Dealt.Count > 0);
    }

    [Fact]
    public void Button_shows_the_seconds_of_the_cooldown_also_after_a_pause()
    {
        using var fight = new Sparring(new("ditch_hound") { Bomb = 1001, Bombs = 2 });
        var button = fight.Host.Scenes.Find<BombButton>(includeInactive: true)!;
        fight.Player.BombModule!.RequestThrow();
        fight.Until(() => button.CooldownText.Text.Length > 0);
        var seconds = button.CooldownText.Text;
        fight.Arena.Fight!.Pause();
        fight.Wait(30);
        fight.Arena.Fight.Resume();
        // Gives the button a moment to refresh, but too little for the displayed seconds to be
        // expected to change.
        fight.Wait(0.05);
        // A cooldown that had run on through the 30 seconds of pause would show another number, or
        // none.
        Assert.Equal(seconds, button.CooldownText.Text);

        fight.Until(() => button.Button.Interactable, seconds: 60);
        Assert.Equal("", button.CooldownText.Text);
    }

    [Fact]
    public void Bomb_without_contact_explodes()
    {
        using var fight = new Sparring(new("ditch_hound") { Bomb = 1001 });
        // The monster is moved far away and loses its colliders, so the bomb cannot go off by
        // touching it.
        fight.Enemy.GetGameObject().Transform.Position += new Vector3(0, -1, 200);
        fight.Enemy.GetGameObject().GetComponentsInChildren<Collider>().ForEach(collider => collider.Enabled = false);
        fight.Player.BombModule!.RequestThrow();
        fight.Wait(5.5);
        Assert.Single(fight.Dealt);
    }

    [Fact]
    public void Fight_ending_in_the_bomb_state_uses_no_bomb()
    {
        using var fight = new Sparring(new("ditch_hound") { Bomb = 1001 });
        fight.Player.BombModule!.RequestThrow();
        fight.Until(() => fight.Player.Brain!.CurrentState!.ToString() == "bomb");
        fight.Arena.Clear();
        // Entering the state does not yet cost a bomb; the supply of three must survive a fight
        // that is cleared before the throw.
        Assert.Equal(3, fight.Player.BombModule.BombController.Quantity);
    }

    [Theory]
    [InlineData(4, 0, 45, 6.26f)]
    [InlineData(1, 2, 80, null)]
    [InlineData(4, 3, 30, null)]
    public void Launch_speed_is_null_if_the_target_is_too_high(float distance, float height, float elevation, float? expected)
    {
        // At 45 degrees and equal height the speed is the root of 9.81 * 4, which is 6.26. At 30
        // degrees a straight line rises only 4 * tan 30 = 2.31 over the distance, so a target 3
        // high is out of reach at any speed.
        var speed = Ballistics.LaunchSpeed(Vector3.Zero, new(0, height, distance), elevation, gravity: 9.81f);
        Assert.Equal(expected, speed is { } found ? MathF.Round(found, 2) : null);
    }

    [Fact]
    public void Caption_of_a_lesson_disappears_with_the_button_while_a_bomb_flies()
    {
        using var fight = new Sparring(new("ditch_hound") { Bomb = 1001 });
        var hud = (EncounterUI)fight.Arena.Services.Resolve<IEncounterUI>();
        hud.ShowTutorial(false, enableTutorial: true, TutorialMode.None);
        var bombs = fight.Player.BombModule!;
        // Waits for both, since the caption must be visible first for its disappearance to mean
        // anything, and a bomb on cooldown could not be thrown.
        fight.Until(() => hud.TutorialUi.BombsText.ActiveSelf && bombs.CooldownController.CanBeCasted());

        bombs.RequestThrow();
        fight.Until(() => !bombs.BombController.IsIdling);
        fight.Wait(0.05);
        Assert.False(hud.TutorialUi.BombsText.ActiveSelf);
        // The controller idles again once the bomb is done, and the caption must then return.
        fight.Until(() => bombs.BombController.IsIdling);
        fight.Wait(0.05);
        Assert.True(hud.TutorialUi.BombsText.ActiveSelf);
    }
}
