using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Identifies players: guests by device id, signed-in players by account id, which is a long random secret. Only hashes of both are stored,
/// except for the id of the <see cref="OwnDevice"/>.
/// </summary>
/// <param name="onlyDevice">See <see cref="ServerOptions.OnlyDevice"/>.</param>
internal sealed class Accounts(PlayerStore store, ServerClock clock, string? onlyDevice = null)
{
    private const string AccountPrefix = "acc_";
    private const int MaxKeyLength = 256;
    private const int MaxReservedIds = 10_000;

    /// <summary>
    /// Player ids of devices that have asked for one but have not connected yet, by hash of the device id. Kept in memory only, so that
    /// requests with made-up device ids do not fill the database.
    /// </summary>
    private readonly OrderedDictionary<string, long> reservedIds = [];

    private readonly NewPlayerLimit limit = new(store, clock, onlyDevice is null ? Limits.Players : int.MaxValue);
    private readonly byte[]? allowed = onlyDevice is null ? null : Hash(onlyDevice);

    /// <summary>Whether this server is for the device. If not, accounts do not help: strangers may have got some from an earlier version.</summary>
    public bool CanEnter(string deviceId) => allowed is null || CryptographicOperations.FixedTimeEquals(Hash(deviceId), allowed);

    /// <summary>The player with this account id, or null if this server did not issue it.</summary>
    public long? FindAccount(string accountId) =>
        accountId.Length <= MaxKeyLength ? store.FindKey(KeyKind.Account, Hash(accountId)) : null;

    /// <summary>
    /// The player id of an account or device. A new device gets the id that <see cref="EnterDevice"/> will create its player with. Null for
    /// a malformed key, and for a device that cannot enter.
    /// </summary>
    public long? FindOrReserveId(string key)
    {
        if (FindAccount(key) is { } account)
            return account;
        if (!IsDeviceId(key) || !CanEnter(key))
            return null;
        var hash = Hash(key);
        return store.FindKey(KeyKind.Device, hash) ?? ReserveId(hash);
    }

    /// <summary>Why the device with this key cannot enter now. Null for all who have played here before.</summary>
    public string? FindRefusal(string key, IPAddress from) =>
        FindAccount(key) is null && store.FindKey(KeyKind.Device, Hash(key)) is null ? limit.FindRefusal(from) : null;

    /// <summary>The player with this device id, created if new. Null for a malformed id.</summary>
    /// <param name="from">The address of the client. Throws if it has created too many players.</param>
    public long? EnterDevice(string deviceId, IPAddress from)
    {
        if (!IsDeviceId(deviceId))
            return null;
        var hash = Hash(deviceId);
        if (store.FindKey(KeyKind.Device, hash) is { } known)
            return known;
        limit.Check(from);
        var player = 0L;
        store.Transact(() =>
        {
            player = Create(hash);
            store.AddKey(KeyKind.Device, hash, player);
        });
        limit.Count(from);
        Release(hash);
        return player;
    }

    /// <summary>
    /// Issues an account id for an e-mail address. The server cannot verify who owns an address, so it belongs to the first device that
    /// signs in with it, and other devices are refused. A new account takes over the device's guest player; the next guest on that device
    /// gets a new player.
    /// </summary>
    /// <param name="from">The address of the client. Throws if it has signed in too often, because each sign-in is stored.</param>
    public string? SignIn(string mail, string deviceId, IPAddress from)
    {
        mail = mail.Trim().ToLowerInvariant();
        if (!IsMail(mail) || deviceId.Length is 0 or > MaxKeyLength || !CanEnter(deviceId))
            return null;
        var ownerHash = Hash(mail);
        var pairHash = Hash(mail + "\n" + deviceId);
        var owner = store.FindKey(KeyKind.MailOwner, ownerHash);
        // Where only one device can enter, it has another id if it is a new computer.
        var known = store.FindKey(KeyKind.Mail, pairHash) ?? (allowed is null ? null : owner);
        if (known is null && owner is not null)
            return null;

        var device = Hash(deviceId);
        limit.Check(from, isNewPlayer: known is null && store.FindKey(KeyKind.Device, device) is null);
        var accountId = AccountPrefix + Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        store.Transact(() =>
        {
            if (known is null)
            {
                known = store.TakeKey(KeyKind.Device, device) ?? Create(device);
                store.AddKey(KeyKind.Mail, pairHash, known.Value);
                store.AddKey(KeyKind.MailOwner, ownerHash, known.Value);
            }

            store.AddKey(KeyKind.Account, Hash(accountId), known.Value);
        });
        limit.Count(from);
        Release(device);
        return accountId;
    }

    public static bool IsMail(string text) =>
        text.Length <= MaxKeyLength && text.Split('@') is [not "", not ""] && !text.Any(char.IsWhiteSpace);

    internal static byte[] Hash(string text) => SHA256.HashData(Encoding.UTF8.GetBytes(text));

    private static bool IsDeviceId(string key) =>
        key.Length is > 0 and <= MaxKeyLength && !key.StartsWith(AccountPrefix, StringComparison.Ordinal);

    private long Create(byte[] device)
    {
        var id = ReserveId(device);
        store.Create(id, clock.Seconds);
        return id;
    }

    /// <summary>
    /// To be called when the player is saved, not before: if the disk refuses, the client tries again and must get the id it was told.
    /// </summary>
    private void Release(byte[] device) => reservedIds.Remove(Convert.ToHexString(device));

    private long ReserveId(byte[] device)
    {
        var key = Convert.ToHexString(device);
        if (reservedIds.TryGetValue(key, out var reserved))
            return reserved;
        var id = NewId();
        reservedIds.AddNewest(key, id, MaxReservedIds);
        return id;
    }

    /// <summary>Player ids have 12 digits, like friend codes, and are random so that they cannot be guessed.</summary>
    private long NewId()
    {
        long id;
        do
            id = RandomNumberGenerator.GetInt32(100_000, 1_000_000) * 1_000_000L + RandomNumberGenerator.GetInt32(1_000_000);
        while (store.Exists(id) || reservedIds.ContainsValue(id));
        return id;
    }
}
