/*
 * Checks how HealthModule turns a blow into lost health, and how a blow lowers adrenaline. Each
 * test sets the modifiers on a Puppet's health, strikes through Hurt and compares what is left.
 * The modifiers are read at the time of the blow, so they have to be set first.
 */
using MorvaneWorld.Combat;
using static MorvaneWorld.Data.Vulnerability.Type;

namespace MorvaneWorld.Tests.Game.Combat;

public sealed class HealthTests
{
    [Theory]
    [InlineData(7.5f, None, 0, 8)]
    [InlineData(6.5f, None, 0, 6)]
    [InlineData(100, Steel, 0, 80)]
    [InlineData(100, Fire, 0, 100)]
    [InlineData(100, None, 0.3f, 70)]
    [InlineData(100, None, 1.2f, 0)]
    public void Damage_is_reduced_by_defence_and_armour_and_rounded(float damage, Vulnerability.Type type, float armour, float loss)
    {
        var health = new Puppet(200, 200, defense: 20).Health;
        health.DamageReduction.Value = armour;

        Hurt(health, damage, type);

        // Halves round to the even number: 7.5 costs 8 and 6.5 costs 6. The defence of 20 lowers
        // the Steel blow to 80 but not the Fire or untyped ones. Armour of 1.2 would make the loss
        // negative, which is held at 0 so that a blow cannot heal.
        Assert.Equal(200 - loss, health.CurrentHP);
    }

    [Theory]
    [InlineData(0.4f, 60)]
    [InlineData(-0.2f, 100)]
    public void First_active_defence_replaces_the_armour(float share, float left)
    {
        var health = new Puppet().Health;
        health.DamageReduction.Value = 0.5f;
        // The inactive first entry is skipped, the second decides, and the third is not reached
        // although it is active. The share is the part of the damage that gets through: 0.4 of 100
        // leaves 60, regardless of the armour of 0.5. A negative share costs nothing.
        health.EndPoints.AddRange([new(() => false, _ => { }, () => 1), new(() => true, _ => { }, () => share), new(() => true, _ => { }, () => 1)]);

        Hurt(health, 100);

        Assert.Equal(left, health.CurrentHP);
    }

    [Fact]
    public void Lethal_damage_can_be_survived_once()
    {
        var puppet = new Puppet();
        var hits = 0;
        puppet.Signals.Subscribe<OnHit>(() => hits++);
        puppet.Health.FinalBlow.Value = 1;

        Hurt(puppet.Health, 500);
        // The survived blow leaves exactly 1 health point and raises no OnHit; the second blow
        // does both its damage and the signal.
        Assert.Equal((1, 0), (puppet.Health.CurrentHP, hits));

        Hurt(puppet.Health, 500);
        Assert.Equal((0, 1), (puppet.Health.CurrentHP, hits));
    }

    [Theory]
    [InlineData(80, 20 + 25 - 20)]
    [InlineData(100, 0)]
    public void Low_health_effect_applies_once_and_not_after_death(float firstBlow, float left)
    {
        var health = new Puppet(effects: new Heal(250, ApplyTime.OnLowHealth)).Health;
        // The limit is 30 of 100. A blow of 80 leaves 20, the heal adds 25, and the next 20 leaves
        // 25: below the limit again, but without a second heal. A blow of 100 kills, and the
        // effect must not revive.
        health.HealthPercentageProc.Value = 0.3f;

        Hurt(health, firstBlow);
        Hurt(health, 20);

        Assert.Equal(left, health.CurrentHP);
    }

    [Theory]
    [InlineData(80, 0, 0)]
    [InlineData(80, 0.25f, 25)]
    [InlineData(20, 0.25f, 20)]
    public void Hit_reduces_adrenaline_to_its_minimum(float before, float floor, float after)
    {
        var adrenaline = new AdrenalineModule(() => { }, new CombatConfigData());
        adrenaline.MinimumAdrenalineModifier.Value = floor;
        adrenaline.GainAdrenaline(before);

        // The floor is a share of 100, so 0.25 keeps 25 of 80. A value already under the floor,
        // such as 20, is left alone and not raised.
        adrenaline.LossAdrenaline(1);

        Assert.Equal(after, adrenaline.GetAdrenaline());
    }

    private static void Hurt(HealthModule health, float damage, Vulnerability.Type type = None) =>
        health.DecreaseHealth(new Damage(damage, type), HitType.Default, SwipeDirection.None);
}
