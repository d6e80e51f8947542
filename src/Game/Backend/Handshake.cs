/*
 * Builds the authentication frame from the application's version numbers and the player's ids; a
 * null account id, which marks a guest, is sent as an empty string.
 */
namespace MorvaneWorld.Backend;

/// <summary>The first frame of every connection.</summary>
internal static class Handshake
{
    public static byte[] BuildAuthenticationRequest(IPlayerIdentity player) =>
        Frame.ToServer(Channel.AUTHENTICATION, new AuthenticationRequest
        {
            ApiVersion = ApplicationInfo.API_VERSION,
            ClientVersion = (ulong)ApplicationInfo.GetVersionAsLong(ApplicationInfo.APPLICATION_VERSION),
            DeviceId = player.GetDeviceId(),
            AccountId = player.GetAccountId() ?? "",
        });
}
