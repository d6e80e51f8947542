/*
 * Creates one set of catalogues and binds it in two ways: whole, as Catalogues, and storage by
 * storage, mostly under the interfaces that consumers ask for. Code that receives only a storage,
 * such as ItemManager, therefore works with the set that is also reachable through Catalogues. The
 * full data installer runs this installer too, so a catalogue that is added here becomes available
 * in both setups.
 */
namespace MorvaneWorld.Data;

/// <summary>Binds only empty catalogues, for scenes that load no data or add their own records.</summary>
public sealed class DataManagerStubInstaller : Installer
{
    public override void Install(Container container)
    {
        // Each call makes a new set, so two containers that are installed separately do not share
        // a Catalogues object.
        var all = new Catalogues();
        container.BindInstance(all);
        // The explicit type argument selects the interface as the bound type. Without it, C# would
        // infer the type that the property is declared with.
        container.BindInstance<IIntStorage<Item>>(all.Items);

        container.BindInstance<IIntStorage<Brewer>>(all.Brewers);
        container.BindInstance<IIntStorage<Ingredient>>(all.Ingredients);
        container.BindInstance<IIntStorage<Herb>>(all.Herbs);
        container.BindInstance<IIntStorage<Potion>>(all.Potions);
        container.BindInstance<IIntStorage<Oil>>(all.Oils);
        container.BindInstance<IIntStorage<Lure>>(all.Lures);
        container.BindInstance<IIntStorage<SensesPotion>>(all.SensesPotions);
        container.BindInstance<IIntStorage<Consumable>>(all.Consumables);
        container.BindInstance<IIntStorage<SummoningScroll>>(all.SummoningScrolls);
        container.BindInstance<IIntStorage<PlayerModifier>>(all.PlayerModifiers);
        container.BindInstance<IIntStorage<Recipe>>(all.Recipes);
        // Without a type argument, this and the next storage are bound under the types that
        // Catalogues declares for them.
        container.BindInstance(all.DecreaseCraftingTimePrices);
        container.BindInstance(all.RetrofittingBrewers);

        container.BindInstance<IIntStorage<Armor>>(all.Armors);
        // Swords and weapons have separate storages although Sword derives from Weapon, so the
        // requested type decides which one a consumer gets.
        container.BindInstance<IIntStorage<Sword>>(all.Swords);
        container.BindInstance<IIntStorage<Weapon>>(all.Weapons);
        container.BindInstance<IIntStorage<Bomb>>(all.Bombs);
        container.BindInstance<IIntStorage<Head>>(all.Heads);
        // The key is the item type and not an item id, because one entry holds the weights for a
        // whole type.
        container.BindInstance<IEnumStorage<ItemTypeIds, AutoEquipPriorities>>(all.AutoEquipPriorities);
        container.BindInstance<IIntStorage<AutoEquipItemPrice>>(all.AutoEquipItemPrices);

        container.BindInstance<IEnumStorage<Family.ID, Family>>(all.Families);
        container.BindInstance<IIntStorage<Monster>>(all.Monsters);
        container.BindInstance<IIntStorage<Vulnerability>>(all.Vulnerabilities);
        container.BindInstance<IIntStorage<Difficulty>>(all.Difficulties);
        container.BindInstance<IIntStorage<MonsterDifficulty>>(all.MonsterDifficulties);
        container.BindInstance<IStringStorage<RaritySettings>>(all.Rarities);

        container.BindInstance<IIntStorage<Skill>>(all.Skills);
        container.BindInstance<IIntStorage<BasicStat>>(all.BasicStats);
        container.BindInstance<IIntStorage<StatsBundle>>(all.StatsBundles);
        container.BindInstance<IIntStorage<MorvaneRank>>(all.MorvaneRanks);
        container.BindInstance<IIntStorage<Pass>>(all.Passes);
        container.BindInstance<IIntStorage<Pack>>(all.Packs);
        container.BindInstance<IIntStorage<Trophy>>(all.Trophies);

        container.BindInstance<IIntStorage<DailyQuest>>(all.DailyQuests);
        container.BindInstance<IIntStorage<WeeklyQuestReward>>(all.WeeklyQuestRewards);
        container.BindInstance(all.SeasonEvents);
        container.BindInstance<IIntStorage<Currency>>(all.Currencies);
        container.BindInstance<IIntStorage<CurrencyItem>>(all.CurrencyItems);
    }
}
