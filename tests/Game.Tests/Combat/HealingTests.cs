/*
 * Checks healing effects on a Puppet, whose Update moves time forward by hand. Amounts are given
 * in tenths of a health point, so Heal(250) restores 25.
 */
using MorvaneWorld.Combat;

namespace MorvaneWorld.Tests.Game.Combat;

public sealed class HealingTests
{
    [Fact]
    public void Healing_over_time_does_not_stack()
    {
        var patient = new Puppet(health: 10);
        var effect = new HealOverTime(3, 300, ApplyTime.None);
        effect.Apply(patient);
        patient.Update(1);
        effect.Apply(patient);
        for (var second = 0; second < 10; second++)
            patient.Update(1);

        // The first second heals 10, then the new application replaces the old one and heals its
        // full 30: 10 + 10 + 30 = 50. Stacked effects would reach 70.
        Assert.Equal(50, patient.Health.CurrentHP, 3);
    }

    [Theory]
    [InlineData(false, 35)]
    [InlineData(true, 10)]
    public void Delayed_effect_is_cancelled_at_the_end_of_the_fight(bool fightEnds, float expected)
    {
        var patient = new Puppet(health: 10);
        new DelayedEffect(new Heal(250, ApplyTime.None), 0.4f, 250, ApplyTime.None).Apply(patient);
        patient.Update(0.3f);
        Assert.Equal(10, patient.Health.CurrentHP);

        if (fightEnds)
            patient.Cleanup();
        // The first update stops at 0.3, before the delay of 0.4; this one passes it. Another
        // follows to show that the effect applies only once.
        patient.Update(0.3f);
        patient.Update(0.3f);

        Assert.Equal(expected, patient.Health.CurrentHP, 3);
    }

    [Fact]
    public void Dead_characters_are_not_healed()
    {
        var patient = new Puppet(health: 0);
        new Heal(500, ApplyTime.None).Apply(patient);
        Assert.False(patient.Health.IsAlive());
    }
}
