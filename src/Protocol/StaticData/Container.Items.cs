namespace MorvaneWorld.Protocol.StaticData;

// Items, alchemy and equipment.
public sealed partial class Container
{
    /// <summary>The recipe that an effect unlocks.</summary>
    public sealed class EffectRecipe
    {
        public int EffectId;
        public int RecipeId;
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

    /// <summary>How much damage of one type a bomb does.</summary>
    public sealed class BombDamageType
    {
        public int BombId;
        public int DamageTypeId;
        public int Amount;
    }

    /// <summary>A potion for the fight.</summary>
    public sealed class Potion : PrioritizedItem
    {
        public int AutoEquipPriority;
    }

    /// <summary>A blade oil. Used on the right family it brings extra experience.</summary>
    public sealed class Oil : PrioritizedItem
    {
        public int ExpMatching;
    }

    /// <summary>A potion that sharpens the senses on the map.</summary>
    public sealed class SensesPotion : PrioritizedItem
    {
        public int EffectId;
    }

    /// <summary>A thing that is used up and works for a number of seconds. Summoning scrolls have the same form.</summary>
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

    /// <summary>A box of rewards.</summary>
    public sealed class PackType : PrioritizedPrefabItem
    {
        public string Icon = "";
    }

    /// <summary>A herb that grows on the map.</summary>
    public sealed class Herb : StandardPrefabItem;

    /// <summary>The key of a text that says where an item comes from.</summary>
    public sealed class ItemHint
    {
        public int ItemTypeId;
        public int ItemId;
        public string Hint = "";
    }

    /// <summary>The player modifier that an item grants, and for how many seconds.</summary>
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

    /// <summary>How an item is brewed. The output is an item of the type below; the time is in seconds.</summary>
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

    /// <summary>One ingredient of a recipe.</summary>
    public sealed class RecipeIngredient
    {
        public int RecipeId;
        public int IngredientId;
        public int Amount;
    }

    /// <summary>A class of recipes.</summary>
    public sealed class RecipeTier
    {
        public int Id;
        public string Name = "";
        public string Sprite = "";
    }

    /// <summary>A brewing station of old, and what its owner is paid back for it.</summary>
    public sealed class Brewer : StandardItem
    {
        public int Uses;
        public int TimeCoefficient;
        public int ClaimReward;
        public int ClaimCurrencyTypeId;
    }

    /// <summary>A brewing station: how many brews it lasts, what it costs to buy and to repair.</summary>
    public sealed class UnlockableBrewer : StandardItem
    {
        public int Durability;
        public int UnlockPrice;
        public int UnlockCurrencyTypeId;
        public int RepairPrice;
        public int RepairCurrencyTypeId;
    }

    /// <summary>The price of finishing a brew that has so much time left.</summary>
    public sealed class DecreaseCraftingTimePrice
    {
        public int TimeLeftInSeconds;
        public int Price;
        public int CurrencyTypeId;
    }

    /// <summary>What the player is paid for an item.</summary>
    public sealed class ResourcesInventoryItemPrice
    {
        public int ItemTypeId;
        public int ItemId;
        public int GoldPrice;
    }

    /// <summary>What the player pays for an item that is bought on the way into a fight.</summary>
    public sealed class AutoEquipItemPrice
    {
        public int Id;
        public int ItemTypeId;
        public int ItemId;
        public int GoldPrice;
    }
}
