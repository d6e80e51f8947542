using System.Security.Cryptography;
using System.Text;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Identifies players: guests by device id, signed-in players by account id, a long random secret. Only hashes of both are stored.
/// </summary>
internal sealed class Accounts(PlayerStore store, ServerClock clock)
{
    private const string AccountPrefix = "acc_";
    private const int LongestKey = 256;

    /// <summary>The player with this account id, or null if this server did not issue it.</summary>
    public long? FindAccount(string accountId) => store.FindKey(KeyKind.Account, Hash(accountId));

    /// <summary>The player with this device id, created if new. Null for a malformed id.</summary>
    public long? EnterDevice(string deviceId)
    {
        if (deviceId.Length is 0 or > LongestKey || deviceId.StartsWith(AccountPrefix, StringComparison.Ordinal))
            return null;
        var hash = Hash(deviceId);
        if (store.FindKey(KeyKind.Device, hash) is { } known)
            return known;
        var player = 0L;
        store.Transact(() => store.AddKey(KeyKind.Device, hash, player = Create()));
        return player;
    }

    /// <summary>
    /// Hands out an account id for an e-mail address. Nothing here can prove whose address it is; so an address stays
    /// with the device that came with it first, and others are refused. A new account takes over whoever has played on
    /// the device as a guest, with all that they have; the next guest there begins anew.
    /// </summary>
    public string? SignIn(string mail, string deviceId)
    {
        mail = mail.Trim().ToLowerInvariant();
        if (!IsMail(mail) || deviceId.Length is 0 or > LongestKey)
            return null;
        var ownerHash = Hash(mail);
        var pairHash = Hash(mail + "\n" + deviceId);
        var known = store.FindKey(KeyKind.Mail, pairHash);
        if (known is null && store.FindKey(KeyKind.MailOwner, ownerHash) is not null)
            return null;

        var accountId = AccountPrefix + Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        store.Transact(() =>
        {
            if (known is null)
            {
                known = store.TakeKey(KeyKind.Device, Hash(deviceId)) ?? Create();
                store.AddKey(KeyKind.Mail, pairHash, known.Value);
                store.AddKey(KeyKind.MailOwner, ownerHash, known.Value);
            }

            store.AddKey(KeyKind.Account, Hash(accountId), known.Value);
        });
        return accountId;
    }

    public static bool IsMail(string text) =>
        text.Length is >= 3 and <= LongestKey && text.IndexOf('@') is > 0 and var at && at < text.Length - 1 && !text.Any(char.IsWhiteSpace);

    private static byte[] Hash(string text) => SHA256.HashData(Encoding.UTF8.GetBytes(text));

    /// <summary>Player ids have 12 digits, like friend codes, and are random so that they cannot be guessed.</summary>
    private long Create()
    {
        long id;
        do
            id = RandomNumberGenerator.GetInt32(100_000, 1_000_000) * 1_000_000L + RandomNumberGenerator.GetInt32(1_000_000);
        while (store.Exists(id));
        store.Create(id, clock.Seconds);
        return id;
    }
}
