/*
 * Pairs a request factory with a response factory for ping, account deletion and logging; only
 * ping is entered through Fetch.
 */
namespace MorvaneWorld.Protocol;

internal static class AccountMethods
{
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Fetch(() => new PingRequest(), () => new PingResponse()),
        MethodEntry.Of(() => new AccountDeleteRequest(), () => new AccountDeleteResponse()),
        MethodEntry.Of(() => new LogRequest(), () => new LogResponse()),
    ];
}
