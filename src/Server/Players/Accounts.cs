using System.Security.Cryptography;
using System.Text;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Knows who is who. A guest is known by the device, a signed-in player by an account id: a long random secret that
/// only this server and the player's game hold. Everything is stored as a hash, so the file gives nobody away.
/// </summary>
internal sealed class Accounts(PlayerStore store, ServerClock clock)
{
    private const string AccountPrefix = "acc_";
    private const int LongestKey = 256;

    /// <summary>The player, if this account was handed out here.</summary>
    public long? FindAccount(string accountId) => store.FindKey(KeyKind.Account, Hash(accountId));

    /// <summary>A new device is a new player. Nothing for a text that is no device's id.</summary>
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

    /// <summary>Numbers have 12 digits, as many as a friend code shows, and cannot be guessed from one's own.</summary>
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
