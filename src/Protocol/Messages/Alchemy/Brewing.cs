/*
 * Covers a brew from its start to the claim of its product, and the list of known recipes.
 * CraftItemRequest names a slot, a recipe and an item type, and its response reports the station's
 * new state with the finish time. ClaimRecipeRequest then needs only the slot, and its response
 * lists the products as AlchemyItem records. Each Describe hands a field to the wire and stores
 * what comes back, so one method serves both writing and reading.
 */
namespace MorvaneWorld.Protocol;

/// <summary>Starts a recipe in a station.</summary>
public sealed class CraftItemRequest(int slotId = 0, int recipeId = 0, ItemTypeIds itemType = ItemTypeIds.Unspecified)
    : MethodMessageRequestBase(Method.CraftItem)
{
    public int SlotId { get; private set; } = slotId;
    public int RecipeId { get; private set; } = recipeId;
    public ItemTypeIds ItemType { get; private set; } = itemType;

    /// <summary>
    /// The order of these calls is the layout on the wire, so moving one changes the format for
    /// both sides.
    /// </summary>
    public override void Describe(Wire wire)
    {
        SlotId = wire.Int(SlotId);
        RecipeId = wire.Int(RecipeId);
        ItemType = wire.IntEnum(ItemType);
    }
}

public sealed class CraftItemResponse() : MethodMessageResponseBase(Method.CraftItem)
{
    public bool Success { get; set; }
    public int SlotId { get; set; }
    public int CurrentDurability { get; set; }
    public int RecipeId { get; set; }

    /// <summary>Unix seconds.</summary>
    public int FinishTimeEpochSec { get; set; }

    /// <summary>
    /// The fields after the flag are sent even when Success is false, so a reader must check the
    /// flag before using them. The item type of the request is not repeated.
    /// </summary>
    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        SlotId = wire.Int(SlotId);
        CurrentDurability = wire.Int(CurrentDurability);
        RecipeId = wire.Int(RecipeId);
        FinishTimeEpochSec = wire.Int(FinishTimeEpochSec);
    }
}

/// <summary>Claims the finished product of a station.</summary>
public sealed class ClaimRecipeRequest(int slotId = 0) : IntRequest(Method.ClaimRecipe, slotId)
{
    public int SlotId => Param;
}

public sealed class ClaimRecipeResponse() : MethodMessageResponseBase(Method.ClaimRecipe)
{
    public bool Success { get; set; }
    public int SlotId { get; set; }

    /// <summary>One entry per piece.</summary>
    public IReadOnlyList<AlchemyItem> Items { get; set; } = [];

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        SlotId = wire.Int(SlotId);
        // A record has no count, so two pieces of item 7 take two equal entries.
        Items = wire.List(Items);
    }
}

/// <summary>A product of a station.</summary>
public sealed class AlchemyItem : WireRecord
{
    public ItemTypeIds Type { get; set; }
    public int ItemId { get; set; }

    public override void Describe(Wire wire)
    {
        Type = wire.IntEnum(Type);
        ItemId = wire.Int(ItemId);
    }
}

public sealed class GetKnownRecipesRequest() : MethodMessageRequestBase(Method.GetKnownRecipes);

/// <summary>Recipe ids, grouped. The client ignores the keys. Has no success flag.</summary>
public sealed class GetKnownRecipesResponse() : MethodMessageResponseBase(Method.GetKnownRecipes)
{
    /// <summary>
    /// Describes the value type of the map below, a set of ints, once for all instances.
    /// </summary>
    private static readonly WireType<IReadOnlySet<int>> Recipes = WireType.Set(WireType.Int);

    public IReadOnlyDictionary<int, IReadOnlySet<int>> KnownRecipes { get; set; } = new Dictionary<int, IReadOnlySet<int>>();

    /// <summary>
    /// An int key is followed by a set of ints, for example 1 with {10, 11}. Being a set, a group
    /// cannot hold the same recipe twice.
    /// </summary>
    public override void Describe(Wire wire) => KnownRecipes = wire.Map(KnownRecipes, WireType.Int, Recipes);
}
