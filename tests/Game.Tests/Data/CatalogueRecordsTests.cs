/*
 * Checks the rules of the catalogue records: names, ordered storage, stack counts, icons, skills,
 * oils, bombs, monster difficulties, passes and effects. Most tests build a record in memory, call
 * it and compare the result, without loading real data. The icon tests go further: a record asks
 * ItemIcons for a sprite, which reaches the atlas factories set up in the constructor, and these
 * note each requested name in a shared list. xUnit creates the class anew for each test case, so
 * that list starts empty every time.
 */
using MorvaneWorld.Combat;
using Container = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Tests.Game.Data;

public sealed class CatalogueRecordsTests : IDisposable
{
    private readonly TestGame game = new();
    /// <summary>
    /// Filled by the atlas factories in the order of their calls, so it shows both which sprite
    /// names were requested and how often a sprite was really created.
    /// </summary>
    private readonly List<string> asked = [];
    private readonly ItemIcons icons;
    private readonly Family ghastrils = new(Family.ID.GhastrilID, "Ghastrils");
    private readonly Family beasts = new(Family.ID.AnimalID, "Beasts");
    private readonly Family specters = new(Family.ID.SpecterID, "Specters");

    public CatalogueRecordsTests()
    {
        var table = new AssetTable();
        foreach (var atlas in (string[])[AtlasesLookUpTable.Alchemy, AtlasesLookUpTable.Character, AtlasesLookUpTable.Skills])
        {
            // The factory makes a sprite for whatever name it is given, so a wrongly built name
            // does not fail here but shows up in the asserted names.
            table.AddParts(atlas, name =>
            {
                asked.Add(name);
                return new VectorSprite(name, Vector2.One, _ => { });
            });
        }

        icons = new ItemIcons(new AtlasedSpriteLinkFactory(new AddressablesManager(new AssetStore(table))), new MultiLinkFactory());
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Amount_stands_before_the_name()
    {
        var rope = new Item { Name = "Rope" };
        // An amount of 1 is left out, larger amounts of an item are joined with "×", and a
        // currency has only a space between amount and name.
        Assert.Equal(
            ["Rope", "3 × Rope", "500 Gold"],
            [rope.GetNameWithAmount(1), rope.GetNameWithAmount(3), new CurrencyItem { Name = "Gold" }.GetNameWithAmount(500)]);
    }

    [Fact]
    public void Catalogue_keeps_its_order_and_refuses_duplicates()
    {
        var storage = new Storage<string>();
        storage.Add(7, "seven");
        storage.Add(3, "three");
        storage.Add(9, "nine");

        Assert.Throws<ArgumentException>(() => storage.Add(3, "other"));
        // Keys come back in the order they were added, not sorted, and the refused second 3 has
        // neither moved nor replaced the first.
        Assert.Equal([7, 3, 9], storage.GetKeys());
        Assert.Equal("seven", storage.GetFirst());
        // The result has one value per requested key, so asking for 3 twice gives "three" twice,
        // while a single unknown key such as 4 makes the whole call throw.
        Assert.Equal(["three", "three"], storage.GetRange([3, 3]));
        Assert.Throws<KeyNotFoundException>(() => storage.GetRange([3, 4]));
        Assert.Equal(9, storage.GetID("nine"));
        // A value that is not stored gives 0 instead of an exception, so callers have to treat 0
        // as "not found".
        Assert.Equal(0, storage.GetID("none"));
    }

    [Fact]
    public void Used_up_stack_fires_removed_once()
    {
        var heard = new List<string>();
        var countable = new Countable(2);
        countable.Updated += count => heard.Add(count.ToString());
        countable.Removed += () => heard.Add("removed");

        countable.Remove(1);
        // Only 1 is left of the 2, so removing 5 stops at 0 instead of going to -4; Updated
        // reports the 0 before Removed fires.
        countable.Remove(5);
        // Adding to the used-up stack brings Quantity back to 1, but neither event is heard for
        // it.
        countable.Add(1);

        Assert.Equal(["1", "0", "removed"], heard);
        Assert.Equal(1, countable.Quantity);
    }

    [Fact]
    public void Item_icon_is_loaded_once_for_several_users()
    {
        var potion = new Lure(icons) { Slug = "potion_of_sleep" };
        var shown = 0;

        potion.LoadSprite(new object(), () => shown++);
        // A second user gets its own callback, yet the factory is not called again because the
        // sprite is already loaded.
        potion.LoadSprite(new object(), () => shown++);
        // The icon has been loaded by now, so this override changes neither the image nor the list
        // of requested names.
        potion.OverrideIcon("too_late");

        Assert.Equal(2, shown);
        Assert.Equal(["icon_potion_of_sleep"], asked);
        Assert.Equal("icon_potion_of_sleep", potion.Image!.Name);
    }

    [Fact]
    public void Armour_icon_depends_on_the_players_gender()
    {
        var gender = Gender.Male;
        // The armour receives a function instead of a value, so it sees the later change of the
        // local variable at its next load.
        var armor = new Armor(() => gender, icons) { Slug = "armor_wool" };
        armor.LoadSprite(this, null);
        Assert.Equal("icon_armor_wool_male", armor.Image!.Name);

        gender = Gender.Female;
        // The same user loads again without unloading first; the image must follow the new gender
        // and not stay with the sprite loaded before.
        armor.LoadSprite(this, null);

        Assert.Equal("icon_armor_wool_female", armor.Image!.Name);
        Assert.Equal("assets/_bundledassets/appearance/armor/armor_wool/preview_armor_wool_female.prefab", armor.GetPreviewPath());
        Assert.Equal(
            "assets/_bundledassets/appearance/sword/sword_x/prefab_sword_x_hq.prefab", new Sword { Slug = "sword_x" }.GetPreviewPath());
    }

    [Fact]
    public void Skill_has_three_icons_with_an_optional_name()
    {
        // The player function throws when called, so loading icons and both checks at the end have
        // to manage without a player as long as no level and no previous skills are set.
        var skill = new Skill(() => throw new InvalidOperationException(), icons) { Slug = "skill_a" };
        skill.LoadSkillSprite(this, Skill.SkillIconType.Maxed, null);
        skill.LoadSprite(this, null);

        // The icon type only selects the suffix: Maxed ends in _03, and the plain LoadSprite uses
        // _01.
        Assert.Equal(["icon_skill_a_03", "icon_skill_a_01"], asked);
        // A given IconName replaces the whole "icon_" plus slug part, but the suffix is still
        // appended, which turns "own" into "own_01".
        Assert.Equal("own_01", new Skill(() => throw new InvalidOperationException()) { Slug = "a", IconName = "own" }.GetSpriteAddress());
        Assert.False(skill.IsUnlocked());
        Assert.True(skill.HasFulfilledPrerequisities());
    }

    [Fact]
    public void Skill_requires_its_level_and_previous_skills()
    {
        var player = new SomePlayer { Level = 4, Owned = [3] };
        var skill = new Skill(() => player) { Id = 9, Prerequisities = [3, 8] };
        // The player is at level 4 and owns only skill 3 of 3 and 8, so both checks fail. Reaching
        // exactly 5 is enough, and every listed skill must be owned.
        skill.SetLevel(5);
        Assert.False(skill.IsUnlocked());
        Assert.False(skill.HasFulfilledPrerequisities());

        player.Level = 5;
        player.Owned.Add(8);

        Assert.True(skill.IsUnlocked());
        Assert.True(skill.HasFulfilledPrerequisities());
    }

    [Fact]
    public void Best_oil_has_its_strongest_effects_against_the_family()
    {
        var oil = OilAgainst((ghastrils, 30), (beasts, 30), (specters, 10));

        // The highest power of this oil is 30, and both families that share it count. Specters,
        // with 10, do not, although the oil has some effect on them.
        Assert.True(oil.IsForFamily(ghastrils));
        Assert.True(oil.IsForFamily(beasts));
        Assert.False(oil.IsForFamily(specters));
        Assert.False(OilAgainst().IsForFamily(ghastrils));
    }

    [Fact]
    public void Oils_are_sorted_by_their_effect_on_the_family()
    {
        var weak = OilAgainst((beasts, 20));
        var none = OilAgainst((specters, 90));
        var strong = OilAgainst((beasts, 35));

        // Only the effect on beasts counts, in descending order: 35, 20, and then the oil with 90
        // against specters, which does nothing here. Comparing by reference makes sure that these
        // very instances are returned.
        Assert.Equal([strong, weak, none], new[] { weak, none, strong }.Order(new OilByBonusDamageComparer(beasts)),
            ReferenceEqualityComparer.Instance);
    }

    [Fact]
    public void Bombs_are_sorted_by_their_effect_on_the_target()
    {
        var fire = BombWith((1, 100), (2, 50));
        var big = BombWith((4, 180));
        Vulnerability[] weaknesses = [new() { Id = 1, Power = 50 }];

        // Type 1 is raised by the weakness of 50 percent, type 2 is not: 100 × 1.5 + 50 = 200.
        Assert.Equal(200, BombByPowerComparer.CalculateBombDamage(fire, weaknesses));
        // A negative result puts the stronger bomb first. Against the weakness, 200 beats 180;
        // without it, fire has only 150 and comes after big. A missing bomb also sorts behind a
        // real one.
        Assert.True(new BombByPowerComparer(weaknesses).Compare(fire, big) < 0);
        Assert.True(new BombByPowerComparer([]).Compare(fire, big) > 0);
        Assert.True(new BombByPowerComparer([]).Compare(null, big) > 0);
    }

    /// <summary>
    /// The first row is read in full. The second shows that upper case is accepted and that the
    /// unknown size "huge" gives 0, the third that a slug starting with "master" falls back to Easy
    /// and size 0.
    /// </summary>
    [Theory]
    [InlineData("hard_novice_large", DifficultyType.Hard, 2)]
    [InlineData("NORMAL_x_huge", DifficultyType.Normal, 0)]
    [InlineData("master_large", DifficultyType.Easy, 0)]
    public void Difficulty_slug_determines_its_display(string slug, DifficultyType type, int size)
    {
        // The initializer runs after the constructor, so the expected Novice comes from how the
        // property treats 9 and not from the slug.
        var difficulty = new MonsterDifficulty(slug) { RequiredRank = (MorvaneRankType)9 };

        Assert.Equal((type, size, MorvaneRankType.Novice), (difficulty.Type, difficulty.Size, difficulty.RequiredRank));
    }

    [Fact]
    public void Monster_without_difficulty_uses_the_default_of_the_players_rank()
    {
        // The health values 1 to 4 differ only to tell which of the four defaults was picked:
        // Legend gets the last and Zero the first. The result carries the Id -1.
        var defaults = new DefaultMonsterDifficulties(new(1, 0, 0, 1, 1), new(2, 0, 0, 1, 1), new(3, 0, 0, 1, 1), new(4, 0, 0, 1, 1));

        var legend = MonsterDifficulty.GetDefaultDifficulty(MorvaneRankType.Legend, defaults);

        Assert.Equal((4, MorvaneRankType.Legend, -1), (legend.Health, legend.RequiredRank, legend.Id));
        Assert.Equal(1, MonsterDifficulty.GetDefaultDifficulty(MorvaneRankType.Zero, defaults).Health);
    }

    [Fact]
    public void Pass_returns_its_conditions_and_rewards()
    {
        // Both conditions share step 1, so a lookup needs the type as well as the order to find
        // the right one.
        var pass = new Pass(
        [
            new PassCondition([new PassReward(5, ItemTypeIds.Pack, 1, PassRewardType.Claimable)])
                { PassOrder = 1, ConditionType = PassConditionType.Experience, ConditionValue = 10 },
            new PassCondition([]) { PassOrder = 1, ConditionType = PassConditionType.Exclusive },
        ]);

        Assert.True(pass.TryGetSpecificCondition(PassConditionType.Experience, 1, out var step));
        Assert.Equal(10, step.ConditionValue);
        // Two kinds of failure are told apart by the out value: the condition exists but has no
        // such reward, which gives an empty list, or there is no condition for step 2, which gives
        // null.
        Assert.False(pass.TryGetItemTypeRewards(PassConditionType.Experience, 1, PassRewardType.Claimable, ItemTypeIds.Skill, out var none));
        Assert.Empty(none!);
        Assert.False(pass.TryGetItemTypeRewards(PassConditionType.Experience, 2, PassRewardType.Claimable, ItemTypeIds.Pack, out var missing));
        Assert.Null(missing);
    }

    [Theory]
    [InlineData(34, typeof(TryToImproveAttacksAgainstFamily))]
    [InlineData(65, typeof(IncreaseExperience))]
    [InlineData(75, typeof(DelayedEffect))]
    [InlineData(99, typeof(Dummy))]
    public void Every_effect_row_creates_an_effect(int effectId, Type expected)
    {
        var families = new EnumStorage<Family.ID, Family>();
        families.Add(Family.ID.AncielID, new Family(Family.ID.AncielID, ""));

        // An effect id without a class of its own, here 99, yields a Dummy that reports power 0
        // and ignores the 5 of its row; the other rows keep their power.
        var effect = new Effects(families, new Storage<Potion>())
            .GetEffect(new Container.ItemEffect { EffectId = effectId, Power = 5, EffectApplyTypeId = 1 });

        Assert.IsType(expected, effect);
        Assert.Equal(effectId == 99 ? 0 : 5, effect.GetPower());
    }

    /// <summary>
    /// Each pair becomes one effect of the oil; without pairs the list of effects is empty, not
    /// null.
    /// </summary>
    private static Oil OilAgainst(params (Family Family, int Power)[] effects) => new()
    {
        PlayerModifier = new PlayerModifier
        {
            Effects = [.. effects.Select(effect => new TryToImproveAttacksAgainstFamily(effect.Family, effect.Power, ApplyTime.OnStart))],
        },
    };

    private static Bomb BombWith(params (int Type, int Amount)[] damage) =>
        new() { BombData = new Bomb.Data(0, [.. damage], 0, 0, Bomb.ExplodeStyle.OnImpact, 0) };

    /// <summary>
    /// Level and skills can be changed after a skill has been created, which lets a test check the
    /// same skill before and after the player's progress.
    /// </summary>
    private sealed class SomePlayer : ICataloguePlayer
    {
        public int Level { get; set; }

        public List<int> Owned { get; init; } = [];

        public Gender Gender => default;

        public int GetLevel() => Level;

        public bool HasSkill(int id) => Owned.Contains(id);
    }
}
