/*
 * Ties each JSON table key to a list in Container and each row key to a field of its row type.
 * Shapes for keys that several tables share come first; For copies such a shape for a derived row
 * type, and the chained calls add that type's own keys. All then joins key, list and shape through
 * Of. Static initializers run from top to bottom, so a shape must stand above the shapes built
 * from it, and all of them above All, or it is still null when used. Shapes are mutable while
 * being built, so shared ones are extended only through For.
 */
using static MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Protocol.StaticData;

/// <summary>All tables and keys of the document, in order. Used for both reading and writing.</summary>
internal static class Tables
{
    /// <summary>
    /// The key "id" is special: Int also stores its accessor as the shape's Id, and For hands that
    /// on to derived shapes. Each lambda returns a reference, so the same accessor lets Column.Read
    /// assign the field and Column.Write fetch it; this works for fields but not for properties.
    /// Int and Text change the shape they are called on and return it. Calling
    /// StandardItem.Int(...) directly in a table below would therefore add that key to the tables
    /// that use this shape as it is, such as basic_stats and morvane_ranks.
    /// </summary>
    private static readonly Shape<StandardItem> StandardItem = new Shape<StandardItem>()
        .Int("id", r => ref r.Id).Text("slug", r => ref r.Slug);
    /// <summary>
    /// For creates a new shape with copies of the columns, so "priority" does not reach
    /// StandardItem. The accessors for id and slug can be reused because Field is contravariant in
    /// its row type: one that takes a StandardItem also accepts a PrioritizedItem. Inherited keys
    /// come first, which gives the order id, slug, priority. A key added to StandardItem's
    /// initializer would appear here too, and in the shapes derived from this one, because the copy
    /// is made after that initializer has run.
    /// </summary>
    private static readonly Shape<PrioritizedItem> PrioritizedItem = StandardItem.For<PrioritizedItem>()
        .Int("priority", r => ref r.Priority);
    /// <summary>
    /// The keys are id, slug, priority, prefab_path, in that order. Column.Write leaves out zero
    /// and empty text, so a row with id 3, slug "a", priority 0 and no path becomes
    /// {"id":3,"slug":"a"}. Reading that back leaves priority at 0 and the path at "", the defaults
    /// of a new row, so nothing is lost. Armors use this shape as it is, while swords and pack
    /// types add their own keys after prefab_path.
    /// </summary>
    private static readonly Shape<PrioritizedPrefabItem> PrioritizedPrefabItem = PrioritizedItem.For<PrioritizedPrefabItem>()
        .Text("prefab_path", r => ref r.PrefabPath);
    /// <summary>
    /// Built from StandardItem and not from PrioritizedItem, because StandardPrefabItem has no
    /// Priority and For accepts only types derived from the shape's row type. Its PrefabPath is
    /// also a different field from the one in PrioritizedPrefabItem, so the key needs an accessor
    /// of its own here although the text is the same. Changing the key for both kinds of row means
    /// changing both shapes.
    /// </summary>
    private static readonly Shape<StandardPrefabItem> StandardPrefabItem = StandardItem.For<StandardPrefabItem>()
        .Text("prefab_path", r => ref r.PrefabPath);
    /// <summary>
    /// For rows with a name in place of a slug; NamedEntity is not a StandardItem, so neither shape
    /// can be derived from the other. A JSON null for name counts as missing and leaves "", whereas
    /// a number there makes Column.Read return false. The effects table extends a copy with
    /// effect_type_id, while effect_types and effect_apply_types use the shape unchanged.
    /// </summary>
    private static readonly Shape<NamedEntity> NamedEntity = new Shape<NamedEntity>()
        .Int("id", r => ref r.Id).Text("name", r => ref r.Name);
    /// <summary>
    /// No key is exactly "id", so the shape's Id stays null: "contract_id" does not count, and a
    /// contract may be listed with several items. Such rows offer no id of their own for finding
    /// duplicates or naming a faulty row. Both contract_crafts and contract_combat_usages share
    /// this shape; they differ only in the list of the container that they fill.
    /// </summary>
    private static readonly Shape<ContractItem> ContractItem = new Shape<ContractItem>()
        .Int("contract_id", r => ref r.ContractId).Int("item_id", r => ref r.ItemId);
    /// <summary>The trailing space of "recipe_id " is part of the key in existing documents.</summary>
    private static readonly Shape<EffectRecipe> EffectRecipe = new Shape<EffectRecipe>()
        .Int("effect_id", r => ref r.EffectId).Int("recipe_id ", r => ref r.RecipeId);
    /// <summary>
    /// The value stays text whatever it means, and only a JSON string is accepted for it. The row
    /// {"param_name":"a","param_value":"5"} is read, but with a bare 5 Column.Read returns false,
    /// because a number fits only the integer kinds of column. Code that needs a number has to
    /// parse ParamValue itself. An empty value is left out when written and comes back as "".
    /// Settings are told apart by param_name, since there is no "id" key.
    /// </summary>
    private static readonly Shape<Configuration> Configuration = new Shape<Configuration>()
        .Text("param_name", r => ref r.ParamName).Text("param_value", r => ref r.ParamValue);
    /// <summary>
    /// The key is item_id in every table that uses this shape, even in skill_to_effect and
    /// player_modifier_to_effect, where it holds the id of a skill or player modifier. Which kind
    /// of thing the id belongs to follows only from the table, so rows must not be moved from one
    /// of these lists to another. One item can have several effects, and as no key is "id", the
    /// shape offers no row id that would make those rows look like repeats. A power of 0 is not
    /// written and is read back as 0.
    /// </summary>
    private static readonly Shape<ItemEffect> ItemEffect = new Shape<ItemEffect>()
        .Int("item_id", r => ref r.ItemId).Int("effect_id", r => ref r.EffectId)
            .Int("power", r => ref r.Power).Int("effect_apply_type_id", r => ref r.EffectApplyTypeId);
    /// <summary>
    /// As with the effects, the table alone tells what an item_id refers to: id 4 in shop_bombs and
    /// id 4 in shop_oils are different items. A price of 0 is left out of the document, so a
    /// missing price and a price of 0 cannot be told apart after reading. Prices must be whole
    /// numbers within the range of int; for 1.5, TryGetInt32 fails and the column reports a wrong
    /// value.
    /// </summary>
    private static readonly Shape<ShopItem> ShopItem = new Shape<ShopItem>()
        .Int("item_id", r => ref r.ItemId).Int("price", r => ref r.Price);
    /// <summary>
    /// Yields id, slug, priority, duration. It is kept as a field because both consumables and
    /// summoning_scrolls are lists of Consumable and need the same keys. A key that only one of
    /// them should have must be added to a copy or a separate row type, not here.
    /// </summary>
    private static readonly Shape<Consumable> Consumable = PrioritizedItem.For<Consumable>()
        .Int("duration", r => ref r.Duration);

