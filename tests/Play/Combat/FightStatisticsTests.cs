/*
 * Compares the health, attack and power that FightStatistics reports with the values of a fight's
 * own modules. Armour and three potions are applied first, because their effects must show up in
 * both places.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Player;

namespace MorvaneWorld.Tests.Play;

public sealed class FightStatisticsTests() : GraphGame(isDeveloper: true)
{
    private const int GravediggersCoat = 2, OxGruel = 2002, ShortTemper = 2003, ScholarsRuin = 2008;

    [Fact]
    public void Character_panel_shows_the_values_of_a_fight()
    {
        var all = Game.Get<Catalogues>();
        Game.Get<IPlayerInventory>().AddItem(all.Armors.Get(GravediggersCoat), 1);
        // The test fires the equip response itself, so the client reacts as if the server had
        // agreed.
        Game.Signals.Fire(new MethodMessage<EquipArmorResponse>(0, 0, new(true, GravediggersCoat)));
        foreach (var potion in (int[])[OxGruel, ShortTemper, ScholarsRuin])
            Game.Get<IPlayerModifiers>().UseConsumable(all.Potions.Get(potion), localItemEffect: true);
        Run("Fight(ditch_hound)");
        var player = Game.StartPreparedFight().Player;

        var statistics = Game.Get<FightStatistics>();
        // The fixed product, 396, catches an error that the statistics and the fight share, which
        // the next comparison would miss.
        Assert.Equal(300 * 1.32f, statistics.Get(PlayerStatType.Health), 0.01f);
        Assert.Equal(player.HealthModule.MaxHp, statistics.Get(PlayerStatType.Health), 0.01f);
        Assert.Equal(Sum(player.SwordModule.CalculateSwordDamage(HitType.Default)), statistics.Get(PlayerStatType.Attack), 0.01f);
        Assert.Equal(
            Sum(player.SignsModule.CalculateSignDamage(new Damage(100), 0, isCritical: false)), statistics.Get(PlayerStatType.Power), 0.01f);

        // Folds the bonus into one number: a value of 100 with an additive bonus of 0.25 gives
        // 125.
        static float Sum(Damage damage) => damage.Value * (1 + damage.AdditiveBonus);
    }
}
