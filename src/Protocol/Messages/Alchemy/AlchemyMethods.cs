/*
 * Lists the brewing calls as pairs of factories, one for the request and one for its response.
 * Both halves of a pair pass the same Method value to their base constructors. The Get calls are
 * entered through Fetch, the others through Of.
 */
namespace MorvaneWorld.Protocol;

internal static class AlchemyMethods
{
    /// <summary>
    /// A lambda creates a new message each time it runs, so a message listed here must be
    /// constructible without arguments.
    /// </summary>
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new AddLegacyBrewersRequest(), () => new AddLegacyBrewersResponse()),
        MethodEntry.Of(() => new ClaimLegacyBrewersRequest(), () => new ClaimLegacyBrewersResponse()),
        MethodEntry.Of(() => new ClaimRecipeRequest(), () => new ClaimRecipeResponse()),
        MethodEntry.Of(() => new CraftItemRequest(), () => new CraftItemResponse()),
        MethodEntry.Of(() => new DecreaseCraftingTimeRequest(), () => new DecreaseCraftingTimeResponse()),
        MethodEntry.Of(() => new FinishCraftingRequest(), () => new FinishCraftingResponse()),
        MethodEntry.Fetch(() => new GetBrewersRequest(), () => new GetBrewersResponse()),
        MethodEntry.Fetch(() => new GetCraftingQueueRequest(), () => new GetCraftingQueueResponse()),
        MethodEntry.Fetch(() => new GetKnownRecipesRequest(), () => new GetKnownRecipesResponse()),
        MethodEntry.Of(() => new ReduceBrewerDurabilityRequest(), () => new ReduceBrewerDurabilityResponse()),
        MethodEntry.Of(() => new RepairBrewerRequest(), () => new RepairBrewerResponse()),
        MethodEntry.Of(() => new UnlockBrewerRequest(), () => new UnlockBrewerResponse()),
    ];
}
