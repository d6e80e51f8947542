using System.Globalization;
using MorvaneWorld.Content;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Desktop;

/// <summary>
/// The address of another player's server, as typed. Its web services use the next port after the game, and its clock the one after that.
/// </summary>
internal sealed record ServerPlace(string Host, int Port)
{
    public Uri World => new(Web, "world");

    private Uri Web => new UriBuilder(Uri.UriSchemeHttp, Host, Port + 1).Uri;

    /// <summary>Where the server sends the pieces of its map.</summary>
    public Uri MapOf(string worldId, string mapId) => new(SecureWebOf(worldId), $"map/{Uri.EscapeDataString(mapId)}/");

    /// <param name="worldId">The world that the server must prove to have before it receives anything secret. See <see cref="DirectConnection"/>.</param>
    public ServerAddresses ServicesOf(string? worldId)
    {
        var secure = SecureWebOf(worldId);
        return new(
            new Uri(secure, "gatekeeper"), new Uri(secure, "accounts"), new Uri(secure, "store"), new Uri(secure, "news/"),
            new Uri(Web, "pages/"), $"{Host}:{Port + 2}")
        {
            Game = (Host, Port),
            World = World,
            WorldId = worldId,
        };
    }

    /// <summary>Throws a <see cref="FormatException"/> with a message for the user.</summary>
    public static ServerPlace Parse(string text) =>
        text.LastIndexOf(':') is > 0 and var colon && Uri.CheckHostName(text[..colon]) is not UriHostNameType.Unknown and var kind
        && ushort.TryParse(text.AsSpan(colon + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var port) && port is > 0 and < 65534
            ? new(kind == UriHostNameType.IPv6 ? $"[{text[..colon].Trim('[', ']')}]" : text[..colon], port)
            : throw new FormatException($"\"{text}\" is not a server address, such as 192.168.0.7:4253.");

    private Uri SecureWebOf(string? worldId) => new UriBuilder(Uri.UriSchemeHttps, Host, Port + 1) { UserName = worldId ?? "" }.Uri;

    public override string ToString() => $"{Host}:{Port}";
}
