namespace MorvaneWorld.Server.Players;

/// <summary>
/// Finds the player of a game that has the server for itself. Its device id is kept with the players, so that their file alone leads to them, on
/// any computer.
/// </summary>
internal static class OwnDevice
{
    /// <returns>The id of the only device that can enter.</returns>
    public static string Find(PlayerStore store, ChooseDeviceId choose)
    {
        var id = choose(FindKnown);
        if (id != store.OwnDevice)
            store.Transact(() => store.OwnDevice = id);
        return id;

        string? FindKnown(string stored)
        {
            if (HasPlayer(stored))
                return stored;
            if (store.OwnDevice is { } kept)
                return kept;
            // Earlier versions did not keep the id.
            store.Transact(() => store.GiveOnlyGuest(Accounts.Hash(stored)));
            return HasPlayer(stored) ? stored : null;
        }

        bool HasPlayer(string device) => store.FindKey(KeyKind.Device, Accounts.Hash(device)) is not null;
    }
}
