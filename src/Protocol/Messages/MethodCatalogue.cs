/*
 * Merges the method tables of all areas into one array indexed by method id, built once on first
 * use. Find casts the id to uint, so -1 becomes 4294967295 and gives null like any id beyond the
 * end.
 */
namespace MorvaneWorld.Protocol;

/// <summary>All methods of the protocol, by id.</summary>
public static class MethodCatalogue
{
    private static readonly MethodEntry?[] ById = Merge(
        MapMethods.All,
        CombatMethods.All,
        AlchemyMethods.All,
        InventoryMethods.All,
        EncounterMethods.All,
        ProfileMethods.All,
        ContractMethods.All,
        StoryMethods.All,
        FriendsMethods.All,
        ShopMethods.All,
        AccountMethods.All);

    /// <summary>
    /// Skips the gaps, in ascending order of id.
    /// </summary>
    public static IEnumerable<MethodEntry> All => ById.OfType<MethodEntry>();

    /// <summary>Null for an unknown id.</summary>
    public static MethodEntry? Find(int methodId) => (uint)methodId < (uint)ById.Length ? ById[methodId] : null;

    public static MethodEntry? Find(Method method) => Find((int)method);

    private static MethodEntry?[] Merge(params IReadOnlyList<MethodEntry>[] tables)
    {
        // A highest id of 40 would need 41 slots, 0 to 40. Ids without an entry stay null.
        var byId = new MethodEntry?[(int)Enum.GetValues<Method>().Max() + 1];
        foreach (var entry in tables.SelectMany(table => table))
        {
            if (byId[(int)entry.Method] is not null)
                throw new InvalidOperationException($"{entry.Method} is listed twice");
            byId[(int)entry.Method] = entry;
        }

        return byId;
    }
}
