/*
 * Checks what potions, oils, swords, armors and skills do to the player and the opponent. Most
 * tests derive a setup from Plain, start a fight with Begin and read the player's modifiers;
 * others apply a single effect directly, to the running fight or to the player's inventory. The
 * test runner creates the class anew for each case, so the sparring fight and its weather are not
 * shared between tests. Within a test the weather must be set before Begin, because potions can
 * depend on it at the start.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Player;
using MorvaneWorld.World;
using static MorvaneWorld.Data.EffectBehaviourType;
using static MorvaneWorld.Protocol.GetWeatherResponse;
using ItemEffect = MorvaneWorld.Protocol.StaticData.Container.ItemEffect;

namespace MorvaneWorld.Tests.Content.Combat;

public sealed class EffectTests : IDisposable
{
    private readonly Sparring fight = new();

    private Catalogues All => fight.Arena.Catalogues;

    /// <summary>
    /// The baseline for comparisons. Skills are emptied, so a difference comes from the item that a
    /// case adds and not from what the player already has.
    /// </summary>
    private FightSetup Plain { get; } = new("ditch_hound") { Sword = 1, Bomb = 1001, Skills = [] };

    public void Dispose() => fight.Dispose();

    [Fact]
    public void Every_item_that_acts_from_the_start_changes_a_value_in_a_fight()
    {
        // A rainy night satisfies the potions that need either one, which would otherwise seem to
        // do nothing.
        SetWeather(WeatherCode.Rain, TimeOfDay.Night);
        // Skills are compared on top of a matching oil, so one that strengthens oils has something
        // to act on. Both sides of the comparison carry the oil.
        var oiled = Plain with { Consumed = [All.Oils.Get(3006)] };
        List<(Item Item, FightSetup Without, FightSetup With)> cases =
        [
            .. All.Potions.Records.Select(potion => ((Item)potion, Plain, Plain with { Consumed = [potion] })),
            .. All.Swords.Records.Where(sword => ActsFromStart(sword.Effects)).Select(sword => ((Item)sword, Plain, Plain with { Sword = sword.Id })),
            .. All.Armors.Records.Where(armor => ActsFromStart(armor.Effects)).Select(armor => ((Item)armor, Plain, Plain with { Armor = armor.Id })),
            .. All.Skills.Records.Where(skill => ActsFromStart(skill.SkillEffects)).Select(skill => ((Item)skill, oiled, oiled with { Skills = [skill] })),
            .. from oil in All.Oils.Records
               let setup = Plain with { Monster = All.Monsters.Records.First(monster => oil.IsForFamily(monster.Family)).Slug }
               select ((Item)oil, setup, setup with { Consumed = [oil] }),
        ];

        // Without a minimum, catalogues that came out empty would let the next check pass without
        // testing anything.
        Assert.True(cases.Count > 30);
        // Each case starts two fights and compares their numbers in order. An item that leaves
        // them equal is reported by its slug.
        Assert.Empty(cases.Where(one => Numbers(Begin(one.Without)).SequenceEqual(Numbers(Begin(one.With)))).Select(one => one.Item.Slug));
    }

    [Theory]
    [InlineData(3006, 0.25f)]
    [InlineData(3001, 0)]
    public void Oil_affects_only_its_monster_family(int oil, float bonus)
    {
        // The hound of Plain belongs to the family of oil 3006 but not to that of 3001, which must
        // neither add a bonus nor count as proper.
        var player = Begin(Plain with { Consumed = [All.Oils.Get(oil)] });

        Assert.Equal((bonus, bonus > 0), (player.SwordModule.SwordModifiers.OilModifier.Value, player.HasUsedProperOil()));
    }

    [Theory]
    [InlineData(WeatherCode.Clouds, TimeOfDay.Day, 0)]
    [InlineData(WeatherCode.Snow, TimeOfDay.Sunset, 0.3f)]
    [InlineData(WeatherCode.Clear, TimeOfDay.Night, 0.25f)]
    public void Night_and_rain_potions_need_night_or_rain(WeatherCode weather, TimeOfDay time, float bonus)
    {
        SetWeather(weather, time);

        // Both potions are drunk in every case, so the sum shows which of them acts: 0.3 in snow
        // at sunset, 0.25 on a clear night. Snow thus serves as rain, and sunset adds nothing for
        // night.
        Assert.Equal(bonus, Begin(Plain with { Consumed = [All.Potions.Get(2004), All.Potions.Get(2005)] }).OverallDamageMultiplier.Value);
    }

    [Fact]
    public void Stronger_potion_heals_more_after_the_same_delay()
    {
        // The function handed to the skill throws, so the test also fails if anything calls it.
        var stronger = new Skill(() => throw new InvalidOperationException()) { SkillEffects = [Effect(ImprovePotionEffects, 100, ApplyTime.OnPreStart)] };
        var health = Begin(Plain with { Consumed = [All.Potions.Get(2001)], Skills = [stronger] }).HealthModule;

        health.DecreaseHealth(new Damage(180), HitType.Default, SwipeDirection.None);
        Assert.Equal(120, health.CurrentHP);
        health.DecreaseHealth(new Damage(20), HitType.Default, SwipeDirection.None);
        // At 120 health the potion has not acted. The next 20 damage brings it to 100, and only
        // then are 150 added.
        Assert.Equal(100 + 150, health.CurrentHP);
    }

    [Theory]
    [InlineData(DealPercentageDamage, 10, 4)]
    [InlineData(TryDealFireDamage, 100, 100)]
    public void Damage_effects_apply_to_the_opponent(EffectBehaviourType kind, int power, float damage)
    {
        // Applied by hand, so no parry is needed. The percentage is taken from the damage passed
        // in: 10 percent of 40 is 4. The fire effect deals 100 regardless of the 40.
        Effect(kind, power, ApplyTime.OnParrying).Apply(fight.Player, new Damage(40));

        Assert.Equal(damage, Assert.Single(fight.Dealt).Damage.Value);
    }

    [Fact]
    public void Unlock_effects_apply_once_and_can_be_reverted()
    {
        var services = fight.Arena.Services;
        var inventory = services.Resolve<IPlayerInventory>();
        var known = All.Skills.Records.SelectMany(skill => skill.UtilityEffects).ToList();
        var sign = known.OfType<UnlockSign>().First();
        // Single also demands that exactly one such effect exists among the skills; a second one
        // would throw here.
        var room = known.OfType<GrantAdditionalPotion>().Single();

        sign.Apply(services);
        room.Apply(services);
        // Each effect adds one to what the player had, and removing them must lead back to 2 and
        // 1.
        Assert.Equal((3, 2), (inventory.OwnedSigns.Count, inventory.AvailablePotions));

        sign.Remove(services);
        room.Remove(services);
        Assert.Equal((2, 1), (inventory.OwnedSigns.Count, inventory.AvailablePotions));
    }

    /// <summary>Others act on a hit, a parry, a sign or a bomb.</summary>
    private static bool ActsFromStart(IEnumerable<CombatEffect> effects) => effects.Any(effect =>
        effect.Time is ApplyTime.OnPreStart or ApplyTime.OnStart or ApplyTime.OnStartOptional or ApplyTime.OnTargetSet);

    /// <summary>Returns the maximum health and all modifiers of the player.</summary>
    private static List<float> Numbers(PlayerCharacter player)
    {
        // None of these may be null, as the query below calls GetType on each. The setup therefore
        // needs a bomb, which Plain provides.
        object?[] owners =
        [
            player, player.HealthModule, player.SwordModule.SwordModifiers, player.SignsModule.SignsModifiers, player.BombModule,
            player.GetModule<AdrenalineModule>(),
        ];
        // Finds the modifiers by reflection, so a new public property of type Modifier on these
        // objects is compared without a change here. A value of another type must be added by
        // hand, like the two below.
        var modifiers = owners.SelectMany(owner => owner!.GetType().GetProperties()
            .Where(property => property.PropertyType == typeof(Modifier)).Select(property => (Modifier)property.GetValue(owner)!));
        return [player.HealthModule.MaxHp, player.SignsModule.CooldownController.InstantRecoveryChance, .. modifiers.Select(modifier => modifier.Value)];
    }

    /// <summary>
    /// Goes through the same conversion from static data as real items, with the enum values turned
    /// back into ids.
    /// </summary>
    private CombatEffect Effect(EffectBehaviourType kind, int power, ApplyTime time) =>
        new Effects(All.Families, All.Potions).GetEffect(new ItemEffect { EffectId = (int)kind, Power = power, EffectApplyTypeId = (int)time });

    private void SetWeather(WeatherCode weather, TimeOfDay time) =>
        fight.Signals.Fire(new WeatherConditionsUpdated(new WeatherConditions(weather, time, MoonPhase.RegularMoon, 0, false)));

    private PlayerCharacter Begin(FightSetup setup)
    {
        fight.Arena.Begin(setup);
        // The fight appears only after some frames, so each check runs one itself. The player must
        // not be fetched earlier.
        TestWait.Until(() =>
        {
            fight.Frame();
            return fight.Arena.Fight is not null;
        });
        return fight.Arena.Fight!.GetPlayer()!;
    }
}