    /// <summary>
    /// Keys cannot be derived from the field names: contract_allowed_swords fills
    /// ContractSwordUsages, for instance. The compiler does not check the key texts, so a typo
    /// means that the key is not recognized. Contracts, effects and inapp_prices are marked
    /// LaterWins because their repeated ids are kept, for the later row to replace the earlier. An
    /// inapp_price_id of a bundle is an OptionalInt, so 0 is written and only null is left out.
    /// Event timestamps are Long: 4102444800 exceeds the int maximum of 2147483647 and would fail
    /// in an Int column.
    /// </summary>
    public static readonly Table[] All =
    [
        Of("achievements", c => c.Achievements, StandardItem.For<Achievement>().Int("contract_id", r => ref r.ContractId)),
        Of("auto_equip", c => c.AutoEquips, AutoEquip.Keys),
        Of("bombs", c => c.Bombs,
            PrioritizedItem.For<Bomb>().Int("delay", r => ref r.Delay).Int("duration", r => ref r.Duration)
                .Int("value", r => ref r.Value).Int("radius", r => ref r.Radius).Int("explode_style", r => ref r.ExplodeStyle)
                .Text("prefab_path", r => ref r.PrefabPath)),
        Of("bomb_damage_types", c => c.BombDamageTypes,
            new Shape<BombDamageType>().Int("bomb_id", r => ref r.BombId).Int("damage_type_id", r => ref r.DamageTypeId)
                .Int("amount", r => ref r.Amount)),
        Of("brewers", c => c.Brewers,
            StandardItem.For<Brewer>().Int("uses", r => ref r.Uses).Int("time_coefficient", r => ref r.TimeCoefficient)
                .Int("claim_reward", r => ref r.ClaimReward).Int("claim_currency_type_id", r => ref r.ClaimCurrencyTypeId)),
        Of("contracts", c => c.Contracts,
            new Shape<Contract>().Int("id", r => ref r.Id).Int("contract_type_id", r => ref r.ContractTypeId)
                .Int("value1", r => ref r.Value1).Int("value2", r => ref r.Value2).Int("value3", r => ref r.Value3)
                .Int("value4", r => ref r.Value4)).LaterWins(),
        Of("contract_actions", c => c.ContractActions,
            new Shape<ContractAction>().Int("contract_id", r => ref r.ContractId).Int("action_type", r => ref r.ActionType)),
        Of("contract_crafts", c => c.ContractCrafts, ContractItem),
        Of("contract_combat_usages", c => c.ContractCombatPreparationItems, ContractItem),
        Of("contract_allowed_swords", c => c.ContractSwordUsages,
            new Shape<ContractSwordUsage>().Int("contract_id", r => ref r.ContractId).Int("sword_id", r => ref r.SwordId)),
        Of("contract_monsters", c => c.ContractMonsters,
            new Shape<ContractMonster>().Int("contract_id", r => ref r.ContractId).Int("monster_id", r => ref r.MonsterId)),
        Of("contract_quests", c => c.ContractQuests,
            new Shape<ContractQuest>().Int("contract_id", r => ref r.ContractId).Int("quest_id", r => ref r.QuestId)),
        Of("contract_skills", c => c.ContractSkills,
            new Shape<ContractSkill>().Int("contract_id", r => ref r.ContractId).Int("skill_id", r => ref r.SkillId)),
        Of("contract_ingredients", c => c.ContractIngredients,
            new Shape<ContractIngredient>().Int("contract_id", r => ref r.ContractId).Int("item_id", r => ref r.ItemId)),
        Of("contract_bombs", c => c.ContractBombs,
            new Shape<ContractBomb>().Int("contract_id", r => ref r.ContractId).Int("bomb_id", r => ref r.BombId)),
        Of("daily_quests", c => c.DailyQuests,
            StandardItem.For<DailyQuest>().Int("contract_id", r => ref r.ContractId)
                .Int("daily_quest_type_id", r => ref r.DailyQuestTypeId)),
        Of("difficulties", c => c.Difficulties,
            StandardItem.For<Difficulty>().Int("player_attack_count", r => ref r.PlayerAttackCount)
                .Int("enemy_attack_count", r => ref r.EnemyAttackCount)),
        Of("effects", c => c.Effects, NamedEntity.For<Effect>().Int("effect_type_id", r => ref r.EffectTypeId)).LaterWins(),
        Of("effect_unlock_potion_recipes", c => c.PotionEffectRecipes, EffectRecipe),
        Of("effect_unlock_lure_recipes", c => c.LureEffectRecipes, EffectRecipe),
        Of("player_starting_skills", c => c.StartingSkills, new Shape<Entity>().Int("id", r => ref r.Id)),
        Of("game_configuration", c => c.GameConfigurations, Configuration),
        Of("combat_settings", c => c.CombatConfigurations, Configuration),
        Of("herbs", c => c.Herbs, StandardPrefabItem.For<Herb>()),
        Of("inapp_prices", c => c.InAppPrices,
            new Shape<InAppPrice>().Int("id", r => ref r.Id).Int("amount", r => ref r.Amount).Text("name", r => ref r.Name)
                .Text("product_type", r => ref r.ProductType)).LaterWins(),
        Of("inapp_price_shops", c => c.InAppPricePerShops,
            new Shape<InAppPricePerShop>().Int("inapp_price_id", r => ref r.InAppPriceId).Text("name", r => ref r.Name)
                .Text("shop_name", r => ref r.ShopName).Text("shop_price_id", r => ref r.ShopPriceId)),
        Of("potion_to_effect", c => c.PotionEffects, ItemEffect),
        Of("bomb_to_effect", c => c.BombEffects, ItemEffect),
        Of("oil_to_effect", c => c.OilEffects, ItemEffect),
        Of("skill_to_effect", c => c.SkillEffects, ItemEffect),
        Of("sword_to_effect", c => c.SwordEffects, ItemEffect),
        Of("armor_to_effect", c => c.ArmorEffects, ItemEffect),
        Of("level_ups", c => c.LevelUps,
            new Shape<LevelUp>().Int("id", r => ref r.Id).Int("exp_threshold", r => ref r.ExpThreshold)
                .Int("skill_points", r => ref r.SkillPoints)),
        Of("monsters", c => c.Monsters,
            new Shape<Monster>().Int("id", r => ref r.Id).Int("family_id", r => ref r.FamilyId)
                .Int("encounter_distance", r => ref r.EncounterDistance)
                .Int("attack_animation_time", r => ref r.AttackAnimationTime).Int("rarity", r => ref r.Rarity)
                .Int("difficulty", r => ref r.Difficulty).Text("name", r => ref r.Name).Text("model", r => ref r.Model)
                .Text("image", r => ref r.Image).Text("trophy", r => ref r.Trophy).Text("slug", r => ref r.Slug)),
        Of("monster_descriptions", c => c.MonsterDescriptions,
            new Shape<MonsterDescription>().Int("id", r => ref r.Id).Int("monster_id", r => ref r.MonsterId)
                .Int("level", r => ref r.Level).Int("threshold", r => ref r.Threshold).Text("content", r => ref r.Content)
                .Int("reward", r => ref r.Reward).Int("reward_currency_type_id", r => ref r.RewardCurrencyTypeId)),
        Of("monster_families", c => c.MonsterFamilies,
            new Shape<MonsterFamily>().Int("id", r => ref r.Id).Text("name", r => ref r.Name)
                .Text("big_image", r => ref r.BigImage).Text("small_image", r => ref r.SmallImage)
                .Text("small_light_image", r => ref r.SmallLightImage)),
        Of("monster_vulnerabilities", c => c.MonsterVulnerabilities,
            new Shape<MonsterVulnerability>().Int("monster_id", r => ref r.MonsterId)
                .Int("damage_type_id", r => ref r.DamageTypeId)),
        Of("effect_types", c => c.EffectTypes, NamedEntity),
        Of("effect_apply_types", c => c.EffectApplyTypes, NamedEntity),
        Of("oils", c => c.Oils, PrioritizedItem.For<Oil>().Int("exp_matching", r => ref r.ExpMatching)),
        Of("potions", c => c.Potions, PrioritizedItem.For<Potion>().Int("auto_equip_priority", r => ref r.AutoEquipPriority)),
        Of("lures", c => c.Lures, PrioritizedItem),
        Of("ingredients", c => c.Ingredients, PrioritizedItem),
        Of("quests", c => c.Quests,
            new Shape<Quest>().Int("id", r => ref r.Id).Int("season_id", r => ref r.SeasonId).Text("name", r => ref r.Name)
                .Text("journal_log", r => ref r.JournalLog).Text("activation_criteria", r => ref r.ActivationCriteria)),
        Of("quest_edges", c => c.QuestEdges,
            new Shape<QuestEdge>().Int("from_quest_id", r => ref r.FromQuestId).Int("to_quest_id", r => ref r.ToQuestId)),
        Of("quest_nodes", c => c.QuestNodes,
            new Shape<QuestNode>().Int("id", r => ref r.Id).Int("quest_id", r => ref r.QuestId).Text("name", r => ref r.Name)
                .Text("activation_criteria", r => ref r.ActivationCriteria)),
        Of("quest_node_edges", c => c.QuestNodeEdges,
            new Shape<QuestNodeEdge>().Int("from_quest_node_output_id", r => ref r.FromQuestNodeOutputId)
                .Int("to_quest_node_id", r => ref r.ToQuestNodeId)),
        Of("quest_node_outputs", c => c.QuestNodeOutputs,
            new Shape<QuestNodeOutput>().Int("id", r => ref r.Id).Int("quest_node_id", r => ref r.QuestNodeId)
                .Text("name", r => ref r.Name).Int("endpoint", r => ref r.Endpoint)),
        Of("recipes", c => c.Recipes,
            StandardItem.For<Recipe>().Int("output", r => ref r.Output).Int("item_type_id", r => ref r.ItemTypeId)
                .Int("tier_id", r => ref r.TierId).Int("crafting_time", r => ref r.CraftingTime)
                .Int("priority", r => ref r.Priority).Int("required_durability", r => ref r.RequiredDurability)
                .Int("required_level", r => ref r.RequiredLevel)),
        Of("recipe_ingredients", c => c.RecipeIngredients,
            new Shape<RecipeIngredient>().Int("recipe_id", r => ref r.RecipeId).Int("ingredient_id", r => ref r.IngredientId)
                .Int("amount", r => ref r.Amount)),
        Of("recipe_tiers", c => c.RecipeTiers,
            new Shape<RecipeTier>().Int("id", r => ref r.Id).Text("name", r => ref r.Name).Text("sprite", r => ref r.Sprite)),
        Of("seasons", c => c.Seasons, new Shape<Season>().Int("id", r => ref r.Id).Text("name", r => ref r.Name)),
        Of("senses_potions", c => c.SensesPotions, PrioritizedItem.For<SensesPotion>().Int("effect_id", r => ref r.EffectId)),
        Of("shop_bundles", c => c.ShopBundles,
            new Shape<ShopBundle>().Int("id", r => ref r.Id).Int("price", r => ref r.Price)
                .Int("currency_type_id", r => ref r.CurrencyTypeId).Int("discount", r => ref r.Discount)
                .Int("daily_discount", r => ref r.DailyDiscount).Int("permanent", r => ref r.Permanent)
                .Int("layout_priority", r => ref r.LayoutPriority).Int("one_time", r => ref r.OneTime)
                .Int("dev", r => ref r.Dev).OptionalInt("inapp_price_id", r => ref r.InAppPriceId)
                .Text("name", r => ref r.Name).Text("icon", r => ref r.Icon).Text("description", r => ref r.Description)
                .Text("layout_type", r => ref r.LayoutType).Text("layout_underlay", r => ref r.LayoutUnderlay)),
        Of("shop_bundles_availability", c => c.ShopBundlesAvailability,
            new Shape<ShopBundleAvailability>().Int("id", r => ref r.Id).Int("shop_bundle_id", r => ref r.ShopBundleId)
                .Int("available_since_timestamp", r => ref r.AvailableSinceTimestamp)
                .Int("available_to_timestamp", r => ref r.AvailableToTimestamp)),
        Of("shop_bundles_availability_data", c => c.ShopBundlesAvailabilityData,
            new Shape<ShopBundleAvailabilityData>().Int("shop_bundle_availability_id", r => ref r.ShopBundleAvailabilityId)
                .Int("condition_type", r => ref r.ConditionType).Int("item_type_id", r => ref r.ItemTypeId)
                .Int("value", r => ref r.Value)),
        Of("shop_bundles_layout_group_name_categories", c => c.ShopBundleLayoutGroupNameCategories,
            new Shape<ShopBundleLayoutGroupNameCategory>().Int("shop_bundle_id", r => ref r.ShopBundleId)
                .Text("layout_group_name_main_category", r => ref r.LayoutGroupNameMainCategory)
                .Text("layout_group_name_sub_category", r => ref r.LayoutGroupNameSubCategory)),
        Of("shop_bundle_items", c => c.ShopBundleItems,
            new Shape<ShopBundleItemStack>().Int("shop_bundle_id", r => ref r.ShopBundleId)
                .Int("item_type_id", r => ref r.ItemTypeId).Int("amount", r => ref r.Amount).Int("item_id", r => ref r.ItemId)),
        Of("shop_potions", c => c.ShopPotions, ShopItem),
        Of("shop_bombs", c => c.ShopBombs, ShopItem),
        Of("shop_oils", c => c.ShopOils, ShopItem),
        Of("shop_lures", c => c.ShopLures, ShopItem),
        Of("shop_senses_potions", c => c.ShopSensesPotions, ShopItem),
        Of("shop_armors", c => c.ShopArmors, ShopItem),
        Of("shop_swords", c => c.ShopSwords, ShopItem),
        Of("skills", c => c.Skills,
            StandardItem.For<Skill>().Text("icon", r => ref r.Icon).Int("skill_category_id", r => ref r.SkillCategoryId)),
        Of("skill_requirements", c => c.SkillRequirements,
            new Shape<SkillRequirement>().Int("skill_id", r => ref r.SkillId)
                .Int("required_skill_id", r => ref r.RequiredSkillId)),
        Of("damage_types", c => c.DamageTypes, StandardItem.For<DamageType>().Int("power", r => ref r.Power)),
        Of("armors", c => c.Armors, PrioritizedPrefabItem),
        Of("customization_heads", c => c.CustomizationHeads, StandardPrefabItem),
        Of("daily_quest_rewards", c => c.DailyQuestRewards,
            new Shape<Container.DailyQuestReward>().Int("id", r => ref r.Id).Int("daily_quest_id", r => ref r.DailyQuestId)
                .Int("reward_type_id", r => ref r.RewardTypeId).Int("reward_id", r => ref r.RewardId)
                .Int("amount", r => ref r.Amount).Int("morvane_rank_id", r => ref r.MorvaneRankId)),
        Of("swords", c => c.Swords,
            PrioritizedPrefabItem.For<Sword>().Int("sword_type", r => ref r.SwordType)
                .Int("auto_equip_priority", r => ref r.AutoEquipPriority)),
        Of("player_modifiers", c => c.PlayerModifiers, StandardItem),
        Of("player_modifier_to_effect", c => c.PlayerModifierToEffects, ItemEffect),
        Of("weekly_quests_rewards", c => c.WeeklyQuestRewards,
            new Shape<WeeklyQuestReward>().Int("id", r => ref r.Id).Int("weekly_quest_tier_id", r => ref r.WeeklyQuestTierId)
                .Int("item_type_id", r => ref r.ItemTypeId).Int("amount", r => ref r.Amount).Int("gold", r => ref r.Gold)
                .Int("item_id", r => ref r.ItemId)),
        Of("item_hints", c => c.ItemHints,
            new Shape<ItemHint>().Int("item_type_id", r => ref r.ItemTypeId).Int("item_id", r => ref r.ItemId)
                .Text("hint", r => ref r.Hint)),
        Of("auto_equip_items_prices", c => c.AutoEquipItemsPrices,
            new Shape<AutoEquipItemPrice>().Int("id", r => ref r.Id).Int("item_type_id", r => ref r.ItemTypeId)
                .Int("item_id", r => ref r.ItemId).Int("gold_price", r => ref r.GoldPrice)),
        Of("consumables", c => c.Consumables, Consumable),
        Of("summoning_scrolls", c => c.SummoningScrolls, Consumable),
        Of("item_player_modifiers", c => c.ItemPlayerModifiers,
            new Shape<ItemPlayerModifier>().Int("item_id", r => ref r.ItemId).Int("item_type_id", r => ref r.ItemTypeId)
                .Int("duration", r => ref r.Duration).Int("player_modifier_id", r => ref r.PlayerModifierId)),
        Of("summoning_scrolls_player_modifiers", c => c.SummoningScrollsPlayerModifiers,
            new Shape<SummoningScrollPlayerModifier>().Int("summoning_scroll_id", r => ref r.SummoningScrollId)
                .Int("player_modifier_id", r => ref r.PlayerModifierId)),
        Of("packs_types", c => c.PackTypes, PrioritizedPrefabItem.For<PackType>().Text("icon", r => ref r.Icon)),
        Of("events", c => c.Events,
            new Shape<Event>().Int("id", r => ref r.Id).Text("name", r => ref r.Name)
                .Int("order_value", r => ref r.OrderValue).Int("tutorial", r => ref r.Tutorial)
                .Long("available_since_timestamp", r => ref r.AvailableSinceTimestamp)
                .Long("available_to_timestamp", r => ref r.AvailableToTimestamp).Int("event_type_id", r => ref r.EventTypeId)),
        Of("event_rewards", c => c.EventRewards,
            new Shape<EventReward>().Int("id", r => ref r.Id).Int("event_id", r => ref r.EventId)
                .Int("reward_type_id", r => ref r.RewardTypeId).Int("reward_id", r => ref r.RewardId)
                .Int("amount", r => ref r.Amount).Int("morvane_rank_id", r => ref r.MorvaneRankId)),
        Of("daily_quest_contracts", c => c.DailyQuestContracts,
            new Shape<DailyQuestContract>().Int("contract_id", r => ref r.ContractId)
                .Int("daily_quest_id", r => ref r.DailyQuestId)),
        Of("achievement_rewards", c => c.AchievementRewards,
            new Shape<AchievementReward>().Int("id", r => ref r.Id).Int("achievement_id", r => ref r.AchievementId)
                .Int("reward_type_id", r => ref r.RewardTypeId).Int("reward_id", r => ref r.RewardId)
                .Int("amount", r => ref r.Amount)),
        Of("currency_types", c => c.CurrencyTypes,
            new Shape<Container.CurrencyType>().Int("id", r => ref r.Id).Text("name", r => ref r.Name)),
        Of("basic_stats", c => c.BasicStats, StandardItem),
        Of("basic_stats_bundles", c => c.BasicStatsBundles, StandardItem),
        Of("basic_stats_bundles_configurations", c => c.BasicStatsBundlesConfigurations,
            new Shape<BasicStatBundleConfiguration>().Int("basic_stat_bundle_id", r => ref r.BasicStatBundleId)
                .Int("basic_stat_id", r => ref r.BasicStatId).Int("amount", r => ref r.Amount)),
        Of("passes", c => c.Passes, StandardItem.For<Pass>().Int("pass_interval_id", r => ref r.PassIntervalId)),
        Of("passes_conditions", c => c.PassesConditions,
            new Shape<PassCondition>().Int("id", r => ref r.Id).Int("pass_id", r => ref r.PassId)
                .Int("pass_order", r => ref r.PassOrder).Int("pass_condition_type_id", r => ref r.PassConditionTypeId)
                .Int("pass_condition_requirement_type_id", r => ref r.PassConditionRequirementTypeId)
                .Int("pass_condition_value", r => ref r.PassConditionValue)),
        Of("passes_conditions_requirements_types", c => c.PassesConditionsRequirementsTypes, StandardItem),
        Of("passes_conditions_types", c => c.PassesConditionsTypes, StandardItem),
        Of("passes_intervals", c => c.PassesIntervals, StandardItem),
        Of("passes_rewards", c => c.PassesRewards,
            new Shape<PassReward>().Int("pass_condition_id", r => ref r.PassConditionId)
                .Int("pass_reward_type_id", r => ref r.PassRewardTypeId).Int("item_type_id", r => ref r.ItemTypeId)
                .Int("item_id", r => ref r.ItemId).Int("amount", r => ref r.Amount)),
        Of("passes_rewards_types", c => c.PassesRewardTypes, StandardItem),
        Of("unlockable_brewers", c => c.UnlockableBrewers,
            StandardItem.For<UnlockableBrewer>().Int("durability", r => ref r.Durability)
                .Int("unlock_price", r => ref r.UnlockPrice).Int("unlock_currency_type_id", r => ref r.UnlockCurrencyTypeId)
                .Int("repair_price", r => ref r.RepairPrice).Int("repair_currency_type_id", r => ref r.RepairCurrencyTypeId)),
        Of("decrease_crafting_time_prices", c => c.DecreaseCraftingTimePrices,
            new Shape<DecreaseCraftingTimePrice>().Int("time_left_in_seconds", r => ref r.TimeLeftInSeconds)
                .Int("price", r => ref r.Price).Int("currency_type_id", r => ref r.CurrencyTypeId)),
        Of("morvane_ranks", c => c.MorvaneRank, StandardItem),
        Of("monsters_difficulties", c => c.MonstersDifficulties,
            StandardItem.For<MonsterDifficulty>().Int("health", r => ref r.Health).Int("defense", r => ref r.Defense)
                .Int("attack", r => ref r.Attack).Int("min_speed", r => ref r.MinSpeed).Int("max_speed", r => ref r.MaxSpeed)
                .Int("required_morvane_rank_id", r => ref r.RequiredMorvaneRankId)
                .Int("recommended_potions", r => ref r.RecommendedPotions).Int("recommended_oils", r => ref r.RecommendedOils)
                .Int("monster_level", r => ref r.MonsterLevel)),
        Of("monsters_difficulties_configurations", c => c.MonstersDifficultiesConfigurations,
            new Shape<MonsterDifficultyConfiguration>().Int("monster_id", r => ref r.MonsterId)
                .Int("difficulty_id", r => ref r.DifficultyId).Int("morvane_rank_id", r => ref r.MorvaneRankId)),
        Of("resources_inventory_item_prices", c => c.ResourcesInventoryItemPrices,
            new Shape<ResourcesInventoryItemPrice>().Int("item_type_id", r => ref r.ItemTypeId)
                .Int("item_id", r => ref r.ItemId).Int("gold_price", r => ref r.GoldPrice)),
        Of("connection_configuration", c => c.ConnectionConfiguration, Configuration),
    ];

    /// <summary>
    /// Lets the compiler infer the row type, which a constructor call would need spelled out. The
    /// list and the shape must agree on TRow exactly, so a List&lt;Herb&gt; cannot take a
    /// Shape&lt;StandardPrefabItem&gt;; that is why herbs calls For&lt;Herb&gt;() without adding a
    /// key. Lists with the same row type are not protected in this way: shop_bombs with c.ShopOils
    /// would compile and fill the wrong list. The list is chosen by a function of the container, so
    /// a table is not bound to one instance. The constraints repeat those of Shape.
    /// </summary>
    private static Table<TRow> Of<TRow>(string key, Func<Container, List<TRow>> rows, Shape<TRow> shape)
        where TRow : class, new() => new(key, rows, shape);
}
