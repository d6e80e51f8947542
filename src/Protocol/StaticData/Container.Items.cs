using System.Text.Json.Serialization;

namespace MorvaneWorld.Protocol.StaticData;

// Items, alchemy and equipment.
public sealed partial class Container
{
    /// <summary>The recipe that an effect unlocks.</summary>
    public sealed class EffectRecipe
    {
        public int EffectId;

        /// <summary>The trailing space of the key is part of existing documents.</summary>
        [JsonPropertyName("recipe_id ")] public int RecipeId;
    }

    /// <summary>A kind of damage, with its power in percent.</summary>
    public sealed class DamageType : StandardItem
    {
        public int Power;
    }

    /// <summary>A bomb. Delay and duration are in seconds.</summary>
    public sealed class Bomb : PrioritizedItem
    {
        public int Delay;
        public int Duration;
        public int Value;
        public int Radius;
        public int ExplodeStyle;
        public string PrefabPath = "";
    }

    /// <summary>Damage of one type that a bomb causes.</summary>
    public sealed class BombDamageType
    {
        public int BombId;
        public int DamageTypeId;
        public int Amount;
    }

    /// <summary>A potion for fights.</summary>
    public sealed class Potion : PrioritizedItem
    {
        public int AutoEquipPriority;
    }

    /// <summary>A sword oil. It gives additional experience against the matching monster family.</summary>
    public sealed class Oil : PrioritizedItem
    {
        public int ExpMatching;
    }

    /// <summary>A potion that reveals monsters on the map.</summary>
    public sealed class SensesPotion : PrioritizedItem
    {
        public int EffectId;
    }

    /// <summary>A consumable with a duration in seconds. Summoning scrolls have the same fields.</summary>
    public sealed class Consumable : PrioritizedItem
    {
        public int Duration;
    }

    /// <summary>A sword: -1 any, 0 steel, 1 silver.</summary>
    public sealed class Sword : PrioritizedPrefabItem
    {
        public int SwordType;
        public int AutoEquipPriority;
    }

    /// <summary>A pack of rewards.</summary>
    public sealed class PackType : PrioritizedPrefabItem
    {
        public string Icon = "";
    }

    /// <summary>A herb on the map.</summary>
    public sealed class Herb : StandardPrefabItem;

    /// <summary>The localization key of a hint where to find an item.</summary>
    public sealed class ItemHint
    {
        public int ItemTypeId;
        public int ItemId;
        public string Hint = "";
    }

    /// <summary>The player modifier that an item grants, with its duration in seconds.</summary>
    public sealed class ItemPlayerModifier
    {
        public int ItemId;
        public int ItemTypeId;
        public int Duration;
        public int PlayerModifierId;
    }

    /// <summary>The player modifier that a summoning scroll grants.</summary>
    public sealed class SummoningScrollPlayerModifier
    {
        public int SummoningScrollId;
        public int PlayerModifierId;
    }

    /// <summary>A recipe. The output is an item of the given type; the time is in seconds.</summary>
    public sealed class Recipe : StandardItem
    {
        public int Output;
        public int ItemTypeId;
        public int TierId;
        public int CraftingTime;
        public int Priority;
        public int RequiredDurability;
        public int RequiredLevel;
    }

    public sealed class RecipeIngredient
    {
        public int RecipeId;
        public int IngredientId;
        public int Amount;
    }

    public sealed class RecipeTier
    {
        public int Id;
        public string Name = "";
        public string Sprite = "";
    }

    /// <summary>A legacy brewing station, and its refund.</summary>
    public sealed class Brewer : StandardItem
    {
        public int Uses;
        public int TimeCoefficient;
        public int ClaimReward;
        public int ClaimCurrencyTypeId;
    }

    /// <summary>A brewing station: its durability, and the prices to buy and repair it.</summary>
    public sealed class UnlockableBrewer : StandardItem
    {
        public int Durability;
        public int UnlockPrice;
        public int UnlockCurrencyTypeId;
        public int RepairPrice;
        public int RepairCurrencyTypeId;
    }

    /// <summary>The price for finishing a brew early, by remaining time.</summary>
    public sealed class DecreaseCraftingTimePrice
    {
        public int TimeLeftInSeconds;
        public int Price;
        public int CurrencyTypeId;
    }

    /// <summary>The sale price of an item.</summary>
    public sealed class ResourcesInventoryItemPrice
    {
        public int ItemTypeId;
        public int ItemId;
        public int GoldPrice;
    }

    /// <summary>The price of an item that is bought during the preparation of a fight.</summary>
    public sealed class AutoEquipItemPrice
    {
        public int Id;
        public int ItemTypeId;
        public int ItemId;
        public int GoldPrice;
    }
}
