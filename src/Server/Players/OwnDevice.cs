namespace MorvaneWorld.Server.Players;

/// <summary>
/// Finds the player of a game that has the server for itself. Its device id is kept with the players, so that their file alone leads to them, on
/// any computer.
/// </summary>
internal static class OwnDevice
{
    /// <param name="stored">The id that the device has stored.</param>
    /// <returns>The id by which this world knows the device. Null if it has no player here.</returns>
    public static string? Find(PlayerStore store, string stored)
    {
        var known = store.FindKey(KeyKind.Device, Accounts.Hash(stored)) is not null ? stored : store.OwnDevice;
        var id = known ?? stored;
        if (id != store.OwnDevice)
            store.Transact(() => store.OwnDevice = id);
        return known;
    }
}
